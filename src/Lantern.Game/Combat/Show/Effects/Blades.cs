using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects of weapons, claws and fists.</summary>
static class Blades
{
    static readonly Color spark = Color.FromHex("#FFE9B8"), blood = Color.FromHex("#E0412F");

    /// <summary>Draws the plain spark of a normal attack, for attackers without an attack effect of their own.</summary>
    public static void Hit(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share;
        brush.Light(Stamp.Star, moment.Place, moment.Size * (0.3f + 0.45f * moment.Spread), 20 + moment.Chance(0) * 50, spark.WithAlpha(fade * 0.85f));
        brush.Glow(moment.Place, moment.Size * 0.6f, moment.Faded(fade * 0.3f));
        Sparks(brush, moment, 6, moment.Degrees, 70, 1, spark);
    }

    public static void Block(Brush brush, in Moment moment)
    {
        var place = moment.Place - moment.Forward * 0.25f;
        var fade = 1 - moment.Share * moment.Share;
        brush.Light(Stamp.Crescent, place, new Vector2(0.62f, 0.95f) * moment.Size * (0.8f + 0.3f * moment.Spread), moment.Degrees + 180, moment.Faded(fade));
        brush.Light(Stamp.Ring, place, moment.Size * (0.2f + 0.6f * moment.Spread), 0, moment.Faded(fade * 0.7f));
        Sparks(brush, moment, 5, moment.Degrees + 180, 60, 0.8f, spark);
    }

    public static void Slash(Brush brush, in Moment moment) => Cut(brush, moment, -60 + moment.Chance(0) * 50, 1);

