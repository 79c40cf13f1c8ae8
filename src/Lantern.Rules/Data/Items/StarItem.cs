using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>Bonuses for forge stars of one rarity, in ascending order.</summary>
public sealed class StarItem : DataAsset
{
    [Short("rarity")] public Rarity StarRarity;
    [Short("stars")] public List<StarItemValue> StarItemValues = [];
}

public sealed class StarItemValue
{
    /// <summary>Number of stars required.</summary>
    public int value;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> states = [];
}
