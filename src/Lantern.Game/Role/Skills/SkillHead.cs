namespace Lantern.Game.Role;

/// <summary>Head of the skill dialogs: icon, name, and whether the skill is active, supporting or passive.</summary>
sealed class SkillHead : Component
{
    ItemSlot imgicon = null!;
    Label txTitle = null!;
    Label txSkillType = null!;

    /// <summary>Lamps for the levels learned and raised. Only shown for skills that the hero can learn.</summary>
    public SkillLevelLamps LevelLamps { get; private set; } = null!;

    /// <summary>Shows a skill. The icon is grey if the hero doesn't use the skill.</summary>
    public void Show(SkillTemplate skill, int advanceLevel = 0, bool isInUse = true)
    {
        var (use, color) = SkillTexts.UseOf(skill);
        imgicon.Sprite = Icons.Get(skill.sprite);
        imgicon.Color = isInUse ? SkillTexts.ColorOf(skill) : Theme.MutedPaper;
        txSkillType.Color = color;
        txTitle.Text = advanceLevel > 0 ? $"{skill.GetName()} <color=#FFAA00>+{advanceLevel}</color>" : skill.GetName();
        txSkillType.Text = skill.skillBookUnlockOnly ? $"{Word(use)} · <color=#FFAA00>{Word("秘传")}</color>" : Word(use);
    }

    protected override Node Build() => Row(
        imgicon = ItemSlot(132),
        Column(txTitle = Text("", 38).Bold(), txSkillType = Text("", 26).Bold(), LevelLamps = Node.Create<SkillLevelLamps>()).Spacing(8).GrowX())
        .Spacing(Theme.Margin);
}
