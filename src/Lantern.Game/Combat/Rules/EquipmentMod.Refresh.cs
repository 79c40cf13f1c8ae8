/*
 * Rebuilds what a fighter gains from the pieces it wears: RefreshPassiveStates sums the stats,
 * while RefreshChargeSkill gathers charges, skill replacements and pets. Both clear their old
 * results, walk worn and then add what ReachedSetValues finds, so a repeated refresh doesn't count
 * a piece twice. Neither calls the other, so after a change of worn both must run for stats and
 * skills to agree.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.RoleModel;

namespace Lantern.Game.Combat;

public sealed partial class EquipmentMod
{
    /// <summary>From here on, rarities aren't forged.</summary>
    const int ForgedRarities = 6;

    void RefreshPassiveStates()
    {
        Array.Clear(passiveState);
        Span<int> stars = stackalloc int[ForgedRarities];
        foreach (var (template, item) in worn)
        {
            foreach (var (stateType, value) in ItemUtil.GetInstance().GetEquipmentState(template, item))
                Add(stateType, value);
            foreach (var (skill, level) in ItemUtil.GetInstance().GetEnchantedSkills(item.ItemExtraValue3))
                foreach (var passive in skill.passives)
                    Add(passive.key, passive.value.At(level));
            foreach (var (stateType, value) in ItemUtil.GetInstance().GetEnchantStates(template.equipmentType, item.EnchantExp))
                Add(stateType, value);
            // A piece's stars count for its own rarity and for each lower one: with rarity 2 and 3
            // stars, entries 0, 1 and 2 each grow by 3. A rarity of 6 or more fills the six
            // entries and goes no further.
            for (var rarity = 0; rarity < ForgedRarities && rarity <= (int)template.rarity; rarity++)
                stars[rarity] += ForgeStars(template, item);
        }
        foreach (var value in ReachedSetValues())
            foreach (var state in value.stateDetails)
                Add(state.key, state.value.Value);
        for (var rarity = 0; rarity < ForgedRarities; rarity++)
            if (stars[rarity] > 0)
                foreach (var state in ForgeStarManager.GetInstance().GetValue((Rarity)rarity, stars[rarity])?.states ?? [])
                    Add(state.key, state.value.Value);
        // Told last, so that whoever reacts to it finds finished totals.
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
        foreach (var value in ReachedSetValues())
            foreach (var skill in value.skillLevelDetails)
                AddSkill(skill.key, skill.value.Value);
    }

    /// <summary>
    /// Charges pile up, but a replacement for the same skill index overwrites the earlier one. Set
    /// skills are added after those of the pieces, so theirs win.
    /// </summary>
    void AddSkill(SkillTemplate skill, int level)
    {
        charges.Add(skill.chargeDetails, level);
        foreach (var detail in skill.skillStrengthenDetails)
            if (detail.strengthenSkillTemplate is not null)
                replacements[detail.skillTemplate.index.Value] = detail.strengthenSkillTemplate;
    }

    void RefreshPets()
    {
        if (owner.GetCombatModule() is not { } actor)
            return;
        var pets = PetManager.GetInstance();
        pets.ClearTargetPet(actor.GetCombatRoleId());
        foreach (var (template, _) in worn)
            foreach (var pet in template.petModules)
                pets.GetRolePetModule(actor.GetCombatRoleId(), pet).SetOwner(actor);
    }

    /// <summary>What each set gives for as many of its pieces as are worn.</summary>
    List<EquipmentSetValue> ReachedSetValues()
    {
        var sets = worn.SelectMany(piece => piece.Template.equipmentSetTemplates).GroupBy(set => set);
        // Thresholds add up: four worn pieces of a set earn its values for 2 and for 4, not just
        // the highest.
        return [.. sets.SelectMany(set => set.Key.equipmentSetValues.Where(value => value.setsNum <= set.Count()))];
    }

    /// <summary>The levels above the safe one. What the piece itself has reached comes before what all of its kind have.</summary>
    static int ForgeStars(EquipmentTemplate template, EncryptionItemData item)
    {
        // With a safe level of 5, a piece at 8 gives 3, and a piece at 4 whose template starts at
        // 7 gives 2. If neither is above 5, the result is 0.
        var safe = ItemUtil.safeForgeLevels[(int)template.equipmentType];
        return item.ItemExtraValue2 > safe ? item.ItemExtraValue2 - safe : Math.Max(0, template.defaultForgeLevel.Value - safe);
    }

    /// <summary>
    /// Widened to long, so that the sum can't overflow an int before Bounded gets it.
    /// </summary>
    void Add(StateType stateType, int value) =>
        passiveState[(int)stateType] = CombatMod.Bounded((long)passiveState[(int)stateType] + value);
}
