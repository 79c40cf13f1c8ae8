using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>A boss without an end, which pays the guild for what all its members have done to it.</summary>
public sealed class GuildShareBossManagerV2 : BossFight<GuildShareBossManagerV2, RoleGuildShareBossValue>, IStartsWithGame
{
    protected override FighterTemplate Boss => Template(state.Value!)!;

    protected override MapModuleTemplate Stage => Template(state.Value!)!.mapModuleTemplate;

    /// <summary>The player wants to fight it. The server's record begins the fight.</summary>
    public void Challenge(int bossIndex)
    {
        Last = null;
        Request(Messages.GuildShareBossV2Start, bossIndex);
    }

    protected override void Init()
    {
        base.Init();
        CombatLogic.GetInstance().AddBattle(BattleType.WorldBoss, () => IsRunning);
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.GuildShareBossV2, UpdateWorldBoss);
        messages.On(Messages.GuildShareBossV2End, () => Exit(true));
    }

    protected override void Report(long damage) => Request(Messages.GuildShareBossV2, new Int64Array2Data { Values = { state.Value!.Version, damage } });

    static GuildShareBossTemplate? Template(RoleGuildShareBossValue boss) => ScriptObjectManager.GetInstance().GetGuildShareBossTemplate(boss.BossIndex);

    void UpdateWorldBoss(RoleGuildShareBossValue boss)
    {
        if (IsRunning)
            state.Value = boss;
        else if (Last?.Version != boss.Version && Template(boss) is not null)
            Begin(boss);
    }
}
