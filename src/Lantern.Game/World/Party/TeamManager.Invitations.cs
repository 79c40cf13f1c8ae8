using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

public sealed partial class TeamManager
{
    /// <summary>Whether the player's own party is listed on the recruitment board.</summary>
    public readonly Watched<bool> recruiting = RoleInGame.Value(false);

    /// <summary>The entries of the recruitment board, as last requested.</summary>
    public readonly WatchedList<TeamRecruitValue> recruits = RoleInGame.List<TeamRecruitValue>();

    public bool IsLeader => encryptionTeamData?.leaderId == SyncUtils.GetInstance().GetRoleId();

    /// <summary>Invites a player. If the player accepts, the server sends the larger party; a refusal isn't reported.</summary>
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
