using Proto;

namespace Lantern.Protocol;

/// <summary>Enchanting. Each message has one code for carried equipment and one for worn equipment.</summary>
public static partial class Messages
{
    /// <summary>
    /// Requests a piece and the skills of its last roll, which the player can still reject. Rolls nothing itself. The server also answers
    /// EnchantAdoption and EnchantBinding with this message.
    /// </summary>
    public static readonly Question<Int64Data, EquipmentEnchantData> Enchant = new(61021), EnchantWorn = new(61031);

    /// <summary>Rolls new skills. Contains the id of the piece and the index of the enchant template.</summary>
    public static readonly Message<Int64Array2Data, EquipmentEnchantData> EnchantRoll = new(61055), EnchantRollWorn = new(61056);

    /// <summary>Accepts the newly rolled skills.</summary>
    public static readonly Request<Int64Data> EnchantAdoption = new(61023), EnchantAdoptionWorn = new(61033);

    /// <summary>Binds the piece to the role, so that it can't be traded any more.</summary>
    public static readonly Request<Int64Data> EnchantBinding = new(61024), EnchantBindingWorn = new(61034);

    /// <summary>Contains the id of the piece that is used up, then that of the piece that takes over its enchantment.</summary>
    public static readonly Request<Int64Array2Data> EnchantInheritance = new(61026), EnchantInheritanceWorn = new(61035);

    /// <summary>Removes the skills and the experience that enchanting has given the piece.</summary>
    public static readonly Request<Int64Data> EnchantRemoval = new(61041), EnchantRemovalWorn = new(61042);
}
