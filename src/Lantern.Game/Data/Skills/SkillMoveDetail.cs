/*
 * Says where a skill moves to, at what speed and for how long.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class SkillMoveDetail
{
    [Short("to")] public SkillMoveDestinationType skillMoveDestinationType;
    [Short("speed")] public float moveSpeed;
    public float during;
}
