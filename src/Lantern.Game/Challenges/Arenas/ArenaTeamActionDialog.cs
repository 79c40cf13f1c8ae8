using Lantern.Game.Social;

namespace Lantern.Game.Challenges;

/// <summary>The actions for a member of the player's party in the team arena.</summary>
public sealed class ArenaTeamActionDialog() : MemberDialog<ArenaTeamActionDialog>(Messages.TeamArenaLeader, Messages.TeamArenaRemoval);
