using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

/// <summary>What all places of a region have in common.</summary>
public sealed class LandTemplate : DataAsset
{
    [Short("area")] public MapAreaType mapAreaType;

    /// <summary>Colour of the region on the world map.</summary>
    public Color color;

    /// <summary>The equipment series that drops now and then in the region.</summary>
    public SeriesTemplate? plain;

    /// <summary>Chance per turn that a piece of the series drops, from 0 to 1.</summary>
    public FloatValue plainChance = 0.02f;

    /// <summary>The equipment set that rarely drops in the region.</summary>
    public EquipmentSetTemplate? set;

    /// <summary>Drops of each turn in all places of the region.</summary>
    [Short("drop")] public DropInfoValue[] dropInfoValues = [];
}
