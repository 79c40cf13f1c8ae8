using Lantern.Game.Items;
using Lantern.Game.RoleModel;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Items to choose, in the colours of their rarity.</summary>
public sealed partial class TextChooseDialog
{
    public TextChooseDialog AddItems(IEnumerable<EquipmentTransferCost> equipmentTransferCosts) =>
        Fill(equipmentTransferCosts.Select(static cost => ChoiceOf(cost.targetEquipmentTemplate)));

    /// <summary>Pieces that the role has, with how far each is forged and enchanted.</summary>
    public TextChooseDialog AddPieces(IEnumerable<EncryptionItemData> pieces) => Fill(
        from piece in pieces
        let template = ScriptObjectManager.GetInstance().GetEquipmentTemplate(piece.ItemIndex)
        select ChoiceOf(template, $" {ItemUtil.GetInstance().GetForgeTitleText(template, piece)}", $"{Word("附魔经验")} {piece.EnchantExp:N0}"));

    static Choice ChoiceOf(ItemTemplate template, string ending = "", string mark = "")
    {
        var name = template is EquipmentTemplate equipment ? $"Lv.{equipment.level} {template.GetName()}" : template.GetName();
        var util = ItemUtil.GetInstance();
        return new(util.GetRarityColorString(template, name + ending), Icons.Get(template.sprite), util.GetRarityColor(template), mark);
    }
}
