using System.Numerics;

namespace Lantern.Game.Combat;

public sealed partial class CombatManager
{
    /// <summary>The target that the rule prefers; nobody when none is within the range. All ranges are squared.</summary>
    public CombatMod? GetNearCombat(PrecedenceType precedenceType, CombatMod ownCombat, CombatTag[] combatTags, float skillDistanceSq) =>
        throw new NotImplementedException();

    /// <summary>Adds the first so many that are closer than the range to the list, leaving out those of another list.</summary>
    public void GetNearCombat(
        CombatTag[] targetCombatTags, Vector2 targetPosition, float pickDistanceSq, int number, CombatMod? except, List<CombatMod> found) =>
        throw new NotImplementedException();

    public CombatMod? GetNearestCombat(CombatTag[] targetCombatTags, Vector2 targetPosition, float pickDistanceSq) =>
        throw new NotImplementedException();
}
