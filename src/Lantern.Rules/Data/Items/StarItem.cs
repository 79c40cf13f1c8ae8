using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>The levels of forge stars of one rarity, from the lowest on.</summary>
public sealed class StarItem : DataAsset
{
    [Short("rarity")] public Rarity StarRarity;
    [Short("stars")] public List<StarItemValue> StarItemValues = [];
}

public sealed class StarItemValue
{
    /// <summary>So many stars are needed.</summary>
    public int value;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> states = [];
}
