namespace Lantern.Game.Items;

/// <summary>
/// The bag tidies itself: what is locked comes first. Then equipment stands by its slot, the best first, with what nobody knows
/// at the end; anything else by its number, the larger stack first.
/// </summary>
static class InventoryOrder
{
    /// <summary>Stands for nothing, in each place that is still free.</summary>
    public static readonly EncryptionItemData Free = new() { ItemIndex = -1, ItemType = -1 };

    /// <summary>All of one type, with the places that are still free behind them.</summary>
    public static IEnumerable<EncryptionItemData> Arrange(IEnumerable<EncryptionItemData> items, int capacity)
    {
        EncryptionItemData[] sorted = [.. items.OrderBy(KeyOf)];
        return [.. sorted, .. Enumerable.Repeat(Free, Math.Max(0, capacity - sorted.Length))];
    }

    static Key KeyOf(EncryptionItemData item)
    {
        if (item.ItemType != (int)ItemType.Equipment)
            return new(!item.IsLocked, 0, 0, 0, item.ItemIndex, item.ItemParam, item.Id);
        var piece = ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex);
        return new(!item.IsLocked, piece is null ? int.MaxValue : (int)piece.equipmentType, piece?.level.Value ?? 0, piece?.rarity ?? 0,
            item.ItemIndex, 0, item.Id);
    }

    /// <summary>But for the slot, what is higher comes first.</summary>
    readonly record struct Key(bool IsFree, int Slot, int Level, Rarity Rarity, int Index, int Number, long Id) : IComparable<Key>
    {
        public int CompareTo(Key other) =>
            (IsFree, Slot, other.Level, other.Rarity, other.Index, other.Number, other.Id)
                .CompareTo((other.IsFree, other.Slot, Level, Rarity, Index, Number, Id));
    }
}
