namespace Lantern.Game.Combat;

/// <summary>Runs the effects that a charge or the stacks of a buff set off. The chance of each effect or group is drawn right before it.</summary>
readonly struct TriggeredEffects(TriggerTargets targets, SkillAdvancedDetail? advanceStep, int level, int effectStack)
{
    readonly TriggerTargets targets = targets;

    static RandomSource Random => CombatManager.GetInstance().Random;

    public void Run(List<SkillInfo> skills, List<BuffInfo> buffs)
    {
        foreach (var skill in skills)
            if (Random.Range(0, 100) < skill.effectChance.At(level))
                Trigger(skill);
        foreach (var buff in buffs)
            if (Random.Range(0, 100) < buff.effectChance.At(level))
                Trigger(buff);
    }

    public void Remove(List<RemoveBuffInfo> removals)
    {
        foreach (var removal in removals)
            if (Succeeds(removal.effectChance))
                targets[removal.targetType]?.GetBuffMod().RemoveBuff(removal.buffTemplate);
    }

    public void Dispel(List<DispelBuffDetail> dispels)
    {
        foreach (var dispel in dispels)
            if (Random.Range(0, 100) < dispel.effectChance && targets[dispel.targetType] is { } target)
            {
                target.GetBuffMod().RemoveDeBuff(dispel.debuffNumbers);
                target.GetBuffMod().RemoveBuff(dispel.buffNumbers);
            }
    }

    /// <summary>Runs at most one skill and one buff of the group.</summary>
    public void RunGroup(EffectGroupDetail group, bool withBuffs)
    {
        if (group.effectGroup.effectChance.Value < Random.Value)
            return;
        if (Random.Range(0, group.effectCount) is var drawnSkill && drawnSkill < group.skillInfos.Count)
            Trigger(group.skillInfos[drawnSkill]);
        if (withBuffs && Random.Range(0, group.effectCount) is var drawnBuff && drawnBuff < group.buffInfos.Count)
            Trigger(group.buffInfos[drawnBuff]);
    }

    /// <summary>Draws whether an effect happens. A chance of 1 always succeeds.</summary>
    public static bool Succeeds(float chance) => Random.Value is var draw && (draw < chance || chance >= 1);

    void Trigger(SkillInfo skill) => SkillLogic.GetInstance().TriggerSkillInfo(targets, skill, advanceStep, level, effectStack);

    void Trigger(BuffInfo buff) => SkillLogic.GetInstance().TriggerBuffInfo(targets, buff, level, advanceStep);
}
