using Lantern.Game.Combat;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>How a run has ended, after how many seconds, and which difficulty has been opened by it.</summary>
public sealed record DungeonResult(bool IsWon, int Seconds, int? Opened = null);

/// <summary>
/// A run through a dungeon. The server begins it, says who comes in each turn and when it is over; here they appear and are counted
/// when they fall, and the count is reported. A run that is left waits until its time is over.
/// </summary>
public sealed class DungeonManager : StageFight<DungeonManager, DungeonState>, IStartsWithGame
{
    const float ReportEvery = 5, ReportAfterKill = 0.5f, SecondsForResult = 6;

    /// <summary>Known for as long as its stage still stands.</summary>
    public readonly Watched<DungeonResult?> result = new(null);

    /// <summary>The run that the player has left last.</summary>
    DungeonState? left;

    readonly Waves waves;
    float untilReport;
    float untilClock;

    /// <summary>Somebody has fallen since the last report.</summary>
    bool hasNews;

    /// <summary>Nobody has won at this difficulty before.</summary>
    bool isFirst;

    public DungeonManager() => waves = new((_, _) => OnFallen());

    /// <summary>The dungeon that is run through; nothing while none is.</summary>
    public DungeonTemplate? Dungeon => ScriptObjectManager.GetInstance().GetDungeonTemplate(state.Value?.DungeonIndex ?? 0);

    /// <summary>Where a run waits for the player, as he has left it.</summary>
    public DungeonTemplate? Waiting => left?.DungeonEndTime > TimeUtils.GetInstance().TrickSecondTime()
        ? ScriptObjectManager.GetInstance().GetDungeonTemplate(left.DungeonIndex) : null;

    /// <summary>How hard the run is that goes on or waits there; nothing when it was left before the game was last opened.</summary>
    public int? DifficultyOfRun(DungeonTemplate dungeon) => Dungeon == dungeon ? state.Value!.Difficulty : Waiting == dungeon ? left!.Difficulty : null;

    public override Deadline Ends => new(state.Value?.DungeonEndTime ?? 0);

    protected override MapModuleTemplate Stage => Dungeon!.mapModuleTemplate;

    protected override IndexTemplate? Place => Dungeon;

    /// <summary>Nobody is left of the last turn.</summary>
    bool IsCleared => state.Value!.TurnIndex >= Dungeon!.spawnDetail.turnValues.Count - 1 && Waves.Left(state.Value.MobDamages) == 0;

    public DungeonState? GetDungeonState() => state.Value;

    /// <summary>The player goes there, or on where he has left. The server's record begins the run.</summary>
    public void Challenge(int dungeon, int difficulty)
    {
        Last = null;
        Request(Messages.DungeonStart, new Int32Array2Data { Values = { dungeon, difficulty } });
    }

    /// <summary>The first turn, the next one, or the end. News of the run that the player has just left changes nothing.</summary>
    public void RefreshDungeon(DungeonState dungeonState)
    {
        if (dungeonState.DungeonIndex == 0 || ScriptObjectManager.GetInstance().GetDungeonTemplate(dungeonState.DungeonIndex) is null)
            Exit(true);
        else if (IsRunning && IsSameRun(state.Value, dungeonState))
            GoOn(dungeonState);
        else if (IsRunning || !IsSameRun(Last, dungeonState))
            Begin(dungeonState, byItself: AutoDungeon.GetInstance().isOn.Value);
    }

