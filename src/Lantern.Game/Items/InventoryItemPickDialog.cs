using Lantern.Game.Equipment;

namespace Lantern.Game.Items;

/// <summary>Lets the player choose one of his pieces for something that uses it up. He sees all about it before he says yes.</summary>
public sealed class InventoryItemPickDialog : BaseDialog<InventoryItemPickDialog>
{
    Action<EncryptionItemData> clickCallBack = static _ => { };
    Label txTip = null!;
    RowList<EncryptionItemData, UiInventoryPickItem> showingItemData = null!;

    /// <summary>One of these.</summary>
    public void PickEquipment(IEnumerable<EncryptionItemData> items, Action<EncryptionItemData> callback, string tip = "")
    {
        clickCallBack = callback;
        txTip.Text = tip;
        txTip.Node.Active = tip != "";
        showingItemData.Show(items);
        Show();
    }

    internal void Look(EncryptionItemData item) => View<EquipmentDialog>().Show(item, EquipmentShowType.Confirm)?.SetConfirmListener(() =>
    {
        Hide();
        clickCallBack(item);
    });

    protected override Node Build() =>
        Window("选择装备", txTip = Text().Centered(), Scroll(showingItemData = Rows<EncryptionItemData, UiInventoryPickItem>(124, "背包里没有合适的装备。")));
}

sealed class UiInventoryPickItem : ListRow<EncryptionItemData>
{
    PieceSlot itemIcon = null!;
    Label txName = null!;
    Label txMore = null!;

    protected override void Show(EncryptionItemData item)
    {
        itemIcon.Show(item);
        if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex) is not { } piece)
            return;
        txName.Text = ItemUtil.GetInstance().GetRarityColorString(piece,
            $"Lv.{piece.level} {piece.GetName()} {ItemUtil.GetInstance().GetForgeTitleText(piece, item)}");
        txMore.Text = string.Join(" · ",
        [
            PieceComparison.Power(piece, item),
            .. item.EnchantExp > 0 ? [$"{Word("附魔经验")} {item.EnchantExp:N0}"] : Array.Empty<string>(),
        ]);
    }

    protected override Node Build() => Button(Row(
        (itemIcon = Node.Create<PieceSlot>()).Size(104, 104),
        Column(txName = Text("", 30).Bold().OneLine(), txMore = Muted("", Theme.SmallText).OneLine()).Spacing(4).GrowX())
        .Padding(new Insets(12, 8, Theme.Margin, 8)),
        () => View<InventoryItemPickDialog>().Look(Item));
}
