/*
 * Requests the blocked players from RoleFriendsManager on showing and displays its watched list,
 * so rows follow that list when it changes. A tap on a row asks first, then sends the request and
 * opens the list again.
 */
using Proto;

namespace Lantern.Game.Social;

/// <summary>Lists the blocked players. A tap unblocks one.</summary>
public sealed class BlackListDialog : BaseDialog<BlackListDialog>
{
    protected override void OnShow() => RoleFriendsManager.GetInstance().RequestBlackList();

    protected override void OnHide() => RDPUtils.GetInstance().Cancel(Messages.BlackList);

    protected override Node Build() => Window("黑名单",
        Scroll(Rows<RoleFriendValue, BlockedRow>(Theme.TouchSize, "没有屏蔽任何人。").Shows(RoleFriendsManager.GetInstance().blocked))).WithWidth(820);
}

sealed class BlockedRow : ListRow<RoleFriendValue>
{
    Label txName = null!;

    protected override void Show(RoleFriendValue blocked) => txName.Text = blocked.RoleName;

    void Unblock()
    {
        // Copied before the question, so the answer applies to the tapped player even if the row
        // shows another by then.
        var roleId = Item.RoleId;
        Ask("确定要取消屏蔽吗?", () =>
        {
            // The same message blocks and unblocks; it unblocks here because the role is on the
            // list.
            Request(Messages.Block, roleId);
            Open<BlackListDialog>();
        });
    }

    protected override Node Build() => Button(
        Row(Icon("silenced", 44, Theme.Cinnabar), txName = Text("", 30).Verbatim().Bold().OneLine().GrowX()).Padding(new Insets(Theme.Margin, 0)), Unblock);
}
