using System.Numerics;

namespace Lantern.Core;

/// <summary>The program's one source of chance. The same seed gives the same run.</summary>
public sealed class RandomSource(int seed)
{
    readonly Random random = new(seed);

    /// <summary>Uniform in 0 to 1, both ends included.</summary>
    public float Value => random.Next(0, 1 << 24) / (float)((1 << 24) - 1);

    /// <summary>
    /// A whole number from <paramref name="min"/> up to, but without, <paramref name="max"/>; <paramref name="min"/> when the range is
    /// empty.
    /// </summary>
    public int Range(int min, int max) => max <= min ? min : random.Next(min, max);

    public float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>A uniform point inside the unit disc.</summary>
    public Vector2 InsideUnitCircle
    {
        get
        {
            var angle = Value * MathF.Tau;
            return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * MathF.Sqrt(random.NextSingle());
        }
    }
}
