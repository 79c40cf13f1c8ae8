namespace Lantern.Game.Equipment;

/// <summary>Where a piece is when its dialog opens. Decides which actions are possible.</summary>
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
