using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>The random stats that a piece of equipment can have.</summary>
public sealed class RandomStateTemplate : DataAsset
{
    [Short("level")] public IntValue targetLevel;

    /// <summary>Loaded, but not used.</summary>
    [Short("rarity")] public Rarity targetRarity;
    [Short("coefficients")] public StateCoefficientTemplate? stateCoefficientTemplate;

    /// <summary>Possible numbers of random stats, with the weight of each number.</summary>
    [Short("count")] public List<KeyValue<IntValue, IntValue>> stateNums = [];
    [Short("stat")] public List<RandomSubState> randomSubStates = [];
}

/// <summary>One possible random stat. A roll has a tier from 1 to 7 and gives baseValue + tier * maxValue / 7.</summary>
public struct RandomSubState
{
    public StateType stateType;
    public IntValue baseValue;
    public IntValue maxValue;
    public IntValue weight;

    /// <summary>Loaded, but not used.</summary>
    public IntValue referenceValue;
}
