using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Base of the fights against the two kinds of guild bosses that have a record of one form.</summary>
public abstract class GuildBossFight<TFight> : BossFight<TFight, GuildBossValue> where TFight : GuildBossFight<TFight>, new()
{
    protected override FighterTemplate Boss => Template(state.Value!)!;

    protected override MapModuleTemplate Stage => Template(state.Value!)!.mapModuleTemplate;

    protected abstract Request<Int32Data> Start { get; }

    protected abstract Message<Int64Array2Data, GuildBossValue> Fight { get; }

    protected abstract Message End { get; }

    /// <summary>The player wants to fight it. The server's record begins the fight.</summary>
    public void Challenge(int bossIndex)
    {
        Last = null;
        Request(Start, bossIndex);
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.WorldBoss, () => IsRunning);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Fight, UpdateWorldBoss);
        messages.On(End, () => Exit(true));
    }

    protected override void Report(long damage) => Request(Fight, new Int64Array2Data { Values = { state.Value!.Version, damage } });

    static GuildHunterBossTemplate? Template(GuildBossValue boss) => ScriptObjectManager.GetInstance().GetGuildHunterBossTemplate(boss.Index);

    void UpdateWorldBoss(GuildBossValue boss)
    {
        if (IsRunning)
            state.Value = boss;
        else if (Last?.Version != boss.Version && Template(boss) is not null)
            Begin(boss);
    }
}

/// <summary>The boss that a member of the guild hunts.</summary>
public sealed class GuildHunterBossManager : GuildBossFight<GuildHunterBossManager>, IStartsWithGame
{
    protected override Request<Int32Data> Start => Messages.GuildHunterBossStart;
    protected override Message<Int64Array2Data, GuildBossValue> Fight => Messages.GuildHunterBoss;
    protected override Message End => Messages.GuildHunterBossEnd;
}

/// <summary>A boss that all members wear down together.</summary>
public sealed class GuildShareBossManager : GuildBossFight<GuildShareBossManager>, IStartsWithGame
{
    protected override Request<Int32Data> Start => Messages.GuildShareBossStart;
    protected override Message<Int64Array2Data, GuildBossValue> Fight => Messages.GuildShareBoss;
    protected override Message End => Messages.GuildShareBossEnd;
}
