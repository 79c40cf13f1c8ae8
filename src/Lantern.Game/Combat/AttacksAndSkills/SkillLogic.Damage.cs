/*
 * Calculates the hits and heals of a skill on one target and passes them to CombatLogic, which
 * applies them. DealDamage draws up the odds once, lets AddHits append the hits of each damage
 * part, and returns the calculated total. Heal does the same with AddHeals for the healing parts.
 * Both collect their results in lists that belong to the SkillLogic object, so the order of
 * filling, handing over and emptying these lists matters.
 */
using System.Runtime.InteropServices;

namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>
    /// Holds the hits of one skill on one target. Each DealDamage with damage parts clears it
    /// first, so nothing in it can be relied on after the call.
    /// </summary>
    readonly List<HitEntry> hits = [];

    /// <summary>Used like a stack: calculating a heal can set off another healing skill, which adds its own heals at the end and removes them again.</summary>
    readonly List<HealDetail> heals = [];

    /// <summary>Calculates and applies all hits of a skill on one target. Returns their total damage.</summary>
    long DealDamage(in SkillUse skillUse, CombatMod target, SkillTemplate skill, int level)
    {
        if (skill.skillDamageDetails.Count == 0)
            return 0;
        // If the skill is aimed at its user, each target's own dodge and block count.
        var odds = new Odds(CombatLogic.GetInstance(), skillUse.User, target, skillUse.MainTarget == skillUse.User ? target : skillUse.MainTarget);
        hits.Clear();
        foreach (var detail in skill.skillDamageDetails)
            AddHits(in skillUse, in odds, target, skill.index.Value, detail, level);
        // Added up before the hits are applied, so that reactions to them can't change the total.
        // It is the calculated damage, even if the target dies before the last hit.
        var damage = 0L;
        foreach (var hit in hits)
            damage += hit.Damage;
        CombatLogic.GetInstance().GetDamage(skillUse.User, target, CollectionsMarshal.AsSpan(hits), skill.gfxDetail);
        return damage;
    }

    void AddHits(in SkillUse skillUse, in Odds odds, CombatMod target, int skillIndex, SkillDamageDetail detail, int level)
    {
        var (user, advanceStep, random) = (skillUse.User, skillUse.AdvanceStep, skillUse.User.Fight.Random);
        // A scale of 150 with a step value of 0.2 gives 1.5 * 1.2 = 1.8.
        var attackScale = detail.attackScale.At(level) / 100f * (1 + IncreaseOf(advanceStep, ReleaseSkillIncreaseType.AttackScale));
        var skillAttack = detail.skillAttack.At(level) + IncreaseOf(advanceStep, ReleaseSkillIncreaseType.Attack);
        skillAttack *= 1 + user.GetCombatState(StateType.Intelligence) / 20f;
        var damageScale = detail.damageScale.At(level) / 100f * (1 + IncreaseOf(advanceStep, ReleaseSkillIncreaseType.DamageScale));
        var fixedDamage = detail.fixedDamage.At(level) + (int)IncreaseOf(advanceStep, ReleaseSkillIncreaseType.FixedDamage);
        var fixedAttack = detail.skillFixedAttack.At(level);
        var (min, max) = user.GetAttack(detail.damageElementType);
        // The extra attack is drawn once per damage part, so all hits of the part share it.
        var maxAttack = max + ExtraAttack(user, detail, level);
        var minAttack = min + odds.Accuracy * (maxAttack - min);
        // Unlike in a normal attack, negative defence isn't raised to 0. A defence of -24 adds 2
        // to the critical chance here and 12 to the attack below.
        var criticalChance = odds.CriticalChance(odds.Defence);
        var flatDamage = user.GetCombatState(StateType.Damage) - Math.Max(0, target.GetCombatState(StateType.DamageReduce));
        // Without a trigger, hits that land still deal damage but set off no thorns and no charges
        // for hits.
        var triggerType = skillUse.IsTrigger ? DamageTriggerType.SkillAttack : DamageTriggerType.NoTrigger;
        // Only whole extra hits count: a step value of 1.9 adds 1. If the sum is 0 or less, this
        // part adds no hits.
        var times = detail.damageTimes.At(level) + (int)IncreaseOf(advanceStep, ReleaseSkillIncreaseType.DamageTimes);
        for (; times > 0; times--)
        {
            if (!detail.imperative && odds.HitChance <= random.Value)
            {
                // A miss stays in the list with 0 damage so that it is shown. Its trigger type
                // makes it count as a hit, so thorns answer it even if the skill is used without a
                // trigger.
                hits.Add(CombatLogic.CreateHit(target, skillIndex, DamageType.Miss, 0, DamageTriggerType.Miss));
                continue;
            }
            var isBlocked = detail.damageElementType != DamageElementType.Magic && odds.BlockChance >= random.Value;
            // The part of the scale above 1 multiplies the maximum attack, only the rest the
            // random draw. With a maximum of 100 and a draw of 80, a scale of 1.5 gives 0.5 * 100
            // + 80 = 130, and a scale of 0.5 gives 40.
            var attack = Math.Max(0, attackScale - 1) * maxAttack + Math.Min(1, attackScale) * random.Range(minAttack, maxAttack);
            attack = Math.Max(user.GetCombatState(StateType.Penetrate), skillAttack + attack - odds.Defence / 2 + fixedAttack);
            var isCritical = !detail.disableCritical && criticalChance > random.Range(0, 100);
            // A hit can be both blocked and critical. Both factors then apply, but TypeOf reports
            // it as blocked.
            var factor = damageScale * (isBlocked ? odds.BlockFactor : 1) * (isCritical ? odds.CriticalFactor : 1);
            // Fixed damage skips block, critical and damage scale; flat damage also skips increase
            // and reduction. With 2 stacks, flat damage 10, increase times reduction 0.5, fixed
            // damage 20, factor 1.5 and attack 100, this is 2 * (10 + 0.5 * (20 + 150)) = 190
            // before the modifiers of the battle.
            var damage = odds.Damage(skillUse.EffectStack * (flatDamage + odds.IncreaseFactor * odds.ReductionFactor * (fixedDamage + factor * attack)));
            hits.Add(CombatLogic.CreateHit(target, skillIndex, Odds.TypeOf(isBlocked, isCritical), damage, triggerType));
        }
    }

    void Heal(in SkillUse skillUse, CombatMod target, SkillTemplate skill, int level)
    {
        // Heals below this index belong to skills that are still being calculated. If 2 are there,
        // this call adds its own from index 2, passes on only those, and leaves the 2 behind.
        var firstIndex = heals.Count;
        foreach (var detail in skill.skillHealDetails)
            AddHeals(in skillUse, skill.index.Value, detail, level);
        if (heals.Count == firstIndex)
            return;
        CombatLogic.GetInstance().GetHeals(skillUse.User, target, CollectionsMarshal.AsSpan(heals)[firstIndex..], skill.gfxDetail);
        heals.RemoveRange(firstIndex, heals.Count - firstIndex);
    }

    /// <summary>Adds the heals of one part of a skill. Charges react as if the skill's main target was healed, even if it heals another fighter.</summary>
    void AddHeals(in SkillUse skillUse, int skillIndex, SkillHealDetail detail, int level)
    {
        var (user, random) = (skillUse.User, skillUse.User.Fight.Random);
        var (min, max) = user.GetAttack(DamageElementType.Magic);
        var increase = CombatLogic.GetInstance().PVPHeals(user, skillUse.MainTarget) * (1 + user.GetCombatState(StateType.DamageIncrease) / 100f);
        var criticalFactor = 2 + (user.GetCombatState(StateType.CriticalDamage) - skillUse.MainTarget.GetCombatState(StateType.CriticalResist)) / 100f;
        var baseAmount = (1 + user.GetCombatState(StateType.Intelligence) / 100f) * detail.skillAttack.At(level)
            + (long)detail.extendAdditionScale.At(level) * user.GetCombatState(detail.extendAdditionType) / 100f;
        // The advance step changes neither the number nor the strength of heals.
        for (var times = detail.healTimes.At(level); times > 0; times--)
        {
            var attack = (long)detail.attackScale.At(level) * random.Range(min, max) / 100f;
            var factor = increase * (random.Range(0, 100) < user.GetCombatState(StateType.Critical) ? criticalFactor : 1);
            // The fixed value is neither scaled nor raised by a critical heal: 10 + 2 * 50 * 120 /
            // 100 = 130 for a fixed value of 10, factor 2, value scale 50 and 120 points of base
            // and attack.
            var amount = (int)(detail.fixedValue.At(level) + factor * detail.valueScale.At(level) * (baseAmount + attack) / 100);
            heals.Add(new HealDetail(skillIndex, detail.skillHealType, CombatMod.Bounded((long)amount * skillUse.EffectStack)));
            // Raised while heals are still being calculated, once per heal whatever the effect
            // stack. This is where another healing skill can start and use the same list.
            user.OnCombatAction(skillUse.MainTarget, ChargeType.Healing, 1);
            skillUse.MainTarget.OnCombatAction(user, ChargeType.BeHealing, 1);
        }
    }

    /// <summary>Returns a share of another stat that is added to the attack, reduced by a random part.</summary>
    static int ExtraAttack(CombatMod user, SkillDamageDetail detail, int level) => detail.stateAttack
        ? (int)(detail.extraAttackScale.At(level) * user.GetCombatState(detail.extraAttackStateType)
            * (1 - user.Fight.Random.Range(0f, detail.extraAttackFluctuation.At(level))))
        : 0;

    static float IncreaseOf(SkillAdvancedDetail? advanceStep, ReleaseSkillIncreaseType type) => advanceStep?.GetValue(type) ?? 0;
}
