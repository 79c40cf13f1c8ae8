using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects of plants, poison and insects.</summary>
static class Plants
{
    static readonly Color sap = Color.FromHex("#D8F58A"), venom = Color.FromHex("#7BD63A"), bark = Color.FromHex("#1E3A1E");

    /// <summary>Draws vines that break out of the ground around the target.</summary>
    public static void Vines(Brush brush, in Moment moment)
    {
        var grown = Math.Min(1, moment.Share * 4);
        var fade = Math.Min(1, (1 - moment.Share) * 3);
        for (var i = 0; i < 7; i++)
        {
            var height = (0.65f + 0.5f * moment.Chance(i)) * grown;
            var place = moment.Place + new Vector2((i / 6f - 0.5f) * 1.5f, height * 0.5f) * moment.Size;
            var lean = (3 - i) * 9 + 5 * MathF.Sin(moment.Seconds * 4 + i);
            brush.Paper(Stamp.Thorn, place, new Vector2(0.34f, height * 0.62f) * moment.Size, lean,
                Color.Lerp(bark, moment.Color, 0.35f + 0.5f * moment.Chance(i + 9)).WithAlpha(fade));
        }
        for (var i = 0; i < 4; i++)
            brush.Lit(Stamp.Leaf, moment.Place + new Vector2((moment.Chance(i) - 0.5f) * 1.5f, 0.3f + 0.9f * moment.Chance(i + 5) * grown) * moment.Size,
                0.17f * moment.Size, 360 * moment.Chance(i + 2), sap.WithAlpha(fade));
    }

    /// <summary>Draws a large tree of light that protects fighters.</summary>
    public static void Tree(Brush brush, in Moment moment)
    {
        var grown = Math.Min(1, moment.Share * 3);
        var fade = Math.Min(1, (1 - moment.Share) * 2.5f);
        var top = new Vector2(0, 1.5f * grown) * moment.Size;
        brush.Ray(moment.Place, moment.Place + top, 0.32f * moment.Size, moment.Faded(fade));
        for (var i = 0; i < 7; i++)
            brush.Ray(moment.Place + top * (0.5f + i * 0.06f), moment.Place + top + Moment.Around(30 + i * 20, 0.65f * moment.Size * grown),
                0.13f * moment.Size, moment.Faded(fade));
        for (var i = 0; i < 26; i++)
        {
            var place = moment.Place + top + Moment.Around(i * 137.5f, moment.Size * grown * 0.8f * MathF.Sqrt(i / 26f)) * new Vector2(1.15f, 0.7f);
            brush.Paper(Stamp.Leaf, place, 0.16f * moment.Size, i * 77 + 10 * MathF.Sin(moment.Seconds * 3 + i),
                Color.Lerp(moment.Color, sap, moment.Chance(i)).WithAlpha(fade));
        }
        brush.Glow(moment.Place + top, moment.Size * 1.8f, moment.Faded(fade * 0.5f));
    }