    /// <summary>Draws two cuts that cross.</summary>
    public static void Cross(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 2; i++)
        {
            var share = Math.Clamp(moment.Share * 3 - i * 0.7f, 0, 1);
            var fade = Math.Min(1, (1 - moment.Share) * 1.6f);
            var way = Moment.Around((i == 0 ? -38 : 218) + 8 * moment.Chance(i), 1.15f * moment.Size);
            brush.Ray(moment.Place - way, moment.Place + way * (2 * share - 1), 0.2f * moment.Size, moment.Faded(fade));
            brush.Ray(moment.Place - way, moment.Place + way * (2 * share - 1), 0.07f * moment.Size, spark.WithAlpha(fade));
        }
        Drops(brush, moment, 5);
    }

    public static void Stab(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share * moment.Share;
        var tip = moment.Place + moment.Forward * (moment.Size * (1.1f * moment.Spread - 0.2f));
        brush.Ray(tip - moment.Forward * (1.9f * moment.Size), tip, 0.13f * moment.Size, moment.Faded(fade));
        brush.Ray(tip - moment.Forward * (1.3f * moment.Size), tip, 0.05f * moment.Size, spark.WithAlpha(fade));
        brush.Light(Stamp.Star, moment.Place, new Vector2(0.3f, 0.75f) * moment.Size, moment.Degrees, spark.WithAlpha(fade * 0.8f));
        Sparks(brush, moment, 4, moment.Degrees, 30, 1.1f, spark);
    }

    /// <summary>Draws cuts all around the attacker.</summary>
    public static void Whirl(Brush brush, in Moment moment)
    {
        var turn = 540 * moment.Spread;
        var fade = 1 - moment.Share * moment.Share;
        for (var i = 0; i < 3; i++)
        {
            var reach = new Vector2(1, 0.46f) * moment.Size * (1 - i * 0.16f) * (0.7f + 0.35f * moment.Spread);
            var place = moment.Place + new Vector2(0, (i - 0.6f) * 0.22f * moment.Size);
            Ellipse(brush, place, reach, turn + i * 130, i == 1 ? spark.WithAlpha(fade) : moment.Faded(fade));
        }
    }

    public static void Smash(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share;
        brush.Light(Stamp.Ring, moment.Place, new Vector2(1, 0.6f) * moment.Size * (0.3f + 0.9f * moment.Spread), 0, moment.Faded(fade));
        brush.Light(Stamp.Star, moment.Place, moment.Size * (1.1f - 0.3f * moment.Share), 0, spark.WithAlpha(fade));
        brush.Glow(moment.Place, moment.Size * 1.2f, moment.Faded(fade));
        for (var i = 0; i < 6; i++)
        {
            var way = Moment.Around(30 + 120 * moment.Chance(i), moment.Size * (0.5f + moment.Chance(i + 9)) * moment.Spread);
            brush.Paper(Stamp.Rock, moment.Place + way - new Vector2(0, 1.4f * moment.Share * moment.Share), 0.13f * moment.Size,
                400 * moment.Share * (moment.Chance(i) - 0.5f), Color.Lerp(moment.Color, Theme.Night, 0.5f).WithAlpha(fade * 1.4f));
        }
    }

    /// <summary>Draws three cuts side by side, from above.</summary>
    public static void Claws(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share * moment.Share;
        for (var i = -1; i <= 1; i++)
        {
            var from = moment.Place + new Vector2((0.34f * i - 0.45f) * moment.Side, 0.75f - 0.1f * MathF.Abs(i)) * moment.Size;
            var to = Vector2.Lerp(from, moment.Place + new Vector2((0.34f * i + 0.35f) * moment.Side, -0.75f) * moment.Size, moment.Spread);
            brush.Ray(from, to, 0.16f * moment.Size, moment.Faded(fade));
            brush.Ray(from, to, 0.06f * moment.Size, spark.WithAlpha(fade));
        }
        Drops(brush, moment, 4);
    }

    public static void Blood(Brush brush, in Moment moment)
    {
        for (var i = 0; i < Math.Clamp(moment.Count, 1, 6) + 1; i++)
        {
            var fall = moment.Cycle(i, 0.8f);
            brush.Paper(Stamp.Drop, moment.Place + new Vector2((moment.Chance(i) - 0.5f) * 0.8f, 0.35f - 0.9f * fall * fall) * moment.Size,
                0.12f * moment.Size, 0, blood.WithAlpha((1 - fall) * moment.Presence));
        }
    }

    public static void Sparks(Brush brush, in Moment moment, int count, float degrees, float spread, float reach, Color color)
    {
        for (var i = 0; i < count; i++)
        {
            var way = Moment.Around(degrees + (moment.Chance(i + 20) - 0.5f) * 2 * spread, moment.Size * reach * (0.5f + 0.7f * moment.Chance(i + 40)));
            brush.Ray(moment.Place + way * moment.Spread * 0.8f, moment.Place + way * Math.Min(1.15f, moment.Spread + 0.15f), 0.035f,
                color.WithAlpha(1 - moment.Share));
        }
    }

    static void Cut(Brush brush, in Moment moment, float degrees, int way)
    {
        var fade = 1 - moment.Share * moment.Share;
        var sweep = (moment.Spread - 0.6f) * 90 * way;
        var reach = new Vector2(moment.Side * 1.15f, 1.15f * way) * moment.Size;
        var place = moment.Place - moment.Forward * (0.55f * moment.Size);
        brush.Light(Stamp.Crescent, place, reach * 1.06f, (degrees + sweep) * moment.Side, moment.Faded(fade));
        brush.Light(Stamp.Crescent, place, reach * 0.94f, (degrees + sweep + 6) * moment.Side, spark.WithAlpha(fade * 0.9f));
    }

    /// <summary>Draws a crescent that runs around a flat circle.</summary>
    static void Ellipse(Brush brush, Vector2 place, Vector2 reach, float turn, Color color)
    {
        const int Steps = 9;
        for (var i = 0; i < Steps; i++)
        {
            var from = Moment.Around(turn - i * 16, 1) * reach;
            var to = Moment.Around(turn - (i + 1) * 16, 1) * reach;
            brush.Beam(place + from, place + to, 0.16f * reach.X * (1 - i / (float)Steps), color.WithAlpha(color.A * (1 - i / (float)Steps)));
        }
    }

    static void Drops(Brush brush, in Moment moment, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var way = (moment.Forward * (0.4f + moment.Chance(i)) + new Vector2(0, 0.5f * moment.Chance(i + 5))) * (moment.Size * moment.Spread);
            brush.Paper(Stamp.Drop, moment.Place + way - new Vector2(0, moment.Share * moment.Share), 0.09f, -moment.Degrees,
                blood.WithAlpha(1 - moment.Share));
        }
    }
}
