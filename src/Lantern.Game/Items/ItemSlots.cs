namespace Lantern.Game.Items;

static class ItemSlots
{
    /// <summary>In place of something that the game's data doesn't know.</summary>
    public static readonly ItemTemplate Unknown = new() { sprite = "knapsack" };

    /// <summary>The slot shows a thing, and a tap on it tells all about that.</summary>
    public static void Show(this ItemSlot slot, ItemTemplate? item)
    {
        slot.Depict(item);
        slot.TellOf(item);
    }

    public static void Show(this ItemSlot slot, Gain gain)
    {
        slot.Show(Icons.Get(gain.Icon), gain.Color, gain.Item?.spriteColor ?? default);
        slot.TellOf(gain.Item);
    }

    /// <summary>Its sign, in its colours; nothing leaves the slot empty. A tap does what it did.</summary>
    public static void Depict(this ItemSlot slot, ItemTemplate? item) =>
        slot.Show(item is null ? null : Icons.Get(item.sprite), item is null ? Theme.Line : ItemUtil.GetInstance().GetRarityColor(item),
            item?.spriteColor ?? default);

    public static void TellOf(this ItemSlot slot, ItemTemplate? item) => slot.Tapped = item is null
        ? null
        : () => ItemUtil.GetInstance().ShowItemTemplate(item);
}
