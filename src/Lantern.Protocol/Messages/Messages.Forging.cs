using Proto;

namespace Lantern.Protocol;

/// <summary>Forging, repairing, reforging and crafting. Most messages have one code for carried equipment and one for worn equipment.</summary>
public static partial class Messages
{
    /// <summary>Requests the current state of a piece.</summary>
    public static readonly Message<Int64Data, ItemData> ForgeState = new(61052);
    public static readonly Message<Int64Data, RoleEquipmentValue> ForgeStateWorn = new(61050);

    /// <summary>Forges a piece. Contains it as the client knows it, so that the server can ignore a request that arrives twice.</summary>
    public static readonly Request<ForgeV2> Forge = new(61051), ForgeWorn = new(61049);

    /// <summary>Contains the ids of two pieces that exchange their forge experience.</summary>
    public static readonly Request<Int64Array2Data> ForgeExpTransfer = new(61043), ForgeExpTransferWorn = new(61046);

    /// <summary>
    /// Contains the id of the piece, and that of another piece of the same kind to use up, or 0. Repair is paid in gems, StoneRepair in repair
    /// stones.
    /// </summary>
    public static readonly Request<Int64Array2Data> Repair = new(61008), RepairWorn = new(61028), StoneRepair = new(61009), StoneRepairWorn = new(61029);

    /// <summary>Contains the id of the piece, and the number of forge levels to restore above the safe level, up to which forging never fails.</summary>
    public static readonly Request<Int64Array2Data> FullRepair = new(61014), FullRepairWorn = new(61030);

    /// <summary>
    /// Requests a piece and the stats of its last roll, which the player can still reject. Rolls nothing itself. The server also answers the
    /// other reforging requests with this message.
    /// </summary>
    public static readonly Message<Int64Data, EquipmentResetData> Reforge = new(61015), ReforgeWorn = new(61036);

    /// <summary>Rolls new stats. ReforgeRoll is paid in reforge stones, and in gems for missing stones. ReforgeGemRoll is paid in gems only.</summary>
    public static readonly Request<Int64Data> ReforgeRoll = new(61016), ReforgeRollWorn = new(61037), ReforgeGemRoll = new(61017),
        ReforgeGemRollWorn = new(61038);

    /// <summary>Accepts the newly rolled stats.</summary>
    public static readonly Request<Int64Data> ReforgeAdoption = new(61018), ReforgeAdoptionWorn = new(61039);

    /// <summary>Binds the piece to the role, so that it can't be traded any more.</summary>
    public static readonly Request<Int64Data> ReforgeBinding = new(61019), ReforgeBindingWorn = new(61040);

    public static readonly Request<RequestCombineItemV3> Craft = new(61053);
}
