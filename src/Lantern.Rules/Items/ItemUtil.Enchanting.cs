using Proto;

namespace Lantern.Rules.Items;

/// <summary>Enchanting. It gives a piece skills, and stats that grow with its enchantment experience.</summary>
public sealed partial class ItemUtil
{
    const int EnchantSlotFactor = 1_000_000;

    /// <summary>Maximum enchantment experience that a piece takes over from another one.</summary>
    public const int MaxInheritedExp = 8000;

    /// <summary>Unpacks the enchanted skills of a piece. Each value is ten times the skill's index plus its level; 0 = no skill.</summary>
    public int[] LongValue2SkillValue(long origin) =>
        [(int)(origin % EnchantSlotFactor), (int)(origin / EnchantSlotFactor % EnchantSlotFactor), (int)(origin / EnchantSlotFactor / EnchantSlotFactor)];

    /// <summary>Returns the enchanted skills of a piece with their levels.</summary>
    public IEnumerable<(SkillTemplate skill, int level)> GetEnchantedSkills(long enchantValue)
    {
        foreach (var value in LongValue2SkillValue(enchantValue))
            if (value > 0 && ScriptObjectManager.GetInstance().GetSkillTemplate(value / 10) is { } skill)
                yield return (skill, value % 10);
    }

    /// <summary>Returns the number of skills that a piece can hold, and their highest level.</summary>
    public static (int Slots, int HighestLevel) GetEnchantSlots(Rarity rarity) => rarity switch
    {
        Rarity.Rare => (1, 1),
        Rarity.SuperRare => (1, 2),
        Rarity.Legend => (1, 4),
        Rarity.Epic => (2, 4),
        Rarity.Ancient => (3, 4),
        _ => (0, 1),
    };

    /// <summary>Packs enchanted skills into one number. The opposite of <see cref="LongValue2SkillValue"/>.</summary>
    public static long PackSkills(IEnumerable<int> values) => values.Reverse().Aggregate(0L, static (packed, value) => packed * EnchantSlotFactor + value);

    public static bool CanEnchant(EquipmentTemplate equipmentTemplate, int itemParam, bool isBroken) =>
        itemParam >= 0 && !isBroken && GetEnchantSlots(equipmentTemplate.rarity).Slots > 0;

    /// <summary>
    /// Returns how many enchanting items one roll uses up: four times as many if the piece can still be traded. 0 = the piece can't be
    /// enchanted.
    /// </summary>
    public static int GetEnchantCost(EquipmentTemplate equipmentTemplate, bool isBinding) =>
        GetEnchantSlots(equipmentTemplate.rarity).Slots * (isBinding || equipmentTemplate.cantTrade ? 1 : 4);

    /// <summary>Returns the enchantment experience that one roll adds. Pieces that can still be traded gain none.</summary>
    public static int GetEnchantGain(EnchantTemplate enchantTemplate, EquipmentTemplate equipmentTemplate, bool isBinding) =>
        isBinding || equipmentTemplate.cantTrade ? enchantTemplate.enchantExpModify.Value * GetEnchantSlots(equipmentTemplate.rarity).Slots : 0;

    /// <summary>Returns the price in gems for taking over the enchantment of another piece.</summary>
    public long GetInheritCost(long enchantExp, long enchantValue) => Math.Min(enchantExp, MaxInheritedExp)
        + LongValue2SkillValue(enchantValue).TakeWhile(static value => value > 0).Sum(static value => (long)Math.Pow(10, value % 10 - 1));

    /// <summary>Returns whether the first piece can take over the enchantment of the second one, which is used up.</summary>
    public static bool CanInherit(EquipmentTemplate equipmentTemplate, ItemData item, EquipmentTemplate from, ItemData material) =>
        material is { IsBroken: false, IsLocked: false, IsBinding: true } && material.Id != item.Id && from.equipmentType == equipmentTemplate.equipmentType
        && (material.EnchantExp != 0 || material.ItemExtraValue3 != 0 && from.rarity <= equipmentTemplate.rarity);

