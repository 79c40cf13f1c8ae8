using Lantern.Game.Social;

namespace Lantern.Game.Challenges;

/// <summary>What one can do with a member of the party that fights in the arena.</summary>
public sealed class ArenaTeamActionDialog() : MateSheet<ArenaTeamActionDialog>(Messages.TeamArenaLeader, Messages.TeamArenaRemoval);
