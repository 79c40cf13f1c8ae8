/*
 * Works out the hits and heals of a skill on one target and hands each kind to CombatLogic as a
 * batch. Affect calls Damage first and then Heal; both run their own Roll overload for each detail
 * of the skill, which adds one entry per repetition to a shared list. Chances and spreads are
 * drawn from the fight's random source, so adding, dropping or reordering a draw changes later
 * results. The step of the release raises damage values but not heals.
 */
using System.Runtime.InteropServices;

namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    readonly List<HitEntry> hits = [];

    /// <summary>Used like a stack: calculating a heal can set off another healing skill, which adds its own heals at the end and removes them again.</summary>
    readonly List<HealDetail> heals = [];

    /// <summary>Calculates and applies all hits of a skill on one target. Returns their total damage.</summary>
    long Damage(in Release release, CombatMod target, SkillTemplate skill, int level)
    {
        if (skill.skillDamageDetails.Count == 0)
            return 0;
        // If the skill is aimed at its user, each target's own dodge and block count.
        var odds = new Odds(CombatLogic.GetInstance(), release.User, target, release.Primary == release.User ? target : release.Primary);
        // The list outlives the call, so entries of the previous one would otherwise be dealt
        // again.
        hits.Clear();
        foreach (var detail in skill.skillDamageDetails)
            Roll(in release, in odds, target, skill.index.Value, detail, level);
        // Misses add 0. Affect relies on this sum: an enemy that took no damage isn't pushed.
        var damage = 0L;
        foreach (var hit in hits)
            damage += hit.Damage;
        CombatLogic.GetInstance().GetDamage(release.User, target, CollectionsMarshal.AsSpan(hits), skill.gfxDetail);
        return damage;
    }

    void Roll(in Release release, in Odds odds, CombatMod target, int skillIndex, SkillDamageDetail detail, int level)
    {
        var (user, step, random) = (release.User, release.Step, release.User.Fight.Random);
        // Percentages become factors: a scale of 150 with an increase of 0.2 gives 1.5 * 1.2 =
        // 1.8.
        var scale = detail.attackScale.At(level) / 100f * (1 + IncreaseOf(step, ReleaseSkillIncreaseType.AttackScale));
        var skillAttack = detail.skillAttack.At(level) + IncreaseOf(step, ReleaseSkillIncreaseType.Attack);
        skillAttack *= 1 + user.GetCombatState(StateType.Intelligence) / 20f;
        var damageScale = detail.damageScale.At(level) / 100f * (1 + IncreaseOf(step, ReleaseSkillIncreaseType.DamageScale));
        var fixedDamage = detail.fixedDamage.At(level) + (int)IncreaseOf(step, ReleaseSkillIncreaseType.FixedDamage);
        var fixedAttack = detail.skillFixedAttack.At(level);
        var (min, max) = user.GetAttack(detail.damageElementType);
        // Drawn once per detail, so all its hits share the same extra attack.
        var most = max + ExtraAttack(user, detail, level);
        // Accuracy lifts the lower end of the roll: with min 100, most 200 and accuracy 0.25,
        // rolls start at 125.
        var least = min + odds.Accuracy * (most - min);
        var critical = odds.CriticalChance(odds.Defence);
        // A negative reduction counts as 0, so it can't add damage.
        var flat = user.GetCombatState(StateType.Damage) - Math.Max(0, target.GetCombatState(StateType.DamageReduce));
        var trigger = release.IsTrigger ? DamageTriggerType.SkillAttack : DamageTriggerType.NoTrigger;
        // The cast cuts off fractions: 2 plus an increase of 1.9 gives 3 hits. A total of 0 or
        // less gives no entry, not even a miss.
        var times = detail.damageTimes.At(level) + (int)IncreaseOf(step, ReleaseSkillIncreaseType.DamageTimes);
        for (; times > 0; times--)
        {
            // An imperative detail can't miss and draws no number here.
            if (!detail.imperative && odds.HitChance <= random.Value)
            {
                hits.Add(CombatLogic.Hit(target, skillIndex, DamageType.Miss, 0, DamageTriggerType.Miss));
                continue;
            }
            var isBlocked = detail.damageElementType != DamageElementType.Magic && odds.BlockChance >= random.Value;
            // A scale below 1 shrinks the roll, while the part above 1 adds the maximum without a
            // roll. With least 100 and most 200, 0.5 gives 50 to 100 and 1.5 gives 200 to 300.
            var attack = Math.Max(0, scale - 1) * most + Math.Min(1, scale) * random.Range(least, most);
            // Penetrate is the lower limit when defence eats up the attack: 50 + 200 - 600 / 2
            // would be -50.
            attack = Math.Max(user.GetCombatState(StateType.Penetrate), skillAttack + attack - odds.Defence / 2 + fixedAttack);
            var isCritical = !detail.disableCritical && critical > random.Range(0, 100);
            var factor = damageScale * (isBlocked ? odds.BlockFactor : 1) * (isCritical ? odds.CriticalFactor : 1);
            // The flat part skips all factors but the stack, and fixed damage skips block and
            // critical. With flat 5, increase times reduction 1.2, fixed 10, factor 2 and attack
            // 100, one stack gives 5 + 1.2 * 210 = 257.
            var damage = odds.Damage(release.EffectStack * (flat + odds.Increase * odds.Reduction * (fixedDamage + factor * attack)));
            hits.Add(CombatLogic.Hit(target, skillIndex, Odds.TypeOf(isBlocked, isCritical), damage, trigger));
        }
    }

    void Heal(in Release release, CombatMod target, SkillTemplate skill, int level)
    {
        // Entries before this index belong to heals still being calculated further up the call
        // stack. They must be neither applied nor removed here.
        var first = heals.Count;
        foreach (var detail in skill.skillHealDetails)
            Roll(in release, skill.index.Value, detail, level);
        if (heals.Count == first)
            return;
        CombatLogic.GetInstance().GetHeals(release.User, target, CollectionsMarshal.AsSpan(heals)[first..], skill.gfxDetail);
        heals.RemoveRange(first, heals.Count - first);
    }

    /// <summary>Adds the heals of one part of a skill. Charges react as if the skill's main target was healed, even if it heals another fighter.</summary>
    void Roll(in Release release, int skillIndex, SkillHealDetail detail, int level)
    {
        var (user, random) = (release.User, release.User.Fight.Random);
        var (min, max) = user.GetAttack(DamageElementType.Magic);
        var increase = CombatLogic.GetInstance().PVPHeals(user, release.Primary) * (1 + user.GetCombatState(StateType.DamageIncrease) / 100f);
        var criticalFactor = 2 + (user.GetCombatState(StateType.CriticalDamage) - release.Primary.GetCombatState(StateType.CriticalResist)) / 100f;
        // With Intelligence 20, a skill attack of 100 counts as 120; an addition scale of 50 on a
        // stat of 200 adds 100. The cast to long keeps that product from overflowing.
        var own = (1 + user.GetCombatState(StateType.Intelligence) / 100f) * detail.skillAttack.At(level)
            + (long)detail.extendAdditionScale.At(level) * user.GetCombatState(detail.extendAdditionType) / 100f;
        for (var times = detail.healTimes.At(level); times > 0; times--)
        {
            var attack = (long)detail.attackScale.At(level) * random.Range(min, max) / 100f;
            var factor = increase * (random.Range(0, 100) < user.GetCombatState(StateType.Critical) ? criticalFactor : 1);
            // The fixed value is left out of the critical and the increase. With fixed 10, factor
            // 1, value scale 50, own 220 and attack 120, the heal is 10 + 170 = 180.
            var amount = (int)(detail.fixedValue.At(level) + factor * detail.valueScale.At(level) * (own + attack) / 100);
            heals.Add(new HealDetail(skillIndex, detail.skillHealType, CombatMod.Bounded((long)amount * release.EffectStack)));
            // Charges react here, before GetHeals gets the entry. A heal that they set off removes
            // only its own entries, so this one stays in place.
            user.OnCombatAction(release.Primary, ChargeType.Healing, 1);
            release.Primary.OnCombatAction(user, ChargeType.BeHealing, 1);
        }
    }

    /// <summary>Returns a share of another stat that is added to the attack, reduced by a random part.</summary>
    static int ExtraAttack(CombatMod user, SkillDamageDetail detail, int level) => detail.stateAttack
        ? (int)(detail.extraAttackScale.At(level) * user.GetCombatState(detail.extraAttackStateType)
            * (1 - user.Fight.Random.Range(0f, detail.extraAttackFluctuation.At(level))))
        : 0;

    static float IncreaseOf(SkillAdvancedDetail? step, ReleaseSkillIncreaseType type) => step?.GetValue(type) ?? 0;
}
