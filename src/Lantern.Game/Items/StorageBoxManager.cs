using Lantern.Game.Market;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>
/// Holds the contents of the role's storage boxes, and fills the boxes one per second: when the player requests it, and every minute while
/// the VIP service for this is active.
/// </summary>
public sealed class StorageBoxManager : Singleton<StorageBoxManager>, IStartsWithGame
{
    const float SecondsBetweenBoxes = 1;

    /// <summary>Seconds without automatic filling after the player has taken something out, so that there is time to use it.</summary>
    const int FillingPauseSeconds = 300;

    /// <summary>Whether boxes are being filled. Stays true for a second after the last request.</summary>
    public readonly Watched<bool> isFilling = new(false);
    public readonly WatchedList<RoleStorageItemValue> storage = RoleInGame.List<RoleStorageItemValue>();

    readonly List<StorageBoxTemplate> queuedBoxes = [];
    Deadline fillingPausedUntil;

    public int GetRoleStorageItemNumber(int itemIndex, int itemType, bool includeBindingMaterial) =>
        storage.Sum(entry => IsSameItem(entry, itemIndex, itemType) && (includeBindingMaterial || !entry.IsBinding) ? entry.ItemNumber : 0);

    public int GetRoleStorageBindingItemNumber(int itemIndex, int itemType) =>
        storage.Sum(entry => IsSameItem(entry, itemIndex, itemType) && entry.IsBinding ? entry.ItemNumber : 0);

    /// <summary>Returns whether the role carries an item that one of its boxes accepts.</summary>
    public bool HasStorageItem() => FillableBoxes().Any();

    /// <summary>Fills all boxes that accept an item in the bag, one after the other.</summary>
    public void TryStorageItem()
    {
        foreach (var box in FillableBoxes().Except(queuedBoxes).ToList())
            queuedBoxes.Add(box);
        if (!isFilling.Value)
            FillNext();
    }

    /// <summary>Moves stored items into the bag. Automatic filling pauses for a while.</summary>
    public void TakeOut(RoleStorageItemValue entry, int number)
    {
        fillingPausedUntil = Deadline.In(FillingPauseSeconds);
        Request(Messages.StorageTake, new Int64Array2Data { Values = { entry.ItemId, number } });
    }

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.StorageBox, Refresh);
        ServerMsgManager.GetInstance().On(Messages.StorageCost, OnCostItemMsg);
        GameManager.GetInstance().SetJob(ClockJob.FillStorageBox, () =>
        {
            if (VipManager.GetInstance().GetAutoPotionTimes() > 0 && fillingPausedUntil.IsOver)
                TryStorageItem();
        });
        RoleInGame.GetInstance().AddListener(step => { if (step != RoleEvent.Enters) queuedBoxes.Clear(); });
    }

    /// <summary>Updates the contents and records what was put in or taken out. The first message after the role has entered the game isn't a change.</summary>
    void Refresh(RoleStorageData data)
    {
        foreach (var newEntry in storage.IsKnown ? data.RoleStorageItemValues : [])
            RoleInventoryManager.GetInstance().AddStored(newEntry.ItemIndex, newEntry.ItemType, newEntry.ItemNumber);
        foreach (var oldEntry in storage)
            RoleInventoryManager.GetInstance().AddStored(oldEntry.ItemIndex, oldEntry.ItemType, -oldEntry.ItemNumber);
        storage.Reset(data.RoleStorageItemValues);
    }

    /// <summary>Shows which items from storage boxes were used up. The message contains the item's index, its type and the number.</summary>
    static void OnCostItemMsg(Int32Array2Data cost)
    {
        if (cost.Values is [var index, var type, var number, ..] && ScriptObjectManager.GetInstance().dataTemplate.FindItem(index, type) is { } item)
            ObtainDialog.GetInstance().Create($"{item.GetRarityName()} -{number:N0}", Icons.Get(item.sprite), ObtainType.None, item.spriteColor);
    }

    void FillNext()
    {
        isFilling.Value = queuedBoxes.Count > 0;
        if (!isFilling.Value)
            return;
        Request(Messages.StorageFill, queuedBoxes[0].index.Value);
        queuedBoxes.RemoveAt(0);
        Later(SecondsBetweenBoxes, FillNext, this);
    }

    /// <summary>Returns the storage boxes in the bag, each kind once.</summary>
    public static IEnumerable<StorageBoxTemplate> CarriedBoxes() => RoleInventoryManager.GetInstance().GetRoleInventorySpecialData()
        .SelectMany(static item => ScriptObjectManager.GetInstance().GetItemTemplate(item.ItemIndex)?.storageBoxTemplates ?? []).Distinct();

    static IEnumerable<StorageBoxTemplate> FillableBoxes() => CarriedBoxes().Where(AcceptsCarriedItem);

    public static bool AcceptsCarriedItem(StorageBoxTemplate box) => box.storageBoxItemValues.Exists(static accepted => CarriesUnlocked(accepted.itemTemplate));

    /// <summary>Returns whether the role carries an item of this kind that isn't locked. Locked items stay in the bag.</summary>
    static bool CarriesUnlocked(ItemTemplate item) =>
        RoleInventoryManager.GetInstance().GetList(item.itemType).Any(carried => carried.ItemIndex == item.index.Value && !carried.IsLocked);

    static bool IsSameItem(RoleStorageItemValue entry, int itemIndex, int itemType) => entry.ItemIndex == itemIndex && entry.ItemType == itemType;
}
