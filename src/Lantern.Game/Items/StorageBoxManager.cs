using Lantern.Game.Market;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>
/// What lies in the role's storage boxes. They are filled box by box, one a second: when the player wants it, and every minute
/// by themselves for who has the service for it.
/// </summary>
public sealed class StorageBoxManager : Singleton<StorageBoxManager>, IStartsWithGame
{
    const float BetweenBoxes = 1;

    /// <summary>In seconds. Whoever takes something out wants to do something with it.</summary>
    const int TimeToUse = 300;

    /// <summary>From the first box that waits until the last one is under way.</summary>
    public readonly Watched<bool> isUploading = new(false);
    public readonly WatchedList<RoleStorageItemValue> storage = RoleInGame.List<RoleStorageItemValue>();

    readonly List<StorageBoxTemplate> uploadStorageBoxTemplates = [];
    Deadline staysOut;

    public int GetRoleStorageItemNumber(int itemIndex, int itemType, bool includeBindingMaterial) =>
        storage.Sum(entry => IsOf(entry, itemIndex, itemType) && (includeBindingMaterial || !entry.IsBinding) ? entry.ItemNumber : 0);

    public int GetRoleStorageBindingItemNumber(int itemIndex, int itemType) =>
        storage.Sum(entry => IsOf(entry, itemIndex, itemType) && entry.IsBinding ? entry.ItemNumber : 0);

    /// <summary>Whether one of the role's boxes takes something that is carried now.</summary>
    public bool HasStorageItem() => BoxesToFill().Any();

    public void TryStorageItem()
    {
        foreach (var box in BoxesToFill().Except(uploadStorageBoxTemplates).ToList())
            uploadStorageBoxTemplates.Add(box);
        if (!isUploading.Value)
            FillNext();
    }

    /// <summary>Into the bag, where it is left alone for a while.</summary>
    public void Take(RoleStorageItemValue entry, int number)
    {
        staysOut = Deadline.In(TimeToUse);
        Request(Messages.StorageTake, new Int64Array2Data { Values = { entry.ItemId, number } });
    }

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.StorageBox, Refresh);
        ServerMsgManager.GetInstance().On(Messages.StorageCost, OnCostItemMsg);
        GameManager.GetInstance().SetJob(ClockJob.StoreItems, () =>
        {
            if (VipManager.GetInstance().GetAutoPotionTimes() > 0 && staysOut.IsOver)
                TryStorageItem();
        });
        RoleInGame.GetInstance().AddListener(step => { if (step != RoleStep.Enters) uploadStorageBoxTemplates.Clear(); });
    }

    /// <summary>What has lain there all along hasn't been put there now.</summary>
    void Refresh(RoleStorageData data)
    {
        foreach (var now in storage.IsKnown ? data.RoleStorageItemValues : [])
            RoleInventoryManager.GetInstance().AddStored(now.ItemIndex, now.ItemType, now.ItemNumber);
        foreach (var before in storage)
            RoleInventoryManager.GetInstance().AddStored(before.ItemIndex, before.ItemType, -before.ItemNumber);
        storage.Reset(data.RoleStorageItemValues);
    }

    /// <summary>The item's number, its type and how many were used up.</summary>
    static void OnCostItemMsg(Int32Array2Data cost)
    {
        if (cost.Values is [var index, var type, var number, ..] && ScriptObjectManager.GetInstance().dataTemplate.FindItem(index, type) is { } item)
            ObtainDialog.GetInstance().Create($"{item.GetRarityName()} -{number:N0}", Icons.Get(item.sprite), ObtainType.None, item.spriteColor);
    }

    void FillNext()
    {
        isUploading.Value = uploadStorageBoxTemplates.Count > 0;
        if (!isUploading.Value)
            return;
        Request(Messages.StorageFill, uploadStorageBoxTemplates[0].index.Value);
        uploadStorageBoxTemplates.RemoveAt(0);
        Later(BetweenBoxes, FillNext, this);
    }

    static IEnumerable<StorageBoxTemplate> BoxesToFill() => RoleInventoryManager.GetInstance().GetRoleInventorySpecialData()
        .SelectMany(static item => ScriptObjectManager.GetInstance().GetItemTemplate(item.ItemIndex)?.storageBoxTemplates ?? [])
        .Distinct().Where(IsOfUse);

    /// <summary>Whether the role carries something that it takes.</summary>
    public static bool IsOfUse(StorageBoxTemplate box) => box.storageBoxItemValues.Exists(static taken => HasLoose(taken.itemTemplate));

    /// <summary>What is locked stays in the bag.</summary>
    static bool HasLoose(ItemTemplate item) =>
        RoleInventoryManager.GetInstance().GetList(item.itemType).Any(carried => carried.ItemIndex == item.index.Value && !carried.IsLocked);

    static bool IsOf(RoleStorageItemValue entry, int itemIndex, int itemType) => entry.ItemIndex == itemIndex && entry.ItemType == itemType;
}
