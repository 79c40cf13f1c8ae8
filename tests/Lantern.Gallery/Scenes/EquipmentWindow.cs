/*
 * Lays out the details of one sword as a single window, from its header down to a row of buttons.
 * Names, colour, set and enchantment come from the shipped world data, while the forge level,
 * power and stat values are fixed numbers chosen for the picture. Stat builds the rows of the stat
 * block.
 */
using Lantern.Game.Data;
using Lantern.Game.Data.Enums;
using Lantern.Game.Items;

namespace Lantern.Gallery.Scenes;

/// <summary>A window with a bit of everything, the measure for all others.</summary>
public sealed class EquipmentWindow : GalleryScene
{
    public override void Build(Node canvas)
    {
        var sword = Shipped.World.equipmentTemplates.Named("赤霄剑");
        var color = ItemUtil.GetInstance().GetRarityColor(sword);
        // The sword has to belong to at least one set, since the first entry is taken without a
        // check.
        var set = sword.equipmentSetTemplates[0];
        var enchantment = Shipped.World.skillTemplates.Named("焚风");
        var slot = ItemSlot(184);
        slot.Sprite = Icons.Get(sword.sprite);
        slot.Color = color;
        slot.Glows = true;
        // The set bonus for two pieces gets normal text and the others muted text, which matches
        // the 2/4 in the heading. Likewise, the enchantment's description is requested for level 3
        // because its title says Lv.3.
        canvas.Add(Window("装备详情",
            Row(slot,
                Column(
                    Text("", 44, color).Bold().Say($"{sword.GetName()} +9"),
                    Muted().OneLine().Say($"{EnumUtil.GetInstance().Enum2Name(sword.equipmentType)} · {Word("史诗")} · {Word("等级需求")} {sword.level.Value}"),
                    Text("★★★★★★★★★", 34, Theme.Gold),
                    Text("", 32, Theme.Gold).Bold().Say($"{Word("战力")} 4,820")).Spacing(2).GrowX()).Spacing(28),
            Divider(),
            Column(
                Stat(StateType.MaxAttack, 326, "+58"), Stat(StateType.AttackSpeed, 120), Stat(StateType.Critical, 8, "+2%"), Stat(StateType.CriticalDamage, 15))
                .Padding(new Insets(12, 0)).Spacing(12),
            Card(
                Text("", 32, Theme.Amber).Bold().Say($"{Word("附魔")} · {enchantment.GetName()} Lv.3"),
                Text().Say(enchantment.GetDesc(3))),
            Column([
                Text("", 30, Theme.Jade).Bold().Say($"{Word("套装")} · {set.GetName()} (2/4)"),
                .. set.equipmentSetValues.Select(worn => (worn.setsNum == 2 ? Text() : Muted()).Say(
                    $"{worn.setsNum}: {string.Join(", ", worn.stateDetails.Select(stat => ItemUtil.GetInstance().GetStateString(stat.key, stat.value.Value)))}").Node)])
                .Padding(new Insets(12, 0)).Spacing(4),
            Row(PrimaryButton("强化"), Button("修复"), Button("附魔"), Button("更多"))));
    }

    /// <summary>
    /// The change column keeps its width of 110 even when the text is empty, so the value of a stat
    /// without a change, such as AttackSpeed, still lines up with the others.
    /// </summary>
    static Node Stat(StateType type, int value, string change = "") => Row(
        Muted().Say(EnumUtil.GetInstance().Enum2Name(type)).GrowX(),
        Text("", 32).Bold().Right().Say(ItemUtil.GetInstance().GetStateValueString(type, value)),
        Text(change, 28, Theme.Jade).Right().Width(110));

}
