using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

/// <summary>A boss that walks on the world map. Players can also summon it if it has a <see cref="summonItemTemplate"/>.</summary>
public sealed class WorldBossTemplate : FighterTemplate
{
    /// <summary>Ranking points for each point of damage.</summary>
    public const int ScorePerDamage = 10;

    const int FrequentRespawnSeconds = 3600;

    [Short("appears"), Shown] public string spawnDialogue = "";
    [Short("dies"), Shown] public string deadDialogue = "";
    [Short("hide")] public bool hideInList;

    /// <summary>Loaded, but not used.</summary>
    public bool editLock;
    [Short("areas")] public MapAreaType[] mapAreaTypes = [];
    [Short("map")] public MapType mapType;
    [Short("at")] public List<MapNodeTemplate> mapNodeTemplates = [];
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;

    /// <summary>Seconds from the death of the boss to its return.</summary>
    public IntValue rebornTime;

    /// <summary>Points on the world map between which the boss walks back and forth.</summary>
    [Short("walks")] public Vector2[] spawnPositions = [];
    [Short("summonedBy")] public ItemTemplate? summonItemTemplate;

    /// <summary>Seconds after which a summoned boss disappears.</summary>
    public IntValue summonLifeTime;

    /// <summary>Price for more time to fight a summoned boss, in soul stones.</summary>
    public IntValue extendTimeCost;

    /// <summary>Loaded, but not used.</summary>
    public IntValue timesIndex;
    public LongValue maxHp;
    [Short("walkSpeed")] public FloatValue mapMoveSpeed = 1;
    [Flat] public BossDropDetail dropDetail = new();

    public string GetSpawnDialogue() => DisplayLanguage.GetWord(spawnDialogue);

    public string GetDeadDialogue() => DisplayLanguage.GetWord(deadDialogue);

    /// <summary>
    /// Returns the treasure map fragment that every participant receives if the boss wasn't summoned, or null. Only bosses that respawn after
    /// more than an hour and have no rewards for ranks give one.
    /// </summary>
    public DropInfoWeightValue? FindMapFragment() => rebornTime.Value > FrequentRespawnSeconds && dropDetail.killMobRankDrops.Count == 0
        ? new() { itemTemplate = ScriptObjectManager.GetInstance().GetItemTemplate(TreasureRules.MapFragment)! }
        : null;

    /// <summary>
    /// Returns the items that the boss can drop for every participant, each of them once. Leaves out the map fragment, and rewards that depend on
    /// rank or hunter value.
    /// </summary>
    public List<ItemTemplate> GetDropList() =>
        dropDetail.allDropValues.Concat(dropDetail.randomDropValues)
            .SelectMany(group => group.dropInfoWeightValues)
            .Select(candidate => candidate.itemTemplate)
            .Distinct().ToList();
}

public sealed class BossDropDetail
{
    [Short("soulStones")] public IntValue spriteStone;
    public IntValue exp;
    [Short("forAll")] public DropInfoValue[] allDropValues = [];
    [Short("random")] public DropInfoValue[] randomDropValues = [];
    [Short("rank")] public List<KillMobRankDrop> killMobRankDrops = [];
    [Short("hunt")] public List<HunterValueDrop> hunterValueDrops = [];
}

public sealed class HunterValueDrop
{
    [Short("from")] public IntValue minHunterValueRequire;
    [Short("to")] public IntValue maxHunterValueRequire;
    [Flat] public DropDetail dropDetail = new();
}
