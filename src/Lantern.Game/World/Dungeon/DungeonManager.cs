using Lantern.Game.Combat;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>How a run ended, its duration in seconds, and the difficulty that it has unlocked, if any.</summary>
public sealed record DungeonResult(bool IsWon, int Seconds, int? UnlockedDifficulty = null);

/// <summary>
/// A run through a dungeon. The server begins it, sends the monsters of each turn and ends it. This class spawns the monsters and
/// reports how many are left. A run that the player leaves can be continued until its time is over.
/// </summary>
public sealed class DungeonManager : StageFight<DungeonManager, DungeonState>, IStartsWithGame
{
    const float ReportInterval = 5, ReportDelayAfterKill = 0.5f, SecondsForResult = 6;

    /// <summary>The result of the run. Null until the run has ended, and again after the party has left the dungeon.</summary>
    public readonly Watched<DungeonResult?> result = new(null);

    /// <summary>The previous run if the player left it unfinished, otherwise null.</summary>
    DungeonState? unfinishedRun;

    readonly Waves waves;
    float secondsUntilReport;
    float secondsUntilTimeCheck;

    /// <summary>Whether monsters have been defeated since the last report.</summary>
    bool hasNewKills;

    /// <summary>Whether the run has the highest difficulty unlocked so far, so that a victory unlocks the next one.</summary>
    bool unlocksNextDifficulty;

    public DungeonManager() => waves = new((_, _) => OnMonsterDead());

    /// <summary>The dungeon of the current run, or null if none is running.</summary>
    public DungeonTemplate? Dungeon => ScriptObjectManager.GetInstance().GetDungeonTemplate(state.Value?.DungeonIndex ?? 0);

    /// <summary>The dungeon with an unfinished run that can be continued, or null.</summary>
    public DungeonTemplate? UnfinishedDungeon => unfinishedRun?.DungeonEndTime > TimeUtils.GetInstance().TrickSecondTime()
        ? ScriptObjectManager.GetInstance().GetDungeonTemplate(unfinishedRun.DungeonIndex) : null;

    /// <summary>Returns the difficulty of the current or unfinished run in a dungeon. Null if there is none, or if the role has left the game since.</summary>
    public int? DifficultyOfRun(DungeonTemplate dungeon) =>
        Dungeon == dungeon ? state.Value!.Difficulty : UnfinishedDungeon == dungeon ? unfinishedRun!.Difficulty : null;

    public override Deadline Ends => new(state.Value?.DungeonEndTime ?? 0);

    protected override MapModuleTemplate Stage => Dungeon!.mapModuleTemplate;

    protected override IndexTemplate? Location => Dungeon;

    /// <summary>Whether all monsters of the final turn are defeated.</summary>
    bool IsCleared => state.Value!.TurnIndex >= Dungeon!.spawnDetail.turnValues.Count - 1 && Waves.CountLeft(state.Value.MobDamages) == 0;

    public DungeonState? GetDungeonState() => state.Value;

    /// <summary>Requests to begin or continue a run. It begins when the server's record arrives.</summary>
    public void Challenge(int dungeon, int difficulty)
    {
        ExitedRecord = null;
        Request(Messages.DungeonStart, new Int32Array2Data { Values = { dungeon, difficulty } });
    }

    /// <summary>Begins a run, continues it with the next turn, or ends it. Late records of a run that the player has just left are ignored.</summary>
    public void RefreshDungeon(DungeonState dungeonState)
    {
        if (dungeonState.DungeonIndex == 0 || ScriptObjectManager.GetInstance().GetDungeonTemplate(dungeonState.DungeonIndex) is null)
            Exit(true);
        else if (IsRunning && IsSameRun(state.Value, dungeonState))
            Continue(dungeonState);
        else if (IsRunning || !IsSameRun(ExitedRecord, dungeonState))
            Begin(dungeonState, isAutomatic: AutoDungeon.GetInstance().isOn.Value);
    }

    /// <summary>Ends the run. If the player has won, the result is shown first.</summary>
    public void DungeonOver(Int32Data int32Data)
    {
        unfinishedRun = null;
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
        RoleInGame.GetInstance().AddListener(step => { if (step == RoleEvent.Leaves) unfinishedRun = null; });
    }

    protected override void Enter()
    {
        if (MatchManager.GetInstance().IsMatchingFor(state.Value!.DungeonIndex))
            MatchManager.GetInstance().LoadMatchTeam(Stage.heroSpawnPoint);
        else
        {
            TeamManager.GetInstance().LoadTeam(Stage.heroSpawnPoint);
            TeamManager.GetInstance().LoadAllMember();
        }
        Formation.SetPositions(Stage.spawnPoints);
        (secondsUntilReport, secondsUntilTimeCheck, hasNewKills) = (ReportInterval, 1, false);
        // Determined now, because the player may look at the details of other dungeons during the run.
        unlocksNextDifficulty = state.Value!.Difficulty < DungeonTemplate.DifficultyCount - 1 && DungeonInfoManager.GetInstance().detail.Value is { } detail
            && detail.DungeonIndex == state.Value.DungeonIndex && detail.UnlockDifficult == state.Value.Difficulty;
        waves.Schedule(SpawnDetail.MinDelay);
        Open<DungeonProgressDialog>();
    }

