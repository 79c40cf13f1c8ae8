using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The world bosses that come by themselves. Also holds the ranking and the rewards of all world bosses.</summary>
public sealed class WorldBossManager : WorldBossFight<WorldBossManager, WorldBossValue>, IStartsWithGame
{
    /// <summary>When each dead boss comes back, by index.</summary>
    public readonly Watched<Dictionary<int, Deadline>> rebirths = RoleInGame.Value(new Dictionary<int, Deadline>());

    /// <summary>Which bosses the role fights automatically.</summary>
    public readonly Watched<BossAutoInfo?> auto = RoleInGame.Value<BossAutoInfo?>(null);

    /// <summary>The damage ranking of the current fight, also of one against a summoned boss.</summary>
    public readonly Watched<RoleTempRank?> ranks = RoleInGame.Value<RoleTempRank?>(null);

    /// <summary>The rewards that are shown once the current fight is over.</summary>
    BossRewardData? pendingRewards;

    public void StartChallengeWorldBoss(WorldBossValue worldBossValue) => StartChallenge(worldBossValue);

    public WorldBossValue? Find(WorldBossTemplate template) => bosses.FirstOrDefault(boss => boss.Index == template.index.Value);

    internal static WorldBossTemplate? Template(int index) => ScriptObjectManager.GetInstance().GetWorldBossTemplate(index);

    protected override void Init()
    {
        base.Init();
        AddHandlers(Messages.WorldBossSpawn, Messages.WorldBossDeath, Messages.WorldBossFight, Messages.WorldBossFightEnd);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.WorldBosses, list => bosses.Reset(list.WorldBossValues));
        messages.On(Messages.WorldBossStart, boss => BeginUnlessFighting(boss, isAutomatic: true));
        messages.On(Messages.BossReborn, info => rebirths.Value = info.RebornBossValues.DistinctBy(static boss => boss.BossIndex)
            .ToDictionary(static boss => boss.BossIndex, boss => rebirths.Value.GetValueOrDefault(boss.BossIndex).Resync(boss.RebornLeftDuring)));
        messages.On(Messages.BossAuto, info => auto.Value = info);
        messages.On(Messages.WorldBossTempRank, rank => ranks.Value = rank);
        messages.On(Messages.BossReward, rewards =>
        {
            pendingRewards = rewards;
            ShowReward();
        });
        state.AddListener(_ => ShowReward());
        SummonWorldBossManager.GetInstance().state.AddListener(_ => ShowReward());
        MapBosses.GetInstance().OpenList = Open<WorldBossCheckDialog>;
    }

    protected override void Show(WorldBossValue boss) => View<WorldBossDialog>().Show(boss);

    protected override void Report(long damage) =>
        Request(Messages.WorldBossHits, new IntArrayData { Int32Values = { state.Value!.Index, state.Value.Version }, Int64Values = { damage } });

    /// <summary>Shows the rewards, unless a world boss is being fought. Discards them if the role has left the game.</summary>
    void ShowReward()
    {
        if (RoleInGame.GetInstance().IsBackInRoleList)
            pendingRewards = null;
        if (pendingRewards is null || IsRunning || SummonWorldBossManager.GetInstance().IsRunning)
            return;
        (var rewards, pendingRewards) = (pendingRewards, null);
        View<BossRewardDialog>().Show(rewards);
    }
}
