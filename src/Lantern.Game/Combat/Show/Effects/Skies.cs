/*
 * Draws wind, frost, water and lightning from one Moment, without any state between calls. Short
 * effects fade by Share and move by Spread, while lasting ones such as Tornado, Vortex, Ice and
 * Rain use Presence for their strength and Seconds or Cycle for motion, because Share may stand
 * still at one half. Variety comes from Chance, which returns the same value for the same seed and
 * number, so shapes hold still from frame to frame unless the number changes. Lightning and
 * Thunder choose where bolts begin and leave the drawing to Strike; Tornado builds its rings from
 * Arc.
 */
using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Wind, frost, water and lightning.</summary>
static class Skies
{
    static readonly Color white = Color.FromHex("#F4FBFF");

    public static void WindBlade(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share * moment.Share;
        for (var i = 0; i < 3; i++)
        {
            // The crescents cross the target along Forward: the first goes from -0.9 to 0.4 sizes,
            // and the others run 0.22 and 0.44 ahead of it.
            var place = moment.Place + moment.Forward * ((moment.Spread * 1.3f - 0.9f + i * 0.22f) * moment.Size);
            brush.Light(Stamp.Crescent, place, new Vector2(0.55f, 1 - 0.2f * i) * moment.Size, moment.Degrees + (i - 1) * 12,
                (i == 1 ? white : moment.Color).WithAlpha(fade * 0.9f));
        }
        for (var i = 0; i < 3; i++)
            brush.Paper(Stamp.Leaf, moment.Place + moment.Forward * (moment.Size * (moment.Spread * 1.6f - 0.3f * i))
                + new Vector2(0, (moment.Chance(i) - 0.5f) * moment.Size), 0.13f, 500 * moment.Share + i * 70, moment.Faded(fade));
    }

    public static void Tornado(Brush brush, in Moment moment)
    {
        var presence = moment.Presence;
        const int Rings = 9;
        for (var i = 0; i < Rings; i++)
        {
            // Dividing by Rings - 1 lets the height reach exactly 1 at the top ring, and the f
            // avoids an integer division, which would give 0 for all the others.
            var height = i / (Rings - 1f);
            // The squared height gives the shape of a funnel: the half width is 0.34 sizes at the
            // ground, 0.53 halfway and 1.09 at the top.
            var reach = new Vector2(0.24f + 0.75f * height * height + 0.1f, 0.11f + 0.16f * height) * moment.Size;
            var place = moment.Place + new Vector2(0.14f * MathF.Sin(moment.Seconds * 5 + i * 0.9f), 0.1f + 1.9f * height) * moment.Size;
            // Nine steps of 14 degrees make an arc of 126 degrees. The two arcs lie opposite each
            // other and leave gaps of 54 degrees, which make the spin visible.
            for (var arc = 0; arc < 2; arc++)
                Arc(brush, place, reach, moment.Seconds * -620 + i * 47 + arc * 180, 9,
                    (arc == 0 ? white : moment.Color).WithAlpha(presence * (0.85f - 0.4f * height)));
        }
        for (var i = 0; i < 6; i++)
        {
            var turn = moment.Seconds * 6 + i * 1.2f;
            var height = moment.Cycle(i, 0.5f);
            brush.Paper(Stamp.Leaf, moment.Place + new Vector2(MathF.Cos(turn) * (0.4f + 0.7f * height), 0.2f + 1.8f * height) * moment.Size, 0.12f,
                turn * 90, moment.Faded(presence));
        }
    }

