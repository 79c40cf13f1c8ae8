/*
 * Holds the figures for a skill's healing: a share of the attack, an extra share of another stat,
 * and added and fixed amounts.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class SkillHealDetail
{
    [Short("type")] public SkillHealType skillHealType;
    [Short("scale")] public GrowIntValue attackScale;
    [Short("extraStat")] public StateType extendAdditionType;
    [Short("extraScale")] public GrowIntValue extendAdditionScale;
    [Short("attack")] public GrowIntValue skillAttack;
    [Short("fixed")] public GrowIntValue fixedValue;
    /// <summary>
    /// Unless written, the base is 100, and healTimes is 1.
    /// </summary>
    public GrowIntValue valueScale = new() { baseValue = 100 };
    [Short("times")] public GrowIntValue healTimes = new() { baseValue = 1 };
}