    /// <summary>Whoever has won sees it before he goes home.</summary>
    public void DungeonOver(Int32Data int32Data)
    {
        left = null;
        if (result.Value is not null)
            return;
        if (IsOnStage && IsCleared)
            Finish(true);
        else
            Exit(true);
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.Dungeon, () => IsRunning);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Dungeon, RefreshDungeon);
        messages.On(Messages.DungeonEnd, DungeonOver);
        RoleInGame.GetInstance().AddListener(step => { if (step == RoleStep.Leaves) left = null; });
    }

    protected override void Enter()
    {
        if (MatchManager.GetInstance().IsFor(state.Value!.DungeonIndex))
            MatchManager.GetInstance().LoadMatchTeam(Stage.heroSpawnPoint);
        else
        {
            TeamManager.GetInstance().LoadTeam(Stage.heroSpawnPoint);
            TeamManager.GetInstance().LoadAllMember();
        }
        Formation.Begin(Stage.spawnPoints);
        (untilReport, untilClock, hasNews) = (ReportEvery, 1, false);
        // Until it is over, the player may look at other gates.
        isFirst = state.Value!.Difficulty < DungeonTemplate.Difficulties - 1 && DungeonGate.GetInstance().detail.Value is { } gate
            && gate.DungeonIndex == state.Value.DungeonIndex && gate.UnlockDifficult == state.Value.Difficulty;
        waves.Call(SpawnDetail.ShortestDelay);
        Open<DungeonProgressDialog>();
    }

    /// <summary>What has fallen just now counts all the same.</summary>
    protected override void Leave()
    {
        if (hasNews)
            Report();
        waves.Clear();
        left = result.Value is null ? state.Value : null;
        result.Value = null;
        View<DungeonProgressDialog>().Hide();
    }

    protected override void FixedStep(float delta)
    {
        if (result.Value is not null)
            return;
        if (waves.Step(delta))
            SpawnWave();
        if ((untilReport -= delta) <= 0)
            Report();
        if ((untilClock -= delta) > 0)
            return;
        untilClock = 1;
        if (Ends.IsOver)
            Finish(IsCleared);
    }

    /// <summary>They don't come back in this run, which waits for the next try.</summary>
    protected override void OnDefeat()
    {
        Toast("全员倒下。剩下的怪物还在里面等你。", 4);
        Exit(true);
    }

    static bool IsSameRun(DungeonState? known, DungeonState news) =>
        known is not null && (known.DungeonIndex, known.DungeonStartTime) == (news.DungeonIndex, news.DungeonStartTime);

    /// <summary>Who has fallen in this turn stays so, also when the server hasn't heard of it yet. When the run ends, the server knows best.</summary>
    void GoOn(DungeonState next)
    {
        if (result.Value is not null)
            return;
        if ((next.TurnCounter, next.TurnIndex) == (state.Value!.TurnCounter, state.Value.TurnIndex))
        {
            state.Value.DungeonEndTime = next.DungeonEndTime;
            return;
        }
        state.Value = next;
        waves.Call(SpawnDetail.ShortestDelay);
    }

    void Report()
    {
        if (hasNews)
            ObtainDialog.GetInstance().ExpectFromFight();
        (untilReport, hasNews) = (ReportEvery, false);
        Request(Messages.DungeonReport, state.Value!);
    }

    /// <summary>Who is left stands still no longer: nobody would count him.</summary>
    void Finish(bool isWon)
    {
        if (hasNews)
            Report();
        waves.Clear();
        var run = state.Value!;
        // Not every server says when a run has begun.
        var seconds = Dungeon!.during.Value - Ends.SecondsLeft;
        result.Value = new(isWon, (int)Math.Max(1, seconds), isWon && isFirst ? run.Difficulty + 1 : null);
        Later(SecondsForResult, WhileHeld(() => Exit(true)));
    }

    /// <summary>From all sides; a boss in the middle of the other side.</summary>
    void SpawnWave()
    {
        waves.Clear();
        var random = CombatManager.GetInstance().Random;
        var (points, difficulty) = (Stage.spawnPoints, Math.Clamp(state.Value!.Difficulty, 0, DungeonTemplate.Difficulties - 1));
        var isAlone = Waves.Left(state.Value.MobDamages) == 1;
        if (points.Length > 0)
            waves.Spawn(state.Value.MobDamages, () => isAlone ? points[0] : points[random.Range(0, points.Length)] + random.InsideUnitCircle * 2,
                monster => StatsOf(monster, difficulty));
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
        (untilReport, hasNews) = (ReportAfterKill, true);
        if (waves.Count > 0 || waves.IsCalled)
            return;
        // For some of a large turn there was no room yet.
        if (Waves.Left(state.Value!.MobDamages) > 0)
            waves.Call(SpawnDetail.ShortestDelay);
        else
            Formation.Take(Stage.spawnPoints);
    }
}
