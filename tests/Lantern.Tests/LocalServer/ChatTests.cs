/*
 * Plays through the chat with clients that sign in to a test server, send messages and read the
 * answers in order of arrival, so a line that went to the wrong player can show up as a wrong next
 * line. Ordinary lines go through Say, which lets Pause go by and returns the speaker's own copy,
 * found by ReceiveLine. Guilds, block entries and stored items are set up directly on the server
 * in RunOnServer.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class ChatTests : ServerTest
{
    /// <summary>Seconds between two chat lines of a player. The server refuses lines that follow faster.</summary>
    const int Pause = 3;

    [Fact]
    public async Task Chat_lines_reach_only_their_channel_and_no_player_who_blocked_the_speaker()
    {
        using var one = await Play("小灯");
        using var two = await Play("阿月");
        using var three = await Play("老王");
        // Two joins only the guild and three only the team, so that the channels have different
        // listeners. The team status shows that the acceptance was processed before the first line
        // is said.
        one.RunOnServer(session => Guilds.AddMember(session, Guilds.Make(session, "灯火")));
        two.RunOnServer(session => Guilds.AddMember(session, Guilds.Of(session.For(one.RoleId))));
        one.SendTcp(Messages.TeamInvitation, Number(three.RoleId));
        three.ReceiveNext(Messages.TeamInvitation);
        three.SendTcp(Messages.TeamAcceptance);
        one.ReceiveNext(Messages.TeamMemberStatus);

        foreach (var (channel, others) in new (ChatType, Player[])[] { (ChatType.World, [two, three]), (ChatType.Team, [three]), (ChatType.Guild, [two]),
            (ChatType.Private, [two]) })
        {
            var line = Say(one, $"hi {channel} #100#", channel, two.RoleId);
            Assert.Equal(($"hi {channel} #100#", "小灯", one.RoleId, (int)channel), (line.ChatMsg, line.ChatName, line.RoleId, line.ChatType));
            // Say sends the id of two on all four channels, but only the private line may come
            // back with it.
            Assert.Equal(channel == ChatType.Private ? two.RoleId : 0, line.TargetRoleId);
            // Two is not in the team. If the team line reached two, it would be read in place of
            // the guild line and fail this comparison.
            Assert.All(others, other => Assert.Equal(line, ReceiveLine(other)));
        }

        two.RunOnServer(session => session.Get<RoleFriendList>().RoleFriendValues.Add(new RoleFriendValue { RoleId = one.RoleId }));
        foreach (var channel in new[] { ChatType.World, ChatType.Guild, ChatType.Private })
            Say(one, "再听我说", channel, two.RoleId);
        // Silence cannot be read, so a line from a player who is not blocked follows. Any of the
        // three blocked lines would reach two before it.
        Say(three, "两位好", ChatType.World);
        Assert.Equal("两位好", ReceiveLine(two).ChatMsg);
    }

    [Fact]
    public async Task Private_messages_to_an_offline_player_are_delivered_when_the_player_returns()
    {
        using var away = await (await new Player(Server).SignIn()).Create("阿月");
        using var player = await Play("小灯");
        Say(player, "大家好", ChatType.World);
        for (var i = 1; i <= 30; i++)
            Say(player, $"{i}", ChatType.Private, away.RoleId);
        await away.Enter();
        PassTime(1);
        // Of the 30 private lines the last 27 arrive, oldest first: 4 to 30. The world line said
        // before them is not delivered later.
        Assert.Equal(Enumerable.Range(4, 27).Select(static number => $"{number}"), Enumerable.Range(0, 27).Select(_ => ReceiveLine(away).ChatMsg));
        PassTime(1);
        Say(player, "到了?", ChatType.Private, away.RoleId);
        Assert.Equal("到了?", ReceiveLine(away).ChatMsg);
    }

    /// <summary>
    /// Where no reason is given, only the status is checked. The new player has neither team nor
    /// guild, and the target id 5 belongs to no role.
    /// </summary>
    [Theory]
    [InlineData("", ChatType.World, null)]
    [InlineData(" \u3000", ChatType.World, null)]
    [InlineData("<size=99>大", ChatType.World, null)]
    [InlineData("一\n二", ChatType.World, null)]
    [InlineData("好", ChatType.Team, "不在队伍中")]
    [InlineData("好", ChatType.Guild, "没有公会")]
    [InlineData("好", ChatType.Private, "查无此人")]
    [InlineData("好", (ChatType)9, null)]
    public async Task Invalid_and_undeliverable_chat_lines_are_refused(string text, ChatType channel, string? reason)
    {
        using var player = await Play("小灯");
        Assert.Equal(400, (await player.Request(Messages.Chat, new RoleChatData { ChatMsg = text, ChatType = (int)channel, TargetRoleId = 5 })).Status);
        if (reason is not null)
            Assert.Equal(reason, player.ReceiveNextText());
    }

    [Fact]
    public async Task Chat_lines_have_a_maximum_length_and_a_minimum_interval()
    {
        using var player = await Play("小灯");
        // Each #100# counts as one character: MaxLength of them pass although they are five times
        // as long as text, and one more character is refused.
        var longest = string.Concat(Enumerable.Repeat("#100#", ChatText.MaxLength));
        player.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = longest + "!" });
        Assert.Equal("这句话太长了", player.ReceiveNextText());
        Assert.Equal(longest, Say(player, longest, ChatType.World).ChatMsg);
        PassTime(Pause);
        player.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = "急" });
        player.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = "急急" });
        Assert.Equal("急", player.ReceiveNext(Messages.Chat).ChatMsg);
        Assert.Equal("说得太快了", player.ReceiveNextText());
    }

    [Fact]
    public async Task Worn_carried_and_stored_items_can_be_shown_in_the_chat()
    {
        using var player = await Play("小灯");
        ItemData worn = new(), carried = new();
        player.RunOnServer(session =>
        {
            ComputerPlayers.AdaptToLevel(session);
            worn = session.Role.RoleEquipmentData.EquipmentValue[0].EquipmentData.Clone();
            session.Give(session.Data.itemTemplates.Last(static item => item.itemType == ItemType.Item && item.maxStack.Value > 5), 3);
            carried = session.Bag(ItemType.Item)[^1].Clone();
            // The storage keeps the amount in ItemNumber, while the chat line shows it as
            // ItemParam, 9 in both cases.
            session.Get<RoleStorageData>().RoleStorageItemValues.Add(new RoleStorageItemValue { ItemId = 77, ItemIndex = 5, ItemType = 1, ItemNumber = 9 });
        });
        foreach (var (message, ints, id, shown) in new[]
        {
            (Messages.WornItemSharing, new[] { 0, 0 }, worn.Id, worn),
            (Messages.ItemSharing, [carried.ItemType, 0], carried.Id, carried),
            (Messages.StoredItemSharing, [0], 77, new ItemData { Id = 77, ItemIndex = 5, ItemType = 1, ItemParam = 9 }),
        })
        {
            PassTime(Pause);
            player.SendTcp(message, new IntArrayData { Int32Values = { ints }, Int64Values = { id, 0 } });
            var line = player.ReceiveNext(Messages.Chat);
            Assert.Equal(("", shown), (line.ChatMsg, line.Items.Single()));
        }
        // No pause comes before this request, yet the expected reason is the missing item and not
        // the haste.
        player.SendTcp(Messages.ItemSharing, new IntArrayData { Int32Values = { 1, 0 }, Int64Values = { 123456, 0 } });
        Assert.Equal("道具不存在", player.ReceiveNextText());
    }

    [Fact]
    public async Task Only_chat_lines_of_other_players_can_be_reported()
    {
        using var player = await Play("小灯");
        using var other = await Play("阿月");
        var line = Say(other, "卖宝石,加我", ChatType.World);
        Assert.Equal(404, (await other.Request(Messages.ChatReport, Number(line.ChatId))).Status);
        player.SendTcp(Messages.ChatReport, Number(line.ChatId));
        Assert.Equal("已举报,谢谢", player.ReceiveNextText());
    }

    /// <summary>Sends a chat line that pretends to come from the system, and returns it as the server sends it back to the speaker.</summary>
    RoleChatData Say(Player player, string text, ChatType channel, long listenerId = 0)
    {
        PassTime(Pause);
        // The server has to replace the false id and name with those of the sender. ReceiveLine
        // relies on that, as it skips lines by 系统.
        player.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = text, ChatType = (int)channel, TargetRoleId = listenerId, RoleId = -1, ChatName = "系统" });
        return ReceiveLine(player);
    }

    /// <summary>Returns the next chat line of one of the test's players. Computer players may chat as well.</summary>
    static RoleChatData ReceiveLine(Player player)
    {
        // A test that lets a player with another name speak has to add the name here. Otherwise
        // the line is skipped and the loop waits for the next one.
        while (true)
            if (player.ReceiveNext(Messages.Chat) is { ChatName: "小灯" or "阿月" or "老王" } line)
                return line;
    }

    static Int64Data Number(long value) => new() { Value = value };
}
