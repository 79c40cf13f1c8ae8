using Google.Protobuf;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.Social.Chat;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Base of the bosses of the world, those that walk about and those that somebody has called, and of the party's fight against one.</summary>
public abstract class WorldBossFight<TFight, TBoss> : BossFight<TFight, TBoss>
    where TFight : WorldBossFight<TFight, TBoss>, new()
    where TBoss : class, IWorldBoss, IMessage<TBoss>, new()
{
    /// <summary>What a boss has left changes in its own record.</summary>
    public readonly WatchedList<TBoss> bosses = RoleInGame.List<TBoss>();

    protected sealed override FighterTemplate Boss => WorldBossManager.Template(state.Value!.Index)!;

    protected sealed override MapModuleTemplate Stage => WorldBossManager.Template(state.Value!.Index)!.mapModuleTemplate;

    /// <summary>Whoever is sent to a boss, or has called one, needn't have been where it lives.</summary>
    protected sealed override IndexTemplate? Place =>
        WorldBossManager.Template(state.Value!.Index)!.mapNodeTemplates is var places && places.Contains(GameUtil.GetInstance().currentMap.Value!)
            ? null : places.FirstOrDefault();

    /// <summary>Opens what there is to know of one, as long as it is there.</summary>
    public void Look(long id)
    {
        if (Find(id) is { } boss)
            Show(boss);
    }

    protected abstract void Show(TBoss boss);

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.WorldBoss, () => IsRunning);
        bosses.AddListener(_ => MapBosses.GetInstance().Show(this,
            from boss in bosses
            let template = WorldBossManager.Template(boss.Index)
            where template is not null
            select new MapBoss(template, boss.Id, () => Look(boss.Id))));
    }

    /// <summary>What the server says when one comes and when it dies, while it is fought, and when that fight is over.</summary>
    protected void Follow(INews<Int32Data> spawn, INews<Int32Data> death, INews<TBoss> fight, INews<Int32Data> end)
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(spawn, static boss => Announce(boss.Value, static template => template.GetSpawnDialogue()));
        messages.On(death, static boss => Announce(boss.Value, static template => template.GetDeadDialogue()));
        messages.On(fight, Update);
        messages.On(end, OnDeath);
    }

    /// <summary>Nobody goes from one fight into another. On a journey, or on the way home, the next step would lead out of it again.</summary>
    protected void StartChallenge(TBoss boss)
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else if (RoleManager.GetInstance().GetCurrentLocalRoleState()?.targetMapId.Value > 0)
            Toast("移动中...");
        else
            Challenge(boss);
    }

    /// <param name="byItself">The hero is sent there.</param>
    protected void Challenge(TBoss boss, bool byItself = false)
    {
        if (!GameUtil.GetInstance().SpecialAction() && WorldBossManager.Template(boss.Index) is not null)
            Begin(boss, byItself);
    }

    protected override void OnSpawned()
    {
        WorldBossManager.GetInstance().ranks.Value = null;
        View<WorldBossStateDialog>().Show();
    }

    protected override void Leave()
    {
        View<WorldBossStateDialog>().Hide();
        base.Leave();
    }

    protected virtual void Update(TBoss boss)
    {
        if (Find(boss.Id) is { } known)
        {
            (known.MaxHp, known.CurrentHp) = (boss.MaxHp, boss.CurrentHp);
            bosses.Tell(known);
        }
        if (state.Value is not { } fought || fought.Id != boss.Id)
            return;
        // Reports go on naming the version with which the fight began.
        (fought.MaxHp, fought.CurrentHp) = (boss.MaxHp, boss.CurrentHp);
        state.Tell();
    }

    TBoss? Find(long id) => bosses.FirstOrDefault(boss => boss.Id == id);

    /// <summary>Whichever it was, the fight is over.</summary>
    void OnDeath(Int32Data boss)
    {
        if (bosses.FirstOrDefault(known => known.Index == boss.Value) is { } dead)
            bosses.Remove(dead);
        Finish(state.Value is { MaxHp: > 0, CurrentHp: <= 0 });
    }

    /// <summary>A boss speaks where all notices of the server are read.</summary>
    static void Announce(int boss, Func<WorldBossTemplate, string> line)
    {
        if (WorldBossManager.Template(boss) is { } template && line(template) != "")
            ChatManager.GetInstance().Tell(() => line(template));
    }
}
