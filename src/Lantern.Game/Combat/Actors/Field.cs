using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>The ground on which all fight. It is seen slantwise from the seats, so that up and down a step covers less of it.</summary>
static class Field
{
    public const float Left = -8, Bottom = -4, Flatness = 0.7071f;
    public static readonly Vector2 Min = new(Left, Bottom), Max = new(8, 5), Flat = new(1, Flatness);

    /// <summary>Points closer than this have no way between them.</summary>
    const float Nothing = 1e-5f;

    /// <summary>Where a way leads, one unit long; nothing between points that touch.</summary>
    public static Vector2 Direction(Vector2 way) => way.Length() is > Nothing and var length ? way / length : Vector2.Zero;
}
