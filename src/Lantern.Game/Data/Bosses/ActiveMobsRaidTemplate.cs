/*
 * Describes one mob raid as loaded data: its place on a world map, the level that opens it, its
 * entry and reset costs, and its mobs and rewards.
 */
using System.Numerics;
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class ActiveMobsRaidTemplate : IndexTemplate
{
    [Short("map")] public MapType mapType;
    public IntValue unlockLevel;
    [Short("times")] public IntValue defaultTimes;
    [Short("resets")] public IntValue maxResetTimes;
    [Short("resetGems")] public IntValue resetCostGem;
    public IntValue during;
    public IntValue resetDuring;
    public IntValue soulStoneCost;
    public IntValue gemCost;
    public IntValue soulExpCost;
    /// <summary>
    /// Null when no item is named, so check it before use.
    /// </summary>
    public ItemTemplate? itemCost;
    public IntValue itemCostNumber;
    public bool hideInMap;
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    [Short("position")] public Vector2 mapNodePosition;
    /// <summary>
    /// Written flat, so its short names, such as mob and boss, must not clash with the raid's own.
    /// </summary>
    [Flat] public MobsRaidSpawnDetail mobsRaidSpawnDetail = new();
}
