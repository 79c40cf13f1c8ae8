namespace Lantern.Game.Role;

/// <summary>A skill of a job, for players who choose a job. A press describes it.</summary>
public sealed class UiCreateRoleSkillItem : ListRow<SkillTemplate>
{
    ItemSlot icon = null!;

    protected override void Show(SkillTemplate skill)
    {
        icon.Sprite = Icons.Get(skill.sprite);
        icon.Color = SkillTexts.ColorOf(skill);
    }

    protected override Node Build() => Pressable(icon = ItemSlot(84), () => View<SkillIntroDialog>().Show(Item, 0));
}
