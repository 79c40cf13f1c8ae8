/*
 * Decides which buttons the equipment dialog offers for a piece and what each one does. Actions
 * chooses by equipmentShowType, and OwnActions builds the list for worn and carried pieces from
 * their state. The refusal properties return null if an action is allowed and otherwise the
 * reason, which goes into the ButtonInfo. Most actions are wrapped in CloseThen, so the dialog is
 * hidden before a request is sent or another dialog opens.
 */
using Lantern.Game.Items;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social.Chat;
using Proto;

namespace Lantern.Game.Equipment;

public sealed partial class EquipmentDialog
{
    /// <summary>
    /// A negative ItemParam marks a piece that hasn't been identified.
    /// </summary>
    bool IsIdentified => encryptionItemData.ItemParam >= 0;
    /// <summary>
    /// OwnActions is used only for worn and carried pieces, so there the opposite means worn.
    /// </summary>
    bool IsCarried => equipmentShowType == EquipmentShowType.InInventorySlot;
    /// <summary>
    /// Without a role state the level counts as 0, so only pieces that require no level pass.
    /// </summary>
    bool IsLevelEnough => (RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 0) >= equipmentTemplate.level.Value;

    string? WearRefusal => IsLevelEnough ? null : $"{Word("等级需求")}{Colon}{equipmentTemplate.level}";

    /// <summary>
    /// A piece with a default forge level is refused first, whatever its stars. Otherwise forging
    /// ends when the stars reach MaxLevelsAboveSafe.
    /// </summary>
    string? ForgeRefusal => equipmentTemplate.defaultForgeLevel.Value > 0 ? "不可强化"
        : ItemUtil.GetInstance().GetForgeStarNum(equipmentTemplate, encryptionItemData.ItemExtraValue) >= ItemUtil.MaxLevelsAboveSafe ? "已满级"
        : null;

    /// <summary>
    /// The state comes first, so the missing slots are named only for a piece that is identified
    /// and intact.
    /// </summary>
    string? EnchantRefusal => ItemUtil.CanEnchant(equipmentTemplate, encryptionItemData.ItemParam, encryptionItemData.IsBroken) ? null
        : StateRefusal ?? "这件装备没有附魔槽";

    /// <summary>
    /// Here the missing rolled stats come before the state: a broken piece without them is told
    /// that it has nothing to reforge.
    /// </summary>
    string? ReforgeRefusal => ItemUtil.CanReforge(equipmentTemplate, encryptionItemData.ItemParam, encryptionItemData.IsBroken) ? null
        : equipmentTemplate.HasRolledStats ? StateRefusal : "这件装备没有随机属性,不用重铸";

    /// <summary>
    /// Broken takes precedence over unidentified, in line with OwnActions, which offers repair and
    /// not identification for a piece that is both.
    /// </summary>
    string? StateRefusal => encryptionItemData.IsBroken ? "已损坏" : IsIdentified ? null : "尚未鉴定";

    /// <summary>Returns the actions in the order of their buttons, the main one first.</summary>
    IEnumerable<ButtonInfo> Actions() => equipmentShowType switch
    {
        EquipmentShowType.InEquipSlot or EquipmentShowType.InInventorySlot => OwnActions(),
        EquipmentShowType.Warehouse => [new("取出", CloseThen(() => WarehouseManager.TakeOut(encryptionItemData)))],
        _ => passedActions,
    };

