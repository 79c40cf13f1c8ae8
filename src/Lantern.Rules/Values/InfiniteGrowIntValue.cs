namespace Lantern.Rules.Values;

/// <summary>A whole number that grows with a level and has no top level. It is 0 at level 0.</summary>
public struct InfiniteGrowIntValue
{
    public IntValue baseValue;
    public IntValue everyLevelValue;
    public IntValue everyLevelValueIncrease;

    public readonly int GetValue(int level) =>
        level == 0 ? 0 : (baseValue + (everyLevelValue + everyLevelValueIncrease) * (level - 1)).Value;
}
