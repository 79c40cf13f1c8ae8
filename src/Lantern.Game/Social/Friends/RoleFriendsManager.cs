using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Social;

/// <summary>The friends of the role, of whom the server hands out one page at a time, and those whom it doesn't want to hear.</summary>
public sealed class RoleFriendsManager : Singleton<RoleFriendsManager>, IStartsWithGame
{
    const int FriendTries = 10, BlackListTries = 5;

    /// <summary>Those of the page that came last.</summary>
    public readonly WatchedList<FriendValue> friends = RoleInGame.List<FriendValue>();

    /// <summary>That page, and the last one there is. Before anything is known the server chooses the page.</summary>
    public readonly Watched<(int Page, int Last)> place = RoleInGame.Value((0, 1));
    public readonly WatchedList<RoleFriendValue> blocked = RoleInGame.List<RoleFriendValue>();

    /// <summary>Of the whole list. It never falls.</summary>
    readonly Watched<long> version = RoleInGame.Value(0L);

    /// <summary>The page that the player wants to see. It may still be under way.</summary>
    readonly Watched<int> wanted = RoleInGame.Value(0);

    public void RequestFriendListData(int page)
    {
        wanted.Value = page;
        RDPUtils.GetInstance().AutoReSend(new Int32Data { Value = page }, Messages.Friends, Messages.Friends, FriendTries);
    }

    public void RequestBlackList()
    {
        blocked.Forget();
        RDPUtils.GetInstance().AutoReSend(Messages.BlackList, Messages.BlackList, BlackListTries);
    }

    public void RefreshFriendList() => Request(Messages.Friends, wanted.Value);

    public void AddFriend(long roleId) => Request(Messages.FriendAddition, roleId);

    public void RemoveFriend(long roleId) => Request(Messages.FriendRemoval, roleId);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Friends, Refresh);
        messages.On(Messages.FriendRemoval, RefreshFriendList);
        messages.On(Messages.BlackList, list => blocked.Reset(list.RoleFriendValues));
    }

    /// <summary>A page that was overtaken on its way says what no longer is so.</summary>
    void Refresh(FriendListData page)
    {
        if (page.Version < version.Value)
            return;
        version.Value = page.Version;
        place.Value = (page.PageIndex, page.PageMax);
        friends.Reset(page.FriendValues);
    }
}
