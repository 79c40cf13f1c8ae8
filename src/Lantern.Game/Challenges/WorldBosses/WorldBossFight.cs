using Google.Protobuf;
using Lantern.Game.Combat;
using Lantern.Game.Role;
using Lantern.Game.Social.Chat;
using Lantern.Game.World;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Base of the fights against world bosses, both summoned ones and those that come by themselves. Also holds the list of living bosses.</summary>
public abstract class WorldBossFight<TFight, TBoss> : BossFight<TFight, TBoss>
    where TFight : WorldBossFight<TFight, TBoss>, new()
    where TBoss : class, IWorldBoss, IMessage<TBoss>, new()
{
    /// <summary>The living bosses. Updates of their health change these objects.</summary>
    public readonly WatchedList<TBoss> bosses = RoleInGame.List<TBoss>();

    protected sealed override FighterTemplate Boss => WorldBossManager.Template(state.Value!.Index)!;

    protected sealed override MapModuleTemplate Stage => WorldBossManager.Template(state.Value!.Index)!.mapModuleTemplate;

    /// <summary>The place of the boss, or null if the role is there already. A role that is sent to a boss or has summoned it can be elsewhere.</summary>
    protected sealed override IndexTemplate? Location =>
        WorldBossManager.Template(state.Value!.Index)!.mapNodeTemplates is var places && places.Contains(GameUtil.GetInstance().currentMap.Value!)
            ? null : places.FirstOrDefault();

    /// <summary>Opens the dialog of a boss, if that boss is still there.</summary>
    public void OpenDialog(long id)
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
            select new MapBoss(template, boss.Id, () => OpenDialog(boss.Id))));
    }

    /// <summary>Registers the messages for the appearance and the death of a boss, and for the state and the end of a fight.</summary>
    protected void AddHandlers(IServerMessage<Int32Data> spawn, IServerMessage<Int32Data> death, IServerMessage<TBoss> fight, IServerMessage<Int32Data> end)
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(spawn, static boss => Announce(boss.Value, static template => template.GetSpawnDialogue()));
        messages.On(death, static boss => Announce(boss.Value, static template => template.GetDeadDialogue()));
        messages.On(fight, Update);
        messages.On(end, OnFightEnd);
    }

    /// <summary>Begins the fight, unless another one is running or the role is travelling: the next arrival would end the fight again.</summary>
    protected void StartChallenge(TBoss boss)
    {
        if (GameUtil.GetInstance().SpecialAction())
            Toast("无法操作");
        else if (RoleManager.GetInstance().GetCurrentLocalRoleState()?.targetMapId.Value > 0)
            Toast("移动中...");
        else
            BeginUnlessFighting(boss);
    }

    /// <param name="isAutomatic">Whether the server sends the hero to the boss, without an action of the player.</param>
    protected void BeginUnlessFighting(TBoss boss, bool isAutomatic = false)
    {
        if (!GameUtil.GetInstance().SpecialAction() && WorldBossManager.Template(boss.Index) is not null)
            Begin(boss, isAutomatic);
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
        if (Find(boss.Id) is { } listed)
        {
            (listed.MaxHp, listed.CurrentHp) = (boss.MaxHp, boss.CurrentHp);
            bosses.NotifyChanged(listed);
        }
        if (state.Value is not { } current || current.Id != boss.Id)
            return;
        // Changes the existing object, because reports must contain the version with which the fight began.
        (current.MaxHp, current.CurrentHp) = (boss.MaxHp, boss.CurrentHp);
        state.NotifyChanged();
    }

    TBoss? Find(long id) => bosses.FirstOrDefault(boss => boss.Id == id);

    /// <summary>Removes the boss from the list and ends the current fight, whichever boss it is against.</summary>
    void OnFightEnd(Int32Data bossIndex)
    {
        if (bosses.FirstOrDefault(listed => listed.Index == bossIndex.Value) is { } dead)
            bosses.Remove(dead);
        Finish(state.Value is { MaxHp: > 0, CurrentHp: <= 0 });
    }

    /// <summary>Adds what a boss says to the chat, as a line written by the game.</summary>
    static void Announce(int bossIndex, Func<WorldBossTemplate, string> textOf)
    {
        if (WorldBossManager.Template(bossIndex) is { } template && textOf(template) != "")
            ChatManager.GetInstance().AddSystemLine(() => textOf(template));
    }
}
