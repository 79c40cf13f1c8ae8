namespace Lantern.Rules.Data.Bosses;

/// <summary>Rules of duels and arenas, shared by client and server.</summary>
public static class ArenaRules
{
    /// <summary>Soul levels required for duels and for both arenas.</summary>
    public const int MinDuelSoulLevel = 20, MinArenaSoulLevel = 50;

    public const int DuelTierCount = 4, LevelsPerTier = 10;

    /// <summary>Maximum number of duels that can accumulate, and seconds until the next one is available.</summary>
    public const int MaxDuels = 5, SecondsPerDuel = 300;

    /// <summary>Returns the number of available duels. Both times are Unix seconds; the first is the time from which duels accumulate.</summary>
    public static int DuelsLeft(long accrualStart, long now) => (int)Math.Clamp((now - accrualStart) / SecondsPerDuel, 0, MaxDuels);

    /// <summary>Returns the time from which duels accumulate after one of them has been used.</summary>
    public static long AccrualStartAfterDuel(long accrualStart, long now) => Math.Max(accrualStart, now - MaxDuels * SecondsPerDuel) + SecondsPerDuel;

    /// <summary>Returns the tier of a role's soul level. The lowest tier is 1.</summary>
    public static int TierOf(int soulLevel) => Math.Clamp(soulLevel / LevelsPerTier - 1, 1, DuelTierCount);
}
