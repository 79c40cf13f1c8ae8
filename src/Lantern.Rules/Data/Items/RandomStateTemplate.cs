using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>The random stats that a piece of equipment may roll.</summary>
public sealed class RandomStateTemplate : DataAsset
{
    [Short("level")] public IntValue targetLevel;
    [Short("rarity")] public Rarity targetRarity;
    [Short("coefficients")] public StateCoefficientTemplate? stateCoefficientTemplate;

    /// <summary>How many stats are rolled, with the weight of each number.</summary>
    [Short("count")] public List<KeyValue<IntValue, IntValue>> stateNums = [];
    [Short("stat")] public List<RandomSubState> randomSubStates = [];
}

public struct RandomSubState
{
    public StateType stateType;
    public IntValue baseValue;
    public IntValue maxValue;
    public IntValue weight;
    public IntValue referenceValue;
}
