/*
 * Draws single frames of wind, ice, water and lightning effects onto a Brush, computed from the
 * Effect alone, without state between calls. Two helpers carry the joined shapes: Arc builds the
 * curved streaks of Tornado and Vortex, and Bolt the zigzags of Lightning and Thunder, both from
 * short beams laid end to end. Effects that run once fade by Progress, while lasting ones use
 * Opacity and hide the restart of each cycle with a sine that is 0 at both ends.
 */
using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects of wind, frost, water and lightning.</summary>
static class Weather
{
    static readonly Color white = Color.FromHex("#F4FBFF");

    public static void WindBlade(Brush brush, in Effect effect)
    {
        // The square keeps the effect strong for long: halfway through, the fade is still 0.75.
        var fade = 1 - effect.Progress * effect.Progress;
        for (var i = 0; i < 3; i++)
        {
            // The blades fly along Forward, 0.22 radii apart. The first goes from -0.9 to 0.4
            // radii as Eased goes from 0 to 1. The stamp bulges to the right, so turning it by
            // Degrees points its edge forward.
            var point = effect.Middle + effect.Forward * ((effect.Eased * 1.3f - 0.9f + i * 0.22f) * effect.Radius);
            brush.Light(Stamp.Crescent, point, new Vector2(0.55f, 1 - 0.2f * i) * effect.Radius, effect.Degrees + (i - 1) * 12,
                (i == 1 ? white : effect.Color).WithAlpha(fade * 0.9f));
        }
        for (var i = 0; i < 3; i++)
            brush.Paper(Stamp.Leaf, effect.Middle + effect.Forward * (effect.Radius * (effect.Eased * 1.6f - 0.3f * i))
                + new Vector2(0, (effect.Random(i) - 0.5f) * effect.Radius), 0.13f, 500 * effect.Progress + i * 70, effect.Faded(fade));
    }

    public static void Tornado(Brush brush, in Effect effect)
    {
        var opacity = effect.Opacity;
        const int Rings = 9;
        for (var i = 0; i < Rings; i++)
        {
            // Goes from 0 at the lowest ring to exactly 1 at the highest. The float in the divisor
            // also prevents an integer division.
            var height = i / (Rings - 1f);
            // The squared height keeps the funnel narrow for long and then widens it, from 0.34
            // radii at the bottom to 0.59 - 0.06 in the middle and 1.09 at the top.
            var radii = new Vector2(0.24f + 0.75f * height * height + 0.1f, 0.11f + 0.16f * height) * effect.Radius;
            // The sway of neighboring rings differs by 0.9 radians, so the column bends instead of
            // moving sideways as a whole.
            var point = effect.Middle + new Vector2(0.14f * MathF.Sin(effect.Time * 5 + i * 0.9f), 0.1f + 1.9f * height) * effect.Radius;
            // Two arcs of 9 steps, 126 degrees each, start on opposite sides. The gaps of 54
            // degrees between them make the rotation visible.
            for (var arc = 0; arc < 2; arc++)
                Arc(brush, point, radii, effect.Time * -620 + i * 47 + arc * 180, 9,
                    (arc == 0 ? white : effect.Color).WithAlpha(opacity * (0.85f - 0.4f * height)));
        }
        for (var i = 0; i < 6; i++)
        {
            var radians = effect.Time * 6 + i * 1.2f;
            var height = effect.Cycle(i, 0.5f);
            brush.Paper(Stamp.Leaf, effect.Middle + new Vector2(MathF.Cos(radians) * (0.4f + 0.7f * height), 0.2f + 1.8f * height) * effect.Radius, 0.12f,
                radians * 90, effect.Faded(opacity));
        }
    }

    /// <summary>Draws streaks that are pulled to the middle.</summary>
    public static void Vortex(Brush brush, in Effect effect)
    {
        const int Streaks = 14;
        for (var i = 0; i < Streaks; i++)
        {
            var phase = effect.Cycle(i, 0.9f);
            // The ellipse shrinks to nothing as the phase goes to 1, while the start angle turns
            // back by 260 degrees. Together they make a spiral into the middle.
            var radii = Field.Flat * (effect.Radius * (1 - phase));
            Arc(brush, effect.Middle + new Vector2(0, 0.25f), radii, effect.Random(i + 3) * 360 - phase * 260, 7,
                (i % 2 == 0 ? white : effect.Color).WithAlpha(effect.Opacity * MathF.Sin(phase * MathF.PI)));
        }
    }