    /// <summary>Draws streaks that are pulled to the middle.</summary>
    public static void Vortex(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 14; i++)
        {
            var way = moment.Cycle(i, 0.9f);
            var turn = moment.Chance(i + 3) * 360 - way * 260;
            // The reach shrinks to 0 as way nears 1, while the turn goes back by 260 degrees, so a
            // streak spirals into the middle.
            var reach = Field.Flat * (moment.Size * (1 - way));
            var from = moment.Place + Moment.Around(turn, 1) * reach + new Vector2(0, 0.25f);
            // Lies 26 degrees further along the spin and at 86 percent of the reach, so that the
            // streak points inwards along its spiral.
            var to = moment.Place + Moment.Around(turn - 26, 1) * reach * 0.86f + new Vector2(0, 0.25f);
            // The sine hides the moment when a streak jumps from the middle back to the edge.
            brush.Ray(from, to, 0.09f, (i % 2 == 0 ? white : moment.Color).WithAlpha(moment.Presence * MathF.Sin(way * MathF.PI)));
        }
    }

    /// <summary>Draws the streaks and the dust of a dash.</summary>
    public static void Dash(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share;
        for (var i = 0; i < 6; i++)
        {
            var place = moment.Place + new Vector2(0, 0.3f + 0.32f * i) * moment.Size;
            // Even streaks run to the left and odd ones to the right, whatever the direction of
            // Forward. Spread is 0 at the start, so they shoot out from nothing.
            brush.Ray(place, place + new Vector2((0.9f + moment.Chance(i)) * moment.Size * moment.Spread * (i % 2 == 0 ? -1 : 1), 0),
                0.06f, moment.Faded(fade));
        }
        for (var i = 0; i < 4; i++)
            brush.Paper(Stamp.Cloud, moment.Place + new Vector2((moment.Chance(i) - 0.5f) * 2 * moment.Spread, 0.1f + 0.2f * moment.Spread),
                0.3f * moment.Size * (0.6f + moment.Share), 0, moment.Faded(fade * 0.5f));
    }

    public static void Frost(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share * moment.Share;
        brush.Glow(moment.Place, moment.Size * 1.6f, moment.Faded(fade * 0.8f));
        for (var i = 0; i < 8; i++)
        {
            // The shards are 45 degrees apart and shifted by at most 20, so neighbours keep at
            // least 25 degrees between them.
            var degrees = i * 45 + 20 * moment.Chance(i);
            brush.Lit(Stamp.Shard, moment.Place + Moment.Around(degrees, moment.Size * (0.25f + 0.6f * moment.Spread)),
                new Vector2(0.16f, 0.42f) * moment.Size, degrees - 90, Color.Lerp(moment.Color, white, moment.Chance(i + 8) * 0.6f).WithAlpha(fade));
        }
        for (var i = 0; i < 6; i++)
            brush.Light(Stamp.Star, moment.Place + new Vector2((moment.Chance(i) - 0.5f) * 2, 0.8f - moment.Chance(i + 4) - moment.Share) * moment.Size, 0.12f,
                moment.Share * 90, white.WithAlpha(fade));
    }

    /// <summary>Draws a block of ice around a fighter.</summary>
    public static void Ice(Brush brush, in Moment moment)
    {
        // Presence is 1 for a Share from 0.125 to 0.6, so the ice holds its full strength while a
        // lasting effect stays at one half.
        var presence = moment.Presence;
        for (var i = 0; i < 5; i++)
        {
            var place = moment.Place + new Vector2((i / 4f - 0.5f) * 1.15f, -0.3f + 0.16f * MathF.Sin(i * 2.1f)) * moment.Size;
            // The middle shard is the tallest with 1.05 sizes, its neighbours have 0.91 and the
            // outer ones 0.77. They lean from 22 to -22 degrees.
            brush.Paper(Stamp.Shard, place, new Vector2(0.62f, 1.05f - 0.28f * MathF.Abs(i - 2) / 2f) * moment.Size, (2 - i) * 11,
                Color.Lerp(moment.Color, white, 0.35f).WithAlpha(0.5f * presence));
        }
        brush.Light(Stamp.Star, moment.Place + new Vector2(0.3f, 0.5f) * moment.Size, 0.22f * (1 + 0.4f * MathF.Sin(moment.Seconds * 3)), 0,
            white.WithAlpha(presence));
    }

    public static void Splash(Brush brush, in Moment moment)
    {
        var fade = 1 - moment.Share * moment.Share;
        brush.Light(Stamp.Ring, moment.Place - new Vector2(0, 0.5f), new Vector2(1, 0.4f) * moment.Size * (0.3f + moment.Spread), 0, moment.Faded(fade));
        for (var i = 0; i < 9; i++)
        {
            // The drops leave in a fan from 40 to 140 degrees. The squared Share pulls them down
            // ever faster, like gravity: 0.375 units at half the time, 1.5 at the end.
            var way = Moment.Around(40 + i * 12.5f,
                moment.Size * (0.8f + 0.5f * moment.Chance(i)) * moment.Spread) - new Vector2(0, 1.5f * moment.Share * moment.Share);
            brush.Lit(Stamp.Drop, moment.Place + way, new Vector2(0.11f, 0.2f) * moment.Size, 0, Color.Lerp(moment.Color, white, 0.3f).WithAlpha(fade));
        }
    }

    /// <summary>Draws a warm rain that heals.</summary>
    public static void Rain(Brush brush, in Moment moment)
    {
        for (var i = 0; i < 16; i++)
        {
            var way = moment.Cycle(i, 1.5f);
            // A drop falls from 2.2 sizes above the middle to 0.8 below it and drifts left; the
            // streak drawn from it leans the same way.
            var place = moment.Place + new Vector2((moment.Chance(i + 5) - 0.5f) * 2.2f - 0.3f * way, 2.2f - 3 * way) * moment.Size;
            brush.Ray(place, place + new Vector2(0.08f, 0.36f) * moment.Size, 0.035f,
                Color.Lerp(moment.Color, white, moment.Chance(i) * 0.7f).WithAlpha(MathF.Sin(way * MathF.PI) * moment.Presence));
        }
        Fires.Rise(brush, moment, 6, moment.Color);
    }

    /// <summary>
    /// The number 0 for Chance is the same in each frame, so the upper end of the bolt stays in
    /// place while Strike changes the path below it.
    /// </summary>
    public static void Lightning(Brush brush, in Moment moment) =>
        Strike(brush, moment, moment.Place + new Vector2((moment.Chance(0) - 0.5f) * 1.2f, 1.8f * moment.Size));

    /// <summary>Draws lightning from the clouds.</summary>
    public static void Thunder(Brush brush, in Moment moment)
    {
        Strike(brush, moment, moment.Place + new Vector2((moment.Chance(0) - 0.5f) * 2.4f, 8));
        // The other seed gives the second bolt its own path; with the same one, both would bend
        // alike at each joint.
        Strike(brush, moment with { Seed = moment.Seed + 1 }, moment.Place + new Vector2((moment.Chance(1) - 0.5f) * 3, 7));
        brush.Light(Stamp.Ring, moment.Place - new Vector2(0, 0.8f), new Vector2(1, 0.45f) * moment.Size * (0.3f + moment.Spread), 0,
            moment.Faded(1 - moment.Share));
    }

    /// <summary>
    /// Draws one bolt from the given point to just below the middle of the moment. It is bright at
    /// once and fades evenly with Share, so a lasting moment shows it at half strength.
    /// </summary>
    public static void Strike(Brush brush, in Moment moment, Vector2 from)
    {
        // The lightning flickers: its path changes every few frames.
        var flicker = (int)(moment.Seconds * 24);
        var fade = 1 - moment.Share;
        var to = moment.Place - new Vector2(0, 0.3f * moment.Size);
        const int Joints = 7;
        var last = from;
        for (var i = 1; i <= Joints; i++)
        {
            // The cast keeps the division from being an integer one, which would leave all joints
            // but the last at the start.
            var next = Vector2.Lerp(from, to, i / (float)Joints);
            // The last joint isn't shifted, so the bolt always ends at its target. Multiplying
            // flicker by 10 keeps the numbers of two paths apart: 21 to 26 for a flicker of 2, 31
            // to 36 for 3.
            if (i < Joints)
                next += new Vector2((moment.Chance(i + flicker * 10) - 0.5f) * 0.8f, 0);
            // The broad coloured beam comes first and the thin white core follows on the same
            // line.
            brush.Beam(last, next, 0.26f, moment.Faded(fade * 0.8f));
            brush.Beam(last, next, 0.08f, white.WithAlpha(fade));
            if (i == 3 || i == 5)
                brush.Ray(next, next + new Vector2((moment.Chance(i + flicker) - 0.5f) * 1.6f, -0.6f), 0.06f, moment.Faded(fade));
            // The next piece starts where this one ended, shift included; otherwise the bolt would
            // break apart.
            last = next;
        }
        brush.Glow(moment.Place, moment.Size * 1.7f, moment.Faded(fade));
    }

    /// <summary>Draws an arc of light that fades in, is brightest near its head, and has a soft end.</summary>
    public static void Arc(Brush brush, Vector2 place, Vector2 reach, float turn, int steps, Color color)
    {
        for (var i = 0; i < steps; i++)
        {
            // Taken at the middle of each piece, so that neither the first nor the last has a
            // share of exactly 0 or 1, where the sine is 0.
            var share = (i + 0.5f) / steps;
            // Each piece spans 14 degrees, so steps sets the length of the arc, and 0 steps draw
            // nothing. Squaring the share moves the brightest point from the middle to about 71
            // percent of the way: with 9 steps, the seventh piece.
            brush.Beam(place + Moment.Around(turn + i * 14, 1) * reach, place + Moment.Around(turn + (i + 1) * 14, 1) * reach, 0.06f + 0.05f * reach.X,
                color.WithAlpha(color.A * MathF.Sin(MathF.PI * share * share)));
        }
    }
}
