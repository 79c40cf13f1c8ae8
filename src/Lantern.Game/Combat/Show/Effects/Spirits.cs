/*
 * Draws single frames of ghost and curse effects onto a Brush, using only the Effect that is
 * passed in. The methods keep no state between calls: positions, sizes and colors are worked out
 * anew from Time, Progress and Random, which is asked with a fixed index per element. Looping
 * effects such as Ghosts and Smoke fade by Opacity, while those that run once, such as Curse,
 * derive their own fade from Progress.
 */
using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects of ghosts and curses.</summary>
static class Spirits
{
    static readonly Color pale = Color.FromHex("#EADCFF"), deep = Color.FromHex("#2A1440");

    /// <summary>
    /// Three ghosts share one path, a third of a turn apart. At 2.4 radians per second, a round
    /// takes about 2.6 seconds.
    /// </summary>
    public static void Ghosts(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 3; i++)
        {
            var angle = effect.Time * 2.4f + i * MathF.Tau / 3;
            var point = effect.Middle + new Vector2(MathF.Sin(angle) * 0.75f, 0.55f + 0.2f * MathF.Sin(angle * 2 + i)) * effect.Radius;
            // The x position follows the sine of the angle, so the cosine tells the direction of
            // travel. A negative width mirrors the ghost, which turns it around at the ends of its
            // path.
            var side = MathF.Cos(angle) > 0 ? 1 : -1;
            brush.Lit(Stamp.Ghost, point, new Vector2(0.42f * side, 0.42f) * effect.Radius, 8 * MathF.Sin(angle * 2),
                Color.Lerp(effect.Color, pale, 0.35f * effect.Random(i)).WithAlpha(0.9f * effect.Opacity));
        }
    }

    /// <summary>Draws a hand that reaches up for a ghost.</summary>
    public static void Grasp(Brush brush, in Effect effect)
    {
        // Stays at 1 until Progress is about 0.55, then falls to 0 at the end.
        var fade = Math.Min(1, (1 - effect.Progress) * 2.2f);
        // The hand is fully raised after a quarter of the effect, from 0.9 to 0.2 radii below the
        // middle.
        var up = Math.Min(1, effect.Progress * 4);
        brush.Glow(effect.Middle, effect.Radius * 1.6f, effect.Faded(fade * 0.6f));
        brush.Lit(Stamp.Hand, effect.Middle + new Vector2(0, -0.9f + 0.7f * up) * effect.Radius,
            new Vector2(0.7f - 0.2f * effect.Progress, 0.85f) * effect.Radius, 6 * MathF.Sin(effect.Time * 9), effect.Faded(fade));
        brush.Lit(Stamp.Ghost, effect.Middle + new Vector2(0.1f, 0.5f + 0.8f * effect.Eased) * effect.Radius, 0.3f * effect.Radius, 0,
            pale.WithAlpha(fade * 0.8f));
    }

    /// <summary>
    /// The seal shrinks from 1.3 to 0.8 radii while the skull grows from 0.35 to 0.6, as Eased goes
    /// from 0 to 1.
    /// </summary>
    public static void Curse(Brush brush, in Effect effect)
    {
        var fade = Math.Min(1, (1 - effect.Progress) * 2);
        brush.Light(Stamp.Seal, effect.Middle, effect.Radius * (1.3f - 0.5f * effect.Eased), effect.Time * 90, effect.Faded(fade * 0.8f));
        brush.Lit(Stamp.Skull, effect.Middle + new Vector2(0, 0.2f * effect.Eased), effect.Radius * (0.35f + 0.25f * effect.Eased), 0, effect.Faded(fade));
    }

    /// <summary>Draws strips of yellow paper that circle the target and come closer.</summary>
    public static void Talismans(Brush brush, in Effect effect)
    {
        var fade = Math.Min(1, (1 - effect.Progress) * 2.5f);
        for (var i = 0; i < 6; i++)
        {
            // Six strips, 60 degrees apart, make a full turn in three seconds.
            var degrees = i * 60 + effect.Time * 120;
            var point = effect.Middle + Effect.Polar(degrees, effect.Radius * (1.1f - 0.45f * effect.Eased)) * new Vector2(1, 0.42f);
            // Narrows a strip to 30% at the left and right ends of the ellipse, as if seen from
            // its edge, and shows it at full width at 90 and 270 degrees.
            var widthFactor = 0.3f + 0.7f * MathF.Abs(MathF.Sin(degrees * MathF.PI / 180));
            brush.Lit(Stamp.Talisman, point, new Vector2(0.2f * widthFactor, 0.38f) * effect.Radius, 0, Color.FromHex("#F7CF5A").WithAlpha(fade));
        }
        // Uses the same shrinking factor and the same flattening of 0.42 as the strips. Change
        // them together, or the ring leaves their path.
        brush.Light(Stamp.Ring, effect.Middle, new Vector2(1, 0.42f) * effect.Radius * (1.1f - 0.45f * effect.Eased), 0, effect.Faded(fade));
    }

    /// <summary>Draws paper dolls that are hit instead of the target.</summary>
    public static void Doll(Brush brush, in Effect effect)
    {
        var fade = Math.Min(1, (1 - effect.Progress) * 2);
        for (var i = -1; i <= 1; i++)
            brush.Lit(Stamp.Doll, effect.Middle + new Vector2(i * 0.8f * effect.Eased, 0.25f - 0.1f * MathF.Abs(i)) * effect.Radius, 0.42f * effect.Radius,
                7 * MathF.Sin(effect.Time * 5 + i), Color.Lerp(pale, effect.Color, 0.15f).WithAlpha(fade));
        brush.Glow(effect.Middle, 1.4f * effect.Radius, effect.Faded(fade * 0.6f));
    }

    /// <summary>Draws threads of life that flow up out of the target, into a hand above it.</summary>
    public static void Debt(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 10; i++)
        {
            var phase = effect.Cycle(i, 1.1f);
            var side = (effect.Random(i + 3) - 0.5f) * 1.6f;
            // The sideways offset shrinks to 0 while the height goes from -0.4 to 1.5 radii, so
            // the threads meet exactly where the hand is drawn below.
            var point = effect.Middle + new Vector2(side * (1 - phase), -0.4f + 1.9f * phase) * effect.Radius;
            brush.Ray(point, point + new Vector2(-side * 0.1f, 0.3f) * effect.Radius, 0.07f,
                Color.Lerp(Theme.Cinnabar, effect.Color, phase).WithAlpha(MathF.Sin(phase * MathF.PI) * effect.Opacity));
        }
        // The stamp's fingers point up, so 180 degrees makes the hand reach down. The dark paper
        // comes first, as a backing for the slightly larger light.
        brush.Paper(Stamp.Hand, effect.Middle + new Vector2(0, 1.5f) * effect.Radius, 0.34f * effect.Radius, 180, deep.WithAlpha(0.8f * effect.Opacity));
        brush.Light(Stamp.Hand, effect.Middle + new Vector2(0, 1.5f) * effect.Radius, 0.36f * effect.Radius, 180, effect.Faded(effect.Opacity));
    }

    /// <summary>Draws lights that rise from a dead fighter and then fly to the middle of the effect.</summary>
    public static void Souls(Brush brush, in Effect effect)
    {
        const int Lights = 6;
        for (var i = 0; i < Lights; i++)
        {
            // Light i starts at Progress i / 18 and needs two thirds of the effect. The last one
            // flies from about 0.28 to 0.94, so all arrive before the end. Clamping keeps waiting
            // lights at their start.
            var phase = Math.Clamp(effect.Progress * 1.5f - i * 0.5f / Lights, 0, 1);
            var above = effect.From + new Vector2((effect.Random(i) - 0.5f) * 4, 4.2f + 1.6f * effect.Random(i + Lights));
            // Blends the way up with the way to the middle. The squared phase favors the way up:
            // halfway through, the second part weighs only 0.25.
            var point = Vector2.Lerp(Vector2.Lerp(effect.From + new Vector2(0, 0.6f), above, phase), Vector2.Lerp(above, effect.Middle, phase), phase * phase);
            // Fades in over the first eighth of the flight and out over the last. It is 0 for
            // lights that wait or have arrived.
            var fade = Math.Min(1, Math.Min(phase, 1 - phase) * 8);
            var color = i % 2 == 0 ? effect.Color : Theme.Jade;
            brush.Glow(point, 0.6f * effect.Radius, color.WithAlpha(0.8f * fade));
            brush.Glow(point, 0.2f * effect.Radius, pale.WithAlpha(fade));
        }
    }

    /// <summary>Draws smoke that rises around a hidden fighter.</summary>
    public static void Smoke(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 8; i++)
        {
            // The sine of the phase below is 0 at both ends of the cycle, which hides the jump of
            // a puff from the top back to the bottom.
            var phase = effect.Cycle(i, 0.35f);
            var point = effect.Middle + new Vector2((effect.Random(i + 8) - 0.5f) * 1.7f, 0.1f + 1.5f * phase) * effect.Radius;
            brush.Paper(Stamp.Cloud, point, (0.25f + 0.25f * phase) * effect.Radius, 0,
                effect.Faded(0.7f * MathF.Sin(phase * MathF.PI) * effect.Opacity));
        }
    }

    /// <summary>Draws stars that circle the head.</summary>
    public static void Stars(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 5; i++)
        {
            var degrees = effect.Time * 240 + i * 72;
            // Goes from 0.5 at 90 degrees, the far side, to 1 at 270 degrees, the near side. It
            // scales both size and opacity.
            var depth = 0.75f - 0.25f * MathF.Sin(degrees * MathF.PI / 180);
            brush.Lit(Stamp.Star, effect.Middle + Effect.Polar(degrees, 0.62f * effect.Radius) * new Vector2(1, 0.28f), 0.2f * depth * effect.Radius, degrees,
                effect.Faded(effect.Opacity * depth));
        }
    }
}
