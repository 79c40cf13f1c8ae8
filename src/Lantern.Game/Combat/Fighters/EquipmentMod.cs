namespace Lantern.Game.Combat;

/// <summary>
/// The equipment of a hero in a fight: the weapon, and the stats, charges (counters that set off effects), replaced skills and pets that it gives.
/// </summary>
public sealed partial class EquipmentMod
{
    readonly CombatMod owner;
    readonly ChargeTable charges;
    readonly int[] passiveState = new int[CombatMod.StateCount];
    readonly Dictionary<int, SkillTemplate> replacements = [];

    /// <summary>The worn items, one for each slot: the last one if the server sends several.</summary>
    readonly List<(EquipmentTemplate Template, EncryptionItemData Item)> worn = [];
    WeaponState? weaponState;

    internal EquipmentMod(CombatMod owner)
    {
        this.owner = owner;
        charges = new ChargeTable(owner, ChargeOrigin.Equipment);
    }

    /// <summary>Returns the weapon; null before the equipment has been set.</summary>
    public WeaponState? GetWeaponState() => weaponState;

    public int[] GetPassiveState() => passiveState;

    /// <summary>Returns the skill that replaces this one because of the equipment, or the skill itself.</summary>
    public SkillTemplate CheckStrengthen(SkillTemplate skillTemplate) => replacements.GetValueOrDefault(skillTemplate.index.Value, skillTemplate);

    public void OnCombatAction(CombatMod? triggerCombat, ChargeType chargeType, float value) =>
        charges.OnCombatAction(triggerCombat, chargeType, value);

    /// <summary>Sets the equipment. The skills are built again as well, because some need a certain weapon.</summary>
    public void SetEquipmentData(EncryptionRoleEquipmentData equipmentData)
    {
        worn.Clear();
        weaponState = new WeaponState();
        foreach (var value in equipmentData.encryptionRoleEquipmentValues)
            if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(value.encryptionItemData.ItemIndex) is { } template)
                PutOn(template, value.encryptionItemData);
        owner.GetSkillMod().SkillRefresh();
        RefreshPassiveStates();
        RefreshChargeSkill();
    }

    /// <summary>Removes the pets when their hero leaves the fight.</summary>
    internal void Destroy()
    {
        if (owner.GetCombatModule() is { } actor)
            PetManager.GetInstance().ClearTargetPet(actor.GetCombatRoleId());
    }

    void PutOn(EquipmentTemplate template, EncryptionItemData item)
    {
        var index = worn.FindIndex(other => other.Template.equipmentType == template.equipmentType);
        if (index < 0)
            worn.Add((template, item));
        else
            worn[index] = (template, item);
        if (template.equipmentType == EquipmentType.MainHands)
            SetMainHand(template, ItemUtil.GetInstance().GetStateForgeLevel(template, item.ItemExtraValue2));
        if (template.equipmentType == EquipmentType.SubHands)
            weaponState!.subHandsTypes.Add(template.subHandsType);
        if (template.equipmentType is EquipmentType.MainHands or EquipmentType.SubHands)
        {
            weaponState!.weaponDamageScales[(int)DamageElementType.Melee] += template.meleeDamageScale.Value;
            weaponState.weaponDamageScales[(int)DamageElementType.Range] += template.rangeDamageScale.Value;
            weaponState.weaponDamageScales[(int)DamageElementType.Magic] += template.magicDamageScale.Value;
        }
        foreach (var type in template.additionSubHandsTypes)
            if (!weaponState!.subHandsTypes.Contains(type))
                weaponState.subHandsTypes.Add(type);
    }

    void SetMainHand(EquipmentTemplate weapon, int forgeLevel)
    {
        for (var i = 0; i < weaponState!.weaponAttacks.Length; i++)
            weaponState.weaponAttacks[i] = i < weapon.mainState.Count
                ? (int)ItemUtil.GetInstance().GetMainHandsValue(weapon.mainState[i].fixedValue.Value, forgeLevel)
                : 0;
        weaponState.attackSpeed = weapon.mainAttackSpeed.Value;
        weaponState.attackDistance = weapon.attackDistance.Value;
        weaponState.weaponMainElement = weapon.attackDamageElementType;
        weaponState.weaponType = weapon.weaponType;
    }
}
