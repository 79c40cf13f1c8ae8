using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>The current state of an effect. Everything that moves in it is calculated from these values, so painters keep no state.</summary>
/// <param name="Middle">Middle of the effect.</param>
/// <param name="From">Position of the fighter that caused it.</param>
/// <param name="Size">World units from the middle to the edge.</param>
/// <param name="Progress">Share of the duration that has passed, from 0 to 1. For lasting effects it is 0.5, and lower while they appear and disappear.</param>
/// <param name="Age">Seconds from which movements are calculated: the age of the effect or, if it lasts, a clock that was already running.</param>
/// <param name="Seed">Makes effects of the same kind differ.</param>
/// <param name="Count">Number of buff stacks that the effect shows.</param>
readonly record struct Effect(Vector2 Middle, Vector2 From, float Size, Color Color, float Progress, float Age, int Seed, int Count)
{
    /// <summary>Opacity from 0 to 1, which rises at the start and falls at the end.</summary>
    public float Opacity => Math.Clamp(Math.Min(Progress * 8, (1 - Progress) * 2.5f), 0, 1);

    /// <summary>Progress from 0 to 1, fast at first, then slower.</summary>
    public float Eased => 1 - (1 - Progress) * (1 - Progress) * (1 - Progress);

    /// <summary>Direction away from the fighter that caused the effect.</summary>
    public Vector2 Forward => Middle == From ? Vector2.UnitX : Vector2.Normalize(Middle - From);

    public float Degrees => MathF.Atan2(Forward.Y, Forward.X) * 180 / MathF.PI;

    /// <summary>1 if the effect points to the right, -1 if it points to the left.</summary>
    public float Side => Forward.X < 0 ? -1 : 1;

    /// <summary>Returns a pseudo-random value from 0 to 1, which is always the same for the same number.</summary>
    public float Random(int number)
    {
        var bits = (uint)(Seed * 374761393 + number * 668265263);
        bits = (bits ^ bits >> 13) * 1274126177;
        return ((bits ^ bits >> 16) & 0xFFFF) / 65535f;
    }

    /// <summary>Returns a value that runs from 0 to 1 again and again. Each number starts with a different value.</summary>
    public float Cycle(int number, float perSecond) => (Age * perSecond + Random(number)) % 1;

    public Color Faded(float alpha) => Color.WithAlpha(Color.A * Math.Clamp(alpha, 0, 1));

    /// <summary>Returns the vector with this direction and length.</summary>
    public static Vector2 Around(float degrees, float reach)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector2(cos, sin) * reach;
    }
}
