namespace Lantern.Rules.Items;

public sealed partial class ItemUtil
{
    /// <summary>Weight of each slot in the power of a piece.</summary>
    public static readonly float[] PowerRate = [10, 5, 1.5f, 2.5f, 1.5f, 1, 1, 1, 1, 1.25f, 7, 1, 1];

    static readonly float[] enchantRarityFactors = [1, 2, 3, 5, 8, 12];

    /// <summary>Returns the power of a piece: a single number for its strength.</summary>
    public float GetAttackPower(EquipmentTemplate equipmentTemplate, int forgeValue, long enchantExp)
    {
        float level = equipmentTemplate.level.Value;
        var rarity = (int)equipmentTemplate.rarity;
        var forge = equipmentTemplate.defaultForgeLevel.Value >= 1 ? equipmentTemplate.defaultForgeLevel.Value : forgeValue;
        return GetEnchantAttackPower(equipmentTemplate, enchantExp)
            + (level / 30 + 1) * (forge / 5f + 1) * PowerRate[(int)equipmentTemplate.equipmentType] * (2 * rarity + 0.5f * level) * (rarity + 1) / 10;
    }

    /// <summary>Returns the part of the power that comes from the enchantment.</summary>
    public float GetEnchantAttackPower(EquipmentTemplate equipmentTemplate, long enchantExp)
    {
        var step = enchantExp switch
        {
            >= 8000 => 7.2f,
            >= 4000 => 4.8f,
            >= 2000 => 3.2f,
            >= 1000 => 2,
            >= 500 => 1.2f,
            _ => 0,
        };
        var rarity = (int)equipmentTemplate.rarity;
        return rarity < enchantRarityFactors.Length ? step * enchantRarityFactors[rarity] * 5 : 0;
    }
}
