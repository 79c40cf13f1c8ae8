/*
 * Draws plants, poison, insects, webs and ropes from the values of one Effect, with nothing kept
 * in this class between calls. Each method turns Progress or Time into growth, position and fade,
 * then sends stamps, rays and glows to the Brush. Vines, trees, spores, webs and ropes take growth
 * and fade from Progress, while leaves, bubbles and swarms move by Cycle or Time and take their
 * strength from Opacity. Poison draws Bubbles over its clouds, and Bees and Bugs are both settings
 * of Swarm.
 */
using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects of plants, poison and insects.</summary>
static class Plants
{
    static readonly Color sap = Color.FromHex("#D8F58A"), venom = Color.FromHex("#7BD63A"), bark = Color.FromHex("#1E3A1E");

    /// <summary>Draws vines that break out of the ground around the target.</summary>
    public static void Vines(Brush brush, in Effect effect)
    {
        // Growth ends at a quarter of the duration. The fade stays at 1 until two thirds of it
        // have passed, then falls evenly to 0 at the end.
        var grown = Math.Min(1, effect.Progress * 4);
        var fade = Math.Min(1, (1 - effect.Progress) * 3);
        for (var i = 0; i < 7; i++)
        {
            var height = (0.65f + 0.5f * effect.Random(i)) * grown;
            // The point is the middle of the vine, so it rises by half the height; this keeps the
            // foot near the ground while the vine grows.
            var point = effect.Middle + new Vector2((i / 6f - 0.5f) * 1.5f, height * 0.5f) * effect.Radius;
            // The vines fan out evenly, from 27 degrees for the first through 0 for the fourth to
            // -27 for the last. The sine adds a sway of 5 degrees, shifted by i so that they don't
            // move in step.
            var lean = (3 - i) * 9 + 5 * MathF.Sin(effect.Time * 4 + i);
            brush.Paper(Stamp.Thorn, point, new Vector2(0.34f, height * 0.62f) * effect.Radius, lean,
                Color.Lerp(bark, effect.Color, 0.35f + 0.5f * effect.Random(i + 9)).WithAlpha(fade));
        }
        // Only the random part of the height is multiplied by grown, so the leaves start at 0.3
        // radii and rise along with the vines.
        for (var i = 0; i < 4; i++)
            brush.Lit(Stamp.Leaf, effect.Middle + new Vector2((effect.Random(i) - 0.5f) * 1.5f, 0.3f + 0.9f * effect.Random(i + 5) * grown) * effect.Radius,
                0.17f * effect.Radius, 360 * effect.Random(i + 2), sap.WithAlpha(fade));
    }

    /// <summary>Draws a large tree of light.</summary>
    public static void Tree(Brush brush, in Effect effect)
    {
        var grown = Math.Min(1, effect.Progress * 3);
        var fade = Math.Min(1, (1 - effect.Progress) * 2.5f);
        var top = new Vector2(0, 1.5f * grown) * effect.Radius;
        brush.Ray(effect.Middle, effect.Middle + top, 0.32f * effect.Radius, effect.Faded(fade));
        // The branches leave the trunk between 50 and 86 percent of its height and end on an arc
        // from 30 to 150 degrees around the top.
        for (var i = 0; i < 7; i++)
            brush.Ray(effect.Middle + top * (0.5f + i * 0.06f), effect.Middle + top + Effect.Polar(30 + i * 20, 0.65f * effect.Radius * grown),
                0.13f * effect.Radius, effect.Faded(fade));
        for (var i = 0; i < 26; i++)
        {
            // Steps of 137.5 degrees with a distance that follows the square root of i spread the
            // leaves evenly over the crown, without visible rows. The last factor applies only to
            // the offset from the top and makes the crown wider than high.
            var point = effect.Middle + top + Effect.Polar(i * 137.5f, effect.Radius * grown * 0.8f * MathF.Sqrt(i / 26f)) * new Vector2(1.15f, 0.7f);
            brush.Paper(Stamp.Leaf, point, 0.16f * effect.Radius, i * 77 + 10 * MathF.Sin(effect.Time * 3 + i),
                Color.Lerp(effect.Color, sap, effect.Random(i)).WithAlpha(fade));
        }
        brush.Glow(effect.Middle + top, effect.Radius * 1.8f, effect.Faded(fade * 0.5f));
    }