    /// <summary>Draws falling leaves that restore strength.</summary>
    public static void Leaves(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 12; i++)
        {
            var way = moment.Cycle(i, 0.55f);
            var place = moment.Place + new Vector2((moment.Chance(i + 5) - 0.5f) * 1.9f + 0.3f * MathF.Sin(way * 6 + i), 1.5f - 1.9f * way) * moment.Size;
            brush.Lit(Stamp.Leaf, place, 0.15f * moment.Size, 70 * MathF.Sin(way * 8 + i),
                Color.Lerp(moment.Color, sap, moment.Chance(i)).WithAlpha(MathF.Sin(way * MathF.PI) * moment.Presence));
        }
    }

    public static void Poison(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share * moment.Share;
        for (var i = 0; i < 7; i++)
        {
            var place = moment.Place + Moment.Around(i * 51, moment.Size * (0.2f + 0.5f * moment.Spread)) * new Vector2(1.1f, 0.6f)
                + new Vector2(0, 0.4f * moment.Share);
            brush.Paper(Stamp.Cloud, place, moment.Size * (0.32f + 0.2f * moment.Share), 10 * MathF.Sin(i * 2f),
                Color.Lerp(moment.Color, bark, moment.Chance(i) * 0.6f).WithAlpha(fade * 0.62f));
        }
        Bubbles(brush, moment with { Count = 5 });
        brush.Light(Stamp.Skull, moment.Place + new Vector2(0, 0.2f + 0.5f * moment.Spread) * moment.Size, 0.3f * moment.Size, 0, venom.WithAlpha(fade * 0.8f));
    }

    public static void Bubbles(Brush brush, in Moment moment)
    {
        for (var i = 0; i < Math.Clamp(moment.Count, 1, 6) + 2; i++)
        {
            var way = moment.Cycle(i, 0.7f);
            var place = moment.Place + new Vector2((moment.Chance(i + 5) - 0.5f) * 1.2f + 0.08f * MathF.Sin(way * 9), -0.5f + 1.2f * way) * moment.Size;
            var color = moment.Faded(MathF.Sin(way * MathF.PI) * moment.Presence);
            brush.Light(Stamp.Ring, place, (0.09f + 0.08f * way) * moment.Size, 0, color);
            brush.Glow(place, 0.14f * moment.Size, color);
        }
    }

    /// <summary>Draws mushrooms that burst.</summary>
    public static void Spores(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share * moment.Share;
        for (var i = 0; i < 5; i++)
        {
            var grown = Math.Min(1, moment.Share * 6);
            brush.Lit(Stamp.Cap, moment.Place + new Vector2((i - 2) * 0.42f, -0.3f + 0.15f * (i % 2)) * moment.Size, 0.22f * moment.Size * grown,
                (2 - i) * 9, moment.Faded(fade));
        }
        for (var i = 0; i < 22; i++)
        {
            var place = moment.Place + Moment.Around(i * 137.5f, moment.Size * (0.3f + 0.9f * moment.Chance(i)) * moment.Spread) * new Vector2(1, 0.65f);
            brush.Glow(place, 0.15f, Color.Lerp(moment.Color, sap, moment.Chance(i + 3)).WithAlpha(fade));
        }
        brush.Light(Stamp.Ring, moment.Place, new Vector2(1, 0.5f) * moment.Size * moment.Spread, 0, moment.Faded(fade * 0.7f));
    }

    public static void Bees(Brush brush, in Moment moment) => Swarm(brush, moment, Stamp.Bee, 9, 0.17f);

    public static void Bugs(Brush brush, in Moment moment)
    {
        Swarm(brush, moment, Stamp.Bug, 6 + Math.Min(moment.Count, 4), 0.13f);
        brush.Glow(moment.Place, moment.Size, moment.Faded(0.35f * moment.Presence));
    }

    public static void Web(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2);
        brush.Light(Stamp.Web, moment.Place, moment.Size * Math.Min(1, 0.3f + moment.Share * 5), 12 * moment.Chance(0), moment.Faded(fade));
        brush.Paper(Stamp.Web, moment.Place, moment.Size * Math.Min(1, 0.3f + moment.Share * 5), 12 * moment.Chance(0), moment.Faded(fade * 0.8f));
    }

    /// <summary>Draws a rope around the target's feet.</summary>
    public static void Rope(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2);
        var drawn = 1.5f - 0.7f * Math.Min(1, moment.Share * 4);
        for (var i = 0; i < 3; i++)
            for (var step = 0; step < 14; step++)
            {
                var reach = new Vector2(0.6f, 0.17f) * (moment.Size * drawn);
                var place = moment.Place + new Vector2(0, 0.1f + 0.15f * i);
                brush.Paper(Stamp.Leaf, place + Moment.Around(step * 26, 1) * reach, 0.11f, step * 26 + 80, moment.Faded(fade));
            }
    }

    static void Swarm(Brush brush, in Moment moment, Stamp stamp, int count, float reach)
    {
        for (var i = 0; i < count; i++)
        {
            var turn = moment.Seconds * (3 + 2 * moment.Chance(i)) + i * 2.4f;
            var place = moment.Place + new Vector2(MathF.Sin(turn) * (0.4f + 0.5f * moment.Chance(i + 3)),
                0.35f * MathF.Sin(turn * 1.7f + i) + 0.5f) * moment.Size;
            var isRight = MathF.Cos(turn) > 0;
            brush.Lit(stamp, place, new Vector2(isRight ? reach : -reach, reach) * moment.Size, 14 * MathF.Sin(turn * 3), moment.Faded(moment.Presence));
        }
    }
}
