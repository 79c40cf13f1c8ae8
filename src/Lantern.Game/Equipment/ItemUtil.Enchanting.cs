namespace Lantern.Game.Items;

/// <summary>What enchanting gives a piece: skills, and stats that grow with its experience.</summary>
public sealed partial class ItemUtil
{
    const int EnchantSlotSize = 1_000_000;

    /// <summary>The enchanted skills of a piece: ten times the skill's number, plus its level; 0 for none.</summary>
    public int[] LongValue2SkillValue(long origin) =>
        [(int)(origin % EnchantSlotSize), (int)(origin / EnchantSlotSize % EnchantSlotSize), (int)(origin / EnchantSlotSize / EnchantSlotSize)];

    /// <summary>The skills themselves, with their levels.</summary>
    public IEnumerable<(SkillTemplate skill, int level)> GetEnchantedSkills(long enchantValue)
    {
        foreach (var value in LongValue2SkillValue(enchantValue))
            if (value > 0 && ScriptObjectManager.GetInstance().GetSkillTemplate(value / 10) is { } skill)
                yield return (skill, value % 10);
    }

    /// <summary>How many skills a piece can hold, and the highest level that they reach.</summary>
    public static (int Slots, int HighestLevel) GetEnchantSlots(Rarity rarity) => rarity switch
    {
        Rarity.Rare => (1, 1),
        Rarity.SuperRare => (1, 2),
        Rarity.Legend => (1, 4),
        Rarity.Epic => (2, 4),
        Rarity.Ancient => (3, 4),
        _ => (0, 1),
    };

    /// <summary>With the slots that are still empty, which have no skill.</summary>
    public List<(SkillTemplate? skill, int level)> GetEquipmentEnchantedSkills(EquipmentTemplate equipmentTemplate, long enchantValue)
    {
        if (equipmentTemplate.rarity <= Rarity.Normal)
            return [];
        var (slots, highestLevel) = GetEnchantSlots(equipmentTemplate.rarity);
        var empty = slots - LongValue2SkillValue(enchantValue).TakeWhile(static value => value > 0).Count();
        return [.. GetEnchantedSkills(enchantValue), .. Enumerable.Repeat(((SkillTemplate?)null, highestLevel), Math.Max(0, empty))];
    }

    /// <summary>Those that the piece always has come first.</summary>
    public List<(SkillTemplate? skill, int level)> GetEquipmentSkills(EquipmentTemplate equipmentTemplate, long enchantValue) =>
        [.. equipmentTemplate.mobSkillDetails.Select(static detail => (detail.skillTemplate, detail.skillLevel.Value)), .. GetEquipmentEnchantedSkills(equipmentTemplate, enchantValue)];

    public int EnchantedExp2ValueLevel(long enchantedExp) => enchantedExp switch
    {
        < 250 => 0,
        < 500 => 1,
        < 1000 => 2,
        < 8000 => (int)enchantedExp / 1000 + 2,
        _ => 10,
    };

    /// <summary>The stats that the experience of an enchantment gives in each slot.</summary>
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
