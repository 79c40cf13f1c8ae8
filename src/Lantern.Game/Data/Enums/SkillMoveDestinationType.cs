/*
 * Says where a skill moves its user; None leaves the user in place.
 */
namespace Lantern.Game.Data.Enums;

public enum SkillMoveDestinationType
{
    None,
    Target,
    TargetFront,
    TargetBack,
    TargetFrontNoLimit,
    TargetBackNoLimit,
}
