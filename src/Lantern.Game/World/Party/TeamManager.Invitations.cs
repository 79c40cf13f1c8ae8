using Proto;

namespace Lantern.Game.World;

public sealed partial class TeamManager
{
    /// <summary>Asks somebody into the party. The answer comes as a party with one more, or not at all.</summary>
    public void SendInvite(long roleId) => Request(Messages.TeamInvitation, roleId);

    void ReceivedTeamInvite(TeamInviteData teamInviteData) =>
        Ask($"{RichText.Escape(teamInviteData.InviteRoleName)} {Word("邀请你加入队伍,是否接受?")}", static () => Request(Messages.TeamAcceptance));
}
