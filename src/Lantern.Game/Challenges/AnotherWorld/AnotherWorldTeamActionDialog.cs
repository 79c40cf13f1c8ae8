using Lantern.Game.Social;

namespace Lantern.Game.Challenges;

/// <summary>What one can do with a member of the party that goes to another world.</summary>
public sealed class AnotherWorldTeamActionDialog() : MateSheet<AnotherWorldTeamActionDialog>(Messages.AnotherWorldLeader, Messages.AnotherWorldRemoval);
