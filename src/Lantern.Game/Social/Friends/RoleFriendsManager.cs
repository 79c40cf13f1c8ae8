using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social;

/// <summary>Holds the players that the role has blocked, and its friends, of whom the server sends one page at a time.</summary>
public sealed class RoleFriendsManager : Singleton<RoleFriendsManager>, IStartsWithGame
{
    const int MaxFriendListResends = 10, MaxBlackListResends = 5;

    /// <summary>The friends on the page that the server sent last.</summary>
    public readonly WatchedList<FriendValue> friends = RoleInGame.List<FriendValue>();

    /// <summary>The page in <see cref="friends"/>, and the last page. At first the page is 0, which lets the server choose one.</summary>
    public readonly Watched<(int Page, int Last)> paging = RoleInGame.Value((0, 1));
    public readonly WatchedList<RoleFriendValue> blocked = RoleInGame.List<RoleFriendValue>();

    /// <summary>Version of the whole list, which never decreases.</summary>
    readonly Watched<long> version = RoleInGame.Value(0L);

    /// <summary>The page that was requested last. The answer may not have come yet.</summary>
    readonly Watched<int> requestedPage = RoleInGame.Value(0);

    public void RequestFriendListData(int page)
    {
        requestedPage.Value = page;
        RDPUtils.GetInstance().AutoReSend(new Int32Data { Value = page }, Messages.Friends, Messages.Friends, MaxFriendListResends);
    }

    public void RequestBlackList()
    {
        blocked.Forget();
        RDPUtils.GetInstance().AutoReSend(Messages.BlackList, Messages.BlackList, MaxBlackListResends);
    }

    public void RefreshFriendList() => Request(Messages.Friends, requestedPage.Value);

    public void AddFriend(long roleId) => Request(Messages.FriendAddition, roleId);

    public void RemoveFriend(long roleId) => Request(Messages.FriendRemoval, roleId);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Friends, Refresh);
        messages.On(Messages.FriendRemoval, RefreshFriendList);
        messages.On(Messages.BlackList, list => blocked.Reset(list.RoleFriendValues));
    }

    /// <summary>Applies a page, unless a newer version of the list has already arrived.</summary>
    void Refresh(FriendListData page)
    {
        if (page.Version < version.Value)
            return;
        version.Value = page.Version;
        paging.Value = (page.PageIndex, page.PageMax);
        friends.Reset(page.FriendValues);
    }
}
