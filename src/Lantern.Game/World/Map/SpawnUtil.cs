using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// The idle battle: the monsters of the place where the role is, wave after wave. The server says who comes; here they appear,
/// are counted when they fall, and the count is reported. Every report holds the whole count, so a lost one does no harm.
/// </summary>
public sealed class SpawnUtil : Singleton<SpawnUtil>, IStartsWithGame
{
    const float ReportEvery = 5, ReportAfterKill = 0.5f;

    /// <summary>So many come at once at most, from the next wave on; 0 for all.</summary>
    public readonly Watched<int> limitMaxMob = new(0);

    /// <summary>Monsters of the turn, as it began; 0 in peaceful places, and while another battle has the stage.</summary>
    public readonly Watched<int> turnSize = new(0);

    /// <summary>Seconds until the monsters of a turn come.</summary>
    public readonly Watched<int> spawnDelay = new(0);

    static readonly EffectTemplate souls = new() { shape = EffectShape.Souls, color = Theme.Soul, frameCount = 70, maxEffectCount = 12 };

    readonly Waves waves;
    RoleMapData? roleMapData;
    Vector2[] spawnPoints = [];
    Action<MobSpawnStatus>? spawnAction;

    /// <summary>No other battle has the stage.</summary>
    bool isOn = true;

    /// <summary>Somebody has fallen since the last report.</summary>
    bool hasNews;
    float untilReport = ReportEvery;

    public SpawnUtil() => waves = new((mob, _) => OnFallen(mob));

    /// <summary>Who is left of the turn; nothing before the first place was entered.</summary>
    public RoleMapData? GetRoleMapData() => roleMapData;

    /// <summary>One listener: a newer one takes its place.</summary>
    public void SetSpawnListener(Action<MobSpawnStatus> listener) => spawnAction = listener;

    /// <summary>Between none, which means all, and the whole turn.</summary>
    public void SetMaxSpawnMobNum(int value) => limitMaxMob.Value = Math.Clamp(value, 0, turnSize.Value);

    /// <summary>Another battle takes the stage, or gives it back.</summary>
    public void SetAutoUpload(bool on)
    {
        isOn = on;
        turnSize.Value = on ? Left() : 0;
        if (on)
        {
            StartSpawn();
            return;
        }
        Report();
        StopSpawn();
        spawnAction?.Invoke(MobSpawnStatus.NotSpawn);
    }

    public void StartSpawn() => GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);

    public void StopSpawn() => GameManager.GetInstance().RemoveFixedStepEvent(OnFixedStep);

    /// <summary>
    /// The next turn, or another place. What has fallen in the last one is reported first. Where the server speaks of the turn that
    /// is fought already, it may not have heard of all who have fallen: they stay so.
    /// </summary>
    /// <param name="isNext">It comes after the last one, whatever its number.</param>
    public void RefreshSpawn(RoleMapData roleMapData, bool isNext = false)
    {
        Report();
        ClearGroundMob();
        if (this.roleMapData?.MapIndex != roleMapData.MapIndex)
            spawnAction?.Invoke(MobSpawnStatus.NotSpawn);
        if (IsFought(roleMapData, isNext))
            foreach (var (fought, heard) in this.roleMapData!.MobDamages.Zip(roleMapData.MobDamages))
                if (fought.MobIndex == heard.MobIndex && fought.MobLeftNum < heard.MobLeftNum)
                    (heard.MobLeftNum, hasNews, untilReport) = (fought.MobLeftNum, true, ReportAfterKill);
        this.roleMapData = roleMapData;
        (spawnDelay.Value, turnSize.Value) = (roleMapData.SpawnDelay, isOn ? Left() : 0);
        if (roleMapData.MobDamages.Count == 0)
            return;
        limitMaxMob.Value = Math.Min(limitMaxMob.Value, Left());
        spawnPoints = (ScriptObjectManager.GetInstance().GetMapNodeTemplate(roleMapData.MapIndex)?.mapModuleTemplate
            ?? MapManager.GetInstance().defaultMapModule).spawnPoints;
        waves.Call(Math.Max(SpawnDetail.ShortestDelay, roleMapData.SpawnDelay));
    }

    /// <summary>Takes away who is left. They come again with the next wave.</summary>
    public void ClearGroundMob() => waves.Clear();

    protected override void Init()
    {
        StartSpawn();
        RoleInGame.GetInstance().AddListener(Follow);
        turnSize.AddListener(static size =>
        {
            if (size > 0)
                Open<UiSpawnMobNumController>();
            else
                View<UiSpawnMobNumController>().Hide();
        });
    }

    void Follow(RoleStep step)
    {
        if (step == RoleStep.Enters)
            SetAutoUpload(true);
        if (step != RoleStep.Leaves)
            return;
        SetAutoUpload(false);
        ClearGroundMob();
        roleMapData = null;
    }

    void OnFixedStep()
    {
        var delta = App.Current.Clock.FixedDelta;
        if (waves.Step(delta))
            SpawnWave();
        if ((untilReport -= delta) > 0 || roleMapData is null)
            return;
        Report(isDue: true);
        if (!waves.IsCalled && waves.Count == 0 && Left() > 0)
            CallRest();
    }

    /// <summary>Those of the turn for whom there was no room yet, or whom another battle has sent away.</summary>
    void CallRest() => waves.Call(roleMapData!.SpawnDelay > SpawnDetail.ShortestDelay ? 1 : 0.5f);

    /// <summary>All around one point.</summary>
    void SpawnWave()
    {
        if (spawnPoints.Length == 0)
            return;
        spawnAction?.Invoke(MobSpawnStatus.StartSpawn);
        var random = CombatManager.GetInstance().Random;
        var point = spawnPoints[random.Range(0, spawnPoints.Length)];
        waves.Spawn(roleMapData!.MobDamages, () => point + random.InsideUnitCircle * 1.5f, static monster => monster.GetMonsterState(), limitMaxMob.Value);
    }

    void OnFallen(CombatModule mob)
    {
        hasNews = true;
        untilReport = ReportAfterKill;
        if (PlayerRoleUtil.GetInstance().GetCombat() is { HasLeft: false } hero)
            CombatManager.GetInstance().Show?.CreateEffect(souls, mob.GetMovementModule().GetPosition(), hero.GetPosition());
        if (waves.Count > 0)
            return;
        if (Left() > 0)
        {
            CallRest();
            return;
        }
        Formation.Take(spawnPoints);
        spawnAction?.Invoke(MobSpawnStatus.AllClear);
    }

    /// <summary>Not every server numbers its turns. Then the next one is there when nobody is left of the last.</summary>
    bool IsFought(RoleMapData turn, bool isNext) => roleMapData is { } last && (last.MapIndex, last.TurnCounter) == (turn.MapIndex, turn.TurnCounter)
        && (turn.TurnCounter != 0 && !isNext || Left() > 0);

    int Left() => roleMapData is null ? 0 : Waves.Left(roleMapData.MobDamages);

    void Report(bool isDue = false)
    {
        if (roleMapData is null || !hasNews && !isDue)
            return;
        if (hasNews)
            ObtainDialog.GetInstance().ExpectFromFight();
        (untilReport, hasNews) = (ReportEvery, false);
        Request(Messages.MapReport, roleMapData);
    }
}
