using Lantern.Game.Items;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Items to choose, in the colours of their rarity.</summary>
public sealed partial class TextChooseDialog
{
    public TextChooseDialog AddItems(IEnumerable<EquipmentTransferCost> equipmentTransferCosts) =>
        Fill(equipmentTransferCosts, (row, index, cost) => Show(row, index, cost.targetEquipmentTemplate));

    void Show(UiTextChooseItem row, int index, ItemTemplate template, string ending = "")
    {
        var name = template is EquipmentTemplate equipment ? $"Lv.{equipment.level} {template.GetName()}" : template.GetName();
        var color = ItemUtil.GetInstance().GetRarityColor(template);
        row.SetData(index, Icons.Get(template.sprite), color, ItemUtil.GetInstance().GetRarityColorString(template, name + ending), Choose);
    }
}
