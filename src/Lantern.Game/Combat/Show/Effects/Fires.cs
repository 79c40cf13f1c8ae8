using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects of fire, and of burning things that fall from the sky.</summary>
static class Fires
{
    static readonly Color ember = Color.FromHex("#FF7A1E"), flame = Color.FromHex("#FFB648"), smoke = Color.FromHex("#2A1A1E");

    /// <summary>Draws flames that leap up around the target.</summary>
    public static void Blaze(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share * moment.Share;
        brush.Glow(moment.Place, moment.Size * 1.5f, ember.WithAlpha(0.5f * fade));
        for (var i = 0; i < 6; i++)
        {
            var place = moment.Place + new Vector2((moment.Chance(i) - 0.5f) * 1.3f, -0.35f + (0.4f + moment.Chance(i + 7)) * moment.Spread) * moment.Size;
            var reach = moment.Size * (0.5f - 0.3f * moment.Share) * (0.6f + 0.5f * moment.Chance(i + 3));
            brush.Lit(Stamp.Flame, place, new Vector2(reach * 0.8f, reach), 14 * MathF.Sin(moment.Seconds * 12 + i),
                Color.Lerp(flame, moment.Color, moment.Chance(i)).WithAlpha(0.8f * fade));
        }
        Rise(brush, moment, 5, flame);
    }

    public static void Explosion(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share;
        brush.Glow(moment.Place, moment.Size * (1 + moment.Spread), ember.WithAlpha(fade));
        brush.Glow(moment.Place, moment.Size * 0.8f, Color.White.WithAlpha(fade * fade));
        brush.Light(Stamp.Ring, moment.Place, new Vector2(1, 0.6f) * moment.Size * (0.2f + moment.Spread), 0, flame.WithAlpha(fade));
        for (var i = 0; i < 10; i++)
        {
            var degrees = i * 36 + 20 * moment.Chance(i);
            var place = moment.Place + Moment.Around(degrees, moment.Size * 0.75f * moment.Spread) * new Vector2(1, 0.75f);
            var reach = moment.Size * (0.42f - 0.25f * moment.Share);
            brush.Paper(Stamp.Cloud, place, reach * 1.15f, degrees, smoke.WithAlpha(fade * 0.55f));
            brush.Lit(Stamp.Flame, place, reach, degrees - 90, Color.Lerp(moment.Color, flame, moment.Chance(i + 4)).WithAlpha(fade * 1.3f));
        }
        Rise(brush, moment, 8, flame);
    }

    /// <summary>Draws a meteor that falls from the sky, on the side of the fighter that called it, and explodes.</summary>
    public static void Meteor(Brush brush, in Moment moment)
    {
        const float Landing = 0.34f;
        if (moment.Share >= Landing)
        {
            Explosion(brush, moment with { Share = (moment.Share - Landing) / (1 - Landing) });
            return;
        }
        var fall = moment.Share / Landing;
        var way = Vector2.Normalize(new Vector2(0.45f * moment.Side, -1));
        var place = moment.Place - way * (8 * (1 - fall * fall));
        var degrees = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        for (var i = 5; i >= 0; i--)
            brush.Lit(Stamp.Flame, place - way * (0.42f * i * moment.Size), moment.Size * (0.62f - 0.08f * i), degrees + 90,
                Color.Lerp(flame, ember, i / 5f).WithAlpha(1 - i * 0.15f));
        brush.Paper(Stamp.Rock, place, moment.Size * 0.42f, fall * 300, smoke);
        brush.Glow(place, moment.Size * 1.8f, ember);
    }

    /// <summary>Draws a firework in several colours.</summary>
    public static void Firework(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share * moment.Share;
        for (var i = 0; i < 18; i++)
        {
            var way = Moment.Around(i * 20 + 8 * moment.Chance(0), moment.Size * (0.7f + 0.5f * (i % 3) / 2f));
            var color = i % 3 == 0 ? flame : i % 3 == 1 ? moment.Color : Theme.Jade;
            var tip = moment.Place + way * moment.Spread - new Vector2(0, 0.5f * moment.Share * moment.Share);
            brush.Ray(moment.Place + way * moment.Spread * 0.6f, tip, 0.06f, color.WithAlpha(fade));
            brush.Light(Stamp.Star, tip, 0.16f, 0, color.WithAlpha(fade));
        }
        brush.Glow(moment.Place, moment.Size * 1.6f, ember.WithAlpha(fade * fade));
    }

