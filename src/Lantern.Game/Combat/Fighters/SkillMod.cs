namespace Lantern.Game.Combat;

/// <summary>The skills of one fighter, with their cooldowns, passive stats and charges (counters that set off effects).</summary>
public sealed partial class SkillMod
{
    /// <summary>Seconds between two updates of the cooldowns.</summary>
    const float CooldownInterval = 0.25f;

    /// <summary>While a buff lasts at least this many seconds more, no skill is used just to renew it.</summary>
    const float MinRemainingSeconds = 3;

    readonly CombatMod owner;
    readonly ChargeTable charges;
    List<CombatSkillData> skills = [];
    float secondsSinceCooldownUpdate;

    internal SkillMod(CombatMod owner)
    {
        this.owner = owner;
        charges = new ChargeTable(owner, ChargeOrigin.Skill);
    }

    public List<CombatSkillData> GetCombatSkillData() => skills;

    /// <summary>Sets the skills of a hero: those it has learned and its weapon allows, and those that its jobs share.</summary>
    public void SetCombatSkillState(EncryptionRoleSkillData skillData)
    {
        roleSkills = skillData;
        SkillRefresh();
    }

    /// <summary>Sets the skills of a monster. The list is used as it is, in its order.</summary>
    public void SetCombatSkillState(List<CombatSkillData> combatSkills)
    {
        skills = combatSkills;
        RemoveOtherJobsSkills();
        RefreshPassiveStates();
        RefreshChargeSkill();
    }

    /// <summary>Sets all cooldowns to their values at the start of a fight.</summary>
    public void RefreshAllSkillCoolDown()
    {
        foreach (var skill in skills)
            skill.skillCoolDownCounter = StartingCooldown(owner.CheckStrengthen(skill.skillTemplate), skill.skillLevel);
    }

    /// <summary>Returns the first skill that can be used now, with its target, or null.</summary>
    public CombatSkillData? GetUseAbleSkill(out CombatMod? target)
    {
        foreach (var skill in skills)
        {
            if (skill.skillTemplate.skillUseType != SkillUseType.Release || skill.skillCoolDownCounter > 0)
                continue;
            var template = owner.CheckStrengthen(skill.skillTemplate);
            if (IsSkillBuffActive(template))
                continue;
            target = SkillLogic.GetInstance().GetTargetCombat(owner, template, skill.skillLevel, skill.AdvanceStep);
            if (target is not null)
                return skill;
        }
        target = null;
        return null;
    }

    /// <summary>Returns whether the skill would only renew buffs that still last for some time.</summary>
    public bool IsSkillBuffActive(SkillTemplate skill)
    {
        if (skill.skillDamageDetails.Count + skill.skillHealDetails.Count + skill.aoeEffects.Count > 0 || !AllStillLast(skill.ownerSkillBuffDetails))
            return false;
        return skill.skillTargetDetail?.pickTargetType switch
        {
            PickTargetType.Enemy or PickTargetType.AOEPosition => false,
            PickTargetType.Own or PickTargetType.Friendly => AllStillLast(skill.targetSkillBuffDetails),
            _ => true,
        };
    }

    public void OnCombatAction(CombatMod? triggerCombat, ChargeType chargeType, float value) =>
        charges.OnCombatAction(triggerCombat, chargeType, value);

    public void OnFixedStep(float delta)
    {
        if (skills.Count == 0 || owner.GetCombatModule() is not { IsActive: true })
            return;
        secondsSinceCooldownUpdate += delta;
        if (secondsSinceCooldownUpdate <= CooldownInterval)
            return;
        secondsSinceCooldownUpdate -= CooldownInterval;
        foreach (var skill in skills)
            if (skill.skillCoolDownCounter > 0 && skill.skillTemplate.skillUseType == SkillUseType.Release)
                skill.skillCoolDownCounter -= CooldownInterval;
    }

    bool AllStillLast(List<SkillBuffDetail> buffs)
    {
        foreach (var buff in buffs)
            if (owner.GetBuffMod().GetBuffLeftDuring(buff.buffTemplate) < MinRemainingSeconds)
                return false;
        return true;
    }
}
