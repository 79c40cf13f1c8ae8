/*
 * Supplies the inherited list of seekers with AnotherWorldManager's data, and sends its page
 * requests and invitations to the server.
 */
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Lists the players who are looking for a party for another world.</summary>
public sealed class AnotherWorldLFGRoleListDialog : SeekersDialog<AnotherWorldLFGRoleListDialog>
{
    protected override PagedList<RoleBaseInfo> Seekers => AnotherWorldManager.GetInstance().seekers;

    protected override int PartySize => AnotherWorldManager.GetInstance().info.Value?.TeamInfo?.RoleInfos.Count ?? 0;

    /// <summary>
    /// Pages count from 1 here but from 0 in the message; AnotherWorldManager adds the 1 back.
    /// </summary>
    protected override void RequestPage(int page) => Request(Messages.AnotherWorldSeekers, page - 1);

    protected override void Invite(long roleId) => Request(Messages.AnotherWorldInvitation, roleId);
}
