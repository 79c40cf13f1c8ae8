namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>Triggers may set off triggers, but no deeper than this.</summary>
    const int DeepestTrigger = 16;

    int depth;

    /// <summary>Uses a skill that a charge or a buff has set off: on the fighter that it names, or on those whom it picks itself.</summary>
    public void TriggerSkillInfo(in TriggerTargets fighters, SkillInfo info, SkillAdvancedDetail? step, int level, int effectStack)
    {
        if (fighters[info.skillUserType] is not { } user || Needs(info.skillTemplate) && user.GetCurrentTarget() is null || depth >= DeepestTrigger)
            return;
        var first = touched.Count;
        AddTriggered(in fighters, user, info.targetType, info.skillTargetDetail, level);
        var end = touched.Count;
        depth++;
        try
        {
            if (first == end || !IsReady(user, info.targetBuffTemplate, info.specialCheckTarget, info.targetBuffTemplateStack) || !PayFor(user, info, level))
                return;
            for (var i = first; i < end; i++)
                if (IsChosen(touched[i], info.targetBuffTemplate, info.specialCheckTarget, info.targetBuffTemplateStack))
                {
                    ShowTrigger(user, touched[i], info.audioClip, info.animationEffect);
                    SkillEffect(
                        user, user.GetPosition(), touched[i], info.skillTemplate, info.level.GetValue(level, SkillTemplate.TopLevel), step, info.isTrigger,
                        effectStack);
                }
        }
        finally
        {
            depth--;
            touched.RemoveRange(first, touched.Count - first);
        }
    }

    /// <summary>Gives a buff that a charge or another buff has set off.</summary>
    public void TriggerBuffInfo(in TriggerTargets fighters, BuffInfo info, int level, SkillAdvancedDetail? step)
    {
        if (fighters[info.skillUserType] is not { } user || depth >= DeepestTrigger)
            return;
        var first = touched.Count;
        AddTriggered(in fighters, user, info.targetType, info.skillTargetDetail, level);
        var end = touched.Count;
        depth++;
        try
        {
            if (first == end || !IsReady(user, info.targetBuffTemplate, info.specialCheckTarget, info.targetBuffTemplateStack) || !Cost(user, info, level))
                return;
            for (var i = first; i < end; i++)
                if (IsChosen(touched[i], info.targetBuffTemplate, info.specialCheckTarget, info.targetBuffTemplateStack))
                {
                    ShowTrigger(user, touched[i], info.audioClip, info.animationEffect);
                    touched[i].GetBuffMod().AddBuff(
                        user, info.buffTemplate, info.level.GetValue(level, SkillTemplate.TopLevel), info.stack.GetValue(level, SkillTemplate.TopLevel),
                        info.during.GetValue(level, SkillTemplate.TopLevel), step);
                }
        }
        finally
        {
            depth--;
            touched.RemoveRange(first, touched.Count - first);
        }
    }

    /// <summary>An area against enemies that costs something isn't wasted while its user fights nobody.</summary>
    static bool Needs(SkillTemplate skill) =>
        skill.aoeEffects is [{ targetInfluenceType: TargetInfluenceType.Enemy }, ..] && skill.costList.Count + skill.costBuffList.Count > 0;

    void AddTriggered(in TriggerTargets fighters, CombatMod user, TargetType targetType, SkillTargetDetail? detail, int level)
    {
        if (targetType != TargetType.ChooseTarget)
        {
            if (fighters[targetType] is { } named)
                touched.Add(named);
        }
        else if (detail is not null)
            AddTouched(user, Pick(user, detail, level, false) ?? (detail.pickTargetType == PickTargetType.Friendly ? user : null), detail, level, touched);
    }

    static bool IsReady(CombatMod user, BuffTemplate? buff, SpecialCheckTarget who, int stack) =>
        buff is null || who != SpecialCheckTarget.Own || user.GetBuffMod().HasBuff(buff, stack);

    static bool IsChosen(CombatMod target, BuffTemplate? buff, SpecialCheckTarget who, int stack) =>
        buff is null || who != SpecialCheckTarget.Target || target.GetBuffMod().HasBuff(buff, stack);

    /// <summary>First the skill's own costs; who can't pay them loses the buffs that live on it. Then those of the trigger.</summary>
    bool PayFor(CombatMod user, SkillInfo info, int level)
    {
        if (Cost(user, info.skillTemplate, info.level.GetValue(level, SkillTemplate.TopLevel), null))
            return Cost(user, info, level);
        foreach (var buff in info.skillTemplate.cantCostRemoveBuffs)
            user.GetBuffMod().RemoveBuff(buff);
        return false;
    }

    static void ShowTrigger(CombatMod user, CombatMod target, string? clip, EffectTemplate? effect)
    {
        PlayOnce(user, clip);
        if (effect is not null)
            user.Fight.Show?.CreateEffect(effect, user.GetPosition(), target.GetPosition() + target.GetHitOffset());
    }
}
