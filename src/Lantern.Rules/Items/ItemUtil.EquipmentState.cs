namespace Lantern.Rules.Items;

/// <summary>The stats of a piece, for fights, texts and dialogs.</summary>
public sealed partial class ItemUtil
{
    /// <summary>Returns the forge level that determines the stats. Pieces that can't be forged have a fixed level.</summary>
    public int GetStateForgeLevel(EquipmentTemplate equipmentTemplate, int itemExtraValue2) =>
        Math.Clamp(equipmentTemplate.defaultForgeLevel.Value > 0 ? equipmentTemplate.defaultForgeLevel.Value : itemExtraValue2, 0, forgeScale.Length - 1);

    /// <summary>Returns a main stat at a forge level, unrounded.</summary>
    public float GetMainHandsValue(int fixedValue, int forgeLevel) => forgeLevel + forgeScale[forgeLevel] * fixedValue;

    /// <summary>Returns the minimum or maximum attack of a weapon as dialogs show it.</summary>
    public float GetForgeValue(int value, int forgeLevel) => forgeLevel + MathF.Round(forgeScale[forgeLevel] * value, MidpointRounding.AwayFromZero);

    /// <summary>
    /// Returns a main stat at a forge level, and the part that forging added. Halves are rounded up, for weapons to the nearest even number.
    /// </summary>
    public (int Value, int Added) GetMainState(int fixedValue, int forgeLevel, bool isWeapon = false)
    {
        var rounding = isWeapon ? MidpointRounding.ToEven : MidpointRounding.AwayFromZero;
        return ((int)MathF.Round(GetMainHandsValue(fixedValue, forgeLevel), rounding),
            (int)MathF.Round(forgeLevel + addForgeScale[forgeLevel] * fixedValue, rounding));
    }

    /// <summary>Returns the stats that a worn piece gives in a fight, without the attack of a weapon. A stat can occur several times.</summary>
    public List<(StateType stateType, int value)> GetEquipmentState(EquipmentTemplate equipmentTemplate, EncryptionItemData item)
    {
        var states = new List<(StateType stateType, int value)>();
        var isWeapon = equipmentTemplate.equipmentType == EquipmentType.MainHands;
        var forgeLevel = GetStateForgeLevel(equipmentTemplate, item.ItemExtraValue2);
        foreach (var main in equipmentTemplate.mainState)
            if (!isWeapon || main.stateType is not (StateType.MinAttack or StateType.MaxAttack))
                states.Add((main.stateType, GetMainState(main.fixedValue.Value, forgeLevel, isWeapon).Value));
        if (item.IsBroken)
            return states;
        var subStates = GetSubStates(equipmentTemplate, item.ItemParam);
        states.AddRange(subStates.Take(equipmentTemplate.subState.Count));
        foreach (var (stateType, value) in subStates.Skip(equipmentTemplate.subState.Count))
            if (states.FindIndex(state => state.stateType == stateType) is >= 0 and var index)
                states[index] = (stateType, states[index].value + value);
            else
                states.Add((stateType, value));
        return states;
    }
}
