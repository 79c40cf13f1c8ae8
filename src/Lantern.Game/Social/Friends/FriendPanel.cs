/*
 * Shows the friends that RoleFriendsManager holds. The pager and OnShow call GoTo, which only
 * sends a request; the answer changes the manager's lists, and the binding in SetUp then updates
 * the pager.
 */
using Proto;

namespace Lantern.Game.Social;

/// <summary>Lists the friends page by page, with a button for the blocked players.</summary>
public sealed class FriendPanel : BasePanel
{
    Pager pager = null!;

    /// <summary>Updates the pager after every answer, even if the page is still the same.</summary>
    protected override void SetUp() => RoleFriendsManager.GetInstance().friends.Bind(this, _ =>
    {
        // The manager sets paging before it resets friends, so this already reads the new page.
        // Before the first answer the page is 0, which is shown as 1.
        var (page, last) = RoleFriendsManager.GetInstance().paging.Value;
        pager.Show(Math.Max(1, page), last);
    });

    protected override void OnShow() => GoTo(RoleFriendsManager.GetInstance().paging.Value.Page);

    /// <summary>
    /// Stops the resending of a request whose answer the closed panel no longer needs.
    /// </summary>
    protected override void OnHide() => RDPUtils.GetInstance().Cancel(Messages.Friends);

    static void GoTo(int page) => RoleFriendsManager.GetInstance().RequestFriendListData(page);

    protected override Node Build() => Page("好友",
        Scroll(Rows<FriendValue, FriendRow>(112, "还没有好友。在聊天里点开一个人,就能加他为好友。", columns: 2).Shows(RoleFriendsManager.GetInstance().friends)),
        Row(pager = Pager(GoTo).AllowBeyondEnds(), Spacer(), Button("黑名单", Open<BlackListDialog>).Width(280)));
}

sealed class FriendRow : ListRow<FriendValue>
{
    PlayerRow row = null!;
    KnownPlayer player = null!;

    protected override void Show(FriendValue friend) =>
        row.Show(player = new(friend.RoleId, friend.RoleName, friend.RoleJobIndex, friend.RoleSkinIndex, friend.RoleLevel, friend.IsOnline));

    protected override Node Build() => Button(row = Node.Create<PlayerRow>(), () => View<FriendActionDialog>().Show(player));
}
