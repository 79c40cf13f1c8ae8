using Lantern.Game.Equipment;

namespace Lantern.Game.Items;

/// <summary>An item that is to be dismantled. A tap removes it from the list.</summary>
sealed class UiDeleteItem : ListRow<EncryptionItemData>
{
    /// <summary>Smallest font size of a long name.</summary>
    const float MinTextSize = 20;

    ItemDataSlot icon = null!;
    Label txName = null!;

    protected override void Show(EncryptionItemData item)
    {
        icon.Show(item);
        txName.Text = DataTemplate.Shipped.FindItem(item.ItemIndex, item.ItemType)?.GetRarityName() ?? "?";
    }

    protected override Node Build()
    {
        txName = Text("", Theme.SmallText);
        txName.MinFontSize = MinTextSize;
        return Button(Row((icon = Node.Create<ItemDataSlot>()).Size(80, 80), txName.GrowX()).Spacing(Theme.SmallGap).Padding(new Insets(4)),
            () => View<DeleteListDialog>().RemoveItem(Item));
    }
}
