namespace Lantern.Game.Combat;

/// <summary>What a hero wears, as far as it counts in a fight: weapon, stats, charges, other skills in place of its own, pets.</summary>
public sealed partial class EquipmentMod
{
    readonly CombatMod owner;
    readonly ChargeTable charges;
    readonly int[] passiveState = new int[CombatMod.StateCount];
    readonly Dictionary<int, SkillTemplate> replacements = [];

    /// <summary>One piece a slot. Of several the last one counts.</summary>
    readonly List<(EquipmentTemplate Template, EncryptionItemData Item)> worn = [];
    WeaponState? weaponState;

    internal EquipmentMod(CombatMod owner)
    {
        this.owner = owner;
        charges = new ChargeTable(owner, ChargeOrigin.Equipment);
    }

    /// <summary>None before the hero has been given its equipment.</summary>
    public WeaponState? GetWeaponState() => weaponState;

    public int[] GetPassiveState() => passiveState;

    /// <summary>The skill that acts in place of this one.</summary>
    public SkillTemplate CheckStrengthen(SkillTemplate skillTemplate) => replacements.GetValueOrDefault(skillTemplate.index.Value, skillTemplate);

    public void OnCombatAction(CombatMod? triggerCombat, ChargeType chargeType, float value) =>
        charges.OnCombatAction(triggerCombat, chargeType, value);

    /// <summary>Takes what the hero wears now. Its skills are built anew, since some need a certain weapon.</summary>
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

    /// <summary>Its hero has left the fight: the pets leave with it.</summary>
    internal void Destroy()
    {
        if (owner.GetCombatModule() is { } actor)
            PetManager.GetInstance().ClearTargetPet(actor.GetCombatRoleId());
    }

    void PutOn(EquipmentTemplate template, EncryptionItemData item)
    {
        var slot = worn.FindIndex(other => other.Template.equipmentType == template.equipmentType);
        if (slot < 0)
            worn.Add((template, item));
        else
            worn[slot] = (template, item);
        if (template.equipmentType == EquipmentType.MainHands)
            Arm(template, ItemUtil.GetInstance().GetStateForgeLevel(template, item.ItemExtraValue2));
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

    void Arm(EquipmentTemplate weapon, int forgeLevel)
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
