using System.Numerics;

namespace Lantern.Engine.Scene;

/// <summary>
/// What animation adds to a node, in the node's own space: a shift, a scale, a rotation in degrees and a tint. It also applies to the node's
/// descendants. Layout and game rules set the node's own position and ignore the pose.
/// </summary>
public readonly record struct Pose(Vector2 Shift, Vector2 Scale, float Angle, Color Tint)
{
    public static readonly Pose Rest = new(Vector2.Zero, Vector2.One, 0, Color.White);

    public static Pose Lerp(in Pose from, in Pose to, float t) => new(
        Vector2.Lerp(from.Shift, to.Shift, t), Vector2.Lerp(from.Scale, to.Scale, t), from.Angle + (to.Angle - from.Angle) * t,
        Color.Lerp(from.Tint, to.Tint, t));
}
