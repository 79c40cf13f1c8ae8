using Proto;

namespace Lantern.Protocol;

/// <summary>Items that a role carries, wears or stores.</summary>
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

    /// <summary>Contains the item's id and type. The client sends it to sell or dismantle the item, the server to report that the item is gone.</summary>
    public static readonly Message<Int64Array2Data, Int64Array2Data> ItemRemoval = new(61001);

    /// <summary>Puts on a piece. Contains it as the client knows it.</summary>
    public static readonly Request<ItemData> EquipmentWear = new(61002);

    /// <summary>Takes off a piece. The server sends the same message to report that a piece is no longer worn.</summary>
    public static readonly Message<Int64Data, Int64Data> EquipmentTakenOff = new(61003);
    public static readonly Request<Int64Data> BagWear = new(61006);

    /// <summary>Takes off a worn bag.</summary>
    public static readonly Request<Int64Data> BagRemoval = new(61007);

    /// <summary>Contains the item's id and type. Locks the item, or unlocks it if it is locked.</summary>
    public static readonly Request<Int64Array2Data> ItemLock = new(61011);
    public static readonly Request<Int64Data> WornEquipmentLock = new(61012);

    /// <summary>Reports that stored items were used up. Contains the index of the item, its type and the number.</summary>
    public static readonly Message<Int32Array2Data> StorageCost = new(61020);

    /// <summary>Identifies the stats of a piece and binds it to the role.</summary>
    public static readonly Request<Int64Data> EquipmentIdentification = new(61047);

    /// <summary>Undoes the identification and the binding, so that the piece can be traded.</summary>
    public static readonly Request<Int64Data> EquipmentSealing = new(61048);

    /// <summary>Turns a piece into another kind of equipment. Contains the id of the piece, and the index of the new kind.</summary>
    public static readonly Request<IntArrayData> EquipmentTransfer = new(61054);
    public static readonly Message<RoleEquipmentValue> EquipmentUpdated = new(62000);
    public static readonly Message<RoleEquipmentValue> EquipmentAdded = new(62001);
    public static readonly Question<Int32Data, WarehouseData> Warehouse = new(65000);

    /// <summary>Buys another slot.</summary>
    public static readonly Message WarehouseSlot = new(65001);
    public static readonly Request<WarehousePutItem> WarehousePut = new(65002);
    public static readonly Request<Int64Data> WarehouseTake = new(65003);
    public static readonly Message WarehouseChanged = new(65004);
    public static readonly Question<RoleStorageData> StorageBox = new(67000);

    /// <summary>Moves all items that a storage box accepts into the box. Contains the index of the box.</summary>
    public static readonly Request<Int32Data> StorageFill = new(67002);

    /// <summary>Uses up one stored item of each given kind. Contains the indexes of the items.</summary>
    public static readonly Request<Int32Array2Data> StorageUse = new(67003);

    /// <summary>Contains the id of the stored stack and the number of items to take out.</summary>
    public static readonly Request<Int64Array2Data> StorageTake = new(67004);
}
