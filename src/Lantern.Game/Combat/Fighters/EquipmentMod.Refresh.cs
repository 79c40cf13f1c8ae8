/*
 * Recomputes what a hero gains from the pieces in `worn`, starting from nothing on each run, so
 * gains of removed pieces vanish without being subtracted. `SetEquipmentData` fills `worn` first,
 * then runs the stat pass and after it the pass for charges, replacements and pets. Both passes go
 * through the single pieces and then add the set bonuses, which depend on how many pieces are worn
 * together.
 */
namespace Lantern.Game.Combat;

public sealed partial class EquipmentMod
{
    /// <summary>
    /// Refills the same array that `GetPassiveState` hands out, so a caller that keeps it sees the
    /// new sums without fetching it again.
    /// </summary>
    void RefreshPassiveStates()
    {
        Array.Clear(passiveState);
        Span<int> stars = stackalloc int[ForgeStarManager.RarityCount];
        foreach (var (template, item) in worn)
        {
            foreach (var (stateType, value) in ItemUtil.GetInstance().GetEquipmentState(template, item))
                Add(stateType, value);
            foreach (var (skill, level) in ItemUtil.GetInstance().GetEnchantedSkills(item.ItemExtraValue3))
                foreach (var passive in skill.passives)
                    Add(passive.key, passive.value.At(level));
            foreach (var (stateType, value) in ItemUtil.GetInstance().GetEnchantStates(template.equipmentType, item.EnchantExp))
                Add(stateType, value);
            ForgeStarManager.AddStars(template, item, stars);
        }
        foreach (var bonus in ReachedSetBonuses())
            foreach (var state in bonus.stateDetails)
                Add(state.key, state.value.Value);
        // Stars are summed per rarity over all pieces, so this bonus can only be looked up after
        // the loop above.
        for (var rarity = 0; rarity < ForgeStarManager.RarityCount; rarity++)
            if (stars[rarity] > 0)
                foreach (var state in ForgeStarManager.GetInstance().GetValue((Rarity)rarity, stars[rarity])?.states ?? [])
                    Add(state.key, state.value.Value);
        // Must stay last: until here the array holds partial sums.
        owner.OnPassiveStateChanged();
    }

    void RefreshChargeSkill()
    {
        charges.Clear();
        replacements.Clear();
        RefreshPets();
        foreach (var (template, item) in worn)
        {
            foreach (var skill in template.mobSkillDetails)
                AddSkill(skill.skillTemplate, skill.skillLevel.Value);
            foreach (var (skill, level) in ItemUtil.GetInstance().GetEnchantedSkills(item.ItemExtraValue3))
                AddSkill(skill, level);
        }
        foreach (var bonus in ReachedSetBonuses())
            foreach (var skill in bonus.skillLevelDetails)
                AddSkill(skill.key, skill.value.Value);
    }

    /// <summary>
    /// If two skills replace the same one, the later call wins, so set bonuses override single
    /// pieces.
    /// </summary>
    void AddSkill(SkillTemplate skill, int level)
    {
        charges.Add(skill.chargeDetails, level);
        foreach (var detail in skill.skillStrengthenDetails)
            if (detail.strengthenSkillTemplate is not null)
                replacements[detail.skillTemplate.index.Value] = detail.strengthenSkillTemplate;
    }

    /// <summary>Creates the pets that the equipment gives. A hidden hero gets them when it is shown again, a defeated one when it revives.</summary>
    void RefreshPets()
    {
        if (owner.IsDead() || owner.GetCombatModule() is not { IsActive: true } actor)
            return;
        var pets = PetManager.GetInstance();
        pets.ClearTargetPet(actor.GetCombatRoleId());
        foreach (var (template, _) in worn)
            foreach (var pet in template.petModules)
                pets.GetRolePetModule(actor.GetCombatRoleId(), pet).SetOwner(actor);
    }

    /// <summary>Returns the set bonuses for which enough pieces are worn.</summary>
    List<EquipmentSetValue> ReachedSetBonuses()
    {
        // A piece counts once for each set it lists. With 3 pieces worn, a value needing 2 applies
        // and one needing 4 doesn't; with 4 pieces both apply.
        var sets = worn.SelectMany(piece => piece.Template.equipmentSetTemplates).GroupBy(set => set);
        return [.. sets.SelectMany(set => set.Key.equipmentSetValues.Where(value => value.setsNum <= set.Count()))];
    }

    /// <summary>
    /// Adds in 64 bits, so 2147483647 + 1 reaches `Bounded` as 2147483648 instead of wrapping to a
    /// negative number.
    /// </summary>
    void Add(StateType stateType, int value) =>
        passiveState[(int)stateType] = CombatMod.Bounded((long)passiveState[(int)stateType] + value);
}
