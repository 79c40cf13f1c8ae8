/*
 * Plays a conversation between a game client without a window and a second player who speaks the
 * protocol directly, both connected to a server that the test opens and closes itself. Play has to
 * come first in a test, because it fills the box field in which Input finds the text field. Say
 * then types and sends a line as a player would, while See and HearNext check what arrives on
 * either side. The second test cuts the server off instead and follows an unsent line until it has
 * been delivered.
 */
using Lantern.Engine.Input;
using Lantern.Game.Items;
using Lantern.Game.Social.Chat;
using Lantern.LocalServer;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;
using Lantern.Tests.LocalServer;
using Proto;

namespace Lantern.Tests.Social;

/// <summary>Two players talk: one sees the screen, the other speaks the protocol.</summary>
public sealed class TalkTests : AccountTest
{
    /// <summary>
    /// Null until Play has run, so Input and Say can't be used before it.
    /// </summary>
    ChatBox box = null!;

    /// <summary>
    /// Looked up anew at each use; Single fails unless the chat box shows exactly one text field.
    /// </summary>
    TextField Input => box.Node.Shown<TextField>().Single();

    [Fact]
    public void Players_talk_and_show_each_other_what_they_have()
    {
        Play();
        using var other = Join("阿月");
        // The sprite tag travels as #100# and is shown as a tag again, while the lone < has to
        // come through unchanged.
        Say("在吗<sprite=100> 1 < 2");
        var heard = other.HearNext(Messages.Chat);
        Assert.Equal(("在吗#100# 1 < 2", "小灯"), (heard.ChatMsg, heard.ChatName));
        See("在吗<sprite=100>");

        other.Tell(Messages.Chat, new RoleChatData { ChatMsg = "在,买什么?" });
        // The server sends a line back to its speaker too. Reading it here leaves the private line
        // as the next one for HearNext.
        Assert.Equal(other.RoleId, other.HearNext(Messages.Chat).RoleId);
        See("在,买什么?");
        Click("<color=#A8CEFFFF>[阿月]");
        Click("私聊");
        Say("你的剑");
        Assert.Equal((int)ChatType.Private, other.HearNext(Messages.Chat).ChatType);
        See(">>[阿月]你的剑");

        Act(static session => session.Give(session.Data.itemTemplates[5]!, 3));
        // The server has no time for two lines at once.
        Game.WaitFor(() => Input.Interactable);
        // The item is given on the server, so the client's list stays empty until the inventory
        // message has arrived.
        Game.WaitFor(static () => RoleInventoryManager.GetInstance().GetList(ItemType.Item).Count > 0);
        ItemUtil.GetInstance().ShowItemData(RoleInventoryManager.GetInstance().GetList(ItemType.Item)[0]);
        Click("分享");
        See("已分享");
        Assert.Equal(5, other.HearNext(Messages.Chat).Items.Single().ItemIndex);
    }

    [Fact]
    public void What_the_broken_connection_has_swallowed_is_still_there_to_be_sent()
    {
        Play();
        Input.Focus();
        Game.App.Input.Type("还");
        Game.Frame();
        // Kept because the new server must listen at the same ports for the client to find it
        // again.
        var ports = Ports;
        CloseServer();
        // The dialog must not take the focus: 还 typed before it and 在吗 typed after it have to end
        // up in one field.
        Open<TextChooseDialog>();
        Game.App.Input.Type("在吗");
        Game.Frame();
        Assert.Equal("还在吗", Input.Text);
        Game.App.Input.PressKey(Key.Enter);
        Game.Run(1);
        // Sending empties the field even though no server is there; the text only returns after
        // the reconnection.
        Assert.Equal("", Input.Text);
        OpenServer(ports.Tcp, ports.Http);
        Game.WaitFor(() => Input.Text == "还在吗");
        Game.WaitFor(() =>
        {
            // An empty Say adds nothing and just presses Enter, so it resends the returned text,
            // as often as it comes back.
            if (Input is { Interactable: true, Text: not "" })
                Say("");
            // The text field itself reads exactly 还在吗, whereas a delivered line has something in
            // front of it.
            return Texts.Any(static text => text.EndsWith("还在吗") && text != "还在吗");
        });
        Assert.Equal("", Input.Text);
    }

    void Play()
    {
        EnterWorld();
        See("希初村");
        box = Game.Scene.Shown<ChatBox>().Single();
    }

    /// <summary>Waits for it: the game stays on its thread.</summary>
    Player Join(string name) => Task.Run(async () => await (await (await new Player(Server).SignIn()).Create(name)).Enter()).Result;

    void Say(string text)
    {
        Game.WaitFor(() => Input.Interactable);
        Input.Focus();
        Input.Type(text);
        Game.App.Input.PressKey(Key.Enter);
        Game.Frame();
    }
}
