namespace Lantern.Game.Data.Enums;

/// <summary>How far a skill reaches.</summary>
public enum SkillDistanceValueType
{
    AttackDistance,
    SKillDistance,
    AttackSKillMaxDistance,
    AttackSKillMinDistance,
}
