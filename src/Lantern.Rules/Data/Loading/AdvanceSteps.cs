namespace Lantern.Rules.Data.Loading;

/// <summary>
/// Creates the advance steps that all job skills share. Each step raises the attack and every fifth one shortens the cooldown; steps of
/// passive skills add health instead. Steps written in the data files are added on top, from their own number on.
/// </summary>
static class AdvanceSteps
{
    const int Count = 20;

    public static void Complete(SkillTemplate skill)
    {
        var written = skill.skillAdvancedDetails;
        skill.skillAdvancedDetails = new(Count);
        for (var number = 1; number <= Count; number++)
        {
            var step = Plain(skill, number);
            foreach (var extra in written)
                if (extra.fromStep.Value <= number)
                    Add(step, extra);
            skill.skillAdvancedDetails.Add(step);
        }
    }

    static SkillAdvancedDetail Plain(SkillTemplate skill, int number)
    {
        var step = new SkillAdvancedDetail { fromStep = number };
        if (skill.skillUseType == SkillUseType.Passive)
        {
            step.stateAdditions.Add(new() { key = StateType.MaxHp, value = 20 * number });
            return step;
        }
        step.releaseSkillIncrease.Add(new() { key = ReleaseSkillIncreaseType.AttackScale, value = 0.04f * number });
        if (skill.skillUseType == SkillUseType.Release && number >= 5)
            step.releaseSkillIncrease.Add(new() { key = ReleaseSkillIncreaseType.CooldownScale, value = -0.05f * (number / 5) });
        return step;
    }

    static void Add(SkillAdvancedDetail step, SkillAdvancedDetail extra)
    {
        step.releaseSkillIncrease.AddRange(extra.releaseSkillIncrease);
        step.stateAdditions.AddRange(extra.stateAdditions);
        step.strengthenSkillTemplate = extra.strengthenSkillTemplate ?? step.strengthenSkillTemplate;
    }
}
