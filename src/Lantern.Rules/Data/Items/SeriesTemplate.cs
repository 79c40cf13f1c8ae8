using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

/// <summary>A series of equipment with one piece of each kind. All pieces have the same level, and their names begin with the name of the series.</summary>
public sealed class SeriesTemplate : DataAsset
{
    public IntValue level;
    public Rarity rarity;
    [Short("tint")] public Color spriteColor;

    /// <summary>The forge stone that the recipes require. Null = the pieces can't be crafted.</summary>
    [Short("stone")] public ItemTemplate? forgeStone;

    /// <summary>Number of bars, hides or cloths for crafting a piece.</summary>
    [Short("materials")] public IntValue materialNumber;

    /// <summary>The series into which the pieces can be converted, or null. Converted pieces keep their forge level and enchantment.</summary>
    public SeriesTemplate? next;

    [Short("nextCost")] public List<KeyValue<ItemTemplate, IntValue>> transferCost = [];

    [Short("randomWeapon")] public RandomStateTemplate? weaponStates;
    [Short("randomOther")] public RandomStateTemplate? otherStates;

    /// <summary>Format of the pieces' names. "{0}" stands for the kind of piece.</summary>
    public string NamePattern => $"{name}{{0}}";
}
