/*
 * Runs a ChatBox in a started client without a server and checks how lines arrive, look, scroll
 * and are sent. The constructor sets the own role first and then places the box. ReceiveLine
 * delivers a chat message, and Lines reads what the labels show, with tags removed and emoji as
 * numbers. EnterText takes the way of a player, through focus, typing and the Enter key. The
 * scroll tests compare Offset with Range: if both are equal, the newest line is in view.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Google.Protobuf;
using Lantern.Engine.Input;
using Lantern.Game.Equipment;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Net;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Lantern.Game.Social.Chat;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Proto;

namespace Lantern.Tests.Social;

/// <summary>Tests the chat with messages from the test instead of a server.</summary>
public sealed partial class ChatTests : IDisposable
{
    /// <summary>
    /// The last three digits of an id appear in the titles of private chats, here as "*034".
    /// </summary>
    const long OwnId = 7, OtherId = 1000034;

    /// <summary>
    /// Held as a field rather than inherited from, so Dispose has to pass the call on.
    /// </summary>
    readonly HeadlessApp game = new() { Device = { Language = "zh" } };
    readonly ChatBox box;

    public ChatTests()
    {
        GameManager.GetInstance().serverStart = new TaskCompletionSource().Task;
        GameStart.StartGame();
        SyncUtils.GetInstance().SetRoleId(OwnId);
        RoleManager.GetInstance().SetCurrentLocalRoleState(LocalRoleState.Of(new RoleStateData { Id = OwnId, Name = "青松", JobId = 14 }));
        // The height matters to the scroll tests: 27 lines must not fit into the box.
        box = Node.Create<ChatBox>().Height(520);
        UiRoot.GetInstance().Panels.Add(Column(box).Stretch());
        game.Run(0.1);
    }

    /// <summary>The visible chat lines without tags. Emoji are replaced by their number in brackets.</summary>
    IEnumerable<string> Lines => Labels.Select(static label => Tags.Remove(Emoji().Replace(label.Text, "($1)")).Replace("\u2060", ""));

    IEnumerable<Label> Labels => LineView.Node.Shown<Label>();

    ScrollView LineView => box.Node.Shown<ScrollView>().Single();

    TextField Field => box.Node.Shown<TextField>().Single();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Typed tags stay visible as text, and so does the one in the sender's name. A line break
    /// becomes one space, also if it consists of two characters. Of the numbers between # signs
    /// only known emoji are replaced. One too large for an int stays as text instead of causing an
    /// error.
    /// </summary>
    [Theory]
    [InlineData("<size=99><b>大</b></size>", "<size=99><b>大</b></size>")]
    [InlineData("<color=#FFD500>[系统]</color>送宝石", "<color=#FFD500>[系统]</color>送宝石")]
    [InlineData("1 < 2 </color></color> 3 > 2", "1 < 2 </color></color> 3 > 2")]
    [InlineData("a\nb\r\nc\u2028d", "a b c d")]
    [InlineData("", "")]
    [InlineData("{0} <sprite=101> #100# # #5# #99999999999#", "{0} (101) (100) # #5# #99999999999#")]
    [InlineData("<#100#>", "<(100)>")]
    [InlineData("שלום \u202Eabc", "שלום \u202Eabc")]
    public void Chat_shows_text_exactly_as_players_have_typed_it(string text, string shown)
    {
        foreach (var role in new[] { OwnId, OtherId })
            ReceiveLine(text, role, name: "<b>阿辰");
        // Lines removes working tags first and the invisible U+2060 afterwards. A typed tag
        // therefore gets through only if the chat has kept it from working as a tag.
        Assert.Equal([$"[<b>阿辰]{shown}", $"[<b>阿辰]{shown}"], Lines);
    }

    [Fact]
    public void Very_long_chat_lines_are_shortened()
    {
        ReceiveLine("你好");
        ReceiveLine(new string('长', 10_000));
        // An emoji counts as one character, although its code has five, so 101 of them are just
        // over the limit and the rest is cut at a whole emoji.
        ReceiveLine(string.Concat(Enumerable.Repeat("#100#", 101)));
        game.Frame();
        Assert.Equal(["[阿辰]你好", $"[阿辰]{new string('长', ChatText.MaxLength)}…", $"[阿辰]{string.Concat(Enumerable.Repeat("(100)", ChatText.MaxLength))}…"], Lines);
        // Even with two lines of full length, everything fits without scrolling.
        Assert.Equal(0, LineView.Range);
    }

    /// <summary>
    /// The last case nests tags. Without the inner ones, "&lt;b&gt;&lt;sprite=3&gt;x&lt;3" remains,
    /// which contains tags again. These have to go too, so that "x&lt;3" is left. A lone "&lt;" is
    /// not a tag and stays.
    /// </summary>
    [Theory]
    [InlineData("hi<sprite=3>\n<b>x</b>", "hi#3#x")]
    [InlineData("<b></b>", "")]
    [InlineData("1 < 2, 3 > 2, <3", "1 < 2, 3 > 2, <3")]
    [InlineData("<sprite=12 anim='12,14,3'>", "#12#")]
    [InlineData("<<b>b><sprite<i>=3>x<<b>3", "x<3")]
    public void Tags_are_removed_from_chat_lines_before_sending(string written, string sent)
    {
        Assert.Equal(sent, ChatText.Tidy(written));
        // Tidying a second time must change nothing, or a line could differ depending on how often
        // it was handled.
        Assert.Equal(sent, ChatText.Tidy(sent));
    }

    [Fact]
    public void Each_chat_tab_keeps_the_latest_lines_of_its_own_channels()
    {
        ReceiveLine("队", type: ChatType.Team);
        ReceiveLine("会", type: ChatType.Guild);
        ReceiveLine("密", type: ChatType.Private, target: OwnId);
        ReceiveLine("谁", type: ChatType.Private);
        ReceiveLine("怪", type: (ChatType)9);
        // A tab holds 27 lines, so these notices push the five earlier lines out of the tab that
        // shows everything. The other tabs don't take notices and still have theirs.
        for (var i = 0; i < 27; i++)
            Receive(Messages.Notice, new NoticeData { NoticeContent = $"<b>{i}</b>" });
        game.Frame();
        Assert.Equal(Enumerable.Range(0, 27).Select(static i => $"[系统]{i}"), Lines);
        // The line of the unknown type 9 isn't lost but appears under this tab. The team tab takes
        // private lines only if they are addressed to the own role, so the one without a target is
        // missing there.
        CheckTab("聊天", "[阿辰]队", "[阿辰]会", "[阿辰]密", "[阿辰]谁", "[阿辰]怪");
        CheckTab("队伍", "[阿辰]队", "[阿辰]密");
        CheckTab("公会", "[阿辰]会");

        void CheckTab(string tab, params string[] lines)
        {
            box.Node.Shown<Toggle>().Single(toggle => toggle.Node.Texts().Contains(tab)).Click();
            game.Frame();
            Assert.Equal(lines, Lines);
        }
    }

    [Fact]
    public void Chat_scrolls_to_the_newest_line_unless_the_player_reads_older_ones()
    {
        for (var i = 0; i < 27; i++)
            ReceiveLine($"{i}");
        var view = LineView;
        // Makes sure that there is something to scroll, as the comparisons below would hold
        // trivially with a range of 0.
        Assert.True(view.Range > 500);
        Assert.Equal(view.Range, view.Offset);
        // A lower box has a larger range, and the view has to follow to stay at the newest line.
        box.Height(400);
        game.Run(0.1);
        Assert.Equal(view.Range, view.Offset);
        // The oldest line is removed.
        ReceiveLine("0");
        Assert.Equal(view.Range, view.Offset);

        // Away from the end, the view counts as being read and must no longer follow new lines.
        view.Offset = 200;
        game.Frame();
        // The text of a line follows directly after a closing tag, so ">20" finds the line that
        // says just 20.
        var label = Labels.Single(static label => label.Text.EndsWith(">20"));
        // M32 is the vertical shift of the matrix, hence the position of the label on the canvas.
        var y = label.Node.World.M32;
        // This removes the oldest line above the label. The offset has to shrink by the height of
        // that line, otherwise the text would jump under the reader's eyes.
        ReceiveLine("27");
        game.Frame();
        Assert.EndsWith(">20", label.Text);
        Assert.Equal(y, label.Node.World.M32, 0.5f);

        // Now all lines fit, so the old offset is no longer valid and has to return to 0.
        box.Height(3000);
        game.Run(0.04);
        Assert.Equal(0, view.Offset);
    }

    /// <summary>
    /// Covers a view at the newest line and one in the middle, as both must keep their lines in
    /// place.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(0.5f)]
    public void Lines_stay_in_place_when_a_row_above_them_appears_or_disappears(float scrolledShare)
    {
        for (var i = 0; i < 27; i++)
            ReceiveLine($"{i}");
        LineView.Offset = LineView.Range * scrolledShare;
        game.Frame();
        var label = Labels.Last();
        var y = label.Node.World.M32;
        // The invitation adds a row above the lines and takes height from them. Removing it gives
        // the height back.
        QuietNews.GetInstance().ShowInvitation(OtherId, "envelope", "确定", "确定", static () => { });
        game.Frame();
        Assert.Equal(y, label.Node.World.M32, 0.5f);
        QuietNews.GetInstance().RemoveInvitation(OtherId);
        game.Frame();
        Assert.Equal(y, label.Node.World.M32, 0.5f);
    }

    [Fact]
    public void New_lines_are_counted_while_the_player_reads_older_ones()
    {
        for (var i = 0; i < 20; i++)
            ReceiveLine($"{i}");
        ScrollUp(newLines: 0);
        ReceiveLine("20");
        ReceiveLine("21");
        // Chat lines begin with the sender's name, so a text that is a bare number can only be the
        // count of unread lines.
        Assert.Contains("2", box.Node.Texts());
        // Only the upper edge of the last line is visible, so it still counts as unread.
        LineView.Offset = LineView.Range - 30;
        game.Frame();
        Assert.Contains("1", box.Node.Texts());
        // A click on the count leads to the newest line, which also removes the count.
        box.Node.Click("1");
        ExpectNewest();

        ScrollUp(newLines: 1);
        // The position is kept while the panel covers the chat. Only its closing brings the chat
        // to the newest line.
        Open<MailPanel>();
        game.Run(0.1);
        Assert.Equal(0, LineView.Offset);
        View<MailPanel>().Hide();
        game.Frame();
        ExpectNewest();

        ScrollUp(newLines: 1);
        // Changing the tab, there as well as back, starts at the newest line and drops the count.
        foreach (var tab in (string[])["队伍", "全部"])
        {
            box.Node.Shown<Toggle>().Single(toggle => toggle.Node.Texts().Contains(tab)).Click();
            game.Frame();
            ExpectNewest();
        }

        // Opening a view from a chat line keeps the scroll position.
        ScrollUp(newLines: 1);
        LineView.Node.Shown<Button>().First().Click();
        game.Run(0.1);
        View<UnKnowRoleDialog>().Hide();
        game.Run(0.1);
        Assert.Equal(0, LineView.Offset);

        // Scrolls to the top and receives some lines there. With none, no count may appear, not
        // even a zero.
        void ScrollUp(int newLines)
        {
            LineView.Offset = 0;
            for (var i = 0; i < newLines; i++)
                ReceiveLine("新");
            Assert.Equal(newLines > 0, box.Node.Texts().Contains($"{newLines}"));
        }

        // At the newest line nothing is unread, so no bare number may be left in the box.
        void ExpectNewest()
        {
            Assert.Equal(LineView.Range, LineView.Offset);
            Assert.DoesNotContain(box.Node.Texts(), static text => int.TryParse(text, out _));
        }
    }

    [Fact]
    public void Chat_field_is_locked_for_three_seconds_after_a_line()
    {
        // The sent line empties the field and locks it. The seconds left are rounded up: after 1.1
        // of 3 seconds, 1.9 remain and "2s" is shown.
        EnterText("喂<sprite=100>");
        Assert.Equal("", Field.Text);
        Assert.False(Field.Interactable);
        Assert.Equal("输入冷却中...(3s)", Field.Placeholder.Text);
        game.Run(1.1);
        Assert.Equal("输入冷却中...(2s)", Field.Placeholder.Text);
        game.Run(2);
        // 3.1 seconds have passed, so the field is open again and has taken back the focus without
        // a tap.
        Assert.True(Field.HasFocus);

        EnterText("再来");
        // Meanwhile the player taps the stage, so the field doesn't get the focus back.
        game.App.Input.MovePointer(new(5, 5));
        game.App.Input.Press();
        game.Run(0.1);
        game.App.Input.Release();
        game.Run(3);
        Assert.False(Field.HasFocus);
        Assert.Equal("请输入...", Field.Placeholder.Text);

        EnterText("又来");
        game.Run(0.1);
        // An impatient tap on the locked field.
        var point = UiRoot.GetInstance().Canvas.ToScreen(Vector2.Transform(Field.Node.Rect!.Min + new Vector2(20), Field.Node.World));
        game.Tap(point.X, point.Y);
        game.Run(3);
        Assert.True(Field.HasFocus);
    }

    [Fact]
    public void Emoji_count_as_one_character_each_and_are_added_at_the_end()
    {
        // Leaves room for two characters. The third emoji is refused, although each of the
        // accepted ones adds a tag of twelve characters.
        Field.Text = new string('x', ChatText.MaxLength - 2);
        for (var i = 0; i < 3; i++)
        {
            box.Node.Shown<Button>().Last().Click();
            UiRoot.GetInstance().Notices.Shown<Button>().ElementAt(2).Click();
        }
        Assert.Equal(new string('x', ChatText.MaxLength - 2) + "<sprite=101><sprite=101>", Field.Text);
        Assert.True(Field.HasFocus);
    }

    [Fact]
    public void Private_chats_are_kept_for_the_account_and_cleared_for_another()
    {
        var (chat, privateChats) = (ChatManager.GetInstance(), PrivateChatManager.GetInstance());
        SignIn(1);
        privateChats.AddChat("小满", OtherId);
        // The same role under another name adds no second chat, and the first name stays.
        privateChats.AddChat("小满二", OtherId);
        privateChats.AddChat("<b>", 5);
        Assert.Equal(["小满(*034)", "<b>(*005)"], privateChats.partners.Select(static partner => partner.Title));
        // Adding a chat also selects it, so the last one added is the current channel.
        Assert.Equal(5, chat.channel.Value.Partner!.roleId);
        ReceiveLine("在吗", OwnId, ChatType.Private, OtherId);
        // This chat isn't the selected one, so the channel stays private. Removing the selected
        // chat below leads back to the world channel.
        privateChats.RemoveChat(privateChats.GetPrivateChatData(OtherId)!);
        Assert.Equal(ChatType.Private, chat.channel.Value.Type);
        privateChats.RemoveChat(privateChats.GetPrivateChatData(5)!);
        Assert.Equal(ChatChannel.World, chat.channel.Value);
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        // An own private line names the receiver, not the sender. The name is still known although
        // the chat with that role was removed, and the line outlasts the change of language.
        Assert.Equal([">>[小满]在吗"], Lines);

        Field.Text = "还没写完";
        // Signing in again with the same account keeps the line. Another account must find neither
        // lines, nor the draft, nor the names of partners.
        SignIn(1);
        Assert.Single(Lines);
        SignIn(2);
        Assert.Empty(Lines);
        Assert.Equal("", Field.Text);
        Assert.Null(privateChats.GetRoleName(OtherId));
    }

    /// <summary>The same request blocks and unblocks. The server may report late that the player is blocked already.</summary>
    [Theory]
    [InlineData(OtherId, 0)]
    [InlineData(OwnId, 1)]
    public void Confirming_to_block_a_player_never_unblocks_one(long reported, int requests)
    {
        View<UnKnowRoleDialog>().Show(new RoleChatData { RoleId = OtherId, ChatName = "阿辰", ChatMsg = "你好" });
        game.Scene.Click("屏蔽");
        // The report arrives while the question is still open. If it names this player as blocked,
        // confirming must send nothing, since a request would unblock. A report about another id
        // changes nothing, and one request goes out.
        Receive(Messages.BlackStatus, new Int64Data { Value = reported });
        game.Run(3.1);
        // The start of the client and the sign-in may have sent requests already, so only the
        // difference counts.
        var sent = TcpUtil.GetInstance().SentCount;
        game.Scene.Click("确定");
        Assert.Equal(requests, TcpUtil.GetInstance().SentCount - sent);
    }

    [Fact]
    public void Guild_channel_and_draft_stay_unless_another_hero_enters()
    {
        var chat = ChatManager.GetInstance();
        EnterGame(OwnId);
        chat.WriteTo(ChatChannel.Guild);
        Field.Text = "还没写完";
        EnterGame(OwnId);
        Assert.Equal((ChatChannel.Guild, "还没写完"), (chat.channel.Value, Field.Text));
        EnterGame(OtherId);
        Assert.Equal((ChatChannel.World, ""), (chat.channel.Value, Field.Text));

        // Leaves the current hero first, so that entering with the same id is a real return and
        // not a call without effect.
        static void EnterGame(long role)
        {
            RoleInGame.GetInstance().GoBack();
            RoleInGame.GetInstance().Enter(LocalRoleState.Of(new RoleStateData { Id = role, JobId = 14 }), static _ => { });
        }
    }

    [Fact]
    public void Server_notices_are_shown_in_the_players_language()
    {
        var data = DataTemplate.Shipped;
        var (sword, ore, boss, gacha, skill) = (data.equipmentTemplates.First(), data.itemTemplates.First(), data.worldBossTemplates.First(),
            data.gachaTemplates.First(), data.skillTemplates.First());
        // Has to come before the cases, because their expected texts are built at once from names
        // in the current language. A case with null expects no line, for example because an index
        // is unknown or the payload is empty.
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        (MessageKind Message, IMessage Payload, string? Line)[] cases =
        [
            (Messages.Notice, new NoticeData { NoticeContent = "<b>Happy New Year</b> #100#" }, "Happy New Year (100)"),
            (Messages.Chat, new RoleChatData { ChatName = "System", RoleId = -1, ChatMsg = "<b>1</b> #5# #100#" }, "1 #5# (100)"),
            (Messages.WorldBossDeath, new Int32Data { Value = boss.index.Value }, boss.GetDeadDialogue()),
            (Messages.FriendOnline, new StringArrayData { Values = { "<b>A" } }, "<b>A is online"),
            (Messages.FriendOnline, new StringArrayData(), null),
            (Messages.GuildJoin, new StringArrayData { Values = { "A", "B" } }, null),
            (Messages.ForgeNotice, new ForgeNotice { RoleName = "A", EquipmentIndex = sword.index.Value, ForgeLevel = 9, Success = true },
                $"A forged {sword.GetName()} to +9!"),
            (Messages.ForgeNotice, new ForgeNotice { RoleName = "A", EquipmentIndex = -5 }, null),
            (Messages.EnchantNotice, new EnchantNotice
            {
                RoleName = "A", EquipmentIndex = sword.index.Value, EnchantSKillIndex = skill.index.Value, EnchantSKillLevel = 2
            }, $"A's [{sword.GetName()}] gained [Lv.2 {skill.GetName()}]!"),
            (Messages.SummonNotice, new SummonNotice { RoleName = "A", BossIndex = boss.index.Value }, $"A summoned [Lv.{boss.level} {boss.GetName()}]!"),
            (Messages.ObtainItemNotice, new ObtainItemNotice
            {
                RoleName = "A", FromItemIndex = ore.index.Value, FromItemType = 1, ObtainItemIndex = sword.index.Value
            }, $"A got [{sword.GetName()}] from the [{ore.GetName()}]!"),
            (Messages.ObtainItemNotice, new ObtainItemNotice
            {
                RoleName = "A", FromItemIndex = 99999, FromItemType = 1, ObtainItemIndex = sword.index.Value
            }, null),
            (Messages.BossLootNotice, new KillBossObtainItemNotice { RoleName = "A", FromBossIndex = boss.index.Value, ObtainItemIndex = sword.index.Value },
                $"A defeated [{boss.GetName()}] and obtained [{sword.GetName()}]!"),
            (Messages.GachaNotice, new GachaNotice
            {
                RoleName = "A", GachaIndex = gacha.index.Value, ItemIndex = ore.index.Value, ItemType = 1, ItemNumber = 5
            }, $"A got [{ore.GetName()}x5] from the [{gacha.GetName()}]!"),
            (Messages.GoodBoxNotice, new GoodBoxNotice { RoleName = "A", Rarity = 77 }, "A found [Map Chest]"),
            (Messages.BoxStolenNotice, new BoxStolenNotice { ThiefRoleId = OwnId, StolenValue = 2599, LeftValue = 50 },
                "Successfully looted [Map Chest], loot ratio 25%!(Remaining 0%)"),
            (Messages.BoxStolenNotice, new BoxStolenNotice { ThiefRoleId = OtherId, StolenValue = 2599, LeftValue = 50 },
                "[Map Chest] was looted, looting ratio 25%!(Remaining 0%)"),
            (Messages.BossReward,
                new BossRewardData { BossRewardValues = { new BossRewardValue { ItemIndex = ore.index.Value, ItemType = 1, ItemNumber = 3, RoleId = 12 } } },
                $"12 obtained [{ore.GetName()} x3]"),
            (Messages.Chat, new RoleChatData
            {
                ChatName = "System", RoleId = -1, Items = { new ItemData { ItemIndex = ore.index.Value, ItemType = 1, ItemParam = 3 } }
            }, $"[{ore.GetName()} x3]"),
        ];
        // Sends the payloads as bytes with their message code, so that choosing the type and
        // parsing are tested too.
        foreach (var (message, payload, _) in cases)
            ServerMsgManager.GetInstance().OnServerMsg(new CommonData { DataType = message.Code, Data = payload.ToByteString() });
        game.Run(0.1);
        // Shares are cut to whole percents: 2599 becomes 25% and 50 becomes 0%. The id of the
        // thief decides between the two wordings.
        Assert.Equal(cases.Where(static expected => expected.Line is not null).Select(static expected => "[System]" + expected.Line), Lines);

        // Lines that are already shown change their language too, so they can't be stored as
        // finished text.
        LanguageManager.GetInstance().SetLanguageType(LanguageType.CN);
        game.Frame();
        Assert.Contains($"[系统]A从[{ore.GetName()}]中获得了[{sword.GetName()}]!", Lines);
        Assert.Contains($"[系统]{boss.GetDeadDialogue()}", Lines);
        // A click on the line about the loot opens the dialog of the sword, which must not be
        // shown as unidentified.
        Labels.Single(static label => label.Text.Contains("击败")).Node.GetComponentInParent<Button>()!.Click();
        Assert.Contains(sword.GetName(), View<EquipmentDialog>().Node.Texts().First(text => text.Contains(sword.GetName())));
        Assert.DoesNotContain("[尚未鉴定]", View<EquipmentDialog>().Node.Texts());
    }

    /// <summary>Signs in, and waits until messages are handled again: they are held back for some seconds, because no server answers.</summary>
    void SignIn(long account)
    {
        SyncUtils.GetInstance().PostLogin(account, 1);
        game.Run(6);
    }

    /// <summary>
    /// By default a line comes from another player in the world channel. The frame afterwards lets
    /// the box create and place the label before a test reads it.
    /// </summary>
    void ReceiveLine(string text, long role = OtherId, ChatType type = ChatType.World, long target = 0, string name = "阿辰")
    {
        Receive(Messages.Chat, new RoleChatData { ChatName = name, ChatMsg = text, RoleId = role, ChatType = (int)type, TargetRoleId = target });
        game.Frame();
    }

    /// <summary>
    /// The Enter key goes to the app's input and not to the field, so the field needs the focus
    /// first.
    /// </summary>
    void EnterText(string text)
    {
        Field.Focus();
        game.Frame();
        Field.Type(text);
        game.App.Input.PressKey(Key.Enter);
        game.Frame();
    }

    [GeneratedRegex(@"<sprite=(\d+)>")]
    private static partial Regex Emoji();
}
