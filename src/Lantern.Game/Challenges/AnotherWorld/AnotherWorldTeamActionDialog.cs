using Lantern.Game.Social;

namespace Lantern.Game.Challenges;

/// <summary>The actions for a member of the player's party in another world.</summary>
public sealed class AnotherWorldTeamActionDialog() : MemberDialog<AnotherWorldTeamActionDialog>(Messages.AnotherWorldLeader, Messages.AnotherWorldRemoval);
