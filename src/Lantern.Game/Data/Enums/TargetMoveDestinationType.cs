/*
 * Says where a skill moves its target; None leaves the target in place.
 */
namespace Lantern.Game.Data.Enums;

public enum TargetMoveDestinationType
{
    None,
    SkillUserDistance,
    SkillReleasePosition,
    SkillReleaseAttackDistance,
}
