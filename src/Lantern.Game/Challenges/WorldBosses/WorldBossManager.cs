using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The world bosses that walk about, and the party's fight against one of them.</summary>
public sealed class WorldBossManager : WorldBossFight<WorldBossManager, WorldBossValue>, IStartsWithGame
{
    /// <summary>A boss's health and place change in its own record.</summary>
    public readonly WatchedList<WorldBossValue> bosses = RoleInGame.List<WorldBossValue>();

    /// <summary>When the dead ones come back.</summary>
    public readonly Watched<BossRebornInfo?> rebirths = RoleInGame.Value<BossRebornInfo?>(null);

    /// <summary>Which of them the role fights by itself.</summary>
    public readonly Watched<BossAutoInfo?> auto = RoleInGame.Value<BossAutoInfo?>(null);

    /// <summary>Who has dealt most in the fight that goes on, against whatever boss of the world.</summary>
    public readonly Watched<RoleTempRank?> ranks = RoleInGame.Value<RoleTempRank?>(null);

    /// <summary>Nobody wants to read while he fights.</summary>
    BossRewardData? reward;

    protected override int Index => state.Value!.Index;

    public void StartChallengeWorldBoss(WorldBossValue worldBossValue) => Start(worldBossValue, byItself: false);

    internal static WorldBossTemplate? Template(int index) => ScriptObjectManager.GetInstance().GetWorldBossTemplate(index);

    protected override void Init()
    {
        base.Init();
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.WorldBosses, list => bosses.Reset(list.WorldBossValues));
        messages.On(Messages.WorldBossSpawn, static boss => Announce(Template(boss.Value)?.GetSpawnDialogue()));
        messages.On(Messages.WorldBossDeath, static boss => Announce(Template(boss.Value)?.GetDeadDialogue()));
        messages.On(Messages.WorldBossStart, boss => Start(boss, byItself: true));
        messages.On(Messages.WorldBossFight, Update);
        messages.On(Messages.WorldBossFightEnd, OnDeath);
        messages.On(Messages.BossReborn, info => rebirths.Value = info);
        messages.On(Messages.BossAuto, info => auto.Value = info);
        messages.On(Messages.WorldBossTempRank, rank => ranks.Value = rank);
        messages.On(Messages.BossReward, found =>
        {
            reward = found;
            ShowReward();
        });
        state.AddListener(_ => ShowReward());
        SummonWorldBossManager.GetInstance().state.AddListener(_ => ShowReward());
        bosses.AddListener(_ => MapBosses.GetInstance().Show(this, bosses.Where(static boss => Template(boss.Index) is not null)
            .Select(boss => new MapBoss(Template(boss.Index)!, boss.Index, () => Look(boss.Index)))));
        MapBosses.GetInstance().OpenList = Open<WorldBossCheckDialog>;
    }

    public bool Lives(WorldBossTemplate template) => bosses.Any(boss => boss.Index == template.index.Value);

    public void Look(int index)
    {
        if (bosses.FirstOrDefault(boss => boss.Index == index) is { } boss)
            View<WorldBossDialog>().Show(boss);
    }

    void Start(WorldBossValue boss, bool byItself)
    {
        if (!GameUtil.GetInstance().SpecialAction() && Template(boss.Index) is not null)
            Begin(boss.Clone(), byItself); // The list changes its own record in place, and followers of the fight would notice nothing.
    }

    void ShowReward()
    {
        if (reward is null || IsRunning || SummonWorldBossManager.GetInstance().IsRunning)
            return;
        (var found, reward) = (reward, null);
        View<BossRewardDialog>().Show(found);
    }

    protected override void Report(long damage) =>
        Request(Messages.WorldBossHits, new IntArrayData { Int32Values = { state.Value!.Index, state.Value.Version }, Int64Values = { damage } });

    void Update(WorldBossValue boss)
    {
        if (bosses.FirstOrDefault(known => known.Index == boss.Index) is { } known)
        {
            (known.MaxHp, known.CurrentHp, known.PositionX, known.PositionY) = (boss.MaxHp, boss.CurrentHp, boss.PositionX, boss.PositionY);
            bosses.Tell(known);
        }
        if (state.Value?.Index == boss.Index)
            state.Value = boss;
    }

    /// <summary>Whichever it was, the fight is over.</summary>
    void OnDeath(Int32Data boss)
    {
        if (bosses.FirstOrDefault(known => known.Index == boss.Value) is { } dead)
            bosses.Remove(dead);
        Finish(state.Value is { MaxHp: > 0, CurrentHp: <= 0 });
    }
}
