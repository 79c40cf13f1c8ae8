using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects that heal, protect and strengthen.</summary>
static class Blessings
{
    static readonly Color gold = Color.FromHex("#FFE2A0");

    public static void Heal(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2);
        Column(brush, moment with { Color = moment.Faded(fade * 0.7f) });
        for (var i = 0; i < 8; i++)
        {
            var way = Math.Clamp(moment.Spread * 1.4f - moment.Chance(i) * 0.4f, 0, 1);
            var place = moment.Place + new Vector2((moment.Chance(i + 4) - 0.5f) * 1.3f, -0.7f + 1.7f * way) * moment.Size;
            brush.Lit(Stamp.Petal, place, 0.14f * moment.Size, 40 * MathF.Sin(way * 6 + i),
                Color.Lerp(moment.Color, gold, moment.Chance(i + 9) * 0.6f).WithAlpha(fade * MathF.Sin(way * MathF.PI)));
        }
    }

    /// <summary>Draws rays that fall on the target from above.</summary>
    public static void Grace(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2) * Math.Min(1, moment.Share * 6);
        for (var i = -1; i <= 1; i++)
            brush.Ray(moment.Place + new Vector2(i * 0.35f, 4.6f), moment.Place + new Vector2(i * 0.42f, -1.2f), (i == 0 ? 0.6f : 0.3f) * moment.Size,
                gold.WithAlpha(fade * 0.75f));
        brush.Light(Stamp.Lotus, moment.Place - new Vector2(0, 1.1f), new Vector2(1, 0.42f) * moment.Size, 0, moment.Faded(fade));
        Fires.Rise(brush, moment, 8, gold);
    }

    /// <summary>Draws a lotus that opens flat on the ground, so that it doesn't hide the fighters that are healed.</summary>
    public static void Lotus(Brush brush, in Moment moment)
    {
        Grounds.Lotus(brush, moment);
        var fade = Math.Min(1, (1 - moment.Share) * 2);
        var open = Math.Min(1, moment.Share * 3);
        const int Petals = 11;
        for (var i = 0; i < Petals; i++)
        {
            // The petals at the back stand up, those in front lie flat.
            var turn = 90 + (i % 2 == 0 ? 1 : -1) * (i + 0.5f) * 180f / Petals;
            var way = Moment.Around(turn, 0.7f * open) * Field.Flat * moment.Size;
            var rise = 0.32f + 0.14f * MathF.Sin(turn * MathF.PI / 180);
            var lean = -MathF.Cos(turn * MathF.PI / 180) * 62 * open;
            brush.Lit(Stamp.Petal, moment.Place + way + new Vector2(0, rise * 0.5f * moment.Size), new Vector2(0.13f, rise) * moment.Size, lean,
                Color.Lerp(moment.Color, gold, moment.Chance(i) * 0.5f).WithAlpha(fade * 0.5f));
        }
    }

    /// <summary>Draws golden sparks.</summary>
    public static void Glimmer(Brush brush, in Moment moment) => Fires.Rise(brush, moment, 9, gold);

    /// <summary>Draws a shell of light with the pattern of a tortoise shell.</summary>
    public static void Shield(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2.4f);
        var reach = new Vector2(0.86f, 1.12f) * moment.Size * (0.7f + 0.3f * Math.Min(1, moment.Share * 6));
        brush.Light(Stamp.Ring, moment.Place, reach, 0, moment.Faded(fade));
        brush.Light(Stamp.Dot, moment.Place, reach * 1.2f, 0, moment.Faded(fade * 0.3f));
        for (var i = 0; i < 13; i++)
        {
            var place = new Vector2((i % 5 - 2) * 0.36f + (i / 5 % 2) * 0.18f, (i / 5 - 1) * 0.62f);
            if (place.LengthSquared() < 0.8f)
                Hexagon(brush, moment.Place + place * reach, 0.2f * reach.X, moment.Faded(fade * (0.4f + 0.5f * MathF.Abs(MathF.Sin(moment.Seconds * 5 + i)))));
        }
    }

    /// <summary>Draws a shout as rings that spread from the mouth.</summary>
    public static void Shout(Brush brush, in Moment moment)
    {
        var mouth = moment.Place + new Vector2(0, 2) * moment.Size;
        for (var i = 0; i < 3; i++)
        {
            var share = Math.Clamp(moment.Share * 1.5f - i * 0.22f, 0, 1);
            if (share > 0)
                brush.Light(Stamp.Ring, mouth, new Vector2(1.5f, 1) * moment.Size * (0.2f + share), 0, moment.Faded((1 - share) * 1.2f));
        }
        Blades.Sparks(brush, moment with { Place = mouth }, 8, 90, 180, 1.5f, gold);
    }

    /// <summary>Draws light that rises around a fighter as long as its buff lasts.</summary>
    public static void Aura(Brush brush, in Moment moment)
    {
        var presence = moment.Presence;
        for (var i = 0; i < 7; i++)
        {
            var way = moment.Cycle(i, 0.6f);
            var place = moment.Place + new Vector2((moment.Chance(i) - 0.5f) * 1.1f, 0.1f + 1.3f * way) * moment.Size;
            brush.Ray(place, place + new Vector2(0, 0.35f * moment.Size), 0.05f, moment.Faded(MathF.Sin(way * MathF.PI) * presence));
        }
    }

    static void Column(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 5; i++)
        {
            var place = moment.Place + new Vector2((i - 2) * 0.25f, -0.9f) * moment.Size;
            brush.Ray(place, place + new Vector2(0, (1.2f + 0.8f * moment.Chance(i)) * moment.Size), 0.11f * moment.Size, moment.Color);
        }
    }

    static void Hexagon(Brush brush, Vector2 place, float reach, Color color)
    {
        for (var i = 0; i < 6; i++)
            brush.Beam(place + Moment.Around(i * 60, reach), place + Moment.Around(i * 60 + 60, reach), 0.04f, color);
    }
}
