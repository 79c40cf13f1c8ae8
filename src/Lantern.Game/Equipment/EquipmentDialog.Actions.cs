using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Equipment;

public sealed partial class EquipmentDialog
{
    bool IsKnown => _encryptionItemData.ItemParam >= 0;
    bool IsCarried => _equipmentShowType == EquipmentShowType.InInventorySlot;
    bool IsLevelEnough => (RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0) >= _equipmentTemplate.level.Value;

    /// <summary>The main thing first.</summary>
    IEnumerable<ButtonInfo> Actions() => _equipmentShowType switch
    {
        EquipmentShowType.InEquipSlot or EquipmentShowType.InInventorySlot => OwnActions(),
        EquipmentShowType.Warehouse => [new("取出", Closing(() => WarehouseManager.Take(_encryptionItemData)))],
        _ => offered,
    };

    /// <summary>A feature adds its line where the order wants it.</summary>
    IEnumerable<ButtonInfo> OwnActions()
    {
        if (!IsKnown && !_encryptionItemData.IsBroken)
            yield return new("鉴定", Identify);
        if (IsCarried && IsKnown)
            yield return new("佩戴", Closing(() => Request(Messages.EquipmentWear, _encryptionItemData.origin ?? new ItemData { Id = _encryptionItemData.Id })), IsLevelEnough);

        if (_encryptionItemData.IsBroken)
            yield return new("修复", Closing(() => RepairEquipmentDialog.GetInstance().Show(_encryptionItemData, !IsCarried)), !_equipmentTemplate.cantRepair);
        else if (_equipmentTemplate.equipmentType != EquipmentType.Earring)
            yield return new("强化", Closing(() => ForgeConfirmDialog.GetInstance().SetDataRefreshInfo(_encryptionItemData, !IsCarried)), _equipmentTemplate.defaultForgeLevel.Value <= 0);

        if (!IsCarried)
            yield return new("卸载", Closing(() => Request(Messages.EquipmentTakenOff, _encryptionItemData.Id)));

        yield return new("附魔", Closing(() => EnchantManager.Open(_encryptionItemData.Id, !IsCarried)),
            IsKnown && !_encryptionItemData.IsBroken && ItemUtil.GetEnchantSlots(_equipmentTemplate.rarity).Slots > 0);

        yield return new("重铸", Closing(() => ReforgeManager.Open(_encryptionItemData.Id, !IsCarried)),
            ItemUtil.CanReforge(_equipmentTemplate, _encryptionItemData.ItemParam, _encryptionItemData.IsBroken));

        if (IsCarried && _equipmentTemplate.equipmentTransferCostList.Count > 0)
            yield return new("转化", () => EquipmentTransferDialog.GetInstance().Show(_encryptionItemData));

        if (IsCarried && IsKnown && !_encryptionItemData.IsBroken && !_encryptionItemData.IsLocked && !_equipmentTemplate.cantTrade)
            yield return new("封印", Seal);
        yield return new(_encryptionItemData.IsLocked ? "解锁" : "锁定", Lock);

        if (!IsCarried || !DeleteListDialog.IsAllowed(_encryptionItemData))
            yield break;
        yield return new("拆解", Closing(() => SellConfirmDialog.GetInstance().Show(_encryptionItemData)));
        yield return new("批量拆解", Closing(() => DeleteListDialog.GetInstance().AddItem(_encryptionItemData)));
    }

    /// <summary>What the server answers is seen elsewhere.</summary>
    Action Closing(Action action) => () =>
    {
        Hide();
        action();
    };

    /// <summary>The piece stays in sight: its stats turn out here.</summary>
    void Identify() => Ask("鉴定后将会<color=#f33>[绑定]</color>,是否继续?", () => Request(Messages.EquipmentIdentification, _encryptionItemData.Id));

    void Lock()
    {
        if (IsCarried)
            Request(Messages.ItemLock, new Int64Array2Data { Values = { _encryptionItemData.Id, (int)_equipmentTemplate.itemType } });
        else
            Request(Messages.WornEquipmentLock, _encryptionItemData.Id);
    }

    void Seal()
    {
        var id = _encryptionItemData.Id;
        var (money, cost) = ItemUtil.GetInstance().GetSealCost(_equipmentTemplate);
        var (color, sign) = money == ObtainType.Gem ? ("849BE4", 23) : ("59C134", 20);
        var price = _encryptionItemData.IsBinding ? $"\n\n<color=#{color}>- {Word("消耗")}: x{cost}<sprite={sign}></color>" : "";
        Ask($"{Word("封印后属性会消失,需要重新鉴定,绑定也随之解除。是否继续?")}{price}", Closing(() => Request(Messages.EquipmentSealing, id)));
    }
}
