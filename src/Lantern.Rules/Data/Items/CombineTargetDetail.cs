using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>A crafting recipe.</summary>
public sealed class CombineTargetDetail : DataAsset
{
    /// <summary>Maximum number of times that a recipe can be crafted at once.</summary>
    public const int MaxTimes = 99;

    [Short("makes")] public ItemTemplate targetItemTemplate = null!;

    /// <summary>Number of items that one craft gives.</summary>
    [Short("number")] public IntValue craftNum;

    /// <summary>Price in soul stones.</summary>
    public IntValue cost;
    [Short("bound")] public bool isBinding;
    [Short("hide")] public bool craftHide;
    [Short("from")] public List<MaterialItem> materialItems = [];
}

public sealed class MaterialItem
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    [Short("number")] public IntValue requireNum = 1;
}
