using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>
/// Holds what the role carries: its money, the number of slots, and one list for each type of item. Views and managers bind to them:
/// <code>
/// Text().Shows(bag.roleInventoryData, data => $"{data.Gem:N0}")
/// Scroll(Rows&lt;EncryptionItemData, PotionRow&gt;(112, "…").Shows(bag.GetRoleInventorySuppliesData()))
/// </code>
/// When an item changes, a new record replaces the old one in the list.
/// </summary>
public sealed partial class RoleInventoryManager : Singleton<RoleInventoryManager>, IStartsWithGame
{
    public readonly Watched<RoleInventoryData> roleInventoryData = RoleInGame.Value(new RoleInventoryData());

    /// <summary>The item that the player has locked or unlocked most recently, and the time of the request in seconds of real time.</summary>
    (EncryptionItemData? Item, double At) latestLockRequest;

    readonly WatchedList<EncryptionItemData>[] lists = [.. Enum.GetValues<ItemType>().Select(static _ => RoleInGame.List<EncryptionItemData>())];

    public WatchedList<EncryptionItemData> GetRoleInventoryEquipmentData() => GetList(ItemType.Equipment);

    public WatchedList<EncryptionItemData> GetRoleInventoryItemData() => GetList(ItemType.Item);

    public WatchedList<EncryptionItemData> GetRoleInventorySuppliesData() => GetList(ItemType.Supplies);

    public WatchedList<EncryptionItemData> GetRoleInventorySpecialData() => GetList(ItemType.Special);

    public WatchedList<EncryptionItemData> GetList(ItemType type) => lists[(int)type];

    /// <summary>Returns the number of slots for items of a type. The role can carry more items than that after it has lost a bag.</summary>
    public int GetCapacity(ItemType type) => type switch
    {
        ItemType.Equipment => roleInventoryData.Value.EquipmentSlot,
        ItemType.Item => roleInventoryData.Value.ItemSlot,
        ItemType.Supplies => roleInventoryData.Value.SupplySlot,
        _ => roleInventoryData.Value.SpecialSlot,
    };

    public long GetSpriteStoneNum() => roleInventoryData.Value.SpriteStones;

    public long GetMoney(ObtainType money) => money switch
    {
        ObtainType.SpriteStone => GetSpriteStoneNum(),
        ObtainType.Gem => roleInventoryData.Value.Gem,
        ObtainType.SoulExp => RoleManager.GetInstance().GetCurrentLocalRoleState()?.soulExp.Value ?? 0,
        _ => 0,
    };

    /// <summary>Locks or unlocks an item. A second request would undo the first, so it is ignored until the server should have answered.</summary>
    public void SwitchLock(EncryptionItemData item, bool isWorn)
    {
        var requestTime = App.Current.Clock.RealSeconds;
        if (latestLockRequest.Item == item && requestTime - latestLockRequest.At < TimeToAnswer)
            return;
        latestLockRequest = (item, requestTime);
        if (isWorn)
            Request(Messages.WornEquipmentLock, item.Id);
        else
            Request(Messages.ItemLock, new Int64Array2Data { Values = { item.Id, item.ItemType } });
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.WholeRole, RefreshAll);
        messages.On(Messages.Inventory, RefreshInventoryData);
        messages.On(Messages.CarriedEquipment, items => Refresh(ItemType.Equipment, items));
        messages.On(Messages.CarriedItems, items => Refresh(ItemType.Item, items));
        messages.On(Messages.CarriedSupplies, items => Refresh(ItemType.Supplies, items));
        messages.On(Messages.CarriedSpecials, items => Refresh(ItemType.Special, items));
        messages.On(Messages.ItemAdded, OnInventoryItemAdded);
        messages.On(Messages.ItemUpdated, OnInventoryItemUpdate);
        messages.On(Messages.ItemRemoval, OnInventoryItemRemoved);
        GameManager.GetInstance().AddFixedStepEvent(ShowChanges);
    }

    void RefreshAll(RoleData role)
    {
        if (role.RoleInventoryData is not null)
            RefreshInventoryData(role.RoleInventoryData);
        Refresh(ItemType.Item, role.InventoryItemData);
        Refresh(ItemType.Equipment, role.InventoryEquipmentData);
        Refresh(ItemType.Supplies, role.InventorySuppliesData);
        Refresh(ItemType.Special, role.InventorySpecialData);
    }

    /// <summary>Updates money and slots. Shows the player how the money has changed, if the previous amounts are known and belong to the same role.</summary>
    void RefreshInventoryData(RoleInventoryData data)
    {
        var old = roleInventoryData.Value;
        if (roleInventoryData.IsKnown && old.Id == data.Id)
        {
            ObtainDialog.GetInstance().Create(ObtainType.SpriteStone, data.SpriteStones - old.SpriteStones);
            ObtainDialog.GetInstance().Create(ObtainType.Gem, data.Gem - old.Gem);
        }
        roleInventoryData.Value = data;
    }

    void Refresh(ItemType type, RoleInventoryItemData? items) =>
        GetList(type).Reset(EncryptionUtils.GetInstance().ItemData2Locals(items?.ItemData ?? []));

    /// <summary>Adds an item. If the list already contains it, because the role's whole state has arrived earlier, the item is only updated.</summary>
    void OnInventoryItemAdded(ItemData item)
    {
        if (FindList(item.ItemType) is not { } list)
            return;
        if (FindIndex(list, item.Id) >= 0)
        {
            OnInventoryItemUpdate(item);
            return;
        }
        var added = EncryptionUtils.GetInstance().EncryptionItemData(item);
        list.Add(added);
        AddItemChanged(added, NumberOf(added));
    }

    void OnInventoryItemUpdate(ItemData item)
    {
        if (FindList(item.ItemType) is not { } list || FindIndex(list, item.Id) is not (>= 0 and var index))
            return;
        var (oldItem, newItem) = (list[index], EncryptionUtils.GetInstance().EncryptionItemData(item));
        list[index] = newItem;
        if (NumberOf(newItem) != NumberOf(oldItem))
            AddItemChanged(newItem, NumberOf(newItem) - NumberOf(oldItem));
    }

    /// <summary>Removes an item. The message contains its id and its type.</summary>
    void OnInventoryItemRemoved(Int64Array2Data data)
    {
        if (data.Values is not [var id, var type, ..] || FindList(type) is not { } list || FindIndex(list, id) is not (>= 0 and var index))
            return;
        var removedItem = list[index];
        list.Remove(removedItem);
        AddItemChanged(removedItem, -NumberOf(removedItem));
    }

    WatchedList<EncryptionItemData>? FindList(long type) => type is >= 0 and < 4 ? lists[type] : null;

    static int FindIndex(WatchedList<EncryptionItemData> list, long id)
    {
        for (var index = 0; index < list.Count; index++)
            if (list[index].Id == id)
                return index;
        return -1;
    }

    /// <summary>Returns the number of items in a record. It is always 1 for equipment, where <c>ItemParam</c> has another meaning.</summary>
    internal static int NumberOf(EncryptionItemData item) => item.ItemType == (int)ItemType.Equipment ? 1 : item.ItemParam;
}
