namespace Lantern.Game.Items;

/// <summary>
/// Sorts the items in the bag. Locked items come first. Equipment is then sorted by slot, level and rarity, and pieces that the game data doesn't contain come
/// last. Other items are sorted by their index in the game data and by the size of the stack.
/// </summary>
static class InventoryOrder
{
    /// <summary>Placeholder for an empty slot.</summary>
    public static readonly EncryptionItemData EmptySlot = new() { ItemIndex = -1, ItemType = -1 };

    /// <summary>Returns the sorted items of one type, followed by the empty slots.</summary>
    public static IEnumerable<EncryptionItemData> Arrange(IEnumerable<EncryptionItemData> items, int capacity)
    {
        EncryptionItemData[] sorted = [.. items.OrderBy(KeyOf)];
        return [.. sorted, .. Enumerable.Repeat(EmptySlot, Math.Max(0, capacity - sorted.Length))];
    }

    static Key KeyOf(EncryptionItemData item)
    {
        if (item.ItemType != (int)ItemType.Equipment)
            return new(!item.IsLocked, 0, 0, 0, item.ItemIndex, item.ItemParam, item.Id);
        var piece = ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex);
        return new(!item.IsLocked, piece is null ? int.MaxValue : (int)piece.equipmentType, piece?.level.Value ?? 0, piece?.rarity ?? 0,
            item.ItemIndex, 0, item.Id);
    }

    /// <summary>Sort key: locked items first, then pieces by ascending slot. All other values are in descending order.</summary>
    readonly record struct Key(bool IsUnlocked, int Slot, int Level, Rarity Rarity, int Index, int Number, long Id) : IComparable<Key>
    {
        public int CompareTo(Key other) =>
            (IsUnlocked, Slot, other.Level, other.Rarity, other.Index, other.Number, other.Id)
                .CompareTo((other.IsUnlocked, other.Slot, Level, Rarity, Index, Number, Id));
    }
}
