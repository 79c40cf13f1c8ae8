/*
 * Draws weapon strokes, sparks and blood by placing stamps through a Brush. Each painter computes
 * its picture from the Effect it gets, with values such as Progress, Eased and the seeded Random,
 * and keeps nothing between frames. Equal input must give an equal picture, because EffectLayer
 * can run the same air painter once for the broad soft lights and once for the rest. EffectBook
 * registers the public methods as painters, except Sparks, a helper that Blessings.Shout calls
 * too.
 */
using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects of weapons, claws and fists.</summary>
static class Blades
{
    /// <summary>
    /// Neither colour depends on the template. Spark mostly serves as a bright core over a wider
    /// stroke in the effect's own colour.
    /// </summary>
    static readonly Color spark = Color.FromHex("#FFE9B8"), blood = Color.FromHex("#E0412F");

    /// <summary>Draws the plain spark of a normal attack, for attackers without an attack effect of their own.</summary>
    public static void Hit(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress;
        // The star grows from 0.3 to 0.75 of the radius. The seed tilts it by 20 to 70 degrees, so
        // hits differ, but one hit keeps its angle in all its frames.
        brush.Light(Stamp.Star, effect.Middle, effect.Radius * (0.3f + 0.45f * effect.Eased), 20 + effect.Random(0) * 50, spark.WithAlpha(fade * 0.85f));
        brush.Glow(effect.Middle, effect.Radius * 0.6f, effect.Faded(fade * 0.3f));
        Sparks(brush, effect, 6, effect.Degrees, 70, 1, spark);
    }

    /// <summary>
    /// Turns the crescent and the sparks by 180 degrees, back towards the attacker. The crescent
    /// and ring sit 0.25 world units on the attacker's side of the middle, whatever the radius.
    /// </summary>
    public static void Block(Brush brush, in Effect effect)
    {
        var point = effect.Middle - effect.Forward * 0.25f;
        var fade = 1 - effect.Progress * effect.Progress;
        brush.Light(Stamp.Crescent, point, new Vector2(0.62f, 0.95f) * effect.Radius * (0.8f + 0.3f * effect.Eased), effect.Degrees + 180, effect.Faded(fade));
        brush.Light(Stamp.Ring, point, effect.Radius * (0.2f + 0.6f * effect.Eased), 0, effect.Faded(fade * 0.7f));
        Sparks(brush, effect, 5, effect.Degrees + 180, 60, 0.8f, spark);
    }

    /// <summary>
    /// The seed picks a base angle from -60 to -10 degrees, to which Cut adds its sweep.
    /// </summary>
    public static void Slash(Brush brush, in Effect effect) => Cut(brush, effect, -60 + effect.Random(0) * 50, 1);

