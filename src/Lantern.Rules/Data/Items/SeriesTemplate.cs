using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>A series of equipment: one piece of each kind, all of one level and called after it.</summary>
public sealed class SeriesTemplate : DataAsset
{
    public IntValue level;
    public Rarity rarity;
    [Short("tint")] public Color spriteColor;

    /// <summary>The forge stone that its recipes ask for; without one it can't be crafted.</summary>
    [Short("stone")] public ItemTemplate? forgeStone;

    /// <summary>How many bars, hides or cloths a piece is made of.</summary>
    [Short("materials")] public IntValue materialNumber;

    /// <summary>Its pieces can be turned into the same kind of this series, and keep how they were forged and enchanted.</summary>
    public SeriesTemplate? next;

    [Short("nextCost")] public List<KeyValue<ItemTemplate, IntValue>> transferCost = [];

    [Short("randomWeapon")] public RandomStateTemplate? weaponStates;
    [Short("randomOther")] public RandomStateTemplate? otherStates;

    /// <summary>The kind of a piece stands in place of "{0}".</summary>
    public string NamePattern => $"{name}{{0}}";
}
