using Lantern.Game.RoleModel;

namespace Lantern.Game.Items;

public sealed partial class ItemUtil
{
    /// <summary>What a piece's main stats are multiplied with, by forge level.</summary>
    public static readonly float[] forgeScale = [1, 1.075f, 1.15f, 1.225f, 1.3f, 1.375f, 1.45f, 1.55f, 1.65f, 1.8f, 2, 2.2f, 2.4f, 2.6f, 2.8f, 3];

    /// <summary>Up to here forging always succeeds, by slot. What lies above counts as forge stars.</summary>
    public static readonly int[] safeForgeLevels = [6, 5, 3, 4, 3, 0, 0, 0, 0, 2, 0, 0, 0];

    const int EnchantSlotSize = 1_000_000;

    /// <summary>The forge level that counts for its stats. Pieces that can't be forged have one of their own.</summary>
    public int GetStateForgeLevel(EquipmentTemplate equipmentTemplate, int itemExtraValue2) =>
        Math.Clamp(equipmentTemplate.defaultForgeLevel.Value > 0 ? equipmentTemplate.defaultForgeLevel.Value : itemExtraValue2, 0, forgeScale.Length - 1);

    /// <summary>One end of a weapon's attack.</summary>
    public float GetMainHandsValue(int fixedValue, int forgeLevel) => forgeLevel + forgeScale[forgeLevel] * fixedValue;

    /// <summary>What one worn piece gives in a fight; a weapon's attack apart. A stat may come several times.</summary>
    public List<(StateType stateType, int value)> GetEquipmentState(EquipmentTemplate equipmentTemplate, EncryptionItemData item)
    {
        var states = new List<(StateType stateType, int value)>();
        var isWeapon = equipmentTemplate.equipmentType == EquipmentType.MainHands;
        var forgeLevel = GetStateForgeLevel(equipmentTemplate, item.ItemExtraValue2);
        var rounding = isWeapon ? MidpointRounding.ToEven : MidpointRounding.AwayFromZero;
        foreach (var main in equipmentTemplate.mainState)
            if (!isWeapon || main.stateType is not (StateType.MinAttack or StateType.MaxAttack))
                states.Add((main.stateType, (int)MathF.Round(GetMainHandsValue(main.fixedValue.Value, forgeLevel), rounding)));
        if (item.IsBroken)
            return states;
        AddFixedSubStates(states, equipmentTemplate, item.ItemParam);
        if (equipmentTemplate.randomStateTemplate is { } random)
            for (var slot = 0; slot < 3; slot++)
                AddRandomSubState(states, random, (item.ItemParam >> 14 - 7 * slot) % 128, (item.ItemParam >> 27 - 3 * slot) % 8);
        return states;
    }

    /// <summary>The enchanted skills of a piece: ten times the skill's number, plus its level; 0 for none.</summary>
    public int[] LongValue2SkillValue(long origin) =>
        [(int)(origin % EnchantSlotSize), (int)(origin / EnchantSlotSize % EnchantSlotSize), (int)(origin / EnchantSlotSize / EnchantSlotSize)];

    public int EnchantedExp2ValueLevel(int enchantedExp) => enchantedExp switch
    {
        < 250 => 0,
        < 500 => 1,
        < 1000 => 2,
        _ => Math.Min(enchantedExp / 1000 + 2, 10),
    };

    /// <summary>The rolls are the digits of one number, high stats rarer than low ones.</summary>
    static void AddFixedSubStates(List<(StateType stateType, int value)> states, EquipmentTemplate equipmentTemplate, long rolls)
    {
        foreach (var sub in equipmentTemplate.subState)
        {
            var most = sub.extraValue.Value;
            var digits = (most + 1L) * (most + 1L);
            var roll = digits < 1 ? 0 : rolls % digits;
            rolls = digits < 1 ? rolls : rolls / digits;
            states.Add((sub.stateType, sub.fixedValue.Value + most - (int)Math.Sqrt(Math.Max(0, roll))));
        }
    }

    static void AddRandomSubState(List<(StateType stateType, int value)> states, RandomStateTemplate random, int kind, int tier)
    {
        var sub = random.randomSubStates.Find(state => (int)state.stateType == kind);
        if (tier < 1 || sub.baseValue.Value + sub.maxValue.Value < 1)
            return;
        var value = sub.baseValue.Value + tier * sub.maxValue.Value / 7;
        if (value < 1)
            return;
        var index = states.FindIndex(state => state.stateType == sub.stateType);
        if (index < 0)
            states.Add((sub.stateType, value));
        else
            states[index] = (sub.stateType, states[index].value + value);
    }
}
