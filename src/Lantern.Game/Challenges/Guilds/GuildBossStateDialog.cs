using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Shown over the fight against a guild's boss that can be killed, either by one party or by the whole guild.</summary>
public sealed class GuildBossStateDialog : GuildBossFrame<GuildBossStateDialog>
{
    protected override Deadline Ends =>
        GuildHunterBossManager.GetInstance().IsRunning ? GuildHunterBossManager.GetInstance().Ends : GuildShareBossManager.GetInstance().Ends;

    public void RefreshState(GuildBossValue? boss)
    {
        if (boss is null || ScriptObjectManager.GetInstance().GetGuildHunterBossTemplate(boss.Index) is not { } template)
            return;
        Foe.Show(template.sprite, Theme.Cinnabar, $"Lv.{template.level} {template.GetName()}", boss.CurrentHp, boss.MaxHp);
        ShowResult(boss.IsDead ? true : boss.LeftTime <= 0 && Ends != default ? false : null,
            template.guildBossType == GuildBossType.HunterBoss ? Math.Max(boss.TotalDamage, GuildHunterBossManager.GetInstance().ReportedDamage) : 0);
    }

    protected override void SetUp()
    {
        GuildHunterBossManager.GetInstance().state.Bind(this, RefreshState);
        GuildShareBossManager.GetInstance().state.Bind(this, RefreshState);
    }

    /// <summary>Leaves whichever of the two fights is running.</summary>
    protected override void Leave()
    {
        GuildHunterBossManager.GetInstance().Exit(true);
        GuildShareBossManager.GetInstance().Exit(true);
    }
}
