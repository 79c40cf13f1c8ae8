using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

public sealed class DungeonTemplate : IndexTemplate
{
    public const int DifficultyCount = 4;

    /// <summary>Additional drops for each difficulty above the first, in percent.</summary>
    public const int DropBonusPerDifficulty = 80;

    [Short("map")] public MapType mapType;
    public IntValue unlockLevel;

    /// <summary>Attempts per day; 0 = the dungeon is closed.</summary>
    [Short("times")] public IntValue defaultTimes;
    [Short("resets")] public IntValue maxResetTimes;
    [Short("resetGems")] public IntValue resetGem;

    /// <summary>Time limit in seconds.</summary>
    public IntValue during;
    public IntValue soulStoneCost;
    public IntValue gemCost;
    public IntValue soulExpCost;
    public ItemTemplate? itemCost;
    public IntValue itemCostNumber;

    /// <summary>Factor for the chances of all drops at the first difficulty.</summary>
    [Short("dropScale")] public FloatValue baseDropRateScale;
    public bool hideInMap;
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    [Short("position")] public Vector2 mapNodePosition;
    [Picture] public string background = "";

    /// <summary>The equipment set of which the final turn sometimes drops a piece.</summary>
    public EquipmentSetTemplate? set;

    [Flat] public SpawnDetail spawnDetail = new();

    /// <summary>Price of one attempt, or null if entering is free.</summary>
    public Cost? Cost => Cost.First(soulStoneCost, gemCost, soulExpCost, itemCost, itemCostNumber);
}
