namespace Lantern.Rules.Items;

/// <summary>The stats of a piece. Fights, texts and dialogs all ask here.</summary>
public sealed partial class ItemUtil
{
    /// <summary>The forge level that counts for its stats. Pieces that can't be forged have one of their own.</summary>
    public int GetStateForgeLevel(EquipmentTemplate equipmentTemplate, int itemExtraValue2) =>
        Math.Clamp(equipmentTemplate.defaultForgeLevel.Value > 0 ? equipmentTemplate.defaultForgeLevel.Value : itemExtraValue2, 0, forgeScale.Length - 1);

    /// <summary>One end of a weapon's attack.</summary>
    public float GetMainHandsValue(int fixedValue, int forgeLevel) => forgeLevel + forgeScale[forgeLevel] * fixedValue;

    /// <summary>The same as dialogs show it.</summary>
    public float GetForgeValue(int value, int forgeLevel) => forgeLevel + MathF.Round(forgeScale[forgeLevel] * value, MidpointRounding.AwayFromZero);

    /// <summary>A main stat at a forge level, and the part of it that forging has added.</summary>
    public (int Value, int Added) GetMainState(int fixedValue, int forgeLevel) => (
        (int)MathF.Round(GetMainHandsValue(fixedValue, forgeLevel), MidpointRounding.AwayFromZero),
        (int)MathF.Round(forgeLevel + addForgeScale[forgeLevel] * fixedValue, MidpointRounding.AwayFromZero));

    /// <summary>What one worn piece gives in a fight; a weapon's attack apart. A stat may come several times.</summary>
    public List<(StateType stateType, int value)> GetEquipmentState(EquipmentTemplate equipmentTemplate, EncryptionItemData item)
    {
        var states = new List<(StateType stateType, int value)>();
        var isWeapon = equipmentTemplate.equipmentType == EquipmentType.MainHands;
        var forgeLevel = GetStateForgeLevel(equipmentTemplate, item.ItemExtraValue2);
        foreach (var main in equipmentTemplate.mainState)
            if (!isWeapon)
                states.Add((main.stateType, GetMainState(main.fixedValue.Value, forgeLevel).Value));
            else if (main.stateType is not (StateType.MinAttack or StateType.MaxAttack))
                states.Add((main.stateType, (int)MathF.Round(GetMainHandsValue(main.fixedValue.Value, forgeLevel))));
        if (item.IsBroken)
            return states;
        var subStates = GetSubStates(equipmentTemplate, item.ItemParam);
        states.AddRange(subStates.Take(equipmentTemplate.subState.Count));
        foreach (var (stateType, value) in subStates.Skip(equipmentTemplate.subState.Count))
            if (states.FindIndex(state => state.stateType == stateType) is >= 0 and var known)
                states[known] = (stateType, states[known].value + value);
            else
                states.Add((stateType, value));
        return states;
    }

    /// <summary>What the rolls of a piece have given: the stats that it always has, in their order, then up to three random ones.</summary>
    public List<(StateType stateType, int value)> GetSubStates(EquipmentTemplate equipmentTemplate, int itemParam)
    {
        var states = new List<(StateType stateType, int value)>();
        AddFixedSubStates(states, equipmentTemplate, itemParam);
        if (equipmentTemplate.randomStateTemplate is { } random)
            for (var slot = 0; slot < 3; slot++)
                AddRandomSubState(states, random, (itemParam >> 14 - 7 * slot) % 128, (itemParam >> 27 - 3 * slot) % 8);
        return states;
    }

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
        if (tier > 0 && sub.baseValue.Value + sub.maxValue.Value > 0 && sub.baseValue.Value + tier * sub.maxValue.Value / 7 is > 0 and var value)
            states.Add((sub.stateType, value));
    }
}
