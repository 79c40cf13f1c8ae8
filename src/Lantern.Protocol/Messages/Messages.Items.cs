using Proto;

namespace Lantern.Protocol;

/// <summary>What a role carries, wears and stores.</summary>
public static partial class Messages
{
    public static readonly Message<RoleInventoryData> Inventory = new(60001);
    public static readonly Message<RoleInventoryItemData> CarriedItems = new(60002);
    public static readonly Message<RoleInventoryItemData> CarriedEquipment = new(60003);
    public static readonly Message<ItemData> ItemAdded = new(60004);
    public static readonly Message<ItemData> ItemUpdated = new(60005);
    public static readonly Message<RoleEquipmentData> WornEquipment = new(60006);
    public static readonly Message<RoleInventoryItemData> CarriedSupplies = new(60007);
    public static readonly Message<RoleInventoryItemData> CarriedSpecials = new(60010);
    public static readonly Question<BagData> Bags = new(60011);
    public static readonly Message<RoleData> WholeRole = new(60015);
    public static readonly Request<Int64Data> ItemUse = new(61000);

    /// <summary>The item's id and its type: the client sells or dismantles it, the server says that it is gone.</summary>
    public static readonly Message<Int64Array2Data, Int64Array2Data> ItemRemoval = new(61001);

    /// <summary>The piece as the client knows it.</summary>
    public static readonly Request<ItemData> EquipmentWear = new(61002);
    public static readonly Message<Int64Data, Int64Data> EquipmentTakenOff = new(61003);
    public static readonly Request<Int64Data> BagWear = new(61006);
    public static readonly Request<Int64Data> BagRemoval = new(61007);

    /// <summary>The item's id and its type: locked it becomes free, free it becomes locked.</summary>
    public static readonly Request<Int64Array2Data> ItemLock = new(61011);
    public static readonly Request<Int64Data> WornEquipmentLock = new(61012);
    public static readonly Message<Int32Array2Data> StorageCost = new(61020);

    /// <summary>Finds out what a piece can do, and binds it.</summary>
    public static readonly Request<Int64Data> EquipmentIdentification = new(61047);

    /// <summary>Undoes both, so that it can be traded.</summary>
    public static readonly Request<Int64Data> EquipmentSealing = new(61048);

    /// <summary>The piece's id, and the number of what it turns into.</summary>
    public static readonly Request<IntArrayData> EquipmentTransfer = new(61054);
    public static readonly Message<RoleEquipmentValue> EquipmentUpdated = new(62000);
    public static readonly Message<RoleEquipmentValue> EquipmentAdded = new(62001);
    public static readonly Question<Int32Data, WarehouseData> Warehouse = new(65000);
    public static readonly Message WarehouseSlot = new(65001);
    public static readonly Request<WarehousePutItem> WarehousePut = new(65002);
    public static readonly Request<Int64Data> WarehouseTake = new(65003);
    public static readonly Message WarehouseChanged = new(65004);
    public static readonly Question<RoleStorageData> StorageBox = new(67000);

    /// <summary>All that fits into the box of that number.</summary>
    public static readonly Request<Int32Data> StorageFill = new(67002);

    /// <summary>One of each item, by their numbers.</summary>
    public static readonly Request<Int32Array2Data> StorageUse = new(67003);

    /// <summary>The id of what is stored, and how many.</summary>
    public static readonly Request<Int64Array2Data> StorageTake = new(67004);
}
