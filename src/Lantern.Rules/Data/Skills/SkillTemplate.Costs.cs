namespace Lantern.Rules.Data.Skills;

public sealed partial class SkillTemplate
{
    /// <summary>Index of the item 空白秘籍, the empty skill book.</summary>
    public const int EmptyBook = 1277;

    /// <summary>Hunter value by advance level.</summary>
    static readonly int[] advanceHunterValues = [0, 1, 2, 3, 4, 5, 7, 9, 11, 13, 15, 18, 21, 24, 27, 30, 34, 38, 42, 46, 50];

    const double FirstAdvancePrice = 680_000;
    const double AdvancePriceGrowth = 1.6;

    /// <summary>Returns the price of the next level to learn, in souls or in soul stones.</summary>
    /// <param name="learnedLevel">Number of levels learned so far.</param>
    public int GetLearnCost(int learnedLevel) =>
        (int)Math.Round(Math.Pow(learnLevels is [var first, ..] ? first.Value : 1, 1.5)) * (int)Math.Round(Math.Pow(7, learnedLevel + 1)) + 5;

    /// <summary>Returns the price of the next advance step. Both amounts are paid.</summary>
    public static (long SpriteStones, long Souls) GetAdvanceCost(int advanceLevel)
    {
        var stones = FirstAdvancePrice * Math.Pow(AdvancePriceGrowth, advanceLevel);
        return ((long)Math.Round(stones), (long)Math.Round(stones * AdvancePriceGrowth));
    }

    /// <summary>Returns what a learned skill adds to the role's hunter value.</summary>
    public static int GetHunterValue(int raisedLevel, int advanceLevel) =>
        raisedLevel + raisedLevel / TopLevel + advanceHunterValues[Math.Clamp(advanceLevel, 0, advanceHunterValues.Length - 1)];
}
