using Lantern.Game.Role;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>World bosses that somebody has called for a while, and the party's fight against one of them.</summary>
public sealed class SummonWorldBossManager : WorldBossFight<SummonWorldBossManager, SummonWorldBossValue>, IStartsWithGame
{
    const float LongestWait = 5;

    public readonly WatchedList<SummonWorldBossValue> bosses = RoleInGame.List<SummonWorldBossValue>();

    /// <summary>The player has called one, and wants to see it come.</summary>
    bool isAwaited;

    protected override int Index => state.Value!.Index;

    public void StartChallengeSummonWorldBoss(SummonWorldBossValue summonWorldBossValue)
    {
        if (!GameUtil.GetInstance().SpecialAction() && WorldBossManager.Template(summonWorldBossValue.Index) is not null)
            Begin(summonWorldBossValue.Clone());
    }

    /// <param name="asked">Who may come: 1 the party, 2 the guild, 4 all, added up.</param>
    public void Call(WorldBossTemplate boss, int asked)
    {
        isAwaited = true;
        Later(LongestWait, () => isAwaited = false, this);
        Request(Messages.BossSummoning, new Int32Array2Data { Values = { boss.index.Value, asked } });
    }

    /// <summary>How long it stays.</summary>
    internal static string TimeOf(SummonWorldBossValue boss) => $"{Word("剩余时间")}{Colon}{TimeUtils.GetInstance().GetTimeStringDetail(Math.Max(0, boss.LifeTime))}";

    protected override void Init()
    {
        base.Init();
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.SummonedBosses, RefreshWorldBossList);
        messages.On(Messages.SummonedBossSpawn, static boss => Announce(WorldBossManager.Template(boss.Value)?.GetSpawnDialogue()));
        messages.On(Messages.SummonedBossDeath, static boss => Announce(WorldBossManager.Template(boss.Value)?.GetDeadDialogue()));
        messages.On(Messages.SummonedBossFight, Update);
        messages.On(Messages.SummonedBossFightEnd, OnDeath);
        bosses.AddListener(_ => MapBosses.GetInstance().Show(this, bosses.Where(static boss => WorldBossManager.Template(boss.Index) is not null)
            .Select(boss => new MapBoss(WorldBossManager.Template(boss.Index)!, boss.Id, () => Look(boss.Id)))));
    }

    void RefreshWorldBossList(SummonWorldBossData list)
    {
        bosses.Reset(list.SummonWorldBossValues);
        if (!isAwaited || bosses.FirstOrDefault(static boss => boss.SummonOwner == SyncUtils.GetInstance().GetRoleId()) is not { } own)
            return;
        isAwaited = false;
        View<SummonWorldBossDialog>().Show(own);
    }

    void Look(long id)
    {
        if (bosses.FirstOrDefault(boss => boss.Id == id) is { } boss)
            View<SummonWorldBossDialog>().Show(boss);
    }

    protected override void Report(long damage) =>
        Request(Messages.SummonedBossHits, new IntArrayData
        {
            Int32Values = { state.Value!.Index, state.Value.Version }, Int64Values = { state.Value.Id, damage }
        });

    void Update(SummonWorldBossValue boss)
    {
        if (bosses.FirstOrDefault(known => known.Id == boss.Id) is { } known)
        {
            (known.MaxHp, known.CurrentHp) = (boss.MaxHp, boss.CurrentHp);
            bosses.Tell(known);
        }
        if (state.Value?.Id == boss.Id)
            state.Value = boss;
    }

    void OnDeath(Int32Data boss)
    {
        if (bosses.FirstOrDefault(known => known.Index == boss.Value) is { } dead)
            bosses.Remove(dead);
        Finish(state.Value is { MaxHp: > 0, CurrentHp: <= 0 });
    }
}
