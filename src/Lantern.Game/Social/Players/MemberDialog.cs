using Proto;

namespace Lantern.Game.Social;

/// <summary>
/// Base class of dialogs with the actions for a member of a party in the team arena or another world. Only the leader of the party can
/// remove the member or hand over the lead.
/// </summary>
public abstract class MemberDialog<T>(Request<Int64Data> leaderRequest, Request<Int64Data> removalRequest) : PlayerDialog<T>(isMember: true)
    where T : MemberDialog<T>, new()
{
    const int ConfirmMilliseconds = 1000;

    Button btTransfer = null!;
    Button btKick = null!;

    public void Show(bool isPlayerLeader, KnownPlayer member)
    {
        btTransfer.Node.Active = btKick.Node.Active = isPlayerLeader;
        Show(member);
    }

    void ConfirmRequest(string question, Request<Int64Data> request)
    {
        var roleId = Player.RoleId;
        Confirm(question, ConfirmMilliseconds, () => Request(request, roleId));
    }

    protected override Node Build() => ActionWindow(
        btTransfer = ActionTile("crown", "转移队长", () => ConfirmRequest("确定要转移队长吗?", leaderRequest)),
        btKick = ActionTile("boot-kick", "踢出队伍", () => ConfirmRequest("确定要把他踢出队伍吗?", removalRequest)).Destructive());
}
