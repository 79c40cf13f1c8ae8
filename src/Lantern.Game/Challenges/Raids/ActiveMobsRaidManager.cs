using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// A raid that many players join, each on a stage of his own: first swarms of monsters, then bosses. The server names who lives; here they
/// appear, and it hears who has fallen and what the bosses have taken.
/// </summary>
public sealed class ActiveMobsRaidManager : StageFight<ActiveMobsRaidManager, RoleMobsRaidState>, IStartsWithGame
{
    const float SecondsUntilSpawn = 2, ReportEvery = 5, ReportAfterKill = 0.5f;

    /// <summary>How things stand, and what the player may do about it.</summary>
    public readonly Watched<ActiveMobsRaidInfo?> lobby = RoleInGame.Value<ActiveMobsRaidInfo?>(null);

    /// <summary>Who has done most in the battle that is fought, or was last.</summary>
    public readonly Watched<RoleTempRank?> ranks = new(null);

    /// <summary>No boss lives any more. The battle goes on until the server ends it: more monsters may come.</summary>
    public readonly Watched<bool> isWon = new(false);

    readonly LockedBosses bosses;
    readonly Waves waves;

    /// <summary>Everybody who has come since the last boss, the fallen included.</summary>
    readonly Dictionary<MobDamage, long> versions = new(ReferenceEqualityComparer.Instance);

    /// <summary>Fallen here, but still alive for the server.</summary>
    readonly List<long> dead = [];

    float untilReport;

    public ActiveMobsRaidManager()
    {
        waves = new((_, mob) => OnFallen(mob));
        bosses = new(() => Request(Messages.MobsRaidHits, bosses!.TakeReport()));
    }

    public ActiveMobsRaidTemplate? Raid => TemplateOf(state.Value);

    protected override MapModuleTemplate Stage => Raid!.mapModuleTemplate;

    protected override IndexTemplate? Place => Raid;

    public override Deadline Ends => new(state.Value?.ActiveMobsRaidValue.ActiveMobsRaidData.StatusEndTime ?? 0);

    /// <summary>When things will stand differently from what <see cref="lobby"/> says.</summary>
    public Deadline LobbyEnds { get; private set; }

    bool HasBosses => state.Value!.ActiveMobsRaidValue.BossDamages.Count > 0;

    /// <summary>The player joins in. The server's next state begins the fight.</summary>
    public void Join()
    {
        Last = null;
        Request(Messages.MobsRaidEntry);
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.Dungeon, () => IsRunning);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.MobsRaidState, RefreshState);
        messages.On(Messages.MobsRaidEnd, () => Exit(true));
        messages.On(Messages.MobsRaid, info =>
        {
            if (info.ActiveMobsRaidData is not { } data || ScriptObjectManager.GetInstance().GetActiveMobsRaidTemplate(data.ActiveIndex) is null)
                return;
            LobbyEnds = LobbyEnds.Again(data.StateOverSecond);
            lobby.Value = info;
        });
        messages.On(Messages.MobsRaidTempRank, rank => ranks.Value = rank);
    }

    protected override void Enter()
    {
        // Farther left they would fight behind the ranks.
        TeamManager.GetInstance().LoadTeam(Vector2.Zero);
        TeamManager.GetInstance().LoadAllMember();
        Formation.Begin(Stage.spawnPoints);
        untilReport = ReportEvery;
        dead.Clear();
        versions.Clear();
        waves.Call(SecondsUntilSpawn);
        (isWon.Value, ranks.Value) = (false, null);
        View<ActiveMobsRaidProgressDialog>().Show();
    }

    protected override void Leave()
    {
        View<ActiveMobsRaidProgressDialog>().Hide();
        waves.Clear();
        bosses.Clear();
    }

    protected override void FixedStep(float delta)
    {
        if (waves.Step(delta))
            Spawn();
        if ((untilReport -= delta) > 0)
            return;
        untilReport = ReportEvery;
        Request(Messages.MobsRaidReport, new Int64Array2Data { Values = { dead } });
    }

    static ActiveMobsRaidTemplate? TemplateOf(RoleMobsRaidState? raid) =>
        raid is null ? null : ScriptObjectManager.GetInstance().GetActiveMobsRaidTemplate(raid.ActiveMobsRaidValue.ActiveMobsRaidData.ActiveIndex);

    void RefreshState(RoleMobsRaidState raid)
    {
        if (raid.ActiveMobsRaidValue?.ActiveMobsRaidData?.Status != MobsRaidStatus.Battle || TemplateOf(raid) is null)
            return;
        if (!IsRunning)
        {
            if (!GameUtil.GetInstance().SpecialAction() && Last?.ActiveMobsRaidValue.Version != raid.ActiveMobsRaidValue.Version)
                Begin(raid);
            return;
        }
        state.Value = raid;
        if (!IsOnStage)
            return;
        dead.RemoveAll(version => !raid.MobsRaidMobValues.Any(mob => mob.MobVersion == version));
        // Only once: bosses that are on their way would begin anew with each state.
        if (HasBosses && waves.Count > 0)
        {
            waves.Clear();
            Formation.Take(Stage.spawnPoints);
        }
        // Whom the server still names after them comes back.
        if (HasBosses)
        {
            versions.Clear();
            dead.Clear();
        }
        bosses.KillOne(version => !raid.ActiveMobsRaidValue.BossDamages.Any(boss => boss.Version == version && boss.BossHP > 0));
        isWon.Value = HasBosses && raid.ActiveMobsRaidValue.BossDamages.All(static boss => boss.BossHP < 1);
        if (!waves.IsCalled)
            waves.Call(SecondsUntilSpawn);
    }

    void Spawn()
    {
        if (HasBosses)
        {
            bosses.SpawnMissing(state.Value!.ActiveMobsRaidValue.BossDamages, Stage);
            return;
        }
        bosses.SendAway();
        var known = versions.Values.ToHashSet();
        var random = CombatManager.GetInstance().Random;
        var points = Stage.spawnPoints is { Length: > 0 } places ? places : [Stage.heroSpawnPoint];
        var newcomers = new List<MobDamage>();
        // For whom there is no room yet comes with a later state.
        foreach (var mob in state.Value!.MobsRaidMobValues)
            if (waves.Count + newcomers.Count < Waves.MostMobs && known.Add(mob.MobVersion))
            {
                newcomers.Add(new MobDamage { MobIndex = mob.MobIndex, MobLeftNum = 1 });
                versions.Add(newcomers[^1], mob.MobVersion);
            }
        waves.Spawn(newcomers, () => points[random.Range(0, points.Length)] + 2 * random.InsideUnitCircle, static monster => monster.GetMonsterState());
    }

    void OnFallen(MobDamage mob)
    {
        untilReport = ReportAfterKill;
        dead.Add(versions[mob]);
    }
}
