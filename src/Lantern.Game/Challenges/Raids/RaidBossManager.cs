using System.Numerics;
using Lantern.Game.Combat;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// A raid: all its monsters share one pool of health, and each time it is used up a larger one takes its place. The pool is reckoned
/// here between two records of the server, which set it right.
/// </summary>
public sealed class RaidBossManager : StageFight<RaidBossManager, RaidBossBattleFullValue>, IStartsWithGame
{
    const long ApplyEvery = 100, ReportEvery = 1000;
    const int MostResends = 5;

    static readonly Vector2 bossPlace = new(3.5f, -0.6f);

    /// <summary>Won or lost, as soon as that is known.</summary>
    public readonly Watched<bool?> result = new(null);

    readonly LockedBosses bosses = new();
    long collected;
    long appliedAt;
    long reportedAt;

    /// <summary>That of the server's first word goes with all reports. Later ones may leave it out.</summary>
    long version;

    public RaidBossManager() => bosses.Hit = OnHit;

    public static void GiveUp() => RDPUtils.GetInstance().AutoReSend(Messages.RaidBossEnd, Messages.RaidBossEnd, MostResends);

    protected override MapModuleTemplate Stage => Raid!.mapModuleTemplate;

    protected override IndexTemplate? Place => Raid;

    /// <summary>The server alone ends it.</summary>
    protected override bool EndsWithJourney => false;

    /// <summary>Which one it is, the server's first word tells. Later ones may leave that out.</summary>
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
        Formation.Begin([bossPlace]);
        foreach (var monster in raid.monsterTemplates)
            bosses.Spawn(monster, 0, raid.monsterTemplates.Count < 2 ? bossPlace : bossPlace + 1.5f * CombatManager.GetInstance().Random.InsideUnitCircle);
        (collected, appliedAt, reportedAt) = (0, Now, Now);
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
        if (result.Value is null && TemporaryTeamManager.GetInstance().IsBeaten())
            ShowResult();
        if (Now - reportedAt <= ReportEvery)
            return;
        reportedAt = Now;
        Request(Messages.RaidBossHits, new UploadVersionDamage { Version = version, Damage = bosses.TakeDamage() });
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
        if (state.Value is not { } held)
            return;
        EndIn(battle.LeftTime);
        held.BattleValue = battle;
        state.Tell();
        if (battle.LeftTime <= 0 && Ends != default && result.Value is null)
            ShowResult();
    }

    void ShowResult() => result.Value = state.Value!.BattleValue.CurrentTier > RaidBossTemplate.FirstTier;

    void OnHit(long damage)
    {
        collected += damage;
        if (Now - appliedAt <= ApplyEvery)
            return;
        appliedAt = Now;
        Raid!.Strike(state.Value!.BattleValue, collected);
        collected = 0;
        state.Tell();
    }
}
