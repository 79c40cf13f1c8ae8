using Lantern.Game.Equipment;

namespace Lantern.Game.Items;

/// <summary>Tells the player of what comes and goes. All changes of one item within a third of a second are one line.</summary>
public sealed partial class RoleInventoryManager
{
    const int Window = 333;

    readonly List<ItemChangedInfo> itemChangedInfos = [];

    /// <summary>What has come into a storage box, or gone out of it. Together with what the bag says it tells of a move, not of a loss.</summary>
    internal void AddStored(int itemIndex, int itemType, int number)
    {
        if (FindChange(itemIndex, itemType) is { } change)
            change.stored += number;
    }

    /// <summary>What the hero puts on has left the bag, and isn't lost.</summary>
    internal void PutOn(EncryptionItemData piece)
    {
        if (FindChange(piece.ItemIndex, piece.ItemType) is { modifyValue: < 0 } change && ++change.modifyValue == 0 && change.stored == 0)
            itemChangedInfos.Remove(change);
    }

    /// <summary>What the hero takes off comes into the bag, and isn't gained. Some servers say first what he has put on.</summary>
    void AddItemChanged(EncryptionItemData item, int modifyValue)
    {
        if (RoleEquipmentManager.GetInstance().IsWorn(item.Id))
            return;
        // Only potions are drunk, and boxes filled, by themselves. What comes for all else is the player's, however far away the server is.
        if (modifyValue < 0 && !AutoUsePotionManager.GetInstance().MayBeDrunk(item) && !StorageBoxManager.GetInstance().isUploading.Value)
            ObtainDialog.GetInstance().ExpectFromPlayer();
        if (FindChange(item.ItemIndex, item.ItemType) is not { } change)
            return;
        (change.item, change.modifyValue) = (item, change.modifyValue + modifyValue);
        if (modifyValue > 0 && ObtainDialog.GetInstance().IsFromFight)
            Haul.GetInstance().Add(change.itemTemplate, modifyValue);
    }

    ItemChangedInfo? FindChange(int itemIndex, int itemType)
    {
        if (ScriptObjectManager.GetInstance().dataTemplate.FindItem(itemIndex, itemType) is not { } template)
            return null;
        if (itemChangedInfos.Find(info => info.itemTemplate == template) is not { } change)
            itemChangedInfos.Add(change = new(template, TimeUtils.GetInstance().RunTime() + Window));
        // By the time it is told, the fight may have won other things.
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
            var moved = info.Moved;
            if (moved != 0)
                Tell(info, $"{(moved > 0 ? Word("收纳") : Word("拿出"))} x{Math.Abs(moved):N0}");
            var change = info.modifyValue + moved;
            if (change > 0 && info.item is { } item && info.isFromFight)
                QuietNews.GetInstance().Tell(item, change);
            else if (change != 0 || moved == 0 && info.item is not null)
                Tell(info, Signed(change));
        }
    }

    static void Tell(ItemChangedInfo info, string what) =>
        ObtainDialog.GetInstance().Create($"{info.itemTemplate.GetRarityName()} {what}", Icons.Get(info.itemTemplate.sprite), ObtainType.None,
            info.itemTemplate.spriteColor, info.isFromFight);

    static string Signed(long change) => change > 0 ? $"+{change:N0}" : $"{change:N0}";

    sealed record ItemChangedInfo(ItemTemplate itemTemplate, long showTime)
    {
        /// <summary>As it is now, if the bag has it.</summary>
        public EncryptionItemData? item;

        /// <summary>All of it. What the player has asked for he reads at once.</summary>
        public bool isFromFight = true;

        public int modifyValue;
        public int stored;

        /// <summary>Into a storage box, or out of it when below 0.</summary>
        public int Moved => Math.Sign(modifyValue) == -Math.Sign(stored) ? Math.Sign(stored) * Math.Min(Math.Abs(modifyValue), Math.Abs(stored)) : 0;
    }
}
