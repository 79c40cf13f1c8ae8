using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects of ghosts and curses.</summary>
static class Spirits
{
    static readonly Color pale = Color.FromHex("#EADCFF"), deep = Color.FromHex("#2A1440");

    public static void Ghosts(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 3; i++)
        {
            var turn = moment.Seconds * 2.4f + i * MathF.Tau / 3;
            var place = moment.Place + new Vector2(MathF.Sin(turn) * 0.75f, 0.55f + 0.2f * MathF.Sin(turn * 2 + i)) * moment.Size;
            var side = MathF.Cos(turn) > 0 ? 1 : -1;
            brush.Lit(Stamp.Ghost, place, new Vector2(0.42f * side, 0.42f) * moment.Size, 8 * MathF.Sin(turn * 2),
                Color.Lerp(moment.Color, pale, 0.35f * moment.Chance(i)).WithAlpha(0.9f * moment.Presence));
        }
    }

    /// <summary>Draws a hand that reaches up for a soul.</summary>
    public static void Grasp(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2.2f);
        var up = Math.Min(1, moment.Share * 4);
        brush.Glow(moment.Place, moment.Size * 1.6f, moment.Faded(fade * 0.6f));
        brush.Lit(Stamp.Hand, moment.Place + new Vector2(0, -0.9f + 0.7f * up) * moment.Size, new Vector2(0.7f - 0.2f * moment.Share, 0.85f) * moment.Size,
            6 * MathF.Sin(moment.Seconds * 9), moment.Faded(fade));
        brush.Lit(Stamp.Ghost, moment.Place + new Vector2(0.1f, 0.5f + 0.8f * moment.Spread) * moment.Size, 0.3f * moment.Size, 0, pale.WithAlpha(fade * 0.8f));
    }

    public static void Curse(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2);
        brush.Light(Stamp.Seal, moment.Place, moment.Size * (1.3f - 0.5f * moment.Spread), moment.Seconds * 90, moment.Faded(fade * 0.8f));
        brush.Lit(Stamp.Skull, moment.Place + new Vector2(0, 0.2f * moment.Spread), moment.Size * (0.35f + 0.25f * moment.Spread), 0, moment.Faded(fade));
    }

    /// <summary>Draws strips of yellow paper that close in on the target.</summary>
    public static void Talismans(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2.5f);
        for (var i = 0; i < 6; i++)
        {
            var turn = i * 60 + moment.Seconds * 120;
            var place = moment.Place + Moment.Around(turn, moment.Size * (1.1f - 0.45f * moment.Spread)) * new Vector2(1, 0.42f);
            var thin = 0.3f + 0.7f * MathF.Abs(MathF.Sin(turn * MathF.PI / 180));
            brush.Lit(Stamp.Talisman, place, new Vector2(0.2f * thin, 0.38f) * moment.Size, 0, Color.FromHex("#F7CF5A").WithAlpha(fade));
        }
        brush.Light(Stamp.Ring, moment.Place, new Vector2(1, 0.42f) * moment.Size * (1.1f - 0.45f * moment.Spread), 0, moment.Faded(fade));
    }

    /// <summary>Draws paper dolls that are hit instead of the target.</summary>
    public static void Doll(Brush brush, in Moment moment)
    {
        var fade = Math.Min(1, (1 - moment.Share) * 2);
        for (var i = -1; i <= 1; i++)
            brush.Lit(Stamp.Doll, moment.Place + new Vector2(i * 0.8f * moment.Spread, 0.25f - 0.1f * MathF.Abs(i)) * moment.Size, 0.42f * moment.Size,
                7 * MathF.Sin(moment.Seconds * 5 + i), Color.Lerp(pale, moment.Color, 0.15f).WithAlpha(fade));
        brush.Glow(moment.Place, 1.4f * moment.Size, moment.Faded(fade * 0.6f));
    }

    /// <summary>Draws threads of life that flow out of the target.</summary>
    public static void Debt(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 10; i++)
        {
            var way = moment.Cycle(i, 1.1f);
            var side = (moment.Chance(i + 3) - 0.5f) * 1.6f;
            var place = moment.Place + new Vector2(side * (1 - way), -0.4f + 1.9f * way) * moment.Size;
            brush.Ray(place, place + new Vector2(-side * 0.1f, 0.3f) * moment.Size, 0.07f,
                Color.Lerp(Theme.Cinnabar, moment.Color, way).WithAlpha(MathF.Sin(way * MathF.PI) * moment.Presence));
        }
        brush.Paper(Stamp.Hand, moment.Place + new Vector2(0, 1.5f) * moment.Size, 0.34f * moment.Size, 180, deep.WithAlpha(0.8f * moment.Presence));
        brush.Light(Stamp.Hand, moment.Place + new Vector2(0, 1.5f) * moment.Size, 0.36f * moment.Size, 180, moment.Faded(moment.Presence));
    }

    /// <summary>Draws lights that rise from a dead fighter and then fly to the middle of the effect.</summary>
    public static void Souls(Brush brush, in Moment moment)
    {
        const int Lights = 6;
        for (var i = 0; i < Lights; i++)
        {
            var way = Math.Clamp(moment.Share * 1.5f - i * 0.5f / Lights, 0, 1);
            var above = moment.From + new Vector2((moment.Chance(i) - 0.5f) * 4, 4.2f + 1.6f * moment.Chance(i + Lights));
            var place = Vector2.Lerp(Vector2.Lerp(moment.From + new Vector2(0, 0.6f), above, way), Vector2.Lerp(above, moment.Place, way), way * way);
            var fade = Math.Min(1, Math.Min(way, 1 - way) * 8);
            var color = i % 2 == 0 ? moment.Color : Theme.Jade;
            brush.Glow(place, 0.6f * moment.Size, color.WithAlpha(0.8f * fade));
            brush.Glow(place, 0.2f * moment.Size, pale.WithAlpha(fade));
        }
    }

    /// <summary>Draws stars that circle the head.</summary>
    public static void Stars(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 5; i++)
        {
            var turn = moment.Seconds * 240 + i * 72;
            var depth = 0.75f - 0.25f * MathF.Sin(turn * MathF.PI / 180);
            brush.Lit(Stamp.Star, moment.Place + Moment.Around(turn, 0.62f * moment.Size) * new Vector2(1, 0.28f), 0.2f * depth * moment.Size, turn,
                moment.Faded(moment.Presence * depth));
        }
    }
}
