namespace Lantern.Game.Data.Enums;

/// <summary>What using a skill is paid with.</summary>
public enum SkillCostType
{
    HP,
    MP,
    CP,
    HPMaxPercent,
    MPMaxPercent,
    CPMaxPercent,
    HPCurrentPercent,
    MPCurrentPercent,
    CPCurrentPercent,
    Shield,
}