    /// <summary>Draws small flames at the feet, more of them for more stacks.</summary>
    public static void Embers(Brush brush, in Moment moment)
    {
        var count = Math.Clamp(moment.Count, 1, 5) + 1;
        for (var i = 0; i < count; i++)
        {
            var flicker = 1 + 0.25f * MathF.Sin(moment.Seconds * 9 + i * 2);
            var place = moment.Place + new Vector2(((i + 0.5f) / count - 0.5f) * 1.1f, 0.12f + 0.1f * MathF.Sin(i * 3f)) * moment.Size;
            brush.Lit(Stamp.Flame, place, new Vector2(0.15f, 0.22f * flicker) * moment.Size, 8 * MathF.Sin(moment.Seconds * 7 + i),
                moment.Faded(0.8f * moment.Presence));
        }
    }

    /// <summary>Draws burning birds that circle the target.</summary>
    public static void Ravens(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 4; i++)
        {
            var turn = moment.Seconds * 4.4f + i * MathF.Tau / 4;
            var place = moment.Place + new Vector2(MathF.Sin(turn) * 0.7f, 0.9f + 0.25f * MathF.Sin(turn * 1.7f + i)) * moment.Size;
            var side = MathF.Cos(turn) > 0 ? 1 : -1;
            var beat = 0.7f + 0.35f * MathF.Sin(moment.Seconds * 18 + i);
            for (var trail = 3; trail > 0; trail--)
                brush.Glow(place - new Vector2(side * trail * 0.16f, 0.03f * trail) * moment.Size, 0.26f * moment.Size,
                    ember.WithAlpha(0.6f * moment.Presence / trail));
            brush.Lit(Stamp.Raven, place, new Vector2(side * 0.34f, 0.34f * beat) * moment.Size, 8 * MathF.Sin(turn * 2), flame.WithAlpha(moment.Presence));
        }
    }

    /// <summary>Draws a wall of fire around an area.</summary>
    public static void Ring(Brush brush, in Moment moment)
    {
        const int Count = 16;
        var reach = Field.Flat * moment.Size;
        for (var i = 0; i < Count; i++)
        {
            // From back to front.
            var degrees = 90 + (i % 2 == 0 ? 1 : -1) * (i + 0.5f) * 180f / Count;
            var flicker = 1 + 0.3f * MathF.Sin(moment.Seconds * 8 + i * 2.3f);
            var place = moment.Place + Moment.Around(degrees, 1) * reach;
            brush.Lit(Stamp.Flame, place + new Vector2(0, 0.24f * flicker), new Vector2(0.22f, 0.34f * flicker), 10 * MathF.Sin(moment.Seconds * 6 + i),
                Color.Lerp(moment.Color, flame, moment.Chance(i)).WithAlpha(0.65f * moment.Presence));
        }
        Rise(brush, moment with { Size = reach.X }, 6, flame);
    }

    /// <summary>Draws the ash that a dead fighter leaves.</summary>
    public static void Ash(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 12; i++)
        {
            var way = Math.Clamp(moment.Share * 1.6f - moment.Chance(i) * 0.6f, 0, 1);
            var place = moment.Place + new Vector2((moment.Chance(i + 7) - 0.5f) * 1.8f + 0.2f * MathF.Sin(way * 5 + i), 0.1f + 1.5f * way) * moment.Size;
            brush.Paper(Stamp.Leaf, place, 0.09f * (1 - 0.5f * way), way * 300 + i * 40, smoke.WithAlpha(MathF.Sin(way * MathF.PI)));
            brush.Glow(place, 0.12f, flame.WithAlpha(MathF.Sin(way * MathF.PI)));
        }
    }

    /// <summary>Draws sparks that rise and go out.</summary>
    public static void Rise(Brush brush, in Moment moment, int count, Color color)
    {
        for (var i = 0; i < count; i++)
        {
            var way = moment.Cycle(i + 50, 0.9f);
            var place = moment.Place + new Vector2((moment.Chance(i + 60) - 0.5f) * 1.6f + 0.15f * MathF.Sin(way * 7 + i), -0.3f + way * 1.5f) * moment.Size;
            brush.Glow(place, 0.12f, color.WithAlpha((1 - way) * moment.Presence));
        }
    }
}
