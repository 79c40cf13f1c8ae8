using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects on the ground, below all figures.</summary>
static class Grounds
{
    static readonly Color danger = Color.FromHex("#FF3B24");

    /// <summary>Draws a magic circle that rotates slowly.</summary>
    public static void Seal(Brush brush, in Moment moment) => Disc(brush, moment, Stamp.Seal, 1);

    /// <summary>Draws a faint light around the feet.</summary>
    public static void Halo(Brush brush, in Moment moment)
    {
        var reach = Field.Flat * (moment.Size * (0.62f + 0.04f * MathF.Sin(moment.Seconds * 3)));
        brush.Light(Stamp.Ring, moment.Place, reach, 0, moment.Faded(0.5f * moment.Presence));
        brush.Light(Stamp.Dot, moment.Place, reach * 1.3f, 0, moment.Faded(0.25f * moment.Presence));
    }

    public static void Lotus(Brush brush, in Moment moment) => Disc(brush, moment, Stamp.Lotus, 0.6f);

    /// <summary>Marks where a hit will land. The circle fills up until then.</summary>
    public static void Warning(Brush brush, in Moment moment)
    {
        var reach = Field.Flat * moment.Size;
        var pulse = 0.75f + 0.25f * MathF.Sin(moment.Seconds * 16);
        brush.Paper(Stamp.Dot, moment.Place, reach * 1.25f, 0, danger.WithAlpha(0.35f));
        brush.Light(Stamp.Dot, moment.Place, reach * (1.3f * moment.Share), 0, danger.WithAlpha(0.8f));
        brush.Light(Stamp.Ring, moment.Place, reach * 1.1f, 0, danger.WithAlpha(pulse));
        brush.Light(Stamp.Ring, moment.Place, reach * (1.1f * moment.Share), 0, danger.WithAlpha(0.7f));
    }

    /// <summary>Marks where a hit of the player's side will land, with a thin ring that shrinks and doesn't look dangerous.</summary>
    public static void Aim(Brush brush, in Moment moment)
    {
        var reach = Field.Flat * moment.Size;
        brush.Light(Stamp.Ring, moment.Place, reach, 0, moment.Faded(0.3f));
        brush.Light(Stamp.Ring, moment.Place, reach * (1.1f - moment.Share), 0, moment.Faded(0.5f * moment.Share));
    }

    public static void Crack(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2);
        var reach = new Vector2(1, 0.45f) * moment.Size * Math.Min(1, 0.4f + moment.Share * 6);
        brush.Paper(Stamp.Crack, moment.Place, reach * 1.04f, 0, Theme.Night.WithAlpha(fade));
        brush.Light(Stamp.Crack, moment.Place, reach, 0, moment.Faded(fade));
        brush.Light(Stamp.Dot, moment.Place, reach * 0.9f, 0, moment.Faded(fade * 0.7f));
    }

    /// <summary>Marks where the player has tapped.</summary>
    public static void Tap(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 2; i++)
        {
            var share = Math.Clamp(moment.Share * 1.3f - i * 0.3f, 0, 1);
            brush.Light(Stamp.Ring, moment.Place, new Vector2(1, 0.5f) * moment.Size * share, 0, moment.Faded((1 - share) * 1.3f));
        }
    }

    static void Disc(Brush brush, in Moment moment, Stamp stamp, float speed)
    {
        // Rotated first and flattened afterwards, because it lies on the ground.
        var reach = Field.Flat * moment.Size;
        brush.Flat(stamp, moment.Place, reach, moment.Seconds * 30 * speed, moment.Faded(0.85f * moment.Presence));
        brush.Light(Stamp.Dot, moment.Place, reach * 1.2f, 0, moment.Faded(0.3f * moment.Presence));
    }
}
