using Proto;

namespace Lantern.Game.Challenges;

/// <summary>World bosses that somebody has called for a while.</summary>
public sealed class SummonWorldBossManager : WorldBossFight<SummonWorldBossManager, SummonWorldBossValue>, IStartsWithGame
{
    const float LongestWait = 10;

    /// <summary>When each of them goes home, by its id.</summary>
    readonly Dictionary<long, Deadline> ends = [];

    /// <summary>The one that the player has called and wants to see come; 0 for none.</summary>
    int awaited;

    public override Deadline Ends => state.Value is { } boss ? EndOf(boss) : default;

    public Deadline EndOf(SummonWorldBossValue boss) => ends.GetValueOrDefault(boss.Id);

    public void StartChallengeSummonWorldBoss(SummonWorldBossValue summonWorldBossValue) => StartChallenge(summonWorldBossValue);

    public void Call(WorldBossTemplate boss, BossGuests guests)
    {
        awaited = boss.index.Value;
        Later(LongestWait, () => awaited = 0, this);
        Request(Messages.BossSummoning, new Int32Array2Data { Values = { boss.index.Value, (int)guests } });
    }

    protected override void Init()
    {
        base.Init();
        Follow(Messages.SummonedBossSpawn, Messages.SummonedBossDeath, Messages.SummonedBossFight, Messages.SummonedBossFightEnd);
        ServerMsgManager.GetInstance().On(Messages.SummonedBosses, RefreshWorldBossList);
        PanelManager.GetInstance().PutAway += () => awaited = 0;
    }

    protected override void Show(SummonWorldBossValue boss) => View<SummonWorldBossDialog>().Show(boss);

    protected override void Report(long damage) =>
        Request(Messages.SummonedBossHits, new IntArrayData
        {
            Int32Values = { state.Value!.Index, state.Value.Version }, Int64Values = { state.Value.Id, damage }
        });

    protected override void Update(SummonWorldBossValue boss)
    {
        HearTime(boss);
        base.Update(boss);
    }

    void RefreshWorldBossList(SummonWorldBossData list)
    {
        foreach (var boss in list.SummonWorldBossValues)
            HearTime(boss);
        bosses.Reset(list.SummonWorldBossValues);
        // Not every server says whose they are. Who has come last stays longest.
        if (bosses.Where(boss => boss.Index == awaited && (boss.SummonOwner == 0 || boss.SummonOwner == SyncUtils.GetInstance().GetRoleId()))
                .MaxBy(static boss => boss.LifeTime) is not { } own)
            return;
        awaited = 0;
        Show(own);
    }

    void HearTime(SummonWorldBossValue boss) => ends[boss.Id] = EndOf(boss).Again(boss.LifeTime);
}
