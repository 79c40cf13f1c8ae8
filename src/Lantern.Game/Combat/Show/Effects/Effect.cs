using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>The current state of an effect. All its movements are calculated from these values, so the methods that draw it keep no state.</summary>
/// <param name="From">Position of the fighter that caused it. Equal to the middle if the effect has no direction.</param>
/// <param name="Radius">World units from the middle to the edge.</param>
/// <param name="Progress">Share of the duration that has passed, from 0 to 1. For lasting effects it is 0.5, and lower while they appear and disappear.</param>
/// <param name="Time">Seconds since the effect began; for a lasting effect, since its stage began. Movements are calculated from them.</param>
/// <param name="Seed">Makes effects of the same kind differ.</param>
/// <param name="Stacks">Number of buff stacks that the effect shows.</param>
readonly record struct Effect(Vector2 Middle, Vector2 From, float Radius, Color Color, float Progress, float Time, int Seed, int Stacks)
{
    /// <summary>Opacity from 0 to 1, which rises at the start and falls at the end.</summary>
    public float Opacity => Math.Clamp(Math.Min(Progress * 8, (1 - Progress) * 2.5f), 0, 1);

    /// <summary>Progress from 0 to 1, fast at first, then slower.</summary>
    public float Eased => 1 - (1 - Progress) * (1 - Progress) * (1 - Progress);

    /// <summary>Direction away from the fighter that caused the effect; to the right if it has none.</summary>
    public Vector2 Forward => Middle == From ? Vector2.UnitX : Vector2.Normalize(Middle - From);

    /// <summary>Angle of <see cref="Forward"/>, counter-clockwise from the right.</summary>
    public float Degrees => MathF.Atan2(Forward.Y, Forward.X) * 180 / MathF.PI;

    /// <summary>1 if the effect points to the right, -1 if it points to the left.</summary>
    public float Facing => Forward.X < 0 ? -1 : 1;

    /// <summary>Returns a pseudo-random value from 0 to 1. For the same key, an effect always gets the same value.</summary>
    public float Random(int key)
    {
        var bits = (uint)(Seed * 374761393 + key * 668265263);
        bits = (bits ^ bits >> 13) * 1274126177;
        return ((bits ^ bits >> 16) & 0xFFFF) / 65535f;
    }

    /// <summary>Returns a value that rises from 0 to 1 again and again, this many times a second. With another key it starts elsewhere.</summary>
    public float Cycle(int key, float perSecond) => (Time * perSecond + Random(key)) % 1;

    /// <summary>Returns the colour of the effect with its opacity multiplied by a value from 0 to 1.</summary>
    public Color Faded(float alpha) => Color.WithAlpha(Color.A * Math.Clamp(alpha, 0, 1));

    public static Vector2 Polar(float degrees, float length)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector2(cos, sin) * length;
    }
}
