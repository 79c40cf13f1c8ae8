using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// The idle battle at the role's place, wave after wave. The server decides which monsters come. This class spawns them, counts
/// the defeated ones and reports the remaining numbers. Each report contains all numbers, so a lost one does no harm.
/// </summary>
public sealed class SpawnUtil : Singleton<SpawnUtil>, IStartsWithGame
{
    /// <summary>Seconds between two reports, and until the next one after a monster has been defeated.</summary>
    const float ReportInterval = 5, ReportDelayAfterKill = 0.5f;

    /// <summary>Maximum number of monsters in a wave, from the next wave on; 0 = no limit.</summary>
    public readonly Watched<int> maxWaveSize = new(0);

    /// <summary>Number of monsters in the turn when it began or resumed. 0 in places without monsters and while another battle is on the stage.</summary>
    public readonly Watched<int> turnSize = new(0);

    /// <summary>Seconds from the beginning of the turn until its monsters appear.</summary>
    public readonly Watched<int> spawnDelay = new(0);

    static readonly EffectTemplate soulEffect = new() { shape = EffectShape.Souls, color = Theme.Soul, frameCount = 70, maxEffectCount = 12 };

    readonly Waves waves;

    /// <summary>The limits of roles that have left the game, by role id. A weak hero may need one that would only slow down a strong hero.</summary>
    readonly Dictionary<long, int> maxWaveSizes = [];
    RoleMapData? roleMapData;
    Vector2[] spawnPoints = [];
    Action<MobSpawnStatus>? spawnListener;

    /// <summary>Whether the idle battle is on the stage. False while another battle has replaced it.</summary>
    bool isOn = true;

    /// <summary>Whether monsters have been defeated since the last report.</summary>
    bool hasNewKills;
    float secondsUntilReport = ReportInterval;

    public SpawnUtil() => waves = new((mob, _) => OnMonsterDead(mob));

    /// <summary>Returns the current turn with its remaining monsters, or null before the first place has been entered.</summary>
    public RoleMapData? GetRoleMapData() => roleMapData;

    /// <summary>Sets the listener, which replaces the previous one.</summary>
    public void SetSpawnListener(Action<MobSpawnStatus> listener) => spawnListener = listener;

    /// <summary>Sets the maximum number of monsters in a wave, at most the size of the turn; 0 = no limit.</summary>
    public void SetMaxSpawnMobNum(int value) => maxWaveSize.Value = Math.Clamp(value, 0, turnSize.Value);

    /// <summary>Pauses the idle battle while another battle is on the stage (false), or resumes it (true).</summary>
    public void SetAutoUpload(bool on)
    {
        isOn = on;
        turnSize.Value = on ? CountLeft() : 0;
        if (on)
        {
            StartSpawn();
            return;
        }
        Report();
        StopSpawn();
        spawnListener?.Invoke(MobSpawnStatus.NotSpawn);
    }

