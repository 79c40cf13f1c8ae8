using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Where the heroes stand while nobody is there to fight: in front who strikes from near, the others behind, facing the side that the
/// next monsters come from. So each is seen, and healers don't begin in the midst of the next wave.
/// </summary>
public static class Formation
{
    /// <summary>Who reaches farther than this stands behind.</summary>
    const float FrontReach = 3;

    const float FrontLine = 0.5f, BackLine = -2.8f;

    /// <summary>Heroes of one line stand so far apart, and every other one so far behind.</summary>
    const float Apart = 2.1f, Staggered = 1.6f;

    /// <summary>Nobody misses the next wave on the way: who is farther off gets there after several.</summary>
    const float LongestWalk = 2.2f;

    /// <summary>Sends the heroes to their places. Whom the player leads goes where it was sent.</summary>
    public static void Take(ReadOnlySpan<Vector2> spawnPoints)
    {
        var (heroes, side) = (CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero), SideOf(spawnPoints));
        foreach (var hero in heroes)
        {
            var mind = hero.GetCombatModule().GetAiModule();
            if (!IsThere(hero) || mind.IsLed)
                continue;
            var (place, home) = (hero.GetPosition(), HomeOf(hero, heroes, side));
            var way = home - place;
            mind.ForceMove(way.Length() > LongestWalk ? place + Vector2.Normalize(way) * LongestWalk : home);
        }
    }

    /// <summary>Who has just arrived stands in its place already.</summary>
    public static void Begin(ReadOnlySpan<Vector2> spawnPoints)
    {
        var (heroes, side) = (CombatManager.GetInstance().GetCombatMods(CombatTag.PlayerHero), SideOf(spawnPoints));
        foreach (var (hero, home) in heroes.Where(IsThere).Select(hero => (hero, HomeOf(hero, heroes, side))).ToArray())
        {
            hero.GetCombatModule().GetMovementModule().SetPosition(home);
            hero.GetCombatModule().GetAnimationModule().FlipX = side < 0;
        }
    }

    /// <summary>1 where the monsters come from the right, -1 from the left.</summary>
    static int SideOf(ReadOnlySpan<Vector2> spawnPoints)
    {
        var side = 0f;
        foreach (var point in spawnPoints)
            side += point.X;
        return side < 0 ? -1 : 1;
    }

    /// <summary>In their line they keep the order in which they stand, so that nobody crosses another's way.</summary>
    static Vector2 HomeOf(CombatMod hero, ReadOnlyList<CombatMod> heroes, int side)
    {
        var (below, inLine) = (0, 0);
        foreach (var other in heroes)
            if (IsThere(other) && IsInFront(other) == IsInFront(hero))
            {
                inLine++;
                if ((other.GetPosition().Y, other.GetCombatModule().TeamIndex).CompareTo((hero.GetPosition().Y, hero.GetCombatModule().TeamIndex)) < 0)
                    below++;
            }
        var line = (IsInFront(hero) ? FrontLine : BackLine) - below % 2 * Staggered;
        var (min, max) = ColliderSystem.GetInstance().Sight;
        return new Vector2(line * side, (min.Y + max.Y) / 2 + (below - (inLine - 1) / 2f) * Apart);
    }

    static bool IsThere(CombatMod hero) => !hero.IsDead() && hero.GetCombatModule().IsActive;

    static bool IsInFront(CombatMod hero) => hero.GetAttackDistance() <= FrontReach;
}
