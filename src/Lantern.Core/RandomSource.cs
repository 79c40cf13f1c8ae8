using System.Numerics;

namespace Lantern.Core;

/// <summary>A random number generator. The same seed gives the same sequence.</summary>
public sealed class RandomSource(int seed)
{
    readonly Random random = new(seed);

    /// <summary>The next random number, uniform from 0 to 1 inclusive.</summary>
    public float Value => random.Next(0, 1 << 24) / (float)((1 << 24) - 1);

    /// <summary>Returns a random integer from <paramref name="min"/> (inclusive) to <paramref name="max"/> (exclusive), or min if the range is empty.</summary>
    public int Range(int min, int max) => max <= min ? min : random.Next(min, max);

    public float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>The next random point inside the unit circle, uniformly distributed.</summary>
    public Vector2 InsideUnitCircle
    {
        get
        {
            var angle = Value * MathF.Tau;
            return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * MathF.Sqrt(random.NextSingle());
        }
    }
}
