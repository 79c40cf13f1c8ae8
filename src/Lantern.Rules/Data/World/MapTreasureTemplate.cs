using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

public sealed class MapTreasureTemplate : IndexTemplate
{
    [Short("level")] public IntValue targetLevel;

    /// <summary>A piece of it lies in every box.</summary>
    public SeriesTemplate? plain;

    /// <summary>A piece of it lies in every tenth box.</summary>
    public EquipmentSetTemplate? set;

    [Flat] public DropDetail dropDetail = new();
}
