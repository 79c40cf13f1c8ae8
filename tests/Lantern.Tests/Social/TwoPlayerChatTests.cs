/*
 * Tests chat from both ends: the client is operated through its text field and buttons, the other
 * player sends and receives messages directly. Play must run before anything is typed, since Input
 * searches the chat box that it stores. SendLine waits until the field accepts text, and
 * WaitForLine reads the other player's messages up to the wanted one. As the server refuses lines
 * in quick succession, WaitBeforeNextLine has to separate them where the text field isn't waited
 * for.
 */
using Lantern.Engine.Input;
using Lantern.Game.Hud;
using Lantern.Game.Items;
using Lantern.Game.Social.Chat;
using Lantern.Rules.Data.Items;
using Lantern.Tests.Account;
using Lantern.Tests.LocalServer;
using Proto;

namespace Lantern.Tests.Social;

/// <summary>Tests chat between two players. One uses the client, the other sends protocol messages.</summary>
public sealed class TwoPlayerChatTests : AccountTest
{
    /// <summary>
    /// The coloured name in front of the other player's lines. Clicking it offers the actions for
    /// that player.
    /// </summary>
    const string LineOfOther = "<color=#A8CEFFFF>[阿月]";

    /// <summary>
    /// Set by Play and null before.
    /// </summary>
    ChatBox box = null!;

    TextField Input => box.Node.Shown<TextField>().Single();

    [Fact]
    public void Players_can_chat_and_share_items()
    {
        Play();
        using var other = Join("阿月");
        SendLine("在吗<sprite=100> 1 < 2");
        // The other player gets the tag as #100#, so that is the text to wait for, not the one
        // that was typed.
        Assert.Equal("小灯", WaitForLine(other, "在吗#100# 1 < 2").ChatName);
        See("在吗<sprite=100>");

        other.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = "在,买什么?" });
        See("在,买什么?");
        Click(LineOfOther);
        Click("私聊");
        SendLine("你的剑");
        Assert.Equal((int)ChatType.Private, WaitForLine(other, "你的剑").ChatType);
        See(">>[阿月]你的剑");

        RunOnServer(static session => session.Give(session.Data.itemTemplates[5]!, 3));
        // Sharing an item sends a chat line as well, and the private line has only just been sent.
        WaitBeforeNextLine();
        WaitFor(static () => RoleInventoryManager.GetInstance().GetList(ItemType.Item).Count > 0);
        ItemUtil.GetInstance().ShowItemData(RoleInventoryManager.GetInstance().GetList(ItemType.Item)[0]);
        Click("分享");
        See("已分享");
        // A shared item comes as a line with empty text, and the item itself is in Items.
        Assert.Equal(5, WaitForLine(other, "").Items.Single().ItemIndex);
    }

    [Fact]
    public void Player_can_be_reported_and_blocked_in_the_chat()
    {
        Play();
        using var other = Join("阿月");
        other.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = "便宜宝石,加我" });
        See("便宜宝石,加我");
        ChooseAction("举报");
        See("已举报,谢谢");
        ChooseAction("屏蔽");
        Click(LineOfOther);
        See("已屏蔽");
        // The dialog opened by the click has to go before the chat is used again.
        View<UnKnowRoleDialog>().Hide();
        WaitBeforeNextLine();
        other.SendTcp(Messages.Chat, new RoleChatData { ChatMsg = "还在吗" });
        // The speaker gets his own line back, which proves that the server has dealt with it.
        WaitForLine(other, "还在吗");
        SendLine("清静了");
        // This line was sent after the blocked one. Once it is visible, the other would have been
        // too, so only now does its absence prove anything.
        See("清静了");
        Assert.DoesNotContain(Texts, static text => text.Contains("还在吗"));

        void ChooseAction(string action)
        {
            Click(LineOfOther);
            Click(action);
            // Outlasts the countdown on the confirm button, which reads just 确定 afterwards.
            RunBoth(3.1);
            Click("确定");
        }
    }

    void Play()
    {
        EnterWorld();
        box = Game.Scene.Shown<ChatBox>().Single();
    }

    /// <summary>Waits for a chat line with this text, and skips all others.</summary>
    static RoleChatData WaitForLine(Player player, string text)
    {
        // Skipped lines are gone for good, so several calls must ask for lines in the order in
        // which they arrive.
        while (true)
            if (player.ReceiveNext(Messages.Chat) is var line && line.ChatMsg == text)
                return line;
    }

    /// <summary>Waits for two seconds, because the server refuses chat lines that are sent too quickly one after another.</summary>
    void WaitBeforeNextLine()
    {
        var isOver = false;
        // Slightly more than the two seconds, so that the next line isn't refused for a rounding
        // difference.
        Later(2.1f, () => isOver = true);
        WaitFor(() => isOver);
    }


    void SendLine(string text)
    {
        // The field is locked for a while after a line has been sent, and text typed then would be
        // lost.
        WaitFor(() => Input.Interactable);
        Input.Focus();
        Input.Type(text);
        Game.App.Input.PressKey(Key.Enter);
        Game.Frame();
    }
}
