using Proto;

namespace Lantern.Protocol;

/// <summary>Forging, repairing, reforging and crafting. Most messages have one code for carried pieces and one for worn ones.</summary>
public static partial class Messages
{
    /// <summary>The piece as it is now.</summary>
    public static readonly Message<Int64Data, ItemData> ForgeState = new(61052);
    public static readonly Message<Int64Data, RoleEquipmentValue> ForgeStateWorn = new(61050);

    /// <summary>With the piece as the player sees it, so that a question that arrives twice is served once.</summary>
    public static readonly Request<ForgeV2> Forge = new(61051), ForgeWorn = new(61049);

    /// <summary>The ids of two pieces, which exchange what they have learned.</summary>
    public static readonly Request<Int64Array2Data> ForgeExpTransfer = new(61043), ForgeExpTransferWorn = new(61046);

    /// <summary>The piece's id, and that of another one like it that is used up, or 0. In gems, or in repair stones.</summary>
    public static readonly Request<Int64Array2Data> Repair = new(61008), RepairWorn = new(61028), StoneRepair = new(61009), StoneRepairWorn = new(61029);

    /// <summary>The piece's id, and how many levels above the safe one it is to have.</summary>
    public static readonly Request<Int64Array2Data> FullRepair = new(61014), FullRepairWorn = new(61030);

    /// <summary>The piece with the roll that waits for it. The server also says so after the other requests.</summary>
    public static readonly Message<Int64Data, EquipmentResetData> Reforge = new(61015), ReforgeWorn = new(61036);

    /// <summary>Paid with stones, and with gems for those that are missing; then with gems alone.</summary>
    public static readonly Request<Int64Data> ReforgeRoll = new(61016), ReforgeRollWorn = new(61037), ReforgeGemRoll = new(61017),
        ReforgeGemRollWorn = new(61038);

    /// <summary>Takes over the roll that waits.</summary>
    public static readonly Request<Int64Data> ReforgeAdoption = new(61018), ReforgeAdoptionWorn = new(61039);
    public static readonly Request<Int64Data> ReforgeBinding = new(61019), ReforgeBindingWorn = new(61040);

    public static readonly Request<RequestCombineItemV3> Craft = new(61053);
}
