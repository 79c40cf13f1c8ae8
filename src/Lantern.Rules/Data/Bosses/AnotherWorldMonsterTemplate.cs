/*
 * Holds the data of the fights in another world: opening days, stage, monsters, and drops by
 * difficulty. StatsOf combines a monster's own boss stats with the additions listed here, using
 * the level formula in AnotherWorldRules.
 */
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

public sealed class AnotherWorldMonsterTemplate : IndexTemplate
{
    /// <summary>Drops by difficulty, the easiest first.</summary>
    [Short("difficulty")] public List<DropItemDetail> dropItemDetails = [];
    [Short("monday")] public bool isZhou1Open;
    [Short("tuesday")] public bool isZhou2Open;
    [Short("wednesday")] public bool isZhou3Open;
    [Short("thursday")] public bool isZhou4Open;
    [Short("friday")] public bool isZhou5Open;
    [Short("saturday")] public bool isZhou6Open;
    [Short("sunday")] public bool isZhou7Open;
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;

    /// <summary>Loaded, but not used.</summary>
    [Short("dps")] public IntValue defaultDps;
    /// <summary>
    /// Amounts per difficulty, not totals: StatsOf multiplies each by the difficulty.
    /// </summary>
    [Short("stat")] public List<KeyValue<StateType, IntValue>> fixedAdditionStates = [];
    [Short("monster")] public List<MonsterTemplate> monsterTemplates = [];

    /// <summary>Returns the stats of a boss at a difficulty.</summary>
    public Dictionary<StateType, IntValue> StatsOf(MonsterTemplate monster, int difficulty)
    {
        // Difficulty 3 gives level 3 * 4 + 34 = 46.
        var stats = monster.GetDefaultBossState(AnotherWorldRules.LevelAt(difficulty));
        // A stat that the monster lacks starts from 0, and a stat listed twice is added twice. An
        // addition of 10 at difficulty 3 adds 30.
        foreach (var addition in fixedAdditionStates)
            stats[addition.key] = stats.GetValueOrDefault(addition.key).Value + addition.value.Value * difficulty;
        return stats;
    }

    /// <summary>
    /// Sunday has no case of its own; it falls to the last arm.
    /// </summary>
    public bool IsOpenOn(DayOfWeek day) => day switch
    {
        DayOfWeek.Monday => isZhou1Open,
        DayOfWeek.Tuesday => isZhou2Open,
        DayOfWeek.Wednesday => isZhou3Open,
        DayOfWeek.Thursday => isZhou4Open,
        DayOfWeek.Friday => isZhou5Open,
        DayOfWeek.Saturday => isZhou6Open,
        _ => isZhou7Open,
    };
}

public sealed class DropItemDetail
{
    [Short("drop")] public DropInfoValue[] dropInfoValues = [];
}
