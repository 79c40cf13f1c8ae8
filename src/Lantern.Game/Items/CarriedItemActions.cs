/*
 * Builds the buttons that ItemDialog shows for an item in the bag. Actions yields the buttons of
 * the item's type from SupplyActions or SpecialActions first, then the general ones. The order
 * matters, because ActionButtons turns the first into the gold main button unless the item is a
 * material. The sequence is lazy, so the conditions are checked anew whenever the dialog is
 * filled. Actions wrapped in CloseThen hide the item dialog first, whereas Use decides for itself
 * whether to close it.
 */
using Lantern.Game.Challenges;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Lantern.Game.Social.Chat;
using static Lantern.Game.Items.ItemDialog;

namespace Lantern.Game.Items;

/// <summary>The actions for an item in the bag.</summary>
static class CarriedItemActions
{
    /// <summary>Index of the supply pack that every new hero starts with.</summary>
    public const int FirstPack = 577;

    /// <summary>Returns the actions in the order of their buttons.</summary>
    public static IEnumerable<ButtonInfo> Actions(EncryptionItemData item, ItemTemplate template)
    {
        // Other types, such as equipment and materials, have no buttons of their own, so their
        // list begins with the trade or lock button.
        foreach (var action in template.itemType switch
        {
            ItemType.Supplies => SupplyActions(item, template),
            ItemType.Special => SpecialActions(item, template),
            _ => [],
        })
            yield return action;

        if (item.ForgeExp == 0 && TradeRules.CanSell(template, item.IsBinding, item.IsBroken, item.IsLocked))
            yield return new("交易", CloseThen(() => View<NewExchangePutDialog>().Show(item))) { Color = Theme.Jade };
        // Not wrapped in CloseThen, so the dialog stays open. When the bag list then holds a
        // changed entry with the same Id, ItemDialog fills itself again and the caption flips
        // between the two words.
        yield return new(item.IsLocked ? "解锁" : "锁定", () => RoleInventoryManager.GetInstance().SwitchLock(item, isWorn: false));
        if (!item.IsLocked && template.CanBeSold)
        {
            yield return new("拆解", CloseThen(() => View<SellConfirmDialog>().Show(item))) { Color = Theme.Cinnabar };
            yield return new("批量拆解", CloseThen(() => View<DeleteListDialog>().AddItem(item))) { Color = Theme.Cinnabar };
        }
        if (WarehouseManager.GetInstance().Accepts(item))
            yield return new("放入仓库", CloseThen(() => WarehouseManager.Put(item))) { Color = Theme.Gem };
        yield return new("分享", () => ChatManager.GetInstance().Share(Messages.ItemSharing, item));
    }

    /// <summary>
    /// Returns the actions for supplies. The client only checks the level and the costs. If the server refuses to use an item, the item isn't used up.
    /// </summary>
    static IEnumerable<ButtonInfo> SupplyActions(EncryptionItemData item, ItemTemplate template)
    {
        var detail = template.suppliesDetail;
        yield return new(detail switch
        {
            { bossSummonDetails.Length: > 0 } => "召唤准备",
            { skillUnlockDetails.Length: > 0 } => "学习",
            { dropItemValues.Length: > 0 } => "打开",
            _ => "使用",
        }, () => Use(item, template), FindLevelRefusal(template))
        {
            // The first pack takes precedence over a skill book. A book counts only if its first
            // skill has status 1, the one that ItemDescriptions labels as not yet learned; with
            // status 2, for example, the goal is 0.
            GuideGoal = item.ItemIndex == FirstPack ? GuideEvent.OpenPack : detail.skillUnlockDetails is [var book, ..]
                && RoleSkillManager.GetInstance().CheckSkillStatus(book.skillTemplate.index.Value, book.skillLevel) == 1 ? GuideEvent.Learn : 0
        };
        // With 0 or less the list ends here. Otherwise the pattern stores the value in daysLeft,
        // so 3 adds (3) to the captions below.
        if (VipManager.GetInstance().GetAutoPotionTimes() is not (> 0 and var daysLeft))
            yield break;
        if (detail.buffAttackDetails.Length > 0)
            yield return new($"{Word(AutoUsePotionManager.GetInstance().IsAutoEat(item.ItemIndex) ? "停止自动使用" : "自动使用")}{Space}({daysLeft})",
                CloseThen(() => Request(Messages.AutoPotion, item.ItemIndex))) { Color = Theme.Gem };
        else if (detail.dropItemValues.Length > 0)
            yield return new($"{Word("连续使用")}{Space}({daysLeft})", CloseThen(() => View<AutoOpenBoxDialog>().AutoUse(item.ItemIndex)),
                FindLevelRefusal(template)) { Color = Theme.Gem };
    }

    static IEnumerable<ButtonInfo> SpecialActions(EncryptionItemData item, ItemTemplate template)
    {
        if (template.bagState.Count > 0)
            yield return new("佩戴", CloseThen(() => Request(Messages.BagWear, item.Id)));
        // Only the first box of the template is used. An item can have both bag slots and a box,
        // and then wearing it comes first.
        if (template.storageBoxTemplates is not [var box, ..])
            yield break;
        yield return new("打开", CloseThen(() => View<StorageBoxDialog>().Show(box)));
        yield return new("快速收纳", CloseThen(() => Request(Messages.StorageFill, box.index.Value)),
            StorageBoxManager.AcceptsCarriedItem(box) ? null : "背包里没有合适的。");
    }

    /// <summary>
    /// Returns null if the level suffices: for a required level of 30, a role at 29 gets the text
    /// and one at 30 gets null. Without a role state the comparison is false, so nothing is
    /// refused.
    /// </summary>
    static string? FindLevelRefusal(ItemTemplate template) =>
        template.suppliesDetail.requireLevel.Value is var level && RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value < level
            ? $"{Word("等级需求")}{Colon}{level}"
            : null;

    /// <summary>Uses an item. If the role lacks another item that this costs, shows which one instead, and offers to buy it if players can trade it.</summary>
    static void Use(EncryptionItemData item, ItemTemplate template)
    {
        // Find stops at the first cost that the bag can't cover, such as 2 held of 3 needed. A
        // second shortage only shows at the next try.
        if (template.suppliesDetail.requireCostItems.Find(static cost =>
            RoleInventoryManager.GetInstance().GetTargetItemNum(cost.key, true) < cost.value.Value) is { } missing)
        {
            // CloseThen merely returns an action; the last pair of parentheses runs it. If the
            // missing item can't be traded, the item dialog stays open under the message.
            if (TradeRules.IsTradable(missing.key))
                CloseThen(() => View<FastBuyItemDialog>().Show(missing.key))();
            Toast($"{Word("使用需要消耗")}{Colon}[{missing.key.GetName()} x{missing.value}]", 3);
            return;
        }
        // Hiding makes ItemDialog forget its carried item, but the parameters here stay usable for
        // the steps below.
        View<ItemDialog>().Hide();
        if (template.suppliesDetail.bossSummonDetails is [var summoning, ..])
        {
            // Only opens the preparation; the use request, guide events and sound below are
            // skipped.
            View<SummonBossInfoDialog>().Show(summoning);
            return;
        }
        Request(Messages.ItemUse, item.Id);
        // Fires for any item that teaches a skill, whatever its status, unlike the Learn goal of
        // the button.
        if (template.suppliesDetail.skillUnlockDetails.Length > 0)
            NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.ReadBook);
        if (item.ItemIndex == FirstPack)
            NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.OpenPack);
        AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
    }
}
