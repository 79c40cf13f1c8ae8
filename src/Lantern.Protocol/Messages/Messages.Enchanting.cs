using Proto;

namespace Lantern.Protocol;

/// <summary>Enchanting. Each message has one code for carried pieces and one for worn ones.</summary>
public static partial class Messages
{
    /// <summary>The piece with the roll that waits for it. The server also says so after the other requests.</summary>
    public static readonly Message<Int64Data, EquipmentEnchantData> Enchant = new(61021), EnchantWorn = new(61031);

    /// <summary>The piece's id and the number of the enchant template.</summary>
    public static readonly Message<Int64Array2Data, EquipmentEnchantData> EnchantRoll = new(61055), EnchantRollWorn = new(61056);

    /// <summary>Takes over the roll that waits.</summary>
    public static readonly Request<Int64Data> EnchantAdoption = new(61023), EnchantAdoptionWorn = new(61033);
    public static readonly Request<Int64Data> EnchantBinding = new(61024), EnchantBindingWorn = new(61034);

    /// <summary>The id of the piece that is used up, then of the one that inherits from it.</summary>
    public static readonly Request<Int64Array2Data> EnchantInheritance = new(61026), EnchantInheritanceWorn = new(61035);
    public static readonly Request<Int64Data> EnchantRemoval = new(61041), EnchantRemovalWorn = new(61042);
}
