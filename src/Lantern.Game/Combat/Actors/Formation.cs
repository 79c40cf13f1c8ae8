using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// The positions of the heroes between two waves: those with a short attack distance in the front row, towards the next monsters, those with a long
/// one in the back row. This keeps all heroes visible, and healers out of the middle of the next wave.
/// </summary>
public static class Formation
{
    /// <summary>Maximum attack distance of the heroes in the front row, in world units.</summary>
    const float MaxFrontAttackDistance = 3;

    /// <summary>X of the two rows in world units, positive towards the monsters.</summary>
    const float FrontRowX = 0.5f, BackRowX = -2.8f;

    /// <summary>Distance between two heroes of a row, and how much further back every second one stands, in world units.</summary>
    const float Spacing = 2.1f, Stagger = 1.6f;

    /// <summary>
    /// Maximum distance in world units that a hero walks between two waves, so that it doesn't arrive after the next wave. Longer paths are walked
    /// in the pauses between several waves.
    /// </summary>
    const float MaxWalk = 2.2f;

    /// <summary>Sends the heroes to their positions, except those that are still on their way to where the player has sent them.</summary>
    public static void MoveToPositions(ReadOnlySpan<Vector2> spawnPoints)
    {
        var (heroes, side) = (CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero), MonsterSide(spawnPoints));
        foreach (var hero in heroes)
        {
            var ai = hero.GetCombatModule().GetAiModule();
            if (!IsOnStage(hero) || ai.IsMovedByPlayer)
                continue;
            var (position, goal) = (hero.GetPosition(), PositionOf(hero, heroes, side));
            var path = goal - position;
            ai.ForceMove(path.Length() > MaxWalk ? position + Vector2.Normalize(path) * MaxWalk : goal, facesLeft: side < 0);
        }
    }

    /// <summary>Puts the heroes of a party that has just arrived directly at their positions.</summary>
    public static void SetPositions(ReadOnlySpan<Vector2> spawnPoints)
    {
        var (heroes, side) = (CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero), MonsterSide(spawnPoints));
        foreach (var (hero, goal) in heroes.Where(IsOnStage).Select(hero => (hero, PositionOf(hero, heroes, side))).ToArray())
        {
            hero.GetCombatModule().GetMovementModule().SetPosition(goal);
            hero.GetCombatModule().GetAnimationModule().FlipX = side < 0;
        }
    }

    /// <summary>Returns 1 if the monsters come from the right, -1 if they come from the left.</summary>
    static int MonsterSide(ReadOnlySpan<Vector2> spawnPoints)
    {
        var side = 0f;
        foreach (var point in spawnPoints)
            side += point.X;
        return side < 0 ? -1 : 1;
    }

    /// <summary>Returns the position of a hero. Heroes of a row keep their vertical order, so that their paths don't cross.</summary>
    static Vector2 PositionOf(CombatMod hero, ReadOnlyList<CombatMod> heroes, int side)
    {
        var (below, inRow) = (0, 0);
        foreach (var other in heroes)
            if (IsOnStage(other) && IsInFrontRow(other) == IsInFrontRow(hero))
            {
                inRow++;
                if ((other.GetPosition().Y, other.GetCombatModule().TeamIndex).CompareTo((hero.GetPosition().Y, hero.GetCombatModule().TeamIndex)) < 0)
                    below++;
            }
        var x = (IsInFrontRow(hero) ? FrontRowX : BackRowX) - below % 2 * Stagger;
        var (min, max) = ColliderSystem.GetInstance().FightBounds;
        return new Vector2(x * side, (min.Y + max.Y) / 2 + (below - (inRow - 1) / 2f) * Spacing);
    }

    static bool IsOnStage(CombatMod hero) => !hero.IsDead() && hero.GetCombatModule().IsActive;

    static bool IsInFrontRow(CombatMod hero) => hero.GetAttackDistance() <= MaxFrontAttackDistance;
}
