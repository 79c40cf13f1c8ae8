/*
 * Checks how ServerMsgManager calls the listeners of a typed message and how UdpDataManager treats
 * replies by version. Listeners write to one list, so its content shows both who was called and in
 * which order. Messages passed to OnServerMsg are followed by a frame before the result is
 * checked, while Notify is checked at once.
 */
using Google.Protobuf;
using Lantern.Game.Net;
using Proto;

namespace Lantern.Tests.Net;

public class MessageListenerTests : NetTest
{
    readonly List<string> seen = [];

    [Fact]
    public void Each_listener_gets_its_own_copy_of_a_message_in_the_given_order()
    {
        ExpectsErrors = true;
        // Registered first but called last, because order 1 comes after the default, even after
        // listeners added later.
        Incoming.On(Messages.NewMails, _ => seen.Add("last"), order: 1);
        // A failing listener must not stop the others. It throws once per message, hence the two
        // errors at the end.
        Incoming.On(Messages.NewMails, _ => throw new ArithmeticException());
        Incoming.On(Messages.NewMails, data => seen.Add($"first {data.Value++}"));
        Incoming.On(Messages.NewMails, data =>
        {
            seen.Add($"second {data.Value}");
            // A listener added during a message only hears the next one.
            Incoming.On(Messages.NewMails, _ => seen.Add("late"));
        });

        // A message can come from the server or from another part of the game.
        Incoming.OnServerMsg(CommonData.Of(Messages.NewMails, 1));
        Frame(0.02);
        Assert.Equal(["first 1", "second 1", "last"], seen);
        seen.Clear();
        ProtoBuffNotifyUtils.GetInstance().Notify(Messages.NewMails, 2);
        Assert.Equal(["first 2", "second 2", "late", "last"], seen);
        Assert.Equal(2, Errors.Count);
    }

    [Fact]
    public void Replies_with_an_older_version_are_ignored()
    {
        var replies = UdpDataManager.GetInstance();
        replies.AddListener(Messages.Roles, () => seen.Add($"{replies.GetData(Messages.Roles)!.RoleSlot} slots"));
        replies.AddListener(Messages.SignIn, () => seen.Add($"account {replies.GetData(Messages.SignIn)!.AccountId}"));
        // Version 4 is older than 5 and dropped, but a repeated 5 counts.
        foreach (var (version, slots) in ((int, int)[])[(5, 1), (4, 2), (5, 3)])
            Incoming.OnServerMsg(new CommonData { DataType = Messages.Roles.Code, Version = version, Data = new RoleList { RoleSlot = slots }.ToByteString() });
        Sync.PostLogin(7, 9);
        Frame(0.02);
        // The device clock was set back before the second sign-in.
        Time.Now -= TimeSpan.FromDays(1);
        Sync.PostLogin(8, 9);
        Frame(0.02);
        Assert.Equal(["1 slots", "3 slots", "account 7", "account 8"], seen);
        Assert.Null(replies.GetData(Messages.RoleCreation));
    }
}
