using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

public sealed partial class TeamManager
{
    /// <summary>Whether the own party looks for members on the board.</summary>
    public readonly Watched<bool> recruiting = RoleInGame.Value(false);

    /// <summary>The board, as it was when it was last asked for.</summary>
    public readonly WatchedList<TeamRecruitValue> recruits = RoleInGame.List<TeamRecruitValue>();

    public bool IsLeader => encryptionTeamData?.leaderId == SyncUtils.GetInstance().GetRoleId();

    /// <summary>Asks somebody into the party. The answer comes as a party with one more, or not at all.</summary>
    public void SendInvite(long roleId) => Request(Messages.TeamInvitation, roleId);

    public void TeamStartRecruit(TeamRecruitValue teamRecruitValue)
    {
        Request(Messages.TeamRecruitment, teamRecruitValue);
        Request(Messages.TeamRecruiting);
    }

    public void TeamCancelRecruit()
    {
        Request(Messages.TeamRecruitmentEnd);
        Request(Messages.TeamRecruiting);
    }

    public void JoinRecruitTeam(TeamRecruitValue teamRecruitValue) => Request(Messages.TeamRecruitJoin, teamRecruitValue.RoleId);
}
