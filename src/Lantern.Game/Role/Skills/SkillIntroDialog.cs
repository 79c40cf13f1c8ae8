using Proto;

namespace Lantern.Game.Role;

/// <summary>Describes a skill without buttons to learn or raise it, for skills outside the hero's own list.</summary>
public sealed class SkillIntroDialog : BaseDialog<SkillIntroDialog>
{
    SkillHead head = null!;
    Label txDesc = null!;

    /// <summary>Shows a skill at a level. For a skill that isn't learned (level 0), it shows the effects of level 1.</summary>
    public void Show(SkillTemplate? skillTemplate, int showSkillLevel) => Show(() =>
    {
        if (skillTemplate is not { } skill)
            return;
        var next = showSkillLevel >= 1 && showSkillLevel < TopLevelOf(skill) ? SkillTexts.Next(skill, showSkillLevel, SkillTexts.Cooldown) : "";
        Fill(skill, showSkillLevel, next == "" ? "" : $"\n[{Word("下一等级")} Lv.{showSkillLevel + 1}]\n{next}");
    });

    /// <summary>Shows a skill as a role has it, with the effects of its advance level.</summary>
    public void Show(SkillTemplate? skillTemplate, RoleSkillValue roleSkillValue) => Show(() =>
    {
        if (skillTemplate is { } skill)
            Fill(skill, roleSkillValue.SkillLearnLevel, roleSkillValue.SkillAdvanceLevel > 0 && skill.skillAdvancedDetails.Count > 0
                ? $"\n{Word("【进阶效果】")}\n{SkillTexts.Advance(skill, roleSkillValue.SkillAdvanceLevel)}" : "");
    });

    void Fill(SkillTemplate skill, int level, string extraText)
    {
        var shownLevel = Math.Max(1, level);
        head.Show(skill);
        txDesc.Text = SkillTexts.Lines(SkillTexts.Needs(skill, shownLevel), SkillTexts.Cooldown(skill, shownLevel), SkillTexts.Effect(skill, shownLevel),
            SkillTexts.Buffs(skill, shownLevel), extraText);
    }

    static int TopLevelOf(SkillTemplate skill) => skill.maxLevel.Value == 0 ? SkillTemplate.TopLevel : skill.maxLevel.Value;

    protected override void SetUp() => head.LevelLamps.Node.Active = false;

    protected override Node Build() => Window("技能", head = Node.Create<SkillHead>(), Scroll(Column(txDesc = Text())));
}

/// <summary>Lists what each advance level of a skill adds.</summary>
sealed class SkillAdvancesDialog : BaseDialog<SkillAdvancesDialog>
{
    Label txUpgradeIntro = null!;

    public void Show(SkillTemplate skill) => Show(() => txUpgradeIntro.Text = string.Join("\n\n", Enumerable.Range(1, skill.skillAdvancedDetails.Count)
        .Select(step => $"{Word($"【进阶等级 Lv.{step}】")}\n{SkillTexts.Advance(skill, step, withSkills: true)}")));

    protected override Node Build() => Window("进阶一览", Scroll(Column(txUpgradeIntro = Text("", Theme.SmallText))));
}
