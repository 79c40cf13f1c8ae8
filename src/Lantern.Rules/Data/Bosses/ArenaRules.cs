namespace Lantern.Rules.Data.Bosses;

/// <summary>What both ends know of the fights for honour.</summary>
public static class ArenaRules
{
    /// <summary>The duellists are open to souls of the first level, both arenas to those of the second.</summary>
    public const int DuelLevel = 20, ArenaLevel = 50;

    public const int DuelTiers = 4, LevelsOfTier = 10;

    /// <summary>So many duels can wait, and so many seconds bring the next one.</summary>
    public const int MostDuels = 5, SecondsPerDuel = 300;

    /// <summary>How many wait for who has counted from then on; both times in Unix seconds.</summary>
    public static int DuelsLeft(long countsFrom, long now) => (int)Math.Clamp((now - countsFrom) / SecondsPerDuel, 0, MostDuels);

    /// <summary>From when he counts when he has taken one of them.</summary>
    public static long CountsFromAfterDuel(long countsFrom, long now) => Math.Max(countsFrom, now - MostDuels * SecondsPerDuel) + SecondsPerDuel;

    /// <summary>Counted from 1.</summary>
    public static int TierOf(int soulLevel) => Math.Clamp(soulLevel / LevelsOfTier - 1, 1, DuelTiers);
}
