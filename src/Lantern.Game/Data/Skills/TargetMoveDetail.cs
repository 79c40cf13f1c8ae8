/*
 * Says where a target is moved to, at what speed and for how long.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class TargetMoveDetail
{
    [Short("to")] public TargetMoveDestinationType targetMoveDestinationType;
    [Short("speed")] public float moveSpeed;
    public float during;
}
