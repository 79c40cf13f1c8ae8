/*
 * Checks how messages reach listeners registered by type or by key, and which replies
 * UdpDataManager keeps by version. Both tests collect what the listeners saw in one list and
 * compare its order with the expected one. Post wraps a payload with a code and a version and
 * passes it in like a message from the server.
 */
using Google.Protobuf;
using Lantern.Game.Net;
using Proto;

namespace Lantern.Tests.Net;

public class HubTests : NetTest
{
    readonly List<string> seen = [];

    [Fact]
    public void Every_listener_gets_a_message_of_its_own()
    {
        var hub = ProtoBuffNotifyUtils.GetInstance();
        // Value++ records 1 but leaves 2 in this message, so the second listener would record 2 if
        // both shared it.
        hub.AddListener<Int32Data>(data => seen.Add($"first {data.Value++}"));
        hub.AddListener<Int32Data>(data =>
        {
            seen.Add($"second {data.Value}");
            hub.AddListener<Int32Data>(_ => seen.Add("late"));
        });
        hub.AddListener<Int64Data>(7, data => seen.Add($"key {data.Value}"));
        hub.AddListener(7, () => seen.Add("signal"));

        hub.Notify(new Int32Data { Value = 1 });
        hub.Notify<Int32Data>(ByteString.CopyFrom(8)); // no message
        hub.Notify(7, new Int64Data { Value = 2 }.ToByteString());
        hub.Notify(7);
        // Neither key 8 nor StringArrayData has a listener, and both calls must pass without an
        // exception.
        hub.Notify(8);
        hub.Notify(new StringArrayData());
        Assert.Equal(["first 1", "second 1", "key 2", "signal"], seen);
    }

    [Fact]
    public void Only_newer_replies_are_kept()
    {
        var replies = UdpDataManager.GetInstance();
        replies.AddListener(30000, () => seen.Add($"{replies.GetData<RoleList>(30000)!.RoleSlot} slots"));
        replies.AddListener(20000, () => seen.Add($"account {replies.GetData<ResponseLoginData>(20000)!.AccountId}"));
        Post(30000, 5, new RoleList { RoleSlot = 1 });
        Post(30000, 4, new RoleList { RoleSlot = 2 });
        // An equal version is accepted, so 5, 4, 5 yields slots 1 and 3.
        Post(30000, 5, new RoleList { RoleSlot = 3 });
        Post(30001, 1, new CommonResponse { IsOk = true });
        Sync.PostLogin(7, 9);
        Frame(0.02);
        // The device clock was set back before the second sign-in.
        Time.Now -= TimeSpan.FromDays(1);
        Sync.PostLogin(8, 9);
        Frame(0.02);
        Assert.Equal(["1 slots", "3 slots", "account 7", "account 8"], seen);
        // Code 30001 has a reply, but not as a RoleList.
        Assert.Null(replies.GetData<RoleList>(30001));
        Assert.True(replies.GetData<CommonResponse>(30001)!.IsOk);
    }

    void Post(int code, long version, IMessage payload) =>
        Messages.OnServerMsg(new CommonData { DataType = code, Version = version, Data = payload.ToByteString() });
}