    public static void Dash(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress;
        for (var i = 0; i < 6; i++)
        {
            var point = effect.Middle + new Vector2(0, 0.3f + 0.32f * i) * effect.Radius;
            // Even streaks grow to the left and odd ones to the right, whatever the direction of
            // the dash.
            brush.Ray(point, point + new Vector2((0.9f + effect.Random(i)) * effect.Radius * effect.Eased * (i % 2 == 0 ? -1 : 1), 0),
                0.06f, effect.Faded(fade));
        }
        for (var i = 0; i < 4; i++)
            brush.Paper(Stamp.Cloud, effect.Middle + new Vector2((effect.Random(i) - 0.5f) * 2 * effect.Eased, 0.1f + 0.2f * effect.Eased),
                0.3f * effect.Radius * (0.6f + effect.Progress), 0, effect.Faded(fade * 0.5f));
    }

    public static void Frost(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress * effect.Progress;
        brush.Glow(effect.Middle, effect.Radius * 1.6f, effect.Faded(fade * 0.8f));
        for (var i = 0; i < 8; i++)
        {
            var degrees = i * 45 + 20 * effect.Random(i);
            // The shard points up in its stamp, at 90 degrees, so subtracting 90 makes its tip
            // point away from the middle.
            brush.Lit(Stamp.Shard, effect.Middle + Effect.Polar(degrees, effect.Radius * (0.25f + 0.6f * effect.Eased)),
                new Vector2(0.16f, 0.42f) * effect.Radius, degrees - 90, Color.Lerp(effect.Color, white, effect.Random(i + 8) * 0.6f).WithAlpha(fade));
        }
        for (var i = 0; i < 6; i++)
            brush.Light(Stamp.Star, effect.Middle + new Vector2((effect.Random(i) - 0.5f) * 2, 0.8f - effect.Random(i + 4) - effect.Progress) * effect.Radius,
            0.12f,
                effect.Progress * 90, white.WithAlpha(fade));
    }

    /// <summary>Draws a block of ice around a fighter.</summary>
    public static void Ice(Brush brush, in Effect effect)
    {
        var opacity = effect.Opacity;
        for (var i = 0; i < 5; i++)
        {
            // Spreads five shards from -0.575 to 0.575 radii. The divisor must be a float, as i /
            // 4 would be 0 for the first four.
            var point = effect.Middle + new Vector2((i / 4f - 0.5f) * 1.15f, -0.3f + 0.16f * MathF.Sin(i * 2.1f)) * effect.Radius;
            // The middle shard is the tallest with 1.05 radii, the outer ones have 0.77. They lean
            // by 22, 11, 0, -11 and -22 degrees, like a fan, and are half transparent, so that the
            // fighter remains visible.
            brush.Paper(Stamp.Shard, point, new Vector2(0.62f, 1.05f - 0.28f * MathF.Abs(i - 2) / 2f) * effect.Radius, (2 - i) * 11,
                Color.Lerp(effect.Color, white, 0.35f).WithAlpha(0.5f * opacity));
        }
        brush.Light(Stamp.Star, effect.Middle + new Vector2(0.3f, 0.5f) * effect.Radius, 0.22f * (1 + 0.4f * MathF.Sin(effect.Time * 3)), 0,
            white.WithAlpha(opacity));
    }

    public static void Splash(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress * effect.Progress;
        brush.Light(Stamp.Ring, effect.Middle - new Vector2(0, 0.5f), new Vector2(1, 0.4f) * effect.Radius * (0.3f + effect.Eased), 0, effect.Faded(fade));
        for (var i = 0; i < 9; i++)
        {
            // The nine drops leave at 40 to 140 degrees, evenly around straight up. The squared
            // Progress pulls them down ever faster, like gravity, by 1.5 units at the end.
            var offset = Effect.Polar(40 + i * 12.5f,
                effect.Radius * (0.8f + 0.5f * effect.Random(i)) * effect.Eased) - new Vector2(0, 1.5f * effect.Progress * effect.Progress);
            brush.Lit(Stamp.Drop, effect.Middle + offset, new Vector2(0.11f, 0.2f) * effect.Radius, 0, Color.Lerp(effect.Color, white, 0.3f).WithAlpha(fade));
        }
    }

