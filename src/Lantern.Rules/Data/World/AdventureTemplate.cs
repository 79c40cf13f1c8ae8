/*
 * Describes an adventure purely as data: the template holds lists of node kinds, random monsters
 * and global monsters, whose entry classes follow below. There are no methods, so the initial
 * values decide what an entry contains when its data leaves something out.
 */
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

/// <summary>An adventure. The data is loaded, but nothing in the game uses it.</summary>
public sealed class AdventureTemplate : IndexTemplate
{
    public IntValue unlockLevel;
    [Short("open")] public bool isOpen;
    [Short("stage")] public MapModuleTemplate? startBaseMapModule;
    public int baseMobNumber = 3;
    public int extraMobNumber = 1;
    public FloatValue baseDropRateScale;
    [Short("node")] public List<AdventureRarityRateInfo> adventureRarityRateInfos = [];
    [Short("mob")] public List<AdventureRandomMobInfo> normalMobs = [];
    [Short("specialMob")] public List<AdventureRandomMobInfo> specialMobs = [];
    [Short("boss")] public List<AdventureRandomMobInfo> lastBoss = [];
    [Short("always")] public List<AdventureGlobalMobInfo> globalMobInfos = [];
    [Short("at")] public List<MapNodeTemplate> mapNodeTemplates = [];
}

public enum AdventureNodeType
{
    Material,
    Equipment,
    Exp,
    SoulStone,
}

public sealed class AdventureRarityRateInfo
{
    /// <summary>
    /// Material is 0 in the enum, so an entry without a type counts as Material.
    /// </summary>
    [Short("type")] public AdventureNodeType adventureNodeType;
    public Rarity rarity;
    /// <summary>
    /// Starts at 1, so entries that set no weight are equal.
    /// </summary>
    public int weight = 1;
    [Short("drop")] public DropInfoValue[] dropInfoValues = [];
}

public sealed class AdventureRandomMobInfo
{
    /// <summary>
    /// Null until it is set, despite the non-nullable type.
    /// </summary>
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    [Short("level")] public int mobLevel;
    public int weight = 1;
    public Rarity rarity;
    [Flat] public DropDetail dropDetail = new();
}

/// <summary>
/// Unlike a random monster, it has no weight, rarity or level, but a rebornTime.
/// </summary>
public sealed class AdventureGlobalMobInfo
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    public IntValue rebornTime;
    [Flat] public DropDetail dropDetail = new();
}