    /// <summary>Draws two cuts that cross.</summary>
    public static void Cross(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 2; i++)
        {
            // The second cut starts before the first ends: the first runs until progress 0.33, the
            // second from about 0.23 to 0.57. Until its start, a cut has length 0.
            var cutProgress = Math.Clamp(effect.Progress * 3 - i * 0.7f, 0, 1);
            var fade = Math.Min(1, (1 - effect.Progress) * 1.6f);
            // -38 and 218 degrees mirror each other, so one cut runs down to the right and the
            // other down to the left, each from the opposite upper side.
            var offset = Effect.Polar((i == 0 ? -38 : 218) + 8 * effect.Random(i), 1.15f * effect.Radius);
            brush.Ray(effect.Middle - offset, effect.Middle + offset * (2 * cutProgress - 1), 0.2f * effect.Radius, effect.Faded(fade));
            brush.Ray(effect.Middle - offset, effect.Middle + offset * (2 * cutProgress - 1), 0.07f * effect.Radius, spark.WithAlpha(fade));
        }
        BloodDrops(brush, effect, 5);
    }

    public static void Stab(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress * effect.Progress;
        // The tip moves along the thrust from 0.2 radii before the middle to 0.9 radii behind it.
        // Both rays end there, and the bright one has the shorter tail.
        var tip = effect.Middle + effect.Forward * (effect.Radius * (1.1f * effect.Eased - 0.2f));
        brush.Ray(tip - effect.Forward * (1.9f * effect.Radius), tip, 0.13f * effect.Radius, effect.Faded(fade));
        brush.Ray(tip - effect.Forward * (1.3f * effect.Radius), tip, 0.05f * effect.Radius, spark.WithAlpha(fade));
        brush.Light(Stamp.Star, effect.Middle, new Vector2(0.3f, 0.75f) * effect.Radius, effect.Degrees, spark.WithAlpha(fade * 0.8f));
        Sparks(brush, effect, 4, effect.Degrees, 30, 1.1f, spark);
    }

    /// <summary>Draws three cuts that run around the target.</summary>
    public static void Whirl(Brush brush, in Effect effect)
    {
        // One and a half turns in all, fast at first because of Eased.
        var degrees = 540 * effect.Eased;
        var fade = 1 - effect.Progress * effect.Progress;
        for (var i = 0; i < 3; i++)
        {
            // Each further arc is 16 % of the radius smaller and lies higher than the last, which
            // gives the whirl depth.
            var radii = new Vector2(1, 0.46f) * effect.Radius * (1 - i * 0.16f) * (0.7f + 0.35f * effect.Eased);
            var point = effect.Middle + new Vector2(0, (i - 0.6f) * 0.22f * effect.Radius);
            FlatArc(brush, point, radii, degrees + i * 130, i == 1 ? spark.WithAlpha(fade) : effect.Faded(fade));
        }
    }

    public static void Smash(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress;
        brush.Light(Stamp.Ring, effect.Middle, new Vector2(1, 0.6f) * effect.Radius * (0.3f + 0.9f * effect.Eased), 0, effect.Faded(fade));
        brush.Light(Stamp.Star, effect.Middle, effect.Radius * (1.1f - 0.3f * effect.Progress), 0, spark.WithAlpha(fade));
        brush.Glow(effect.Middle, effect.Radius * 1.2f, effect.Faded(fade));
        for (var i = 0; i < 6; i++)
        {
            // Angles from 30 to 150 degrees throw the rocks upwards only.
            var offset = Effect.Polar(30 + 120 * effect.Random(i), effect.Radius * (0.5f + effect.Random(i + 9)) * effect.Eased);
            // The squared term pulls the rocks down ever faster, like gravity. Random(i) sets both
            // angle and spin, so rocks that fly left turn counter-clockwise and those that fly
            // right turn clockwise.
            brush.Paper(Stamp.Rock, effect.Middle + offset - new Vector2(0, 1.4f * effect.Progress * effect.Progress), 0.13f * effect.Radius,
                400 * effect.Progress * (effect.Random(i) - 0.5f), Color.Lerp(effect.Color, Theme.Night, 0.5f).WithAlpha(fade * 1.4f));
        }
    }

    /// <summary>Draws three cuts side by side that run down.</summary>
    public static void Claws(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress * effect.Progress;
        for (var i = -1; i <= 1; i++)
        {
            // Facing mirrors the horizontal parts, so the claws always rake away from the
            // attacker. The middle cut starts slightly higher than its neighbours.
            var from = effect.Middle + new Vector2((0.34f * i - 0.45f) * effect.Facing, 0.75f - 0.1f * MathF.Abs(i)) * effect.Radius;
            var to = Vector2.Lerp(from, effect.Middle + new Vector2((0.34f * i + 0.35f) * effect.Facing, -0.75f) * effect.Radius, effect.Eased);
            brush.Ray(from, to, 0.16f * effect.Radius, effect.Faded(fade));
            brush.Ray(from, to, 0.06f * effect.Radius, spark.WithAlpha(fade));
        }
        BloodDrops(brush, effect, 4);
    }

    /// <summary>Draws blood that drips from a fighter as long as a buff lasts.</summary>
    public static void DrippingBlood(Brush brush, in Effect effect)
    {
        // One drop more than there are stacks, within limits: 3 stacks give 4 drops, 0 stacks give
        // 2, and 6 or more give 7.
        for (var i = 0; i < Math.Clamp(effect.Stacks, 1, 6) + 1; i++)
        {
            // Taken from Time, since the Progress of a lasting effect rests at 0.5. A drop falls
            // for 1.25 seconds, then starts again at the top, after fading to nothing.
            var fall = effect.Cycle(i, 0.8f);
            brush.Paper(Stamp.Drop, effect.Middle + new Vector2((effect.Random(i) - 0.5f) * 0.8f, 0.35f - 0.9f * fall * fall) * effect.Radius,
                0.12f * effect.Radius, 0, blood.WithAlpha((1 - fall) * effect.Opacity));
        }
    }

    /// <summary>Draws sparks that fly in a direction.</summary>
    /// <param name="spread">Maximum degrees between a spark and that direction.</param>
    /// <param name="reach">About how far they fly, as a factor of the size of the effect.</param>
    public static void Sparks(Brush brush, in Effect effect, int count, float degrees, float spread, float reach, Color color)
    {
        for (var i = 0; i < count; i++)
        {
            // Keys from 20 and 40 keep these values apart from the low keys of the callers. A
            // spread of 70 gives angles up to 70 degrees to either side.
            var offset = Effect.Polar(degrees + (effect.Random(i + 20) - 0.5f) * 2 * spread, effect.Radius * reach * (0.5f + 0.7f * effect.Random(i + 40)));
            // The tail moves slower than the head, so a spark stretches from 0.15 to 0.35 of its
            // offset.
            brush.Ray(effect.Middle + offset * effect.Eased * 0.8f, effect.Middle + offset * Math.Min(1.15f, effect.Eased + 0.15f), 0.035f,
                color.WithAlpha(1 - effect.Progress));
        }
    }

    /// <summary>
    /// Draws a crescent that swings around a point on the attacker's side. Facing negates both the
    /// width and the angle, which together give an exact mirror image for attacks to the left.
    /// </summary>
    static void Cut(Brush brush, in Effect effect, float degrees, int direction)
    {
        var fade = 1 - effect.Progress * effect.Progress;
        // Runs from -54 to 36 degrees; at progress 0.5, Eased is 0.875 and the sweep 24.75.
        var sweep = (effect.Eased - 0.6f) * 90 * direction;
        var radii = new Vector2(effect.Facing * 1.15f, 1.15f * direction) * effect.Radius;
        var point = effect.Middle - effect.Forward * (0.55f * effect.Radius);
        brush.Light(Stamp.Crescent, point, radii * 1.06f, (degrees + sweep) * effect.Facing, effect.Faded(fade));
        brush.Light(Stamp.Crescent, point, radii * 0.94f, (degrees + sweep + 6) * effect.Facing, spark.WithAlpha(fade * 0.9f));
    }

    /// <summary>Draws an arc of 144 degrees on a flattened circle. It runs clockwise and fades towards its end.</summary>
    static void FlatArc(Brush brush, Vector2 middle, Vector2 radii, float degrees, Color color)
    {
        const int Steps = 9;
        for (var i = 0; i < Steps; i++)
        {
            var from = Effect.Polar(degrees - i * 16, 1) * radii;
            var to = Effect.Polar(degrees - (i + 1) * 16, 1) * radii;
            // Beam instead of Ray, whose faded ends would break the arc into dashes. Width and
            // opacity fall together, from full at the first step to a ninth at the last.
            brush.Beam(middle + from, middle + to, 0.16f * radii.X * (1 - i / (float)Steps), color.WithAlpha(color.A * (1 - i / (float)Steps)));
        }
    }

    /// <summary>Draws blood that splashes from a wound.</summary>
    static void BloodDrops(Brush brush, in Effect effect, int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Drops fly on in the direction of the attack and a little upwards; the squared
            // progress below then pulls them down by up to one world unit.
            var offset = (effect.Forward * (0.4f + effect.Random(i)) + new Vector2(0, 0.5f * effect.Random(i + 5))) * (effect.Radius * effect.Eased);
            brush.Paper(Stamp.Drop, effect.Middle + offset - new Vector2(0, effect.Progress * effect.Progress), 0.09f, -effect.Degrees,
                blood.WithAlpha(1 - effect.Progress));
        }
    }
}
