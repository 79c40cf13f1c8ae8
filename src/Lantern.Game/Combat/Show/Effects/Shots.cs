using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects that fly from one fighter to another. The first part of their duration is the flight, the rest shows the hit.</summary>
static class Shots
{
    /// <summary>Share of the duration that the flight takes.</summary>
    const float Arrival = 0.3f;

    static readonly Color spark = Color.FromHex("#FFE9B8"), ember = Color.FromHex("#FF8A2A");

    /// <summary>Returns how long an effect flies, in seconds; 0 if it doesn't fly.</summary>
    public static float FlightOf(EffectTemplate look) =>
        look.shape is EffectShape.Arrow or EffectShape.GreatArrow or EffectShape.Shuriken or EffectShape.Fireball or EffectShape.Orb or EffectShape.Sun
            ? Arrival * look.Seconds
            : 0;

    public static void Arrow(Brush brush, in Moment moment) => Fly(brush, moment, Stamp.Arrow, 0.62f, 0);

    /// <summary>Draws an arrow of light that flies through its target.</summary>
    public static void GreatArrow(Brush brush, in Moment moment)
    {
        var flight = Math.Min(1, moment.Share / Arrival);
        var fade = Math.Min(1, (1 - moment.Share) * 1.5f);
        var tip = Vector2.Lerp(moment.From + new Vector2(0, 1.6f), moment.Place + moment.Forward * 1.2f, flight);
        brush.Ray(Vector2.Lerp(moment.From + new Vector2(0, 1.6f), tip, 0.25f), tip, 0.3f, moment.Faded(fade));
        brush.Ray(Vector2.Lerp(moment.From + new Vector2(0, 1.6f), tip, 0.4f), tip, 0.1f, spark.WithAlpha(fade));
        brush.Lit(Stamp.Arrow, tip, 0.8f * moment.Size, moment.Degrees, moment.Faded(fade));
        for (var i = 0; i < 3; i++)
            brush.Light(Stamp.Ring, Vector2.Lerp(moment.From + new Vector2(0, 1.6f), moment.Place, 0.45f + 0.27f * i),
                new Vector2(0.16f, 0.55f) * moment.Size * (0.5f + moment.Spread), moment.Degrees, moment.Faded(fade * 0.7f));
        Impact(brush, moment, spark);
    }

    public static void Shuriken(Brush brush, in Moment moment) => Fly(brush, moment, Stamp.Shuriken, 0.34f, 1500);

    public static void Fireball(Brush brush, in Moment moment)
    {
        if (moment.Share < Arrival)
        {
            var place = Vector2.Lerp(moment.From + new Vector2(0, 1.7f), moment.Place, moment.Share / Arrival);
            for (var i = 4; i >= 0; i--)
                brush.Lit(Stamp.Flame, place - moment.Forward * (0.24f * i), moment.Size * (0.5f - 0.08f * i), moment.Degrees + 90,
                    Color.Lerp(moment.Color, ember, i / 5f).WithAlpha(1 - i * 0.18f));
            brush.Glow(place, moment.Size * 1.3f, ember.WithAlpha(0.7f));
            return;
        }
        Fires.Blaze(brush, moment with { Share = (moment.Share - Arrival) / (1 - Arrival) });
    }

    /// <summary>Draws a ball of light with a trail.</summary>
    public static void Orb(Brush brush, in Moment moment)
    {
        if (moment.Share < Arrival)
        {
            var flight = moment.Share / Arrival;
            for (var i = 0; i < 6; i++)
            {
                var at = Math.Max(0, flight - i * 0.06f);
                var place = Vector2.Lerp(moment.From + new Vector2(0, 1.8f), moment.Place, at) + new Vector2(0, 0.5f * MathF.Sin(at * MathF.PI));
                brush.Glow(place, moment.Size * (0.7f - i * 0.09f), moment.Faded(1 - i * 0.15f));
            }
            return;
        }
        var share = (moment.Share - Arrival) / (1 - Arrival);
        brush.Light(Stamp.Star, moment.Place, moment.Size * (0.6f + share), share * 60, spark.WithAlpha(1 - share));
        brush.Light(Stamp.Star, moment.Place, moment.Size * (0.4f + 0.8f * share), 45 + share * 60, moment.Faded(1 - share));
        brush.Light(Stamp.Ring, moment.Place, moment.Size * (0.2f + share), 0, moment.Faded(1 - share));
        brush.Glow(moment.Place, moment.Size * 1.3f, moment.Faded(1 - share));
    }