    /// <summary>Reports the monsters defeated since the last report, and removes the remaining ones.</summary>
    protected override void Leave()
    {
        if (hasNewKills)
            Report();
        waves.Clear();
        unfinishedRun = result.Value is null ? state.Value : null;
        result.Value = null;
        View<DungeonProgressDialog>().Hide();
    }

    protected override void FixedStep(float delta)
    {
        if (result.Value is not null)
            return;
        if (waves.Step(delta))
            SpawnWave();
        if ((secondsUntilReport -= delta) <= 0)
            Report();
        if ((secondsUntilTimeCheck -= delta) > 0)
            return;
        secondsUntilTimeCheck = 1;
        if (Ends.IsOver)
            Finish(IsCleared);
    }

    /// <summary>Leaves the run when a whole team from matchmaking is defeated: its heroes don't revive. The player can continue the run later.</summary>
    protected override void OnDefeat()
    {
        Toast("全员倒下。剩下的怪物还在里面等你。", 4);
        Exit(true);
    }

    static bool IsSameRun(DungeonState? known, DungeonState received) =>
        known is not null && (known.DungeonIndex, known.DungeonStartTime) == (received.DungeonIndex, received.DungeonStartTime);

    /// <summary>Continues the run. Within the same turn only the end time is applied, because the server may not know all defeated monsters yet.</summary>
    void Continue(DungeonState next)
    {
        if (result.Value is not null)
            return;
        if ((next.TurnCounter, next.TurnIndex) == (state.Value!.TurnCounter, state.Value.TurnIndex))
        {
            state.Value.DungeonEndTime = next.DungeonEndTime;
            return;
        }
        state.Value = next;
        waves.Schedule(SpawnDetail.MinDelay);
    }

    void Report()
    {
        if (hasNewKills)
            ObtainDialog.GetInstance().MarkNextAsFromFight();
        (secondsUntilReport, hasNewKills) = (ReportInterval, false);
        Request(Messages.DungeonReport, state.Value!);
    }

    /// <summary>Ends the run and shows the result. The remaining monsters are removed, since they would no longer count.</summary>
    void Finish(bool isWon)
    {
        if (hasNewKills)
            Report();
        waves.Clear();
        var run = state.Value!;
        // Calculated from the time left, because some servers don't send the start time.
        var seconds = Dungeon!.during.Value - Ends.SecondsLeft;
        result.Value = new(isWon, (int)Math.Max(1, seconds), isWon && unlocksNextDifficulty ? run.Difficulty + 1 : null);
        Later(SecondsForResult, IfStillRunning(() => Exit(true)));
    }

    /// <summary>Spawns a wave at random spawn points. A single monster, such as a boss, appears at the first spawn point.</summary>
    void SpawnWave()
    {
        waves.Clear();
        var random = CombatManager.GetInstance().Random;
        var (points, difficulty) = (Stage.spawnPoints, Math.Clamp(state.Value!.Difficulty, 0, DungeonTemplate.DifficultyCount - 1));
        var isSingle = Waves.CountLeft(state.Value.MobDamages) == 1;
        if (points.Length > 0)
            waves.Spawn(state.Value.MobDamages, () => isSingle ? points[0] : points[random.Range(0, points.Length)] + random.InsideUnitCircle * 2,
                monster => StatsOf(monster, difficulty));
    }

    /// <summary>
    /// Returns the stats of a monster. Each difficulty above the first raises its level and its rarity by one. Where the rarity is already the
    /// highest, the level rises by two more instead.
    /// </summary>
    static Dictionary<StateType, IntValue> StatsOf(MonsterTemplate monster, int difficulty)
    {
        const int MaxRarity = 5;
        var rarity = (int)monster.rarity + difficulty;
        return monster.GetDefaultState(monster.level.Value + difficulty + 2 * Math.Max(0, rarity - MaxRarity), Math.Min(rarity, MaxRarity));
    }

    void OnMonsterDead()
    {
        (secondsUntilReport, hasNewKills) = (ReportDelayAfterKill, true);
        if (waves.Count > 0 || waves.IsScheduled)
            return;
        // A large turn doesn't fit on the stage all at once.
        if (Waves.CountLeft(state.Value!.MobDamages) > 0)
            waves.Schedule(SpawnDetail.MinDelay);
        else
            Formation.MoveToPositions(Stage.spawnPoints);
    }
}
