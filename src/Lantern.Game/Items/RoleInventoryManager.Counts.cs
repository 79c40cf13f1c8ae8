namespace Lantern.Game.Items;

/// <summary>Counts items that the role can pay with. Locked equipment doesn't count, but other locked items do.</summary>
public sealed partial class RoleInventoryManager
{
    /// <summary>Returns how many of an item the role has in the bag and in storage boxes, without locked equipment.</summary>
    public int GetTargetItemNum(ItemTemplate template, bool includeBindingMaterial) =>
        Count(template, includeBindingMaterial, isUnboundCounted: true)
        + StorageBoxManager.GetInstance().GetRoleStorageItemNumber(template.index.Value, (int)template.itemType, includeBindingMaterial);

    /// <summary>Returns how many of an item the role has in the bag, bound or not, without locked equipment.</summary>
    public int GetCarriedItemNum(ItemTemplate template) => Count(template, isBoundCounted: true, isUnboundCounted: true);

    /// <summary>Returns the number of bound items of one kind in the bag and in storage boxes.</summary>
    public int GetTargetBindingItemNum(ItemTemplate template) =>
        Count(template, isBoundCounted: true, isUnboundCounted: false)
        + StorageBoxManager.GetInstance().GetRoleStorageBindingItemNumber(template.index.Value, (int)template.itemType);

    /// <summary>
    /// Returns the items of one kind in the bag that can be handed in. They are neither locked nor broken, and equipment has to be forged to the given level.
    /// </summary>
    public IEnumerable<EncryptionItemData> GetSpare(ItemTemplate template, int forgeLevel) => GetList(template.itemType).Where(item =>
        item.ItemIndex == template.index.Value && item is { IsLocked: false, IsBroken: false }
            && (template is not EquipmentTemplate piece || ItemUtil.GetInstance().IsForgedTo(piece, item.ItemExtraValue, item.ForgeExp, forgeLevel)));

    int Count(ItemTemplate template, bool isBoundCounted, bool isUnboundCounted)
    {
        var number = 0;
        foreach (var item in GetList(template.itemType))
            if (item.ItemIndex == template.index.Value && (item.IsBinding ? isBoundCounted : isUnboundCounted) && !IsLockedPiece(item))
                number += NumberOf(item);
        return number;
    }

    static bool IsLockedPiece(EncryptionItemData item) => item.IsLocked && item.ItemType == (int)ItemType.Equipment;
}
