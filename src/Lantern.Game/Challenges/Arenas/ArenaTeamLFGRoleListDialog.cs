/*
 * Supplies the seekers' dialog with the team arena's list, party size and requests.
 */
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The players who are looking for a party in the team arena.</summary>
public sealed class ArenaTeamLFGRoleListDialog : SeekersDialog<ArenaTeamLFGRoleListDialog>
{
    protected override PagedList<RoleBaseInfo> Seekers => ArenaManager.GetInstance().seekers;

    protected override int PartySize => ArenaManager.GetInstance().teamArena.Value?.TeamArenaPartyInfo?.TeamArenaPartyMembers.Count ?? 0;

    /// <summary>
    /// The server counts pages from 0, the dialog from 1: page 1 is requested as 0, and
    /// ArenaManager adds the 1 back.
    /// </summary>
    protected override void RequestPage(int page) => Request(Messages.TeamArenaSeekers, page - 1);

    protected override void Invite(long roleId) => Request(Messages.TeamArenaInvitation, roleId);
}