    /// <summary>Starts or resumes spawning waves and reporting defeated monsters.</summary>
    public void StartSpawn() => GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);

    public void StopSpawn() => GameManager.GetInstance().RemoveFixedStepEvent(OnFixedStep);

    /// <summary>
    /// Starts the next turn or the battle of another place, after reporting the previous one. If the server sends the turn that is
    /// already being fought, it may not know all defeated monsters yet; they stay defeated.
    /// </summary>
    /// <param name="isNext">Whether this turn follows the previous one, even if both have the same number.</param>
    public void RefreshSpawn(RoleMapData roleMapData, bool isNext = false)
    {
        Report();
        ClearGroundMob();
        if (this.roleMapData?.MapIndex != roleMapData.MapIndex)
            spawnListener?.Invoke(MobSpawnStatus.NotSpawn);
        if (IsCurrentTurn(roleMapData, isNext))
            foreach (var (known, received) in this.roleMapData!.MobDamages.Zip(roleMapData.MobDamages))
                if (known.MobIndex == received.MobIndex && known.MobLeftNum < received.MobLeftNum)
                    (received.MobLeftNum, hasNewKills, secondsUntilReport) = (known.MobLeftNum, true, ReportDelayAfterKill);
        this.roleMapData = roleMapData;
        (spawnDelay.Value, turnSize.Value) = (roleMapData.SpawnDelay, isOn ? CountLeft() : 0);
        if (roleMapData.MobDamages.Count == 0)
            return;
        maxWaveSize.Value = Math.Min(maxWaveSize.Value, CountLeft());
        spawnPoints = (ScriptObjectManager.GetInstance().GetMapNodeTemplate(roleMapData.MapIndex)?.mapModuleTemplate
            ?? MapManager.GetInstance().defaultMapModule).spawnPoints;
        waves.Schedule(Math.Max(SpawnDetail.MinDelay, roleMapData.SpawnDelay));
    }

    /// <summary>Removes the monsters from the stage without counting them as defeated. They return with the next wave.</summary>
    public void ClearGroundMob() => waves.Clear();

    protected override void Init()
    {
        StartSpawn();
        RoleInGame.GetInstance().AddListener(OnRoleEvent);
        turnSize.AddListener(static size =>
        {
            if (size > 0)
                Open<UiSpawnMobNumController>();
            else
                View<UiSpawnMobNumController>().Hide();
        });
    }

    void OnRoleEvent(RoleEvent roleEvent)
    {
        if (roleEvent == RoleEvent.Enters)
            SetAutoUpload(true);
        if (roleEvent == RoleEvent.Changes)
            maxWaveSize.Value = maxWaveSizes.GetValueOrDefault(SyncUtils.GetInstance().GetRoleId());
        if (roleEvent != RoleEvent.Leaves)
            return;
        maxWaveSizes[SyncUtils.GetInstance().GetRoleId()] = maxWaveSize.Value;
        SetAutoUpload(false);
        ClearGroundMob();
        roleMapData = null;
    }

    void OnFixedStep()
    {
        var delta = App.Current.Clock.FixedDelta;
        if (waves.Step(delta))
            SpawnWave();
        if ((secondsUntilReport -= delta) > 0 || roleMapData is null)
            return;
        Report(isDue: true);
        if (!waves.IsScheduled && waves.Count == 0 && CountLeft() > 0)
            ScheduleRemaining();
    }

    /// <summary>Schedules a wave of the monsters left in the turn: those above the limit, or those removed for another battle.</summary>
    void ScheduleRemaining() => waves.Schedule(roleMapData!.SpawnDelay > SpawnDetail.MinDelay ? 1 : 0.5f);

    /// <summary>Spawns a wave around one of the spawn points.</summary>
    void SpawnWave()
    {
        if (spawnPoints.Length == 0)
            return;
        spawnListener?.Invoke(MobSpawnStatus.StartSpawn);
        var random = CombatManager.GetInstance().Random;
        var point = spawnPoints[random.Range(0, spawnPoints.Length)];
        waves.Spawn(roleMapData!.MobDamages, () => point + random.InsideUnitCircle * 1.5f, static monster => monster.GetMonsterState(), maxWaveSize.Value);
    }

    void OnMonsterDead(CombatModule mob)
    {
        hasNewKills = true;
        secondsUntilReport = ReportDelayAfterKill;
        if (PlayerRoleUtil.GetInstance().GetCombat() is { HasLeft: false } hero)
            CombatManager.GetInstance().Show?.CreateEffect(soulEffect, mob.GetMovementModule().GetPosition(), hero.GetPosition());
        if (waves.Count > 0)
            return;
        if (CountLeft() > 0)
        {
            ScheduleRemaining();
            return;
        }
        Formation.MoveToPositions(spawnPoints);
        spawnListener?.Invoke(MobSpawnStatus.AllClear);
    }

    /// <summary>
    /// Returns whether this is the turn that is already being fought. Some servers don't number turns; then a turn is new once the
    /// previous one has no monsters left.
    /// </summary>
    bool IsCurrentTurn(RoleMapData turn, bool isNext) =>
        roleMapData is { } current && (current.MapIndex, current.TurnCounter) == (turn.MapIndex, turn.TurnCounter)
        && (turn.TurnCounter != 0 && !isNext || CountLeft() > 0);

    int CountLeft() => roleMapData is null ? 0 : Waves.CountLeft(roleMapData.MobDamages);

    void Report(bool isDue = false)
    {
        if (roleMapData is null || !hasNewKills && !isDue)
            return;
        if (hasNewKills)
            ObtainDialog.GetInstance().MarkNextAsFromFight();
        (secondsUntilReport, hasNewKills) = (ReportInterval, false);
        Request(Messages.MapReport, roleMapData);
    }
}
