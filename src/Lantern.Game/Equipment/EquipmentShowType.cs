namespace Lantern.Game.Equipment;

/// <summary>Where a piece is, or why it is shown. Decides which actions the dialog offers.</summary>
public enum EquipmentShowType
{
    InEquipSlot,
    InInventorySlot,
    InWarehouseSlot,
    ShowStateOnly,
    OthersEquipment,

    /// <summary>A kind of piece instead of a particular one.</summary>
    ShowEquipmentTemplate,
    Exchange,
    Warehouse,

    /// <summary>A piece that the player is asked to choose.</summary>
    Confirm,
}
