/*
 * Shows a skill whose level follows from the hero's level alone, so nothing is learned or stored.
 * SharedSkill counts the reached level, and SharedSkillRow displays it with the next requirement.
 */
namespace Lantern.Game.Role;

/// <summary>A skill that every hero has. Its level rises with the hero's level.</summary>
sealed record SharedSkill(SkillTemplate Template, int RoleLevel)
{
    /// <summary>
    /// Counting stops at the first level that is too high, so learnLevels must ascend. With 1, 10,
    /// 20 and a hero at level 12, the result is 2.
    /// </summary>
    public int Level => Template.learnLevels.TakeWhile(level => level.Value <= RoleLevel).Count();
}

sealed class SharedSkillRow : ListRow<SharedSkill>
{
    ItemSlot skillIcon = null!;
    Label txSkillTitle = null!;
    Label txSkillDesc = null!;
    Label txLevelUpRequire = null!;

    protected override void Show(SharedSkill skill)
    {
        var (template, reachedLevel) = (skill.Template, skill.Level);
        // A skill not reached yet is described at level 1, with a muted icon.
        var shownLevel = Math.Max(reachedLevel, 1);
        skillIcon.Sprite = Icons.Get(template.sprite);
        skillIcon.Color = reachedLevel == 0 ? Theme.MutedPaper : Theme.Gold;
        txSkillTitle.Text = $"Lv.{shownLevel} {template.GetName()}";
        txSkillDesc.Text = SkillTexts.Effect(template, shownLevel);
        // The reached level is also the index of the next requirement: after 2 levels, entry 2 is
        // the third. Checking for the top level first keeps the index inside the array.
        var requirement = reachedLevel == template.learnLevels.Length ? Word("已满级")
            : $"{Word(reachedLevel == 0 ? "等级需求" : "升级需求")}{Colon}Lv.{template.learnLevels[reachedLevel]}";
        txLevelUpRequire.Text = $"<color=#14CC14>[{requirement}]</color>";
    }

    protected override Node Build() => Button(Row(skillIcon = ItemSlot(96), Column(
        Row(txSkillTitle = Text("", 30).Bold().GrowX(), txLevelUpRequire = Text("", Theme.SmallText).Bold()),
        txSkillDesc = Muted()).Spacing(4).GrowX()).Padding(Theme.Gap),
        () => View<SkillIntroDialog>().Show(Item.Template, Item.Level));
}
