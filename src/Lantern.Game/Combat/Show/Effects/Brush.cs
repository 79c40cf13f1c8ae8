using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Draws effects on the stage. They consist of stamps: shapes of paper, which cover the background, and of light, which brighten it.</summary>
sealed class Brush
{
    /// <summary>Radius from which a soft light counts as large, in world units.</summary>
    const float BroadRadius = 0.9f;

    readonly Stamps stamps = new();
    Mesh mesh = null!;

    /// <summary>Whether to draw only large soft lights; false draws everything else, null everything.</summary>
    public bool? IsForBroadLight { get; set; }

    public void Begin(Mesh target, Atlas atlas)
    {
        mesh = target;
        stamps.Paint(atlas);
    }

    /// <summary>Draws a shape of paper.</summary>
    /// <param name="radii">Half its width and half its height, as in the other methods.</param>
    public void Paper(Stamp stamp, Vector2 middle, Vector2 radii, float degrees, Color color) => Add(stamp, middle, radii, degrees, Mesh.Pack(color));

    public void Paper(Stamp stamp, Vector2 middle, float radius, float degrees, Color color) => Paper(stamp, middle, new Vector2(radius), degrees, color);

    /// <summary>Draws a shape of light. Its alpha value is set to 0, so that the mesh adds the premultiplied colour to what lies behind it.</summary>
    public void Light(Stamp stamp, Vector2 middle, Vector2 radii, float degrees, Color color) =>
        Add(stamp, middle, radii, degrees, Mesh.Pack(color) & 0x00FFFFFF);

    public void Light(Stamp stamp, Vector2 middle, float radius, float degrees, Color color) => Light(stamp, middle, new Vector2(radius), degrees, color);

    /// <summary>Draws a round, soft light.</summary>
    public void Glow(Vector2 middle, float radius, Color color) => Light(Stamp.Dot, middle, radius, 0, color);

    /// <summary>Draws paper that is lit from behind: a glow, the paper, and a bright core.</summary>
    public void Lit(Stamp stamp, Vector2 middle, Vector2 radii, float degrees, Color color)
    {
        Glow(middle, Math.Max(radii.X, radii.Y) * 1.7f, color.WithAlpha(color.A * 0.28f));
        Paper(stamp, middle, radii, degrees, color);
        Light(stamp, middle, radii * 0.62f, degrees, color.WithAlpha(color.A * 0.38f));
    }

    public void Lit(Stamp stamp, Vector2 middle, float radius, float degrees, Color color) => Lit(stamp, middle, new Vector2(radius), degrees, color);

    /// <summary>Draws a line of light that fades at both ends.</summary>
    public void Ray(Vector2 from, Vector2 to, float width, Color color)
    {
        var vector = to - from;
        // The streak fills only 0.16 of the height of its stamp.
        Light(Stamp.Streak, (from + to) / 2, new Vector2(vector.Length() / 2, width / 0.16f), MathF.Atan2(vector.Y, vector.X) * 180 / MathF.PI, color);
    }

    /// <summary>Draws a part of a longer line of light.</summary>
    public void Beam(Vector2 from, Vector2 to, float width, Color color)
    {
        var vector = to - from;
        Light(Stamp.Beam, (from + to) / 2, new Vector2(vector.Length() / 2, width), MathF.Atan2(vector.Y, vector.X) * 180 / MathF.PI, color);
    }

    /// <summary>Draws light on the ground: the stamp is rotated first and flattened afterwards.</summary>
    public void Flat(Stamp stamp, Vector2 middle, Vector2 radii, float degrees, Color color)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        Add(stamp, middle, new Vector2(cos, sin) * radii, new Vector2(-sin, cos) * radii, Mesh.Pack(color) & 0x00FFFFFF);
    }

    void Add(Stamp stamp, Vector2 middle, Vector2 radii, float degrees, uint color)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        Add(stamp, middle, new Vector2(cos, sin) * radii.X, new Vector2(-sin, cos) * radii.Y, color);
    }

    void Add(Stamp stamp, Vector2 middle, Vector2 right, Vector2 up, uint color)
    {
        var isBroad = stamp == Stamp.Dot && right.LengthSquared() > BroadRadius * BroadRadius;
        if (color != 0 && (IsForBroadLight ?? isBroad) == isBroad)
            mesh.Add(middle - right - up, 2 * right, 2 * up, stamps[stamp], color);
    }
}
