using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>The battlefield. It is seen at an angle, so that vertical distances look shorter than they are.</summary>
static class Field
{
    /// <summary>Left and lower edge in world units, and the factor by which vertical distances look shorter.</summary>
    public const float Left = -8, Bottom = -4, Flatness = 0.7071f;

    /// <summary>Lower left and upper right corner of the field, and the factors for x and y that flatten a circle on the ground.</summary>
    public static readonly Vector2 Min = new(Left, Bottom), Max = new(8, 5), Flat = new(1, Flatness);

    /// <summary>Length up to which a vector counts as zero.</summary>
    const float Negligible = 1e-5f;

    /// <summary>Returns the direction of a vector as a unit vector; zero for a vector without length.</summary>
    public static Vector2 Direction(Vector2 vector) => vector.Length() is > Negligible and var length ? vector / length : Vector2.Zero;
}
