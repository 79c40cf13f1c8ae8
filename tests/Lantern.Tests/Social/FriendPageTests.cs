/*
 * Checks that a friend removal makes the client ask again for the friend page it requested last,
 * by reading what the test server received.
 */
using Lantern.Game.Net;
using Lantern.Game.Social;
using Lantern.Tests.Net;
using Proto;

namespace Lantern.Tests.Social;

public sealed class FriendPageTests : NetTest
{
    [Fact]
    public void When_the_friend_list_changes_the_latest_page_is_requested_again()
    {
        using var server = Connect(new TestServer());
        WaitFor(() => Tcp.IsUp);
        RoleFriendsManager.GetInstance().RequestFriendListData(1);
        Receive(Messages.Friends, new FriendListData { PageIndex = 1, PageMax = 3 });
        RoleFriendsManager.GetInstance().RequestFriendListData(2);
        Receive(Messages.FriendRemoval);
        // The heartbeat ends the reading loop below, which stops at the first message that isn't a
        // friend request.
        RegularRequests.SendHeartbeat();
        var pages = new List<int>();
        while (server.Receive() is var envelope && envelope.DataType == Messages.Friends.Code)
            pages.Add(Int32Data.Parser.ParseFrom(envelope.Data).Value);
        // Pages 1 and 2 were requested by hand, and the second 2 is the answer to the removal.
        Assert.Equal([1, 2, 2], pages);
    }
}
