using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Base of the fights against bosses of the world, those that walk about and those that somebody has called.</summary>
public abstract class WorldBossFight<TFight, TRecord> : BossFight<TFight, TRecord>
    where TFight : WorldBossFight<TFight, TRecord>, new()
    where TRecord : class
{
    protected abstract int Index { get; }

    protected sealed override FighterTemplate Boss => WorldBossManager.Template(Index)!;

    protected sealed override MapModuleTemplate Stage => WorldBossManager.Template(Index)!.mapModuleTemplate;

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.WorldBoss, () => IsRunning);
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

    /// <summary>A boss speaks where all notices of the server are read.</summary>
    protected static void Announce(string? line)
    {
        if (!string.IsNullOrEmpty(line))
            ProtoBuffNotifyUtils.GetInstance().Notify(Messages.Notice, new NoticeData { NoticeContent = line });
    }
}
