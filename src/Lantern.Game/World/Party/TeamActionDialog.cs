/*
 * Offers what the player may do with one member of the party. Show picks the buttons from who
 * leads and whose entry it is, then hands the player's data to the base dialog. Each action asks
 * for confirmation before its request goes to the server.
 */
using Lantern.Game.Social;

namespace Lantern.Game.World;

/// <summary>The actions for a member of the party, including the player's own role.</summary>
public sealed class TeamActionDialog() : PlayerDialog<TeamActionDialog>(isMember: true)
{
    Button btTransfer = null!;
    Button btKick = null!;
    Button btLeave = null!;

    public void Show(EncryptionTeamMemberValue teamMemberValue)
    {
        var state = teamMemberValue.encryptionRoleStateData;
        var isOwn = state.id == SyncUtils.GetInstance().GetRoleId();
        var isLeader = TeamManager.GetInstance().IsLeader;
        // A leader gets transfer and kick on others, and anyone else gets leave on the own entry.
        // The two remaining cases, a leader's own entry and a non-leader looking at someone else,
        // show none of the three.
        btTransfer.Node.Active = btKick.Node.Active = isLeader && !isOwn;
        btLeave.Node.Active = !isLeader && isOwn;
        Show(new KnownPlayer(state.id, state.name, state.jobId, state.skinIndex, state.level,
            isOwn || TeamManager.GetInstance().GetTargetTeamMemberStatus(state.id) != 0));
    }

    void Transfer()
    {
        // Read before the question opens, so the answer still concerns this player if the dialog
        // shows another by then.
        var roleId = Player.RoleId;
        Confirm("确定要转移队长吗?", 1000, () => Request(Messages.TeamLeader, roleId));
    }

    void Kick()
    {
        var roleId = Player.RoleId;
        Confirm("确定要把他踢出队伍吗?", 2000, () => Request(Messages.TeamRemoval, roleId));
    }

    static void Leave() => Confirm("确定要离开队伍吗?", 3000, static () => Request(Messages.TeamLeave));

    protected override Node Build() => ActionWindow(
        btTransfer = ActionTile("crown", "转移队长", Transfer),
        btKick = ActionTile("boot-kick", "踢出队伍", Kick).Destructive(),
        btLeave = ActionTile("exit-door", "离开队伍", Leave).Destructive());
}
