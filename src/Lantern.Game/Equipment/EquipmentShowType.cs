namespace Lantern.Game.Equipment;

/// <summary>Where a piece is looked at, which decides what can be done with it.</summary>
public enum EquipmentShowType
{
    InEquipSlot,
    InInventorySlot,
    InWarehouseSlot,
    ShowStateOnly,
    OthersEquipment,

    /// <summary>A piece as such, which nobody owns.</summary>
    ShowEquipmentTemplate,
    Exchange,
    Warehouse,

    /// <summary>To be chosen.</summary>
    Confirm,
}
