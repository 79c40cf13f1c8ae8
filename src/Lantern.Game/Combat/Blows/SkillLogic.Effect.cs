/*
 * Carries out a skill on the fighters it reaches. SkillEffect settles the replacement,
 * strengthened form and level once, keeps them in a Release, and collects the targets in a pooled
 * list. Affect then handles each target in a fixed order: damage, heals, buffs, push and areas,
 * then the user's own buffs. ShowEffect comes last and adds what is shown or heard once per
 * release. Visuals and sounds go through the fight's Show, and are left out when it is null.
 */
using System.Numerics;

namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>Pool of target lists. Effects can set off other effects, and each effect that is running needs its own list.</summary>
    readonly Stack<List<CombatMod>> unusedTargets = [];

    /// <summary>Applies a skill: finds the fighters that it reaches and affects each of them.</summary>
    public void SkillEffect(
        CombatMod user, Vector2 releasePosition, CombatMod? target, SkillTemplate skill, int skillLevel, SkillAdvancedDetail? step, bool isTrigger,
        int effectStack = 1)
    {
        if (target is null)
            return;
        var special = CheckSpecialSkillEffectDetail(user, target, skill);
        // A replacement is strengthened too, so the replacement has to be looked up first.
        var template = user.CheckStrengthen(special?.skillTemplate ?? skill);
        var release = new Release(user, target, releasePosition, skill, template, LevelOf(special, skillLevel), step, isTrigger, effectStack);
        var reached = TakeTargets();
        try
        {
            // Without a target detail nobody is affected, but ShowEffect still runs.
            if (template.skillTargetDetail is { } detail)
                AddReached(user, target, detail, release.Level, reached);
            foreach (var each in reached)
                Affect(in release, each);
            ShowEffect(in release, reached);
        }
        finally
        {
            // Runs after an exception too, so the list returns to the pool empty.
            GiveBack(reached);
        }
    }

    /// <summary>Returns the skill that replaces this one because its user or target has a certain buff, or null.</summary>
    public SpecialSkillEffectDetail? CheckSpecialSkillEffectDetail(CombatMod user, CombatMod target, SkillTemplate skill)
    {
        // The first match wins, so the order of the details is their priority.
        foreach (var detail in skill.specialSkillEffectDetails)
        {
            var carrier = detail.specialCheckTarget == SpecialCheckTarget.Own ? user : target;
            if (carrier.GetBuffMod().HasBuff(detail.targetBuffTemplate, detail.targetBuffTemplateStack.Value))
                return detail;
        }
        return null;
    }

    /// <summary>
    /// A replacement without a level above 0 keeps the given one: with level 4, a special level of
    /// 0 gives 4 and one of 7 gives 7.
    /// </summary>
    static int LevelOf(SpecialSkillEffectDetail? special, int level) => special?.skillLevel.Value is > 0 and var own ? own : level;

    void Affect(in Release release, CombatMod target)
    {
        var user = release.User;
        // Checked again for each target, against the skill as it was used, because other targets
        // may carry other buffs than the main one. Without a match, the skill chosen for the main
        // target applies.
        var special = CheckSpecialSkillEffectDetail(user, target, release.UsedSkill);
        var skill = special?.skillTemplate ?? release.Skill;
        var level = LevelOf(special, release.Level);
        var damage = Damage(in release, target, skill, level);
        Heal(in release, target, skill, level);
        AddBuffs(in release, target, skill.targetSkillBuffDetails, level);
        RemoveBuffs(target, skill.targetRemoveBuffs);
        // An enemy that was only missed stays where it is. The target detail can't be null here,
        // since SkillEffect collects targets only if there is one.
        if (damage > 0 || release.Skill.skillTargetDetail!.targetInfluenceType != TargetInfluenceType.Enemy)
            Push(in release, target);
        // Areas come from the skill of the release, even if this target has its own replacement.
        // They are created per target: two areas and three targets make six calls.
        foreach (var area in release.Skill.aoeEffects)
            CreateArea(in release, target, area, level);
        // This also runs once per target, so a skill that reaches three fighters rolls three times
        // for the user's buffs, and one that reaches nobody gives none.
        AddBuffs(in release, user, skill.ownerSkillBuffDetails, level);
        RemoveBuffs(user, skill.ownerRemoveBuffs);
        if (release.Skill.gfxDetail.effect is { IsAoeEffect: false } effect)
            user.Fight.Show?.CreateEffect(effect, user.GetPosition(), target.GetPosition() + target.GetHitOffset());
    }

    static void AddBuffs(in Release release, CombatMod holder, List<SkillBuffDetail> buffs, int level)
    {
        // Each buff has its own roll against a rate in percent, so one skill can add several buffs
        // or none.
        foreach (var buff in buffs)
            if (release.User.Fight.Random.Range(0, 100) < buff.buffRate.At(level))
                holder.GetBuffMod().AddBuff(
                    release.User, buff.buffTemplate, buff.buffLevel.At(level),
                    buff.stack.At(level), buff.during.At(level), release.Step);
    }

    static void RemoveBuffs(CombatMod holder, List<KeyValue<IntValue, BuffTemplate>> buffs)
    {
        // The key is the chance in percent and the value is the buff to remove.
        foreach (var buff in buffs)
            if (holder.Fight.Random.Range(0, 100) < buff.key.Value)
                holder.GetBuffMod().RemoveBuff(buff.value);
    }

    static void ShowEffect(in Release release, List<CombatMod> reached)
    {
        if (release.User.Fight.Show is not { } show)
            return;
        var gfx = release.Skill.gfxDetail;
        if (gfx.effect is { IsAoeEffect: true } effect)
        {
            // The effect appears at the average position of the targets, or at the main target if
            // nobody was reached. Targets at (0, 0) and (4, 2) give (2, 1).
            var middle = reached.Count == 0 ? release.Primary.GetPosition() : Vector2.Zero;
            foreach (var target in reached)
                middle += target.GetPosition() / reached.Count;
            show.CreateEffect(effect, release.User.GetPosition(), middle);
        }
        PlayOnce(release.User, gfx.effectVoice);
    }

    List<CombatMod> TakeTargets() => unusedTargets.TryPop(out var list) ? list : [];

    void GiveBack(List<CombatMod> list)
    {
        // Cleared before it goes back, because TakeTargets hands lists out as they are and expects
        // them empty.
        list.Clear();
        unusedTargets.Push(list);
    }

    /// <summary>One use of a skill: the values that are the same for all its targets.</summary>
    /// <param name="UsedSkill">The skill that was used.</param>
    /// <param name="Skill">The skill that takes effect: the one that was used, or its replacement.</param>
    readonly record struct Release(
        CombatMod User, CombatMod Primary, Vector2 Position, SkillTemplate UsedSkill, SkillTemplate Skill, int Level, SkillAdvancedDetail? Step,
        bool IsTrigger, int EffectStack);
}
