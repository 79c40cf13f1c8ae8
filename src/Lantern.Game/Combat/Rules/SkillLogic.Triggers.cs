namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>Triggers may set off triggers, but no deeper than this.</summary>
    const int DeepestTrigger = 16;

    int depth;

    /// <summary>Uses a skill that a charge or a buff has set off: on the fighter that it names, or on those whom it picks itself.</summary>
    public void TriggerSkillInfo(in TriggerTargets fighters, SkillInfo info, SkillAdvancedDetail? step, int level, int effectStack)
    {
        if (fighters[info.skillUserType] is not { } user || IsWasted(user, info.skillTemplate) || depth >= DeepestTrigger)
            return;
        var condition = new Condition(info.specialCheckTarget, info.targetBuffTemplate, info.targetBuffTemplateStack);
        var targets = TakeTargets();
        depth++;
        try
        {
            AddTriggered(in fighters, user, info.targetType, info.skillTargetDetail, level, targets);
            if (targets.Count == 0 || !condition.Lets(user) || !PayFor(user, info, level))
                return;
            foreach (var target in targets)
            {
                if (!condition.Chooses(target))
                    continue;
                ShowTrigger(user, target, info.audioClip, info.animationEffect);
                var skillLevel = info.level.At(level);
                SkillEffect(user, user.GetPosition(), target, info.skillTemplate, skillLevel, step, info.isTrigger, effectStack);
            }
        }
        finally
        {
            depth--;
            GiveBack(targets);
        }
    }

    /// <summary>Gives a buff that a charge or another buff has set off.</summary>
    public void TriggerBuffInfo(in TriggerTargets fighters, BuffInfo info, int level, SkillAdvancedDetail? step)
    {
        if (fighters[info.skillUserType] is not { } user || depth >= DeepestTrigger)
            return;
        var condition = new Condition(info.specialCheckTarget, info.targetBuffTemplate, info.targetBuffTemplateStack);
        var targets = TakeTargets();
        depth++;
        try
        {
            AddTriggered(in fighters, user, info.targetType, info.skillTargetDetail, level, targets);
            if (targets.Count == 0 || !condition.Lets(user) || !Cost(user, info, level))
                return;
            foreach (var target in targets)
            {
                if (!condition.Chooses(target))
                    continue;
                ShowTrigger(user, target, info.audioClip, info.animationEffect);
                target.GetBuffMod().AddBuff(
                    user, info.buffTemplate, info.level.At(level), info.stack.At(level),
                    info.during.At(level), step);
            }
        }
        finally
        {
            depth--;
            GiveBack(targets);
        }
    }

    /// <summary>An area against enemies that costs something waits until its user fights someone.</summary>
    static bool IsWasted(CombatMod user, SkillTemplate skill) => skill.aoeEffects is [{ targetInfluenceType: TargetInfluenceType.Enemy }, ..]
        && skill.costList.Count + skill.costBuffList.Count > 0 && user.GetCurrentTarget() is null;

    void AddTriggered(
        in TriggerTargets fighters, CombatMod user, TargetType targetType, SkillTargetDetail? detail, int level, List<CombatMod> targets)
    {
        if (targetType != TargetType.ChooseTarget)
        {
            if (fighters[targetType] is { } named)
                targets.Add(named);
            return;
        }
        if (detail is null)
            return;
        var centre = Pick(user, detail, level, leavesArea: false);
        // Who looks for a friend and finds none is his own.
        if (centre is null && detail.pickTargetType == PickTargetType.Friendly)
            centre = user;
        AddTouched(user, centre, detail, level, targets);
    }

    /// <summary>First the skill's own costs; who can't pay them loses the buffs that live on it. Then those of the trigger.</summary>
    bool PayFor(CombatMod user, SkillInfo info, int level)
    {
        if (Cost(user, info.skillTemplate, info.level.At(level), null))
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

    /// <summary>A buff that the user must carry, or that makes out the targets.</summary>
    readonly record struct Condition(SpecialCheckTarget Who, BuffTemplate? Buff, int Stack)
    {
        public bool Lets(CombatMod user) => Buff is null || Who != SpecialCheckTarget.Own || user.GetBuffMod().HasBuff(Buff, Stack);

        public bool Chooses(CombatMod target) => Buff is null || Who != SpecialCheckTarget.Target || target.GetBuffMod().HasBuff(Buff, Stack);
    }
}