    /// <summary>Draws falling leaves.</summary>
    public static void Leaves(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 12; i++)
        {
            var phase = effect.Cycle(i, 0.55f);
            var point = effect.Middle
                + new Vector2((effect.Random(i + 5) - 0.5f) * 1.9f + 0.3f * MathF.Sin(phase * 6 + i), 1.5f - 1.9f * phase) * effect.Radius;
            // The sine is 0 at both ends of the phase, so a leaf is invisible when it jumps from
            // -0.4 radii back up to 1.5.
            brush.Lit(Stamp.Leaf, point, 0.15f * effect.Radius, 70 * MathF.Sin(phase * 8 + i),
                Color.Lerp(effect.Color, sap, effect.Random(i)).WithAlpha(MathF.Sin(phase * MathF.PI) * effect.Opacity));
        }
    }

    public static void Poison(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress * effect.Progress;
        for (var i = 0; i < 7; i++)
        {
            // Seven steps of 51 degrees make 357, almost a full circle. The rise of 0.4 on the
            // next line is outside the product with Radius, so it is the same for small and large
            // effects.
            var point = effect.Middle + Effect.Polar(i * 51, effect.Radius * (0.2f + 0.5f * effect.Eased)) * new Vector2(1.1f, 0.6f)
                + new Vector2(0, 0.4f * effect.Progress);
            brush.Paper(Stamp.Cloud, point, effect.Radius * (0.32f + 0.2f * effect.Progress), 10 * MathF.Sin(i * 2f),
                Color.Lerp(effect.Color, bark, effect.Random(i) * 0.6f).WithAlpha(fade * 0.62f));
        }
        // The copy with 5 stacks gives seven bubbles, whatever the effect itself stands for.
        Bubbles(brush, effect with { Stacks = 5 });
        brush.Light(Stamp.Skull, effect.Middle + new Vector2(0, 0.2f + 0.5f * effect.Eased) * effect.Radius, 0.3f * effect.Radius, 0,
            venom.WithAlpha(fade * 0.8f));
    }

    public static void Bubbles(Brush brush, in Effect effect)
    {
        // The clamp keeps the count between 3 and 8: no stacks still give 3 bubbles, and 10 stacks
        // give 8.
        for (var i = 0; i < Math.Clamp(effect.Stacks, 1, 6) + 2; i++)
        {
            var phase = effect.Cycle(i, 0.7f);
            var point = effect.Middle + new Vector2((effect.Random(i + 5) - 0.5f) * 1.2f + 0.08f * MathF.Sin(phase * 9), -0.5f + 1.2f * phase) * effect.Radius;
            var color = effect.Faded(MathF.Sin(phase * MathF.PI) * effect.Opacity);
            brush.Light(Stamp.Ring, point, (0.09f + 0.08f * phase) * effect.Radius, 0, color);
            brush.Glow(point, 0.14f * effect.Radius, color);
        }
    }

    /// <summary>Draws mushrooms and a cloud of their spores.</summary>
    public static void Spores(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress * effect.Progress;
        for (var i = 0; i < 5; i++)
        {
            var grown = Math.Min(1, effect.Progress * 6);
            brush.Lit(Stamp.Mushroom, effect.Middle + new Vector2((i - 2) * 0.42f, -0.3f + 0.15f * (i % 2)) * effect.Radius, 0.22f * effect.Radius * grown,
                (2 - i) * 9, effect.Faded(fade));
        }
        for (var i = 0; i < 22; i++)
        {
            // The distance is multiplied by Eased, so all spores start at the middle and are
            // carried outwards. The ring below grows by the same factor and keeps pace with them.
            var point = effect.Middle + Effect.Polar(i * 137.5f, effect.Radius * (0.3f + 0.9f * effect.Random(i)) * effect.Eased) * new Vector2(1, 0.65f);
            brush.Glow(point, 0.15f, Color.Lerp(effect.Color, sap, effect.Random(i + 3)).WithAlpha(fade));
        }
        brush.Light(Stamp.Ring, effect.Middle, new Vector2(1, 0.5f) * effect.Radius * effect.Eased, 0, effect.Faded(fade * 0.7f));
    }

    public static void Bees(Brush brush, in Effect effect) => Swarm(brush, effect, Stamp.Bee, 9, 0.17f, 1.4f);

    public static void Bugs(Brush brush, in Effect effect)
    {
        // Stacks above 4 add no more bugs: 3 stacks give 9, and both 4 and 20 give 10.
        Swarm(brush, effect, Stamp.Bug, 6 + Math.Min(effect.Stacks, 4), 0.13f, 0.5f);
        brush.Glow(effect.Middle, effect.Radius, effect.Faded(0.35f * effect.Opacity));
    }

    public static void Web(Brush brush, in Effect effect)
    {
        var fade = Math.Min(1, (1 - effect.Progress) * 2);
        // The web opens from 0.3 of its size to all of it at 14 percent of the duration. Both
        // stamps must keep the same size and angle, or the web would look doubled.
        brush.Light(Stamp.Web, effect.Middle, effect.Radius * Math.Min(1, 0.3f + effect.Progress * 5), 12 * effect.Random(0), effect.Faded(fade));
        brush.Paper(Stamp.Web, effect.Middle, effect.Radius * Math.Min(1, 0.3f + effect.Progress * 5), 12 * effect.Random(0), effect.Faded(fade * 0.8f));
    }

    /// <summary>Draws a rope around the target's feet.</summary>
    public static void Rope(Brush brush, in Effect effect)
    {
        var fade = Math.Min(1, (1 - effect.Progress) * 2);
        // The loops tighten from 1.5 to 0.8 of their size in the first quarter of the duration,
        // then hold.
        var loopSize = 1.5f - 0.7f * Math.Min(1, effect.Progress * 4);
        for (var i = 0; i < 3; i++)
            for (var step = 0; step < 14; step++)
            {
                var radii = new Vector2(0.6f, 0.17f) * (effect.Radius * loopSize);
                var point = effect.Middle + new Vector2(0, 0.1f + 0.15f * i);
                // Fourteen leaves in steps of 26 degrees overlap into a closed loop: the last
                // stands at 338 degrees, and one more step would pass the first. Their own size is
                // fixed at 0.11, so a much larger radius would open gaps.
                brush.Paper(Stamp.Leaf, point + Effect.Polar(step * 26, 1) * radii, 0.11f, step * 26 + 80, effect.Faded(fade));
            }
    }

    static void Swarm(Brush brush, in Effect effect, Stamp stamp, int count, float radius, float height)
    {
        for (var i = 0; i < count; i++)
        {
            // Each insect has its own speed and a start shifted by 2.4 radians, so that the swarm
            // doesn't move as one block.
            var angle = effect.Time * (3 + 2 * effect.Random(i)) + i * 2.4f;
            var point = effect.Middle + new Vector2(MathF.Sin(angle) * (0.4f + 0.5f * effect.Random(i + 3)),
                0.35f * MathF.Sin(angle * 1.7f + i) + height) * effect.Radius;
            // The horizontal position follows the sine of the angle, so its cosine gives the
            // direction of flight. A negative width then mirrors the stamp; change both together.
            var fliesRight = MathF.Cos(angle) > 0;
            brush.Lit(stamp, point, new Vector2(fliesRight ? radius : -radius, radius) * effect.Radius, 14 * MathF.Sin(angle * 3),
                effect.Faded(effect.Opacity));
        }
    }
}