    /// <summary>Draws rain with rising sparks.</summary>
    public static void Rain(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 16; i++)
        {
            var phase = effect.Cycle(i, 1.5f);
            // A drop falls from 2.2 to -0.8 radii and drifts left by 0.3. The ray leans up and to
            // the right, back towards where the drop came from.
            var point = effect.Middle + new Vector2((effect.Random(i + 5) - 0.5f) * 2.2f - 0.3f * phase, 2.2f - 3 * phase) * effect.Radius;
            brush.Ray(point, point + new Vector2(0.08f, 0.36f) * effect.Radius, 0.035f,
                Color.Lerp(effect.Color, white, effect.Random(i) * 0.7f).WithAlpha(MathF.Sin(phase * MathF.PI) * effect.Opacity));
        }
        Fires.RisingSparks(brush, effect, 6, effect.Color);
    }

    public static void Lightning(Brush brush, in Effect effect) =>
        Bolt(brush, effect, effect.Middle + new Vector2((effect.Random(0) - 0.5f) * 1.2f, 1.8f * effect.Radius));

    /// <summary>Draws lightning from the clouds.</summary>
    public static void Thunder(Brush brush, in Effect effect)
    {
        // These heights are in units, not radii, so the bolts come from far above even for a small
        // effect.
        Bolt(brush, effect, effect.Middle + new Vector2((effect.Random(0) - 0.5f) * 2.4f, 8));
        // Another seed gives the second bolt a different zigzag. The with expression changes a
        // copy, so the ring below still uses the original effect.
        Bolt(brush, effect with { Seed = effect.Seed + 1 }, effect.Middle + new Vector2((effect.Random(1) - 0.5f) * 3, 7));
        brush.Light(Stamp.Ring, effect.Middle - new Vector2(0, 0.8f), new Vector2(1, 0.45f) * effect.Radius * (0.3f + effect.Eased), 0,
            effect.Faded(1 - effect.Progress));
    }

    /// <summary>
    /// Draws a zigzag from the given point to 0.3 radii below the middle, with a glow where it
    /// strikes. Callers choose only the start.
    /// </summary>
    public static void Bolt(Brush brush, in Effect effect, Vector2 from)
    {
        // The lightning flickers: its path changes 24 times per second.
        var flicker = (int)(effect.Time * 24);
        var fade = 1 - effect.Progress;
        var to = effect.Middle - new Vector2(0, 0.3f * effect.Radius);
        const int Segments = 7;
        var previous = from;
        for (var i = 1; i <= Segments; i++)
        {
            var next = Vector2.Lerp(from, to, i / (float)Segments);
            // The last point isn't shifted, so the bolt ends exactly at its target. Multiplying
            // flicker by 10 keeps the indices of successive paths apart: 1 to 6, then 11 to 16.
            if (i < Segments)
                next += new Vector2((effect.Random(i + flicker * 10) - 0.5f) * 0.8f, 0);
            // A wide colored beam and a narrow white one on the same points give a bright core
            // with a colored edge.
            brush.Beam(previous, next, 0.26f, effect.Faded(fade * 0.8f));
            brush.Beam(previous, next, 0.08f, white.WithAlpha(fade));
            // Two short side branches leave the bolt at its third and fifth points and lead down.
            if (i == 3 || i == 5)
                brush.Ray(next, next + new Vector2((effect.Random(i + flicker) - 0.5f) * 1.6f, -0.6f), 0.06f, effect.Faded(fade));
            previous = next;
        }
        brush.Glow(effect.Middle, effect.Radius * 1.7f, effect.Faded(fade));
    }

    /// <summary>Draws an arc of light that begins at the given angle and fades at both ends. Each step makes it 14 degrees longer.</summary>
    public static void Arc(Brush brush, Vector2 middle, Vector2 radii, float degrees, int steps, Color color)
    {
        for (var i = 0; i < steps; i++)
        {
            var arcProgress = (i + 0.5f) / steps;
            // Scaling points of the unit circle by radii gives an ellipse. Each beam starts where
            // the last one ended, so 9 steps cover 126 degrees. Wider arcs also get thicker beams.
            brush.Beam(middle + Effect.Polar(degrees + i * 14, 1) * radii, middle + Effect.Polar(degrees + (i + 1) * 14, 1) * radii, 0.06f + 0.05f * radii.X,
                color.WithAlpha(color.A * MathF.Sin(MathF.PI * arcProgress * arcProgress)));
        }
    }
}
