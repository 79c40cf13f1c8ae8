using Lantern.Game.Equipment;

namespace Lantern.Game.Items;

/// <summary>Shows notices about gained and lost items. Changes of the same kind of item within a third of a second are combined.</summary>
public sealed partial class RoleInventoryManager
{
    const int CollectMilliseconds = 333;

    readonly List<ItemChangedInfo> itemChangedInfos = [];

    /// <summary>
    /// Records how many items were put into storage; negative if they were taken out. If the number in the bag changes accordingly, the notice reports them as
    /// moved, not as lost or gained.
    /// </summary>
    internal void AddStored(int itemIndex, int itemType, int number)
    {
        if (FindChange(itemIndex, itemType) is { } change)
            change.stored += number;
    }

    /// <summary>Cancels the loss of a piece of equipment that has left the bag because the hero has put it on.</summary>
    internal void CancelLoss(EncryptionItemData piece)
    {
        if (FindChange(piece.ItemIndex, piece.ItemType) is { bagChange: < 0 } change && ++change.bagChange == 0 && change.stored == 0)
            itemChangedInfos.Remove(change);
    }

    /// <summary>Records a change in the bag. Ignores pieces that the hero wears: they are being put on or taken off, not gained or lost.</summary>
    void AddItemChanged(EncryptionItemData item, int bagChange)
    {
        if (RoleEquipmentManager.GetInstance().IsWorn(item.Id))
            return;
        // Potions may be used and storage boxes may be filled automatically. Any other loss, and the gains that follow it, come from an action of the player.
        if (bagChange < 0 && !AutoUsePotionManager.GetInstance().MayBeAutoUsed(item) && !StorageBoxManager.GetInstance().isFilling.Value)
            ObtainDialog.GetInstance().MarkNextAsFromPlayer();
        if (FindChange(item.ItemIndex, item.ItemType) is not { } change)
            return;
        (change.item, change.bagChange) = (item, change.bagChange + bagChange);
        if (bagChange > 0 && ObtainDialog.GetInstance().IsFromFight)
            FightGains.GetInstance().Add(change.itemTemplate, bagChange);
    }

    ItemChangedInfo? FindChange(int itemIndex, int itemType)
    {
        if (ScriptObjectManager.GetInstance().dataTemplate.FindItem(itemIndex, itemType) is not { } template)
            return null;
        if (itemChangedInfos.Find(info => info.itemTemplate == template) is not { } change)
            itemChangedInfos.Add(change = new(template, TimeUtils.GetInstance().RunTime() + CollectMilliseconds));
        // Set this now, because the notice is shown later, when the latest gains may come from somewhere else.
        change.isFromFight &= ObtainDialog.GetInstance().IsFromFight;
        return change;
    }

    void ShowChanges()
    {
        for (var i = itemChangedInfos.Count - 1; i >= 0; i--)
        {
            var info = itemChangedInfos[i];
            if (info.showTime >= TimeUtils.GetInstance().RunTime())
                continue;
            itemChangedInfos.RemoveAt(i);
            var movedToStorage = info.MovedToStorage;
            if (movedToStorage != 0)
                ShowNotice(info, $"{(movedToStorage > 0 ? Word("收纳") : Word("拿出"))} x{Math.Abs(movedToStorage):N0}");
            var netChange = info.bagChange + movedToStorage;
            if (netChange > 0 && info.item is { } item && info.isFromFight)
                QuietNews.GetInstance().AddFound(item, netChange);
            else if (netChange != 0 || movedToStorage == 0 && info.item is not null)
                ShowNotice(info, Signed(netChange));
        }
    }

    static void ShowNotice(ItemChangedInfo info, string changeText) =>
        ObtainDialog.GetInstance().Create($"{info.itemTemplate.GetRarityName()} {changeText}", Icons.Get(info.itemTemplate.sprite), ObtainType.None,
            info.itemTemplate.spriteColor, info.isFromFight);

    static string Signed(long change) => change > 0 ? $"+{change:N0}" : $"{change:N0}";

    sealed record ItemChangedInfo(ItemTemplate itemTemplate, long showTime)
    {
        /// <summary>The item after the latest change in the bag; null if only the storage has changed.</summary>
        public EncryptionItemData? item;

        /// <summary>Whether all changes come from the fight. If so, <see cref="QuietNews"/> shows a gain, otherwise a normal notice.</summary>
        public bool isFromFight = true;

        /// <summary>Change of the number in the bag.</summary>
        public int bagChange;

        /// <summary>Change of the number in the warehouse or the storage boxes.</summary>
        public int stored;

        /// <summary>Number of items moved from the bag into storage; negative if they were taken out.</summary>
        public int MovedToStorage => Math.Sign(bagChange) == -Math.Sign(stored) ? Math.Sign(stored) * Math.Min(Math.Abs(bagChange), Math.Abs(stored)) : 0;
    }
}
