using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Shops;

/// <summary>A product that costs real money: a pack of gems, or a pass that runs for a month.</summary>
public sealed class GemStoreItem : DataAsset
{
    [Short("product")] public string productId = "";
    public IntValue gems;

    /// <summary>Price in US dollars.</summary>
    public FloatValue price;

    /// <summary>The service that a pass starts, one of <see cref="VipTypes"/>. 0 = a pack of gems.</summary>
    [Short("service")] public IntValue vipType;

    [Shown] public string title = "";
    [Short("brings")] public List<ObtainItemValue> obtainItemValues = [];
}

public sealed class ObtainItemValue
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public IntValue number = 1;

    /// <summary>Whether the item is given every day while the pass runs.</summary>
    public bool daily;
}
