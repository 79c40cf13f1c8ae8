namespace Lantern.Rules.Data.Skills;

public sealed partial class SkillTemplate
{
    /// <summary>空白秘籍.</summary>
    public const int EmptyBook = 1277;

    /// <summary>By how far it is advanced.</summary>
    static readonly int[] advanceValues = [0, 1, 2, 3, 4, 5, 7, 9, 11, 13, 15, 18, 21, 24, 27, 30, 34, 38, 42, 46, 50];

    const double FirstAdvance = 680_000;
    const double AdvanceGrowth = 1.6;

    /// <summary>What learning costs in souls, or in as many soul stones, for who has learned so many levels.</summary>
    public int GetLearnCost(int unlockLevel) =>
        (int)Math.Round(Math.Pow(learnLevels is [var first, ..] ? first.Value : 1, 1.5)) * (int)Math.Round(Math.Pow(7, unlockLevel + 1)) + 5;

    /// <summary>What the next advance costs, of both.</summary>
    public static (long SpriteStones, long Souls) GetAdvanceCost(int advanceLevel)
    {
        var stones = FirstAdvance * Math.Pow(AdvanceGrowth, advanceLevel);
        return ((long)Math.Round(stones), (long)Math.Round(stones * AdvanceGrowth));
    }

    /// <summary>What a learned skill adds to a role's worth as a hunter.</summary>
    public static int GetHunterValue(int learnLevel, int advanceLevel) =>
        learnLevel + learnLevel / TopLevel + advanceValues[Math.Clamp(advanceLevel, 0, advanceValues.Length - 1)];
}