    /// <summary>Returns the skills that a roll can give: those for all pieces, then those for the slot.</summary>
    public static IEnumerable<EnchantItem> GetEnchantItems(EnchantTemplate enchantTemplate, EquipmentType slot) =>
        enchantTemplate.commonEnchantItems.Concat(enchantTemplate.enchantTypeItemValues.Find(value => value.equipmentType == slot)?.enchantItems ?? []);

    /// <summary>Returns the levels that a rolled skill can have, with their weights.</summary>
    public static List<(int Level, int Weight)> GetEnchantLevels(EnchantTemplate enchantTemplate, Rarity rarity) =>
        [.. enchantTemplate.levelWeights.Take(GetEnchantSlots(rarity).HighestLevel).Select(static (weight, index) => (index + 1, weight.Value))];

    public static bool SuitsSlot(EnchantTemplate enchantTemplate, EquipmentType slot) =>
        enchantTemplate.exclusiveEquipmentTypes.Count == 0 || enchantTemplate.exclusiveEquipmentTypes.Contains(slot);

    /// <summary>Returns the enchanted skills, followed by an entry without a skill for each empty slot.</summary>
    public List<(SkillTemplate? skill, int level)> GetEquipmentEnchantedSkills(EquipmentTemplate equipmentTemplate, long enchantValue)
    {
        if (equipmentTemplate.rarity <= Rarity.Normal)
            return [];
        var (slots, highestLevel) = GetEnchantSlots(equipmentTemplate.rarity);
        var empty = slots - LongValue2SkillValue(enchantValue).TakeWhile(static value => value > 0).Count();
        return [.. GetEnchantedSkills(enchantValue), .. Enumerable.Repeat(((SkillTemplate?)null, highestLevel), Math.Max(0, empty))];
    }

    /// <summary>Returns the skills that all pieces of the kind have, followed by the enchanted ones.</summary>
    public List<(SkillTemplate? skill, int level)> GetEquipmentSkills(EquipmentTemplate equipmentTemplate, long enchantValue) =>
        [.. equipmentTemplate.mobSkillDetails.Select(static detail => (detail.skillTemplate, detail.skillLevel.Value)),
            .. GetEquipmentEnchantedSkills(equipmentTemplate, enchantValue)];

    /// <summary>Returns the level, from 0 to 10, that determines the stats from enchantment experience.</summary>
    public int EnchantedExp2ValueLevel(long enchantedExp) => enchantedExp switch
    {
        < 250 => 0,
        < 500 => 1,
        < 1000 => 2,
        < 8000 => (int)enchantedExp / 1000 + 2,
        _ => 10,
    };

    /// <summary>Returns the stats that enchantment experience gives a piece in the slot.</summary>
    public IEnumerable<(StateType stateType, int value)> GetEnchantStates(EquipmentType slot, long enchantExp)
    {
        var level = EnchantedExp2ValueLevel(enchantExp);
        if (level > 0 && EnchantedState(slot) is { } stateType)
            yield return (stateType, slot == EquipmentType.Belt ? level * 100 : level);
        if (slot == EquipmentType.Gloves && level >= 5)
            yield return (StateType.BlockStrength, level / 5);
        var step = enchantExp switch { >= 8000 => 3, >= 4000 => 2, >= 2000 => 1, >= 1000 => 0, _ => -1 };
        if (slot is EquipmentType.Pet or EquipmentType.Amulet)
            step++;
        if (step > 0)
            yield return (StateType.PVEDamagePercent, step);
    }

    static StateType? EnchantedState(EquipmentType slot) => slot switch
    {
        EquipmentType.MainHands => StateType.IgnoreDamageReduce,
        EquipmentType.SubHands => StateType.IgnoreBlocking,
        EquipmentType.Hat => StateType.Critical,
        EquipmentType.Armor => StateType.DamageReducePercent,
        EquipmentType.Boots => StateType.Dodge,
        EquipmentType.Necklace => StateType.HitRate,
        EquipmentType.Ring => StateType.DamageIncrease,
        EquipmentType.Cloak => StateType.CriticalResist,
        EquipmentType.Belt => StateType.MaxHp,
        EquipmentType.Gloves => StateType.Block,
        EquipmentType.Earring => StateType.MaxHPPercent,
        _ => null,
    };
}
