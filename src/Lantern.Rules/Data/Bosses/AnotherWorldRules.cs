namespace Lantern.Rules.Data.Bosses;

/// <summary>Rules of the fights in another world, shared by client and server.</summary>
public static class AnotherWorldRules
{
    public const int Hardest = 9;

    /// <summary>Soul level required to take part.</summary>
    public const int MinSoulLevel = 50;

    /// <summary>Price of another reward on the same day, in gems.</summary>
    public const int RewardPrice = 60;

    /// <summary>Returns the level of the bosses at a difficulty.</summary>
    public static int LevelAt(int difficulty) => difficulty * 4 + 34;

    /// <summary>Returns the highest difficulty whose bosses have no higher level than the soul level, but at least 1.</summary>
    public static int HardestFor(int soulLevel) => Math.Clamp((soulLevel - LevelAt(0)) / 4, 1, Hardest);
}
