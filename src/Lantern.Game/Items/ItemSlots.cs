namespace Lantern.Game.Items;

static class ItemSlots
{
    /// <summary>The slot shows a thing, and a tap on it tells all about that.</summary>
    public static void Show(this ItemSlot slot, ItemTemplate? item)
    {
        slot.Show(item is null ? null : Icons.Get(item.sprite), item is null ? Theme.Line : ItemUtil.GetInstance().GetRarityColor(item),
            item?.spriteColor ?? default);
        slot.TellOf(item);
    }

    public static void TellOf(this ItemSlot slot, ItemTemplate? item) => slot.Tapped = item is null
        ? null
        : () => ItemUtil.GetInstance().ShowItemTemplate(item);
}