    /// <summary>Draws arrows that fall from the clouds and stay in the ground for a while.</summary>
    public static void ArrowRain(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 5; i++)
        {
            var fall = Math.Clamp(moment.Share * 3.2f - moment.Chance(i) * 0.8f, 0, 1);
            var ground = moment.Place + new Vector2((moment.Chance(i + 3) - 0.5f) * 1.7f, (moment.Chance(i + 6) - 0.5f) * 0.8f) * moment.Size;
            var way = Vector2.Normalize(new Vector2(0.22f * moment.Side, -1));
            var place = ground - way * (6 * (1 - fall) + 0.4f);
            var fade = Math.Min(1, (1 - moment.Share) * 3);
            if (fall < 1)
                brush.Ray(place - way * 1.6f, place, 0.06f, moment.Faded(0.7f));
            brush.Paper(Stamp.Arrow, place, 0.5f, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI, moment.Faded(fade));
        }
        Impact(brush, moment, spark);
    }

    /// <summary>Draws an arrow that carries the sun.</summary>
    public static void Sun(Brush brush, in Moment moment)
    {
        if (moment.Share < Arrival)
        {
            GreatArrow(brush, moment);
            brush.Glow(Vector2.Lerp(moment.From + new Vector2(0, 1.6f), moment.Place, moment.Share / Arrival), 2.2f * moment.Size, ember);
            return;
        }
        var share = (moment.Share - Arrival) / (1 - Arrival);
        var reach = moment.Size * (0.6f + 0.9f * (1 - (1 - share) * (1 - share)));
        brush.Glow(moment.Place, reach * 2.4f, ember.WithAlpha(1 - share));
        brush.Lit(Stamp.Dot, moment.Place, reach * 1.2f, 0, moment.Faded(1 - share * share));
        for (var i = 0; i < 12; i++)
            brush.Paper(Stamp.Petal, moment.Place + Moment.Around(i * 30 + share * 40, reach * 1.15f), new Vector2(0.16f, 0.42f) * reach,
                i * 30 + share * 40 - 90, moment.Faded((1 - share) * 1.3f));
    }

    static void Fly(Brush brush, in Moment moment, Stamp stamp, float length, float spin)
    {
        var start = moment.From + new Vector2(0, 1.6f);
        var flight = Math.Min(1, moment.Share / Arrival);
        var place = Vector2.Lerp(start, moment.Place, flight);
        var way = moment.Place - start;
        var degrees = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        var fade = flight < 1 ? 1 : 1 - (moment.Share - Arrival) / (1 - Arrival);
        brush.Ray(Vector2.Lerp(start, place, Math.Max(0, flight - 0.45f)), place, 0.07f, moment.Faded(0.8f * fade));
        brush.Paper(stamp, place, length * moment.Size, degrees + spin * moment.Share, moment.Faded(fade));
        Impact(brush, moment, spark);
    }

    static void Impact(Brush brush, in Moment moment, Color color)
    {
        if (moment.Share < Arrival)
            return;
        var after = moment with { Share = (moment.Share - Arrival) / (1 - Arrival) };
        brush.Light(Stamp.Star, moment.Place, moment.Size * (0.3f + 0.3f * after.Spread), 20, color.WithAlpha(1 - after.Share));
        Blades.Sparks(brush, after, 5, moment.Degrees, 60, 0.8f, color);
    }
}
