using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

public sealed class MapTreasureTemplate : IndexTemplate
{
    [Short("level")] public IntValue targetLevel;

    /// <summary>The equipment series of which every box contains a piece.</summary>
    public SeriesTemplate? plain;

    /// <summary>The equipment set of which one in ten boxes contains a piece.</summary>
    public EquipmentSetTemplate? set;

    [Flat] public DropDetail dropDetail = new();
}
