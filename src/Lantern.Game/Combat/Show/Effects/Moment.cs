using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>An effect at one moment. All that moves in it follows from this, so that it needs no memory of its own.</summary>
/// <param name="Place">Its middle.</param>
/// <param name="From">Who has caused it stands there.</param>
/// <param name="Size">World units from its middle to its edge.</param>
/// <param name="Share">The share of its time that has passed, from 0 to 1. What lasts stays at one half after its beginning.</param>
/// <param name="Seconds">How long it has been there.</param>
/// <param name="Seed">Tells it from others of its kind.</param>
/// <param name="Count">The stacks that it stands for.</param>
readonly record struct Moment(Vector2 Place, Vector2 From, float Size, Color Color, float Share, float Seconds, int Seed, int Count)
{
    /// <summary>How far it is out of nothing, or still there.</summary>
    public float Presence => Math.Clamp(Math.Min(Share * 8, (1 - Share) * 2.5f), 0, 1);

    /// <summary>Fast at first, then slower.</summary>
    public float Spread => 1 - (1 - Share) * (1 - Share) * (1 - Share);

    /// <summary>Away from who has caused it.</summary>
    public Vector2 Forward => Place == From ? Vector2.UnitX : Vector2.Normalize(Place - From);

    public float Degrees => MathF.Atan2(Forward.Y, Forward.X) * 180 / MathF.PI;

    /// <summary>1 towards the right, -1 towards the left.</summary>
    public float Side => Forward.X < 0 ? -1 : 1;

    /// <summary>The same number from 0 to 1 each time it is asked for.</summary>
    public float Chance(int number)
    {
        var bits = (uint)(Seed * 374761393 + number * 668265263);
        bits = (bits ^ bits >> 13) * 1274126177;
        return ((bits ^ bits >> 16) & 0xFFFF) / 65535f;
    }

    /// <summary>A share that runs from 0 to 1 again and again, each number in its own turn.</summary>
    public float Cycle(int number, float perSecond) => (Seconds * perSecond + Chance(number)) % 1;

    public Color Faded(float alpha) => Color.WithAlpha(Color.A * Math.Clamp(alpha, 0, 1));

    public static Vector2 Around(float degrees, float reach)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector2(cos, sin) * reach;
    }
}
