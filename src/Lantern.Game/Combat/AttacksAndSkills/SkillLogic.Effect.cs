/*
 * Carries out a skill on the fighters that it reaches. SkillEffect settles which skill and level
 * really apply, packs them into a SkillUse, collects the targets and calls Affect for each, then
 * shows the effect on the area. Affect can replace the skill once more for a single target before
 * it deals damage, heals, changes buffs, pushes and creates areas. As these steps can start
 * further effects, each running effect borrows its own target list from a pool and gives it back
 * at the end.
 */
using System.Numerics;

namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>Pool of target lists. Effects can set off other effects, and each effect that is running needs its own list.</summary>
    readonly Stack<List<CombatMod>> unusedTargets = [];

    /// <summary>Applies a skill: finds the fighters that it reaches and affects each of them.</summary>
    public void SkillEffect(
        CombatMod user, Vector2 releasePosition, CombatMod? target, SkillTemplate skill, int skillLevel, SkillAdvancedDetail? advanceStep, bool isTrigger,
        int effectStack = 1)
    {
        if (target is null)
            return;
        var special = CheckSpecialSkillEffectDetail(user, target, skill);
        var template = user.CheckStrengthen(special?.skillTemplate ?? skill);
        var skillUse = new SkillUse(user, target, releasePosition, skill, template, LevelOf(special, skillLevel), advanceStep, isTrigger, effectStack);
        var reached = TakeTargets();
        try
        {
            // Without a target detail nobody is reached and Affect never runs, but ShowEffect
            // still does.
            if (template.skillTargetDetail is { } detail)
                AddReached(user, target, detail, skillUse.Level, reached);
            foreach (var fighter in reached)
                Affect(in skillUse, fighter);
            ShowEffect(in skillUse, reached);
        }
        finally
        {
            // Returned even if an effect throws, so the list isn't lost to the pool.
            ReturnTargets(reached);
        }
    }

    /// <summary>Returns the skill that replaces this one because its user or target has a certain buff, or null.</summary>
    public SpecialSkillEffectDetail? CheckSpecialSkillEffectDetail(CombatMod user, CombatMod target, SkillTemplate skill)
    {
        // The first matching entry wins, so the order of the list sets the priority.
        foreach (var detail in skill.specialSkillEffectDetails)
        {
            var carrier = detail.specialCheckTarget == SpecialCheckTarget.Own ? user : target;
            if (carrier.GetBuffMod().HasBuff(detail.targetBuffTemplate, detail.targetBuffTemplateStack.Value))
                return detail;
        }
        return null;
    }

    /// <summary>
    /// A replacement brings its own level only if that is above 0; otherwise the level of the
    /// replaced skill stays.
    /// </summary>
    static int LevelOf(SpecialSkillEffectDetail? special, int level) => special?.skillLevel.Value is > 0 and var own ? own : level;

    void Affect(in SkillUse skillUse, CombatMod target)
    {
        var user = skillUse.User;
        // Checked against the skill before any replacement and with this target's buffs, so two
        // targets of one use can be affected by different skills.
        var special = CheckSpecialSkillEffectDetail(user, target, skillUse.UsedSkill);
        var skill = special?.skillTemplate ?? skillUse.Skill;
        var level = LevelOf(special, skillUse.Level);
        var damage = DealDamage(in skillUse, target, skill, level);
        Heal(in skillUse, target, skill, level);
        AddBuffs(in skillUse, target, skill.targetSkillBuffDetails, level);
        RemoveBuffs(target, skill.targetRemoveBuffs);
        // A skill against enemies pushes only if it did damage. As each hit that lands deals at
        // least 1, a total of 0 means that there were no hits or that all missed. The target
        // detail can't be null here, since targets are only collected if it exists.
        if (damage > 0 || skillUse.Skill.skillTargetDetail!.targetInfluenceType != TargetInfluenceType.Enemy)
            Push(in skillUse, target);
        // Areas come from the skill shared by all targets, but take the level found for this one.
        foreach (var area in skillUse.Skill.aoeEffects)
            CreateArea(in skillUse, target, area, level);
        // Runs once per reached target: with three targets the user gets three chances at each of
        // these buffs, with none no chance.
        AddBuffs(in skillUse, user, skill.ownerSkillBuffDetails, level);
        RemoveBuffs(user, skill.ownerRemoveBuffs);
        if (skillUse.Skill.gfxDetail.effect is { IsAoeEffect: false } effect)
            user.Fight.Show?.CreateEffect(effect, user.GetPosition(), target.GetPosition() + target.GetHitOffset());
    }

    static void AddBuffs(in SkillUse skillUse, CombatMod holder, List<SkillBuffDetail> buffs, int level)
    {
        // Each buff has its own draw, so a skill can add some of its buffs and fail with others.
        foreach (var buff in buffs)
            if (skillUse.User.Fight.Random.Range(0, 100) < buff.buffRate.At(level))
                holder.GetBuffMod().AddBuff(
                    skillUse.User, buff.buffTemplate, buff.buffLevel.At(level),
                    buff.stack.At(level), buff.during.At(level), skillUse.AdvanceStep);
    }

    static void RemoveBuffs(CombatMod holder, List<KeyValue<IntValue, BuffTemplate>> buffs)
    {
        // The key is the chance in percent, the value the buff to remove.
        foreach (var buff in buffs)
            if (holder.Fight.Random.Range(0, 100) < buff.key.Value)
                holder.GetBuffMod().RemoveBuff(buff.value);
    }

    static void ShowEffect(in SkillUse skillUse, List<CombatMod> reached)
    {
        if (skillUse.User.Fight.Show is not { } show)
            return;
        var gfx = skillUse.Skill.gfxDetail;
        // An effect on an area is shown once for all targets; Affect shows other effects for each
        // target.
        if (gfx.effect is { IsAoeEffect: true } effect)
        {
            // The average position of the targets: x values of 2 and 6 give 2 / 2 + 6 / 2 = 4. If
            // nobody was reached, the main target's position is used and the loop, which divides
            // by the count, doesn't run.
            var middle = reached.Count == 0 ? skillUse.MainTarget.GetPosition() : Vector2.Zero;
            foreach (var target in reached)
                middle += target.GetPosition() / reached.Count;
            show.CreateEffect(effect, skillUse.User.GetPosition(), middle);
        }
        PlayOnce(skillUse.User, gfx.effectVoice);
    }

    /// <summary>
    /// Creates a list only if all pooled ones are in use, so the pool grows to the deepest nesting
    /// of effects.
    /// </summary>
    List<CombatMod> TakeTargets() => unusedTargets.TryPop(out var list) ? list : [];

    void ReturnTargets(List<CombatMod> list)
    {
        // Cleared before it goes back, because TakeTargets hands lists out as they are and
        // SkillEffect expects an empty one.
        list.Clear();
        unusedTargets.Push(list);
    }

    /// <summary>One use of a skill: the values that are the same for all its targets.</summary>
    /// <param name="UsedSkill">The skill before any replacement.</param>
    /// <param name="Skill">The skill that takes effect: the used one, or its replacement. Buffs of a single target can replace it for that target.</param>
    readonly record struct SkillUse(
        CombatMod User, CombatMod MainTarget, Vector2 Position, SkillTemplate UsedSkill, SkillTemplate Skill, int Level, SkillAdvancedDetail? AdvanceStep,
        bool IsTrigger, int EffectStack);
}
