namespace Lantern.Game.Items;

static class ItemSlots
{
    /// <summary>Placeholder for items that the game data doesn't contain.</summary>
    public static readonly ItemTemplate Unknown = new() { sprite = "knapsack" };

    /// <summary>Shows an item in the slot. A tap on the slot describes the item.</summary>
    public static void Show(this ItemSlot slot, ItemTemplate? item)
    {
        slot.ShowIcon(item);
        slot.DescribeOnTap(item);
    }

    public static void Show(this ItemSlot slot, Gain gain)
    {
        slot.Show(Icons.Get(gain.Icon), gain.Color, gain.Item?.spriteColor ?? default);
        slot.DescribeOnTap(gain.Item);
    }

    /// <summary>Shows the icon of an item in its colours, or an empty slot for null. Doesn't change what a tap does.</summary>
    public static void ShowIcon(this ItemSlot slot, ItemTemplate? item) =>
        slot.Show(item is null ? null : Icons.Get(item.sprite), item is null ? Theme.Line : ItemUtil.GetInstance().GetRarityColor(item),
            item?.spriteColor ?? default);

    public static void DescribeOnTap(this ItemSlot slot, ItemTemplate? item) => slot.Tapped = item is null
        ? null
        : () => ItemUtil.GetInstance().ShowItemTemplate(item);
}
