using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// A run through a dungeon. The server begins it, says who comes in each turn and when it is over; here they appear and are counted
/// when they fall, and the count is reported.
/// </summary>
public sealed class DungeonManager : StageFight<DungeonManager, DungeonState>, IStartsWithGame
{
    const float ReportEvery = 5, ReportAfterKill = 0.5f, SpawnDelay = 2;

    readonly Waves waves;
    float untilReport;

    public DungeonManager() => waves = new((_, _) => OnFallen());

    /// <summary>The dungeon that is run through; nothing while none is.</summary>
    public DungeonTemplate? Dungeon => ScriptObjectManager.GetInstance().GetDungeonTemplate(state.Value?.DungeonIndex ?? 0);

    protected override MapModuleTemplate Stage => Dungeon!.mapModuleTemplate;

    public DungeonState? GetDungeonState() => state.Value;

    /// <summary>The first turn, the next one, or the end.</summary>
    public void RefreshDungeon(DungeonState dungeonState)
    {
        if (dungeonState.DungeonIndex == 0 || ScriptObjectManager.GetInstance().GetDungeonTemplate(dungeonState.DungeonIndex) is null)
            Exit(true);
        else if (state.Value?.DungeonIndex != dungeonState.DungeonIndex)
            Begin(dungeonState);
        else
        {
            state.Value = dungeonState;
            waves.Call(SpawnDelay);
        }
    }

    public void DungeonOver(Int32Data int32Data) => Exit(true);

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.Dungeon, () => IsRunning);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Dungeon, RefreshDungeon);
        messages.On(Messages.DungeonEnd, DungeonOver);
    }

    protected override void Enter()
    {
        var team = TeamManager.GetInstance();
        team.LoadTeam(Stage.heroSpawnPoint);
        team.LoadAllMember();
        Formation.Begin(Stage.spawnPoints);
        untilReport = ReportEvery;
        waves.Call(SpawnDelay);
    }

    protected override void Leave() => waves.Clear();

    protected override void FixedStep(float delta)
    {
        if (waves.Step(delta))
            SpawnWave();
        if ((untilReport -= delta) > 0)
            return;
        untilReport = ReportEvery;
        Request(Messages.DungeonReport, state.Value!);
    }

    /// <summary>From all sides.</summary>
    void SpawnWave()
    {
        waves.Clear();
        var random = CombatManager.GetInstance().Random;
        var (points, difficulty) = (Stage.spawnPoints, state.Value!.Difficulty);
        if (points.Length > 0)
            waves.Spawn(state.Value.MobDamages, () => points[random.Range(0, points.Length)] + random.InsideUnitCircle * 2, monster => StatsOf(monster, difficulty));
    }

    /// <summary>Each difficulty makes them rarer. What is rarer than anything can be grows in level instead.</summary>
    static Dictionary<StateType, IntValue> StatsOf(MonsterTemplate monster, int difficulty)
    {
        const int Rarest = 5;
        var rarity = (int)monster.rarity + difficulty;
        return monster.GetDefaultState(monster.level.Value + difficulty + 2 * Math.Max(0, rarity - Rarest), Math.Min(rarity, Rarest));
    }

    void OnFallen()
    {
        untilReport = ReportAfterKill;
        if (waves.Count == 0 && !waves.IsCalled)
            Formation.Take(Stage.spawnPoints);
    }
}