    /// <summary>Returns the actions for a piece that the role wears or carries.</summary>
    IEnumerable<ButtonInfo> OwnActions()
    {
        if (!IsIdentified && !encryptionItemData.IsBroken)
            yield return new("鉴定", Identify);
        if (IsCarried && IsIdentified)
            yield return new("佩戴", CloseThen(Wear), WearRefusal) { GuideGoal = GuideEvent.Wear };

        // Repair takes the place of forging while the piece is broken. An intact earring gets
        // neither. The forge guide goal is set only for a worn main-hand piece.
        if (encryptionItemData.IsBroken)
            yield return new("修复", CloseThen(() => View<RepairEquipmentDialog>().Show(encryptionItemData, !IsCarried)),
                equipmentTemplate.cantRepair ? "不可修复" : null);
        else if (equipmentTemplate.equipmentType != EquipmentType.Earring)
            yield return new("强化", CloseThen(() => View<ForgeConfirmDialog>().SetDataRefreshInfo(encryptionItemData, !IsCarried)),
                ForgeRefusal) { GuideGoal = !IsCarried && equipmentTemplate.equipmentType == EquipmentType.MainHands ? GuideEvent.Forge : 0 };

        if (!IsCarried)
            yield return new("卸载", CloseThen(() => Request(Messages.EquipmentTakenOff, encryptionItemData.Id)));

        // Offered even when refused, so that the reason is available. Open only requests the
        // state, and the enchant dialog appears when the answer arrives.
        yield return new("附魔", CloseThen(() => EnchantManager.Open(encryptionItemData.Id, !IsCarried)), EnchantRefusal);

        yield return new("重铸", CloseThen(() => ReforgeManager.Open(encryptionItemData.Id, !IsCarried)), ReforgeRefusal);

        // Identified pieces with rolled stats can't be traded. Sealing removes the stats, so that the piece can be traded again.
        if (IsCarried && !(IsIdentified && equipmentTemplate.HasRolledStats)
            && TradeRules.CanSell(equipmentTemplate, encryptionItemData.IsBinding, encryptionItemData.IsBroken, encryptionItemData.IsLocked))
            yield return new("交易", CloseThen(() => View<NewExchangePutDialog>().Show(encryptionItemData))) { Color = Theme.Jade };

        // Not wrapped in CloseThen, so this dialog stays open behind the transfer dialog.
        if (IsCarried && equipmentTemplate.equipmentTransferCostList.Count > 0)
            yield return new("转化", () => View<EquipmentTransferDialog>().Show(encryptionItemData));

        if (IsCarried && ItemUtil.CanSeal(equipmentTemplate, encryptionItemData.ItemParam, encryptionItemData.IsBroken, encryptionItemData.IsLocked))
            yield return new("封印", Seal);
        yield return new(encryptionItemData.IsLocked ? "解锁" : "锁定",
            () => RoleInventoryManager.GetInstance().SwitchLock(encryptionItemData, !IsCarried));
        // Pieces that count as valuable because of their enchant or forge experience get neither
        // dismantling button.
        if (IsCarried && DeleteListDialog.CanDismantle(encryptionItemData) && !ItemUtil.IsValuable(encryptionItemData.EnchantExp, encryptionItemData.ForgeExp))
        {
            yield return new("拆解", CloseThen(() => View<SellConfirmDialog>().Show(encryptionItemData))) { Color = Theme.Cinnabar };
            yield return new("批量拆解", CloseThen(() => View<DeleteListDialog>().AddItem(encryptionItemData))) { Color = Theme.Cinnabar };
        }
        if (IsCarried && WarehouseManager.GetInstance().Accepts(encryptionItemData))
            yield return new("放入仓库", CloseThen(() => WarehouseManager.Put(encryptionItemData))) { Color = Theme.Gem };
        yield return new("分享", () => ChatManager.GetInstance().Share(IsCarried ? Messages.ItemSharing : Messages.WornItemSharing, encryptionItemData));
    }

    void Wear()
    {
        // Sends the original item data if there is any, and otherwise a new item that carries only
        // the id.
        Request(Messages.EquipmentWear, encryptionItemData.origin ?? new ItemData { Id = encryptionItemData.Id });
        NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.Wear);
    }

    /// <summary>Wraps an action so that it closes this dialog first.</summary>
    Action CloseThen(Action action) => () =>
    {
        // The wrapped actions read encryptionItemData after this call, so hiding the dialog must
        // not clear it.
        Hide();
        action();
    };

    /// <summary>Identifies the piece. The dialog stays open and shows the stats when they arrive.</summary>
    void Identify() => Ask("鉴定后将会<color=#f33>[绑定]</color>,是否继续?", () => Request(Messages.EquipmentIdentification, encryptionItemData.Id));

    void Seal()
    {
        // Copied before the question is asked, so that the answer applies to this piece even if
        // the dialog has changed to another one.
        var (id, isBound) = (encryptionItemData.Id, encryptionItemData.IsBinding);
        var (money, cost) = ItemUtil.GetInstance().GetSealCost(equipmentTemplate);
        var (color, iconNumber) = money == ObtainType.Gem ? ("849BE4", 23) : ("59C134", 20);
        // The cost is mentioned only for a bound piece. CloseThen runs on confirmation, so the
        // dialog stays open if the player declines.
        Ask(() => $"{Word("封印后属性会消失,需要重新鉴定,绑定也随之解除。是否继续?")}{(isBound ? $"\n\n<color=#{color}>- {Word("消耗")}{Colon}x{cost}<sprite={iconNumber}></color>" : "")}",
            CloseThen(() => Request(Messages.EquipmentSealing, id)));
    }
}
