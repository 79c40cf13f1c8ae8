using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// A raid. All its monsters share one pool of health. An empty pool is replaced by a larger one. Between two messages from the server
/// the client calculates the pool itself; each message corrects it.
/// </summary>
public sealed class RaidBossManager : StageFight<RaidBossManager, RaidBossBattleFullValue>, IStartsWithGame
{
    /// <summary>Milliseconds between two updates of the pool, and between two reports.</summary>
    const long ApplyInterval = 100, ReportInterval = 1000;
    const int MaxResends = 5;

    static readonly Vector2 bossPoint = new(3.5f, -0.6f);

    /// <summary>Whether the raid is won, or null until that is known.</summary>
    public readonly Watched<bool?> result = new(null);

    readonly ServerBosses bosses = new();
    long unappliedDamage;
    long appliedAt;
    long reportedAt;

    /// <summary>Identifies this raid in the reports of damage. Kept from the server's first message, because later ones may not contain it.</summary>
    long version;

    public RaidBossManager() => bosses.DamageAdded = OnHit;

    public static void GiveUp() => RDPUtils.GetInstance().AutoReSend(Messages.RaidBossEnd, Messages.RaidBossEnd, MaxResends);

    protected override MapModuleTemplate Stage => Raid!.mapModuleTemplate;

    protected override IndexTemplate? Location => Raid;

    /// <summary>A raid continues when the role arrives at a place.</summary>
    protected override bool EndsOnArrival => false;

    /// <summary>The current raid, from the server's first message. Later ones may not contain it.</summary>
    public RaidBossTemplate? Raid { get; private set; }

    static long Now => CombatManager.GetInstance().Now;

    protected override void Init()
    {
        base.Init();
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.RaidBossBattle, RefreshData);
        messages.On(Messages.RaidBossUpdate, RefreshBattleValue);
        messages.On(Messages.RaidBossEnd, () => Exit(true));
    }

    protected override void Enter()
    {
        var (battle, raid) = (state.Value!, Raid!);
        if (battle.TeamMemberValues.Count > 0)
            FreeTeamManager.GetInstance().LoadTeam(battle.TeamMemberValues, Vector2.Zero);
        else
        {
            TeamManager.GetInstance().LoadTeam(Vector2.Zero);
            TeamManager.GetInstance().LoadAllMember();
        }
        Formation.SetPositions([bossPoint]);
        foreach (var monster in raid.monsterTemplates)
            bosses.Spawn(monster, 0, raid.monsterTemplates.Count < 2 ? bossPoint : bossPoint + CombatManager.GetInstance().Random.InsideUnitCircle);
        (unappliedDamage, appliedAt, reportedAt) = (0, Now, Now);
        result.Value = null;
        View<RaidBossStateDialog>().Show();
    }

    protected override void Leave()
    {
        bosses.Clear();
        View<RaidBossStateDialog>().Hide();
    }

    protected override void OnDefeat() => GiveUp();

    protected override void FixedStep(float delta)
    {
        if (result.Value is null && TemporaryTeamManager.GetInstance().IsDefeated())
            SetResult();
        if (Now - reportedAt <= ReportInterval)
            return;
        reportedAt = Now;
        Request(Messages.RaidBossHits, new UploadVersionDamage { Version = version, Damage = bosses.TakeTotalDamage() });
    }

    void RefreshData(RaidBossBattleFullValue battle)
    {
        if (IsRunning || battle.BattleValue is not { } value || ScriptObjectManager.GetInstance().GetRaidBossTemplate(value.RaidBossIndex) is not { } raid)
            return;
        (Raid, version) = (raid, value.Version);
        EndIn(value.LeftTime);
        Begin(battle);
    }

    void RefreshBattleValue(RaidBossBattleValue battle)
    {
        if (state.Value is not { } current)
            return;
        EndIn(battle.LeftTime);
        current.BattleValue = battle;
        state.NotifyChanged();
        if (battle.LeftTime <= 0 && Ends != default && result.Value is null)
            SetResult();
    }

    void SetResult() => result.Value = state.Value!.BattleValue.CurrentTier > RaidBossTemplate.FirstTier;

    void OnHit(long damage)
    {
        unappliedDamage += damage;
        if (Now - appliedAt <= ApplyInterval)
            return;
        appliedAt = Now;
        Raid!.ApplyDamage(state.Value!.BattleValue, unappliedDamage);
        unappliedDamage = 0;
        state.NotifyChanged();
    }
}
