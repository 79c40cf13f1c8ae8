/*
 * Combines resource thresholds with target counts in one choice, so a skill has a single limit.
 */
namespace Lantern.Game.Data.Enums;

/// <summary>When a skill holds back.</summary>
public enum SkillUseLimit
{
    Free,
    NoUseWhenMaxHp,
    NoUseWhenMaxMp,
    NoUseWhen50Hp,
    NoUseWhen50Mp,
    NoUseWhen25Hp,
    NoUseWhen25Mp,
    NoUseWhen10Hp,
    NoUseWhen10Mp,
    /// <summary>
    /// The 75 pair follows the 10 pair, so the numeric order of members is not the order of
    /// thresholds.
    /// </summary>
    NoUseWhen75Hp,
    NoUseWhen75Mp,
    TargetMoreThan1,
    TargetMoreThan2,
    TargetMoreThan3,
}
