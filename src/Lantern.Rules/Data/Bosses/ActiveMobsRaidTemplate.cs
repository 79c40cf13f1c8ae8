/*
 * Holds the data of mobs raids, in which kills add to a progress that decides which monsters
 * appear. An entry sets the terms of entry and the stage, and its spawn detail lists mobs, bosses
 * and rewards. DataTemplate keeps the entries in one list, and its FindMobsRaid picks the one for
 * a soul level.
 */
using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

public sealed class ActiveMobsRaidTemplate : IndexTemplate
{
    [Short("map")] public MapType mapType;
    /// <summary>
    /// FindMobsRaid takes the highest value that doesn't exceed the soul level, or else the lowest
    /// of all. With raids at 20 and 40, soul level 35 gets the raid at 20, and so does level 10.
    /// </summary>
    public IntValue unlockLevel;

    /// <summary>Attempts per day.</summary>
    [Short("times")] public IntValue defaultTimes;
    [Short("resets")] public IntValue maxResetTimes;
    [Short("resetGems")] public IntValue resetCostGem;

    /// <summary>Loaded, but not used, like <see cref="resetDuring"/> and the costs below.</summary>
    public IntValue during;
    public IntValue resetDuring;
    public IntValue soulStoneCost;
    public IntValue gemCost;
    public IntValue soulExpCost;
    public ItemTemplate? itemCost;
    public IntValue itemCostNumber;
    public bool hideInMap;
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    [Short("position")] public Vector2 mapNodePosition;
    [Flat] public MobsRaidSpawnDetail mobsRaidSpawnDetail = new();
}

public sealed class MobsRaidSpawnDetail
{
    [Short("mobsAtOnce")] public IntValue maxMobNumber;
    public IntValue maxProgress;
    [Short("mob")] public List<MobsRaidTurnValue> mobsRaidMobs = [];
    [Short("boss")] public List<MobsRaidTurnValue> mobsRaidBosses = [];
    [Short("reward")] public List<ProgressDrop> progressDrops = [];
    [Short("rank")] public List<KillMobRankDrop> killMobRankDrops = [];
}

/// <summary>A monster that appears in the raid from a certain progress on. Killing it adds to the progress.</summary>
public sealed class MobsRaidTurnValue
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    [Short("from")] public IntValue spawnProgress;
    [Short("weight")] public IntValue spawnWeight = 1;
    /// <summary>
    /// Starts at 1, so a kill counts as one point of progress unless the data sets another value.
    /// </summary>
    [Short("progress")] public IntValue deadProgressValue = 1;
    [Flat] public DropDetail dropDetail = new();
}

public sealed class ProgressDrop
{
    public IntValue progress;
    [Flat] public DropDetail dropDetail = new();
}
