/*
 * Turns each transfer cost into a choice that shows just its target equipment, with caption, icon
 * and rarity colour built by ChoiceOf and handed to Fill.
 */
namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Offers items as choices, in the colours of their rarity.</summary>
public sealed partial class TextChooseDialog
{
    public TextChooseDialog AddItems(IEnumerable<EquipmentTransferCost> equipmentTransferCosts) =>
        Fill(equipmentTransferCosts.Select(static cost => ChoiceOf(cost.targetEquipmentTemplate)));

    static Choice ChoiceOf(ItemTemplate template, string ending = "", string mark = "")
    {
        var name = template is EquipmentTemplate equipment ? $"Lv.{equipment.level} {template.GetName()}" : template.GetName();
        var util = ItemUtil.GetInstance();
        // The ending is joined to the name before colouring, so it takes the rarity colour too;
        // the mark is passed separately.
        return new(util.GetRarityColorString(template, name + ending), Icons.Get(template.sprite), util.GetRarityColor(template), mark);
    }
}
