namespace Lantern.Game.Items;

/// <summary>How many there are of what something costs. Locked equipment doesn't count, locked stacks do.</summary>
public sealed partial class RoleInventoryManager
{
    /// <summary>With what lies in storage boxes.</summary>
    public int GetTargetItemNum(ItemTemplate template, bool includeBindingMaterial) =>
        Count(template, includeBindingMaterial, isUnboundCounted: true)
        + StorageBoxManager.GetInstance().GetRoleStorageItemNumber(template.index.Value, (int)template.itemType, includeBindingMaterial);

    /// <summary>What the role carries itself, bound ones too.</summary>
    public int GetCarriedItemNum(ItemTemplate template) => Count(template, isBoundCounted: true, isUnboundCounted: true);

    /// <summary>The bound ones alone, with what lies in storage boxes.</summary>
    public int GetTargetBindingItemNum(ItemTemplate template) =>
        Count(template, isBoundCounted: true, isUnboundCounted: false)
        + StorageBoxManager.GetInstance().GetRoleStorageBindingItemNumber(template.index.Value, (int)template.itemType);

    /// <summary>What can be given away for good: neither locked nor broken, and a piece of equipment forged so far.</summary>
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
