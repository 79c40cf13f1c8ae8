using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Animation;

/// <summary>The pose that a part has reached at a moment of a clip; what is not given is at rest.</summary>
/// <param name="Time">Seconds from the clip's start.</param>
/// <param name="Ease">How the part gets there from the key before.</param>
public readonly record struct PoseKey(float Time, Ease Ease = Ease.InOut)
{
    public Vector2 Shift { get; init; } = Vector2.Zero;
    public Vector2 Scale { get; init; } = Vector2.One;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Turn { get; init; } = 0;

    public Color Tint { get; init; } = Color.White;

    internal Pose Pose => new(Shift, Scale, Turn, Tint);
}
