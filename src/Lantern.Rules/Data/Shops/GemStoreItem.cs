using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Shops;

/// <summary>What the store sells for real money: a pack of gems, or a pass that runs for a month.</summary>
public sealed class GemStoreItem : DataAsset
{
    [Short("product")] public string productId = "";
    public IntValue gems;

    /// <summary>In US dollars.</summary>
    public FloatValue price;

    /// <summary>The service that a pass starts; 0 for a pack.</summary>
    [Short("service")] public IntValue vipType;

    [Shown] public string title = "";
    [Short("brings")] public List<ObtainItemValue> obtainItemValues = [];
}

public sealed class ObtainItemValue
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public IntValue number = 1;

    /// <summary>Every day, as long as the pass runs.</summary>
    public bool daily;
}
