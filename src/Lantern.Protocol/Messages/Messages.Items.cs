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
    public static readonly Message<BagData> Bags = new(60011);
    public static readonly Message<RoleData> WholeRole = new(60015);
    public static readonly Message<Int64Array2Data> ItemRemoved = new(61001);
    public static readonly Message<Int64Data, Int64Data> EquipmentTakenOff = new(61003);
    public static readonly Message<Int64Data, EquipmentResetData> Reforge = new(61015);
    public static readonly Message<Int32Array2Data> StorageCost = new(61020);
    public static readonly Message<Int64Data, EquipmentEnchantData> Enchant = new(61021);
    public static readonly Message<Int64Data, EquipmentEnchantData> EnchantWorn = new(61031);
    public static readonly Message<Int64Data, EquipmentResetData> ReforgeWorn = new(61036);
    public static readonly Message<RoleEquipmentValue> EquipmentUpdated = new(62000);
    public static readonly Message<RoleEquipmentValue> EquipmentAdded = new(62001);
    public static readonly Message<Int32Data, WarehouseData> Warehouse = new(65000);
    public static readonly Message WarehouseChanged = new(65004);
    public static readonly Message<RoleStorageData> StorageBox = new(67000);
}
