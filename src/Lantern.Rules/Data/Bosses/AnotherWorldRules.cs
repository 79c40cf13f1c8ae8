namespace Lantern.Rules.Data.Bosses;

/// <summary>What both ends know of the fights in another world.</summary>
public static class AnotherWorldRules
{
    public const int Difficulties = 9;

    /// <summary>From this soul level on somebody may go there.</summary>
    public const int SoulLevel = 50;

    /// <summary>In gems, of one more reward on the same day.</summary>
    public const int RewardPrice = 60;

    /// <summary>Each difficulty makes the bosses four levels higher.</summary>
    public static int LevelAt(int difficulty) => difficulty * 4 + 34;

    /// <summary>The last difficulty whose bosses are no higher than a soul; it takes courage to go beyond.</summary>
    public static int HardestFor(int soulLevel) => Math.Clamp((soulLevel - LevelAt(0)) / 4, 1, Difficulties);
}
