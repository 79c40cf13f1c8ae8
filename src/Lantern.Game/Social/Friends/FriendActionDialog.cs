/*
 * Sends the server a request to remove or block the shown player, then has the friend list
 * requested again.
 */
namespace Lantern.Game.Social;

public sealed class FriendActionDialog : PlayerDialog<FriendActionDialog>
{
    void Remove()
    {
        RoleFriendsManager.GetInstance().RemoveFriend(Player.RoleId);
        RefreshSoon();
    }

    /// <summary>Blocks the friend, which also ends the friendship.</summary>
    void Block()
    {
        Request(Messages.Block, Player.RoleId);
        RefreshSoon();
    }

    /// <summary>
    /// The one-second delay gives the server time to apply the change before the page is requested.
    /// </summary>
    static void RefreshSoon() => Later(1, RoleFriendsManager.GetInstance().RefreshFriendList);

    protected override Node Build() => ActionWindow(
        ActionTile("broken-heart", "删除好友", Remove).Destructive(), ActionTile("silenced", "屏蔽", Block).Destructive());
}
