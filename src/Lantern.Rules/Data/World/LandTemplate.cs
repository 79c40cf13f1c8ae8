using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

/// <summary>What all places of a region have in common.</summary>
public sealed class LandTemplate : DataAsset
{
    [Short("area")] public MapAreaType mapAreaType;

    /// <summary>On the world map.</summary>
    public Color color;

    /// <summary>The equipment that is found there: plain pieces now and then, those of the set seldom.</summary>
    public SeriesTemplate? plain;

    /// <summary>Of a plain piece, each turn.</summary>
    public FloatValue plainChance = 0.02f;

    public EquipmentSetTemplate? set;

    /// <summary>Dropped by every turn of its places.</summary>
    [Short("drop")] public DropInfoValue[] dropInfoValues = [];
}
