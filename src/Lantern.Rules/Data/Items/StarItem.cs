using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>
/// Bonuses for forge stars on equipment of at least this rarity, in ascending order. A forge star is a forge level above those that never fail.
/// </summary>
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
