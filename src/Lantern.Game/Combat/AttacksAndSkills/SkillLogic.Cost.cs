/*
 * Charges a fighter for a skill in combat values, such as HP, and in stacks of buffs. Cost hands
 * the skill's two cost lists to Pay, which has CanPay check all entries before it deducts
 * anything. Check and deduction both get their values from Amount, so they agree on what the
 * advance step changes.
 */
namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    /// <summary>Pays for a skill. If something is missing, pays nothing and returns false.</summary>
    public bool Cost(CombatMod user, SkillTemplate skill, int skillLevel, SkillAdvancedDetail? advanceStep) =>
        Pay(user, skill.costList, skill.costBuffList, skillLevel, advanceStep);

    static bool Pay(
        CombatMod user, List<KeyValue<SkillCostType, GrowIntValue>> costs, List<KeyValue<BuffTemplate, GrowIntValue>> buffCosts, int level,
        SkillAdvancedDetail? advanceStep)
    {
        // The check has to finish before the first deduction, or a user who can't afford the
        // second cost would already have lost the first.
        if (!CanPay(user, costs, buffCosts, level, advanceStep))
            return false;
        foreach (var cost in costs)
            user.ModifyState(cost.key, -Amount(cost.value, level, advanceStep));
        // Costs in buff stacks depend only on the level; the advance step doesn't change them,
        // here or in CanPay.
        foreach (var cost in buffCosts)
            user.GetBuffMod().CostBuffStack(cost.key.index.Value, cost.value.At(level));
        return true;
    }

    static bool CanPay(
        CombatMod user, List<KeyValue<SkillCostType, GrowIntValue>> costs, List<KeyValue<BuffTemplate, GrowIntValue>> buffCosts, int level,
        SkillAdvancedDetail? advanceStep)
    {
        foreach (var cost in costs)
            if (!Has(user, cost.key, Amount(cost.value, level, advanceStep)))
                return false;
        foreach (var cost in buffCosts)
            if (user.GetBuffMod().GetBuffStack(cost.key) < cost.value.At(level))
                return false;
        return true;
    }

    /// <summary>Returns a cost. The skill's advance step can change it, but not below 0.</summary>
    static int Amount(GrowIntValue cost, int level, SkillAdvancedDetail? advanceStep)
    {
        var amount = cost.At(level);
        // A cost of 30 with a step value of -40 becomes 0 instead of a gain of 10. The cast drops
        // fractions, so -4.7 takes off 4.
        return advanceStep is null ? amount : Math.Max(0, amount + (int)advanceStep.GetValue(ReleaseSkillIncreaseType.Cost));
    }

    /// <summary>Returns whether the user can pay a cost. A percentage of the current value can always be paid.</summary>
    static bool Has(CombatMod user, SkillCostType costType, int amount)
    {
        var state = user.GetTempCombatState();
        // A cost may use up the whole value: 25 % of 200 MaxHp needs 50, and exactly 50 hp is
        // enough.
        return costType switch
        {
            SkillCostType.HP => state.hp >= amount,
            SkillCostType.MP => state.mp >= amount,
            SkillCostType.CP => state.cp >= amount,
            SkillCostType.HPMaxPercent => state.hp >= amount / 100f * user.GetCombatState(StateType.MaxHp),
            SkillCostType.MPMaxPercent => state.mp >= amount / 100f * user.GetCombatState(StateType.MaxMp),
            SkillCostType.CPMaxPercent => state.cp >= amount / 100f * user.GetCombatState(StateType.MaxCp),
            _ => true,
        };
    }
}
