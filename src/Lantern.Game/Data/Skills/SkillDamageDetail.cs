/*
 * Holds the figures for a skill's damage: a share of the attack, added and fixed amounts, the
 * number of times it is dealt, and an extra share taken from another stat. Most of them are values
 * that grow with a level.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class SkillDamageDetail
{
    [Short("element")] public DamageElementType damageElementType;

    /// <summary>Percent of the attacker's attack.</summary>
    [Short("scale")] public GrowIntValue attackScale;
    [Short("attack")] public GrowIntValue skillAttack;
    [Short("fixedAttack")] public GrowIntValue skillFixedAttack;
    /// <summary>
    /// Unless written, the base is 100, as for valueScale in SkillHealDetail.
    /// </summary>
    public GrowIntValue damageScale = new() { baseValue = 100 };
    [Short("fixed")] public GrowIntValue fixedDamage;
    /// <summary>
    /// Dealt once unless the data says otherwise.
    /// </summary>
    [Short("times")] public GrowIntValue damageTimes = new() { baseValue = 1 };
    [Short("noCritical")] public bool disableCritical;
    [Short("sure")] public bool imperative;
    public bool stateAttack;
    [Short("extraStat")] public StateType extraAttackStateType;
    [Short("extraScale")] public GrowFloatValue extraAttackScale;
    [Short("extraFluctuation")] public GrowFloatValue extraAttackFluctuation;
}
