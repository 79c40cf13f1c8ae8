/*
 * Builds and fills the list rows for the stats and skills of a piece of equipment. Build creates
 * the controls of a row and stores them in its fields, and Show then writes one entry into them,
 * so Build has to run first.
 */
using Lantern.Game.Role;

namespace Lantern.Game.Equipment;

/// <summary>One stat of a piece.</summary>
public sealed class UiEquipmentStateItemView : ListRow<PieceStat>
{
    Image stateIcon = null!;
    Label txStateName = null!;
    Label txStateValue = null!;

    protected override void Show(PieceStat line)
    {
        stateIcon.Sprite = Icons.Get(line.Icon);
        stateIcon.Color = line.Color;
        txStateName.Text = line.Name;
        txStateValue.Text = line.Value;
    }

    protected override Node Build() => Row(stateIcon = Icon("", 32), txStateName = Muted().OneLine().GrowX(), txStateValue = Text("", 32).Bold().Right());
}

sealed record PieceSkill(SkillTemplate Skill, int Level);

sealed class PieceSkillRow : ListRow<PieceSkill>
{
    ItemSlot icon = null!;
    Label txName = null!;
    Label txEffect = null!;

    protected override void Show(PieceSkill item)
    {
        var (skill, level) = item;
        icon.Show(Icons.Get(skill.sprite), ItemUtil.GetInstance().GetRarityColor(skill.rarity));
        // Assigned, not added, so a row that is filled again opens only the skill and level it
        // shows now.
        icon.Tapped = () => View<SkillIntroDialog>().Show(skill, level);
        // Reads the colour back from the slot, so it must follow icon.Show.
        txName.Color = icon.Color;
        txName.Text = $"{skill.GetName()} Lv.{level}";
        txEffect.Text = SkillTexts.Effect(skill, level);
    }

    protected override Node Build() =>
        Row(icon = ItemSlot(80), Column(txName = Text().Bold(), txEffect = Text("", Theme.SmallText)).Spacing(2).GrowX()).Padding(12).Background(Theme.Card);
}
