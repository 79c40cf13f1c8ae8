namespace Lantern.Rules.Data.Loading;

/// <summary>
/// Creates the advance steps of job skills. Each step gives a higher attack than the previous one, and every fifth step a shorter cooldown; steps
/// of skills that deal no damage give health instead of attack. An entry in the data files adds its effects to all steps from its "from" number on.
/// </summary>
static class AdvanceSteps
{
    const int StepCount = 20;

    public static void Complete(SkillTemplate skill)
    {
        var writtenSteps = skill.skillAdvancedDetails;
        var dealsDamage = DealsDamage(skill, []);
        skill.skillAdvancedDetails = new(StepCount);
        for (var number = 1; number <= StepCount; number++)
        {
            var step = CreateStandardStep(skill, number, dealsDamage);
            foreach (var extra in writtenSteps)
                if (extra.fromStep.Value <= number)
                    Add(step, extra);
            skill.skillAdvancedDetails.Add(step);
        }
    }

    static SkillAdvancedDetail CreateStandardStep(SkillTemplate skill, int number, bool dealsDamage)
    {
        var step = new SkillAdvancedDetail { fromStep = number };
        if (dealsDamage)
            step.releaseSkillIncrease.Add(new() { key = ReleaseSkillIncreaseType.AttackScale, value = 0.04f * number });
        else
            step.stateAdditions.Add(new() { key = StateType.MaxHp, value = 20 * number });
        if (skill.skillUseType == SkillUseType.Release && number >= 5)
            step.releaseSkillIncrease.Add(new() { key = ReleaseSkillIncreaseType.CooldownScale, value = -0.05f * (number / 5) });
        return step;
    }

    /// <summary>Returns whether the skill, or anything that it triggers, deals damage. The attack bonus of a step has no effect on heals.</summary>
    /// <param name="visited">Skills and buffs that have been checked already, because they can trigger each other.</param>
    static bool DealsDamage(SkillTemplate skill, HashSet<DataAsset> visited) => visited.Add(skill) && (skill.skillDamageDetails.Count > 0
        || skill.aoeEffects.Exists(area => area.triggerSkillInfos.Exists(info => DealsDamage(info.skillTemplate, visited)))
        || skill.chargeDetails.Exists(charge => AnyDealsDamage(charge.skillInfos, charge.buffInfos, visited))
        || skill.targetSkillBuffDetails.Exists(buff => DealsDamage(buff.buffTemplate, visited)));

    static bool DealsDamage(BuffTemplate buff, HashSet<DataAsset> visited) => visited.Add(buff)
        && (buff.chargeDetails.Exists(charge => AnyDealsDamage(charge.skillInfos, charge.buffInfos, visited))
            || buff.buffStackEventDetails.Exists(change => AnyDealsDamage(change.skillInfos, change.buffInfos, visited)));

    static bool AnyDealsDamage(List<SkillInfo> skills, List<BuffInfo> buffs, HashSet<DataAsset> visited) =>
        skills.Exists(info => DealsDamage(info.skillTemplate, visited)) || buffs.Exists(info => DealsDamage(info.buffTemplate, visited));

    static void Add(SkillAdvancedDetail step, SkillAdvancedDetail extra)
    {
        step.releaseSkillIncrease.AddRange(extra.releaseSkillIncrease);
        step.stateAdditions.AddRange(extra.stateAdditions);
        step.strengthenSkillTemplate = extra.strengthenSkillTemplate ?? step.strengthenSkillTemplate;
    }
}
