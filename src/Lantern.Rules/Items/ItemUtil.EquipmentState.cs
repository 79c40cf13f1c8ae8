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

    /// <summary>A main stat at a forge level, and the part of it that forging has added. Halves are rounded up, but to the even number for a weapon.</summary>
    public (int Value, int Added) GetMainState(int fixedValue, int forgeLevel, bool isWeapon = false)
    {
        var halves = isWeapon ? MidpointRounding.ToEven : MidpointRounding.AwayFromZero;
        return ((int)MathF.Round(GetMainHandsValue(fixedValue, forgeLevel), halves),
            (int)MathF.Round(forgeLevel + addForgeScale[forgeLevel] * fixedValue, halves));
    }

    /// <summary>What one worn piece gives in a fight; a weapon's attack apart. A stat may come several times.</summary>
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
            if (states.FindIndex(state => state.stateType == stateType) is >= 0 and var known)
                states[known] = (stateType, states[known].value + value);
            else
                states.Add((stateType, value));
        return states;
    }
}
