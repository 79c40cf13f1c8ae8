using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The world bosses that players have summoned for a limited time.</summary>
public sealed class SummonWorldBossManager : WorldBossFight<SummonWorldBossManager, SummonWorldBossValue>, IStartsWithGame
{
    /// <summary>If a summoned boss takes longer to appear, its dialog doesn't open automatically.</summary>
    const float MaxSecondsToOpen = 10;

    /// <summary>When each boss disappears, by id.</summary>
    readonly Dictionary<long, Deadline> ends = [];

    /// <summary>Index of the boss that the player has summoned, whose dialog opens when it appears; 0 = none.</summary>
    int awaitedBossIndex;

    public override Deadline Ends => state.Value is { } boss ? EndOf(boss) : default;

    public Deadline EndOf(SummonWorldBossValue boss) => ends.GetValueOrDefault(boss.Id);

    public void StartChallengeSummonWorldBoss(SummonWorldBossValue summonWorldBossValue) => StartChallenge(summonWorldBossValue);

    public void Summon(WorldBossTemplate boss, BossAccess access)
    {
        awaitedBossIndex = boss.index.Value;
        Later(MaxSecondsToOpen, () => awaitedBossIndex = 0, this);
        Request(Messages.BossSummoning, new Int32Array2Data { Values = { boss.index.Value, (int)access } });
    }

    protected override void Init()
    {
        base.Init();
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.SummonedBossFightEnd, static boss =>
            LogUtil.E($"世界boss({WorldBossManager.Template(boss.Value)?.GetName()}) 已被击杀!")); // Not translated.
        AddHandlers(Messages.SummonedBossSpawn, Messages.SummonedBossDeath, Messages.SummonedBossFight, Messages.SummonedBossFightEnd);
        messages.On(Messages.SummonedBosses, RefreshWorldBossList);
        PanelManager.GetInstance().ClosingAllViews += () => awaitedBossIndex = 0;
    }

    protected override void Show(SummonWorldBossValue boss) => View<SummonWorldBossDialog>().Show(boss);

    protected override void Report(long damage) =>
        Request(Messages.SummonedBossHits, new IntArrayData
        {
            Int32Values = { state.Value!.Index, state.Value.Version }, Int64Values = { state.Value.Id, damage }
        });

    protected override void Update(SummonWorldBossValue boss)
    {
        UpdateEnd(boss);
        base.Update(boss);
    }

    void RefreshWorldBossList(SummonWorldBossData list)
    {
        foreach (var boss in list.SummonWorldBossValues)
            UpdateEnd(boss);
        bosses.Reset(list.SummonWorldBossValues);
        // Some servers don't send the owner. The boss that was summoned last has the longest time left.
        if (bosses.Where(boss => boss.Index == awaitedBossIndex && (boss.SummonOwner == 0 || boss.SummonOwner == SyncUtils.GetInstance().GetRoleId()))
                .MaxBy(static boss => boss.LifeTime) is not { } ownBoss)
            return;
        awaitedBossIndex = 0;
        Show(ownBoss);
    }

    void UpdateEnd(SummonWorldBossValue boss) => ends[boss.Id] = EndOf(boss).Resync(boss.LifeTime);
}
