using Proto;

namespace Lantern.Game.Challenges;

/// <summary>Shown over the fight against a boss that can't be killed. The health bar shows the damage that is missing for the guild's next reward.</summary>
public sealed class GuildShareBossStateDialog : GuildBossFrame<GuildShareBossStateDialog>
{
    protected override Deadline Ends => GuildShareBossManagerV2.GetInstance().Ends;

    public void RefreshState(RoleGuildShareBossValue? boss)
    {
        if (boss is null || ScriptObjectManager.GetInstance().GetGuildShareBossTemplate(boss.BossIndex) is not { } template)
            return;
        var step = template.StepAt(boss.CurrentGuildDamage);
        Foe.Show(template.sprite, Theme.Jade, $"Lv.{template.level} {template.GetName()}",
            Math.Max(0, step.To - boss.CurrentGuildDamage), step.To - step.From);
        Foe.RightLabel.Text = $"x{step.StepsLeft}";
        var damage = Math.Max(boss.Damage, GuildShareBossManagerV2.GetInstance().ReportedDamage);
        ShowResult(boss.LeftTime > 0 || Ends == default ? null : damage >= template.singleDrop.damage.Value, damage);
    }

    protected override void SetUp() => GuildShareBossManagerV2.GetInstance().state.Bind(this, RefreshState);

    protected override void Leave() => GuildShareBossManagerV2.GetInstance().Exit(true);
}
