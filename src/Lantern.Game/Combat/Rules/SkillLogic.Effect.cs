/*
 * Carries out one release of a skill. SkillEffect settles which skill and level really act,
 * gathers those reached at the end of touched, runs Affect on each of them and lets ShowEffect
 * play what is shown once per release. Affect checks again for each target whether another skill
 * takes over, then deals damage, heals, changes buffs, pushes and leaves areas. Since a release
 * may start another one inside it, touched works as a stack, on which each release owns only its
 * own stretch.
 */
using System.Numerics;

namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>Whom the skills that take effect right now reach. One may set off another, which adds its own behind.</summary>
    readonly List<CombatMod> touched = [];

    /// <summary>One release of a skill: finds whom it reaches and does to each what it does.</summary>
    public void SkillEffect(
        CombatMod user, Vector2 releasePosition, CombatMod? target, SkillTemplate skill, int skillLevel, SkillAdvancedDetail? step, bool isTrigger,
        int effectStack = 1)
    {
        if (target is null)
            return;
        var special = CheckSpecialSkillEffectDetail(user, target, skill);
        var template = user.CheckStrengthen(special?.skillTemplate ?? skill);
        var release = new Release(user, target, releasePosition, skill, template, LevelOf(special, skillLevel), step, isTrigger, effectStack);
        // This release owns the entries from first up to end. If two are already listed and it
        // reaches three, it owns 2, 3 and 4. Nested releases add behind end and remove their own
        // entries again, so these indexes stay valid.
        var first = touched.Count;
        if (template.skillTargetDetail is { } detail)
            AddTouched(user, target, detail, release.Level, touched);
        var end = touched.Count;
        try
        {
            // Goes by index because a nested release changes the list during the loop, which would
            // make a foreach throw.
            for (var i = first; i < end; i++)
                Affect(in release, touched[i]);
            ShowEffect(in release, first, end);
        }
        finally
        {
            // Also runs when an effect throws, so that an outer release never finds foreign
            // entries behind its own.
            touched.RemoveRange(first, touched.Count - first);
        }
    }

    /// <summary>Another skill acts in place of this one when its user or its target carries a certain buff.</summary>
    public SpecialSkillEffectDetail? CheckSpecialSkillEffectDetail(CombatMod user, CombatMod target, SkillTemplate skill)
    {
        // The first detail that fits wins, so their order in the list is their priority.
        foreach (var detail in skill.specialSkillEffectDetails)
            if (Carries(user, target, detail.specialCheckTarget, detail.targetBuffTemplate, detail.targetBuffTemplateStack.Value))
                return detail;
        return null;
    }

    static bool Carries(CombatMod user, CombatMod target, SpecialCheckTarget who, BuffTemplate buff, int stack) =>
        (who == SpecialCheckTarget.Own ? user : target).GetBuffMod().HasBuff(buff, stack);

    /// <summary>
    /// A level of its own counts only above 0: with 3 the special skill acts at 3, with 0 it takes
    /// over the level passed in.
    /// </summary>
    static int LevelOf(SpecialSkillEffectDetail? special, int level) => special?.skillLevel.Value is > 0 and var own ? own : level;

    void Affect(in Release release, CombatMod target)
    {
        var user = release.User;
        var special = CheckSpecialSkillEffectDetail(user, target, release.Learned);
        var skill = special?.skillTemplate ?? release.Skill;
        var level = LevelOf(special, release.Level);
        var damage = Damage(in release, target, skill, level);
        Heal(in release, target, skill, level);
        AddBuffs(in release, target, skill.targetSkillBuffDetails, level);
        RemoveBuffs(target, skill.targetRemoveBuffs);
        // Against enemies a push needs damage; with other targets it comes regardless. The detail
        // can't be null here, because touched is filled only for a skill that has one.
        if (damage > 0 || release.Skill.skillTargetDetail!.targetInfluenceType != TargetInfluenceType.Enemy)
            Push(in release, target);
        foreach (var area in release.Skill.aoeEffects)
            LeaveArea(in release, target, area, level);
        // The user's own buffs are rolled once for each target reached: three targets mean three
        // rolls, and none means no roll at all.
        AddBuffs(in release, user, skill.ownerSkillBuffDetails, level);
        RemoveBuffs(user, skill.ownerRemoveBuffs);
        if (release.Skill.gfxDetail.effect is { IsAoeEffect: false } effect)
            user.Fight.Show?.CreateEffect(effect, user.GetPosition(), target.GetPosition() + target.GetHitOffset());
    }

    static void AddBuffs(in Release release, CombatMod holder, List<SkillBuffDetail> buffs, int level)
    {
        // Each buff has its own roll, so one release may give several of them or none.
        foreach (var buff in buffs)
            if (release.User.Fight.Random.Range(0, 100) < buff.buffRate.GetValue(level, SkillTemplate.TopLevel))
                holder.GetBuffMod().AddBuff(
                    release.User, buff.buffTemplate, buff.buffLevel.GetValue(level, SkillTemplate.TopLevel),
                    buff.stack.GetValue(level, SkillTemplate.TopLevel), buff.during.GetValue(level, SkillTemplate.TopLevel), release.Step);
    }

    static void RemoveBuffs(CombatMod holder, List<KeyValue<IntValue, BuffTemplate>> buffs)
    {
        foreach (var buff in buffs)
            if (holder.Fight.Random.Range(0, 100) < buff.key.Value)
                holder.GetBuffMod().RemoveBuff(buff.value);
    }

    void ShowEffect(in Release release, int first, int end)
    {
        if (release.User.Fight.Show is not { } show)
            return;
        var look = release.Skill.gfxDetail;
        if (look.effect is { IsAoeEffect: true } effect)
        {
            var middle = Vector2.Zero;
            // Adds up to the mean position: targets at (0, 0) and (4, 2) give (2, 1). With nobody
            // reached the loop doesn't run, so nothing is divided by zero, and the effect appears
            // at the primary target instead.
            for (var i = first; i < end; i++)
                middle += touched[i].GetPosition() / (end - first);
            show.CreateEffect(effect, release.User.GetPosition(), first < end ? middle : release.Primary.GetPosition());
        }
        PlayOnce(release.User, look.effectVoice);
    }

    /// <summary>What holds for all whom one release reaches.</summary>
    readonly record struct Release(
        CombatMod User, CombatMod Primary, Vector2 Position, SkillTemplate Learned, SkillTemplate Skill, int Level, SkillAdvancedDetail? Step, bool IsTrigger,
        int EffectStack);
}
