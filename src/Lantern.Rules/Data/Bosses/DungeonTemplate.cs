using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

public sealed class DungeonTemplate : IndexTemplate
{
    public const int Difficulties = 4;

    /// <summary>Each difficulty lets so much more be found, in percent.</summary>
    public const int MoreDrops = 80;

    [Short("map")] public MapType mapType;
    public IntValue unlockLevel;
    [Short("times")] public IntValue defaultTimes;
    [Short("resets")] public IntValue maxResetTimes;
    [Short("resetGems")] public IntValue resetGem;
    public IntValue during;
    public IntValue soulStoneCost;
    public IntValue gemCost;
    public IntValue soulExpCost;
    public ItemTemplate? itemCost;
    public IntValue itemCostNumber;
    [Short("dropScale")] public FloatValue baseDropRateScale;
    public bool hideInMap;
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    [Short("position")] public Vector2 mapNodePosition;
    [Picture] public string background = "";

    /// <summary>Its last turn drops a piece of it now and then.</summary>
    public EquipmentSetTemplate? set;

    [Flat] public SpawnDetail spawnDetail = new();

    /// <summary>Of one attempt; nothing where entering is free.</summary>
    public Cost? Cost => Cost.First(soulStoneCost, gemCost, soulExpCost, itemCost, itemCostNumber);
}
