using Lantern.Game.Combat;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>A fight in another world, where a party of players fights several bosses at once. The server sends the heroes of the party.</summary>
public sealed class AnotherWorldBossManager : StageFight<AnotherWorldBossManager, MPBInfo>, IStartsWithGame
{
    const float SecondsUntilBosses = 3, ReportInterval = 1;

    readonly ServerBosses bosses = new();
    float secondsUntilReport;

    protected override MapModuleTemplate Stage => World!.mapModuleTemplate;

    protected override IndexTemplate? Location => World;

    /// <summary>The world of this fight, from the server's first message. Later ones may not contain it.</summary>
    public AnotherWorldMonsterTemplate? World { get; private set; }

    /// <summary>Whether the party has won. Null until all bosses or all heroes are defeated, or the time is over.</summary>
    public bool? IsWon =>
        state.Value is not { BossDamages.Count: > 0 } battle ? null
        : battle.BossDamages.All(static boss => boss.BossHP <= 0) ? true
        : battle.LeftDuring <= 0 && Ends != default || TemporaryTeamManager.GetInstance().IsDefeated() ? false
        : null;

    /// <summary>
    /// Requests the fight behind a gate, or for gate 0 the return to the running fight. The fight begins when the server answers.
    /// </summary>
    public void Challenge(long gateId)
    {
        ExitedRecord = null;
        Request(Messages.AnotherWorldStart, gateId);
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.Dungeon, () => IsRunning);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.AnotherWorldBattle, RefreshState);
        messages.On(Messages.AnotherWorldBattleEnd, () => Exit(true));
    }

    protected override void Enter()
    {
        var spawnPoint = Stage.heroSpawnPoint;
        FreeTeamManager.GetInstance().LoadTeam(state.Value!.TeamMemberValues, spawnPoint);
        Formation.SetPositions(Stage.spawnPoints);
        secondsUntilReport = ReportInterval;
        Later(SecondsUntilBosses,
            IfStillRunning(() => bosses.SpawnMissing(state.Value!.BossDamages, Stage, AnotherWorldRules.LevelAt(state.Value.FilterType),
                monster => World!.StatsOf(monster, state.Value.FilterType))));
        Open<AnotherWorldBossStateDialog>();
    }

    protected override void Leave()
    {
        View<AnotherWorldBossStateDialog>().Hide();
        bosses.Clear();
    }

    /// <summary>Leaves the fight, and informs the server that the player has given up.</summary>
    protected override void OnDefeat()
    {
        Request(Messages.AnotherWorldExit);
        base.OnDefeat();
    }

    protected override void FixedStep(float delta)
    {
        if ((secondsUntilReport -= delta) > 0)
            return;
        secondsUntilReport = ReportInterval;
        Request(Messages.AnotherWorldHits, bosses.TakeReport());
    }

    static AnotherWorldMonsterTemplate? FindWorld(MPBInfo battle) =>
        battle.FilterParams is [var index] ? ScriptObjectManager.GetInstance().GetAnotherWorldMonsterTemplate(index) : null;

    void RefreshState(MPBInfo battle)
    {
        EndIn(battle.LeftDuring);
        if (IsRunning)
        {
            state.Value = battle;
            bosses.KillOne(version => battle.BossDamages.Any(boss => boss.Version == version && boss.BossHP <= 0));
        }
        else if (!IsOfExitedFight(battle) && FindWorld(battle) is { } world && !GameUtil.GetInstance().SpecialAction())
        {
            World = world;
            Begin(battle);
        }
    }

    /// <summary>Returns whether the message belongs to the fight that the player has just left. Some servers send no fight ids.</summary>
    bool IsOfExitedFight(MPBInfo battle) => battle.BattleId != 0 && ExitedRecord?.BattleId == battle.BattleId;
}
