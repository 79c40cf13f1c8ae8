namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>Maximum depth of triggers that set off other triggers.</summary>
    const int MaxTriggerDepth = 16;

    int triggerDepth;

    /// <summary>Uses a skill that a charge or buff has set off, on the targets that <paramref name="info"/> defines.</summary>
    public void TriggerSkillInfo(in TriggerTargets fighters, SkillInfo info, SkillAdvancedDetail? advanceStep, int level, int effectStack) =>
        Trigger(in fighters, info, advanceStep, level, effectStack);

    /// <summary>Gives a buff that a charge or another buff has set off.</summary>
    public void TriggerBuffInfo(in TriggerTargets fighters, BuffInfo info, int level, SkillAdvancedDetail? advanceStep) =>
        Trigger(in fighters, info, advanceStep, level, 1);

    void Trigger(in TriggerTargets fighters, TriggeredInfo info, SkillAdvancedDetail? advanceStep, int level, int effectStack)
    {
        if (fighters[info.skillUserType] is not { } user || triggerDepth >= MaxTriggerDepth || IsWasted(user, info))
            return;
        var targets = TakeTargets();
        triggerDepth++;
        try
        {
            AddTriggerTargets(in fighters, user, info, level, targets);
            if (targets.Count == 0 || !Meets(info, SpecialCheckTarget.Own, user) || !PayFor(user, info, level))
                return;
            foreach (var target in targets)
                if (Meets(info, SpecialCheckTarget.Target, target))
                    Trigger(user, target, info, advanceStep, level, effectStack);
        }
        finally
        {
            triggerDepth--;
            ReturnTargets(targets);
        }
    }

    void Trigger(CombatMod user, CombatMod target, TriggeredInfo info, SkillAdvancedDetail? advanceStep, int level, int effectStack)
    {
        PlayOnce(user, info.audioClip);
        if (info.animationEffect is { } effect)
            user.Fight.Show?.CreateEffect(effect, user.GetPosition(), target.GetPosition() + target.GetHitOffset());
        var effectLevel = info.level.At(level);
        if (info is SkillInfo skill)
            SkillEffect(user, user.GetPosition(), target, skill.skillTemplate, effectLevel, advanceStep, skill.isTrigger, effectStack);
        else if (info is BuffInfo buff)
            target.GetBuffMod().AddBuff(user, buff.buffTemplate, effectLevel, buff.stack.At(level), buff.during.At(level), advanceStep);
    }

    /// <summary>Returns whether the user would pay for an area against opponents without having a target.</summary>
    static bool IsWasted(CombatMod user, TriggeredInfo info) =>
        info is SkillInfo { skillTemplate: { aoeEffects: [{ targetInfluenceType: TargetInfluenceType.Enemy }, ..] } skill }
        && skill.costList.Count + skill.costBuffList.Count > 0 && user.GetCurrentTarget() is null;

    void AddTriggerTargets(in TriggerTargets fighters, CombatMod user, TriggeredInfo info, int level, List<CombatMod> targets)
    {
        if (info.targetType != TargetType.ChooseTarget)
        {
            if (fighters[info.targetType] is { } target)
                targets.Add(target);
            return;
        }
        if (info.skillTargetDetail is not { } detail)
            return;
        var centre = FindTarget(user, detail, level, createsArea: false);
        // If no friendly fighter is found, the user is the target.
        if (centre is null && detail.pickTargetType == PickTargetType.Friendly)
            centre = user;
        AddReached(user, centre, detail, level, targets);
    }

    /// <summary>Returns whether a fighter has the buff that the effect requires of it; true if it requires none.</summary>
    /// <param name="who">Whether the fighter is the user of the effect (Own) or a target.</param>
    static bool Meets(TriggeredInfo info, SpecialCheckTarget who, CombatMod fighter) =>
        info.targetBuffTemplate is null || info.specialCheckTarget != who
        || fighter.GetBuffMod().HasBuff(info.targetBuffTemplate, info.targetBuffTemplateStack);

    /// <summary>Pays the skill's own cost, then that of the trigger. If the user can't pay the skill, it loses the buffs that depend on it.</summary>
    bool PayFor(CombatMod user, TriggeredInfo info, int level)
    {
        if (info is SkillInfo { skillTemplate: var skill } && !Cost(user, skill, info.level.At(level), null))
        {
            foreach (var buff in skill.cantCostRemoveBuffs)
                user.GetBuffMod().RemoveBuff(buff);
            return false;
        }
        return Pay(user, info.costList, info.costBuffList, level, null);
    }
}
