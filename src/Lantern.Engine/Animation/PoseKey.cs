using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Animation;

/// <summary>The pose that a part has at a given time of a clip. Values that aren't set are those of the rest pose.</summary>
/// <param name="Time">Seconds from the clip's start.</param>
/// <param name="Ease">Easing from the previous key to this one.</param>
public readonly record struct PoseKey(float Time, Ease Ease = Ease.InOut)
{
    public Vector2 Shift { get; init; } = Vector2.Zero;
    public Vector2 Scale { get; init; } = Vector2.One;

    /// <summary>Rotation in degrees, counter-clockwise.</summary>
    public float Angle { get; init; } = 0;

    public Color Tint { get; init; } = Color.White;

    internal Pose Pose => new(Shift, Scale, Angle, Tint);
}
