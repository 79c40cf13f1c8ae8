using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects on the ground, below all figures.</summary>
static class Grounds
{
    static readonly Color danger = Color.FromHex("#FF3B24");

    /// <summary>Draws a magic circle that rotates slowly.</summary>
    public static void Seal(Brush brush, in Effect effect) => Disc(brush, effect, Stamp.Seal, 1);

    /// <summary>Draws a faint light around the feet.</summary>
    public static void Halo(Brush brush, in Effect effect)
    {
        var radii = Field.Flat * (effect.Radius * (0.62f + 0.04f * MathF.Sin(effect.Time * 3)));
        brush.Light(Stamp.Ring, effect.Middle, radii, 0, effect.Faded(0.5f * effect.Opacity));
        brush.Light(Stamp.Dot, effect.Middle, radii * 1.3f, 0, effect.Faded(0.25f * effect.Opacity));
    }

    public static void Lotus(Brush brush, in Effect effect) => Disc(brush, effect, Stamp.Lotus, 0.6f);

    /// <summary>Warns of an opponent's attack, with a circle that is full when the attack hits.</summary>
    public static void Warning(Brush brush, in Effect effect)
    {
        var radii = Field.Flat * effect.Radius;
        var pulse = 0.75f + 0.25f * MathF.Sin(effect.Time * 16);
        brush.Paper(Stamp.Dot, effect.Middle, radii * 1.25f, 0, danger.WithAlpha(0.35f));
        brush.Light(Stamp.Dot, effect.Middle, radii * (1.3f * effect.Progress), 0, danger.WithAlpha(0.8f));
        brush.Light(Stamp.Ring, effect.Middle, radii * 1.1f, 0, danger.WithAlpha(pulse));
        brush.Light(Stamp.Ring, effect.Middle, radii * (1.1f * effect.Progress), 0, danger.WithAlpha(0.7f));
    }

    /// <summary>Marks a target, a destination, or where a hit of the player's side will land.</summary>
    public static void Aim(Brush brush, in Effect effect)
    {
        var radii = Field.Flat * effect.Radius;
        brush.Light(Stamp.Ring, effect.Middle, radii, 0, effect.Faded(0.3f));
        brush.Light(Stamp.Ring, effect.Middle, radii * (1.1f - effect.Progress), 0, effect.Faded(0.5f * effect.Progress));
    }

    public static void Crack(Brush brush, in Effect effect)
    {
        var fade = Math.Min(1, (1 - effect.Progress) * 2);
        var radii = new Vector2(1, 0.45f) * effect.Radius * Math.Min(1, 0.4f + effect.Progress * 6);
        brush.Paper(Stamp.Crack, effect.Middle, radii * 1.04f, 0, Theme.Night.WithAlpha(fade));
        brush.Light(Stamp.Crack, effect.Middle, radii, 0, effect.Faded(fade));
        brush.Light(Stamp.Dot, effect.Middle, radii * 0.9f, 0, effect.Faded(fade * 0.7f));
    }

    /// <summary>Marks where the player has tapped.</summary>
    public static void Tap(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 2; i++)
        {
            var ringProgress = Math.Clamp(effect.Progress * 1.3f - i * 0.3f, 0, 1);
            brush.Light(Stamp.Ring, effect.Middle, new Vector2(1, 0.5f) * effect.Radius * ringProgress, 0, effect.Faded((1 - ringProgress) * 1.3f));
        }
    }

    /// <summary>Draws a pattern that rotates on the ground.</summary>
    /// <param name="speed">1 = 30 degrees per second.</param>
    static void Disc(Brush brush, in Effect effect, Stamp stamp, float speed)
    {
        var radii = Field.Flat * effect.Radius;
        brush.Flat(stamp, effect.Middle, radii, effect.Time * 30 * speed, effect.Faded(0.85f * effect.Opacity));
        brush.Light(Stamp.Dot, effect.Middle, radii * 1.2f, 0, effect.Faded(0.3f * effect.Opacity));
    }
}
