using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// A raid that many players join, each on a stage of their own: first swarms of monsters, then bosses. The server sends the living
/// monsters. This class spawns them and reports the defeated monsters and the damage to the bosses.
/// </summary>
public sealed class ActiveMobsRaidManager : StageFight<ActiveMobsRaidManager, RoleMobsRaidState>, IStartsWithGame
{
    const float SecondsUntilSpawn = 2, ReportInterval = 5, ReportSecondsAfterKill = 0.5f;

    /// <summary>The state of the raid and what the player can do, for the raid's page.</summary>
    public readonly Watched<ActiveMobsRaidInfo?> lobby = RoleInGame.Value<ActiveMobsRaidInfo?>(null);

    /// <summary>The ranking of the current or most recent battle.</summary>
    public readonly Watched<RoleTempRank?> ranks = new(null);

    /// <summary>Whether all bosses are dead. The battle continues until the server ends it, because more monsters may come.</summary>
    public readonly Watched<bool> isWon = new(false);

    readonly ServerBosses bosses;
    readonly Waves waves;

    /// <summary>The monsters that have appeared since the last boss, including defeated ones, with the versions that identify them.</summary>
    readonly Dictionary<MobDamage, long> versions = new(ReferenceEqualityComparer.Instance);

    /// <summary>The versions of monsters that are defeated here, but still alive for the server.</summary>
    readonly List<long> unconfirmedKills = [];

    float secondsUntilReport;

    public ActiveMobsRaidManager()
    {
        waves = new((_, mob) => OnMonsterDead(mob));
        bosses = new(() => Request(Messages.MobsRaidHits, bosses!.TakeReport()));
    }

    public ActiveMobsRaidTemplate? Raid => FindTemplate(state.Value);

    protected override MapModuleTemplate Stage => Raid!.mapModuleTemplate;

    protected override IndexTemplate? Location => Raid;

    public override Deadline Ends => new(state.Value?.ActiveMobsRaidValue.ActiveMobsRaidData.StatusEndTime ?? 0);

    /// <summary>When the state in <see cref="lobby"/> ends.</summary>
    public Deadline LobbyEnds { get; private set; }

    bool HasBosses => state.Value!.ActiveMobsRaidValue.BossDamages.Count > 0;

    /// <summary>Joins the battle. The fight begins with the server's next state.</summary>
    public void Join()
    {
        ExitedRecord = null;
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
            LobbyEnds = LobbyEnds.Resync(data.StateOverSecond);
            lobby.Value = info;
        });
        messages.On(Messages.MobsRaidTempRank, rank => ranks.Value = rank);
    }

    protected override void Enter()
    {
        // Revived heroes also appear at this point. Further left, the ranking would cover them.
        TeamManager.GetInstance().LoadTeam(Vector2.Zero);
        TeamManager.GetInstance().LoadAllMember();
        Formation.SetPositions(Stage.spawnPoints);
        secondsUntilReport = ReportInterval;
        unconfirmedKills.Clear();
        versions.Clear();
        waves.Schedule(SecondsUntilSpawn);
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
        if ((secondsUntilReport -= delta) > 0)
            return;
        secondsUntilReport = ReportInterval;
        Request(Messages.MobsRaidReport, new Int64Array2Data { Values = { unconfirmedKills } });
    }

    static ActiveMobsRaidTemplate? FindTemplate(RoleMobsRaidState? raid) =>
        raid is null ? null : ScriptObjectManager.GetInstance().GetActiveMobsRaidTemplate(raid.ActiveMobsRaidValue.ActiveMobsRaidData.ActiveIndex);

    void RefreshState(RoleMobsRaidState raid)
    {
        if (raid.ActiveMobsRaidValue?.ActiveMobsRaidData?.Status != MobsRaidStatus.Battle || FindTemplate(raid) is null)
            return;
        if (!IsRunning)
        {
            if (!GameUtil.GetInstance().SpecialAction() && ExitedRecord?.ActiveMobsRaidValue.Version != raid.ActiveMobsRaidValue.Version)
                Begin(raid);
            return;
        }
        state.Value = raid;
        if (!IsOnStage)
            return;
        unconfirmedKills.RemoveAll(version => !raid.MobsRaidMobValues.Any(mob => mob.MobVersion == version));
        // Only while monsters are on the stage: Clear also cancels the scheduled wave, so each new state would delay the bosses.
        if (HasBosses && waves.Count > 0)
        {
            waves.Clear();
            Formation.MoveToPositions(Stage.spawnPoints);
        }
        // Forgets the monsters. Those that the server still lists once the bosses are dead are spawned again.
        if (HasBosses)
        {
            versions.Clear();
            unconfirmedKills.Clear();
        }
        bosses.KillOne(version => !raid.ActiveMobsRaidValue.BossDamages.Any(boss => boss.Version == version && boss.BossHP > 0));
        isWon.Value = HasBosses && raid.ActiveMobsRaidValue.BossDamages.All(static boss => boss.BossHP < 1);
        if (!waves.IsScheduled)
            waves.Schedule(SecondsUntilSpawn);
    }

    void Spawn()
    {
        if (HasBosses)
        {
            bosses.SpawnMissing(state.Value!.ActiveMobsRaidValue.BossDamages, Stage, scattersOne: true);
            return;
        }
        bosses.RemoveAll();
        var knownVersions = versions.Values.ToHashSet();
        var random = CombatManager.GetInstance().Random;
        var points = Stage.spawnPoints is { Length: > 0 } spawnPoints ? spawnPoints : [Stage.heroSpawnPoint];
        var newMobs = new List<MobDamage>();
        // Monsters beyond the maximum number appear with a later state.
        foreach (var mob in state.Value!.MobsRaidMobValues)
            if (waves.Count + newMobs.Count < Waves.MaxMobs && knownVersions.Add(mob.MobVersion))
            {
                newMobs.Add(new MobDamage { MobIndex = mob.MobIndex, MobLeftNum = 1 });
                versions.Add(newMobs[^1], mob.MobVersion);
            }
        waves.Spawn(newMobs, () => points[random.Range(0, points.Length)] + 2 * random.InsideUnitCircle, static monster => monster.GetMonsterState());
    }

    void OnMonsterDead(MobDamage mob)
    {
        secondsUntilReport = ReportSecondsAfterKill;
        unconfirmedKills.Add(versions[mob]);
    }
}
