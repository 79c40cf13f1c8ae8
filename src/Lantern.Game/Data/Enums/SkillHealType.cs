/*
 * Covers three resources as a plain amount, a share of the maximum or a share of the current
 * value, plus Shield.
 */
namespace Lantern.Game.Data.Enums;

/// <summary>What a skill restores.</summary>
public enum SkillHealType
{
    HP,
    MP,
    BP,
    HPMaxPercent,
    MPMaxPercent,
    BPMaxPercent,
    HPCurrentPercent,
    MPCurrentPercent,
    BPCurrentPercent,
    Shield,
}
