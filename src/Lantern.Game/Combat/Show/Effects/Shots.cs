/*
 * Draws missiles and their hits from a single Progress value, which Arrival splits into a flight
 * and a hit. Arrow and Shuriken share Fly, which ends in Impact; GreatArrow draws its own flight
 * and calls Impact too. Fireball, Orb and Sun return early while they fly and afterwards draw only
 * the hit, with Progress stretched to run from 0 to 1 again. ArrowRain times each arrow's fall by
 * itself and uses Arrival only through Impact. FlightSecondsOf gives the length of the flight in
 * seconds, so it has to agree with what the drawing methods do.
 */
using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects that fly or fall to their target. The first part of their duration is the flight, the rest shows the hit.</summary>
static class Shots
{
    /// <summary>Share of the duration that the flight takes.</summary>
    const float Arrival = 0.3f;

    static readonly Color spark = Color.FromHex("#FFE9B8"), ember = Color.FromHex("#FF8A2A");

    /// <summary>Returns how many seconds an effect flies from the attacker to its target; 0 for all others, also for those that fall from the sky.</summary>
    public static float FlightSecondsOf(EffectTemplate template) =>
        template.shape is EffectShape.Arrow or EffectShape.GreatArrow or EffectShape.Shuriken or EffectShape.Fireball or EffectShape.Orb or EffectShape.Sun
            ? Arrival * template.Seconds
            : 0;

    /// <summary>
    /// The spin of 0 keeps the arrow pointing along its path.
    /// </summary>
    public static void Arrow(Brush brush, in Effect effect) => Fly(brush, effect, Stamp.Arrow, 0.62f, 0);

    /// <summary>Draws an arrow of light that flies through its target.</summary>
    public static void GreatArrow(Brush brush, in Effect effect)
    {
        // Stays at 1 after the arrival, so the arrow stops 1.2 units behind the middle of the
        // target and fades there. The start is raised by 1.6 above From, and the same offset is
        // repeated wherever the path is used.
        var flight = Math.Min(1, effect.Progress / Arrival);
        var fade = Math.Min(1, (1 - effect.Progress) * 1.5f);
        var tip = Vector2.Lerp(effect.From + new Vector2(0, 1.6f), effect.Middle + effect.Forward * 1.2f, flight);
        // The broad ray covers the last 75 percent of the way flown and the thin bright one the
        // last 60 percent, so both grow from nothing as the arrow leaves.
        brush.Ray(Vector2.Lerp(effect.From + new Vector2(0, 1.6f), tip, 0.25f), tip, 0.3f, effect.Faded(fade));
        brush.Ray(Vector2.Lerp(effect.From + new Vector2(0, 1.6f), tip, 0.4f), tip, 0.1f, spark.WithAlpha(fade));
        brush.Lit(Stamp.Arrow, tip, 0.8f * effect.Radius, effect.Degrees, effect.Faded(fade));
        // The rings stand at 45, 72 and 99 percent of the path, the last one almost on the target.
        for (var i = 0; i < 3; i++)
            brush.Light(Stamp.Ring, Vector2.Lerp(effect.From + new Vector2(0, 1.6f), effect.Middle, 0.45f + 0.27f * i),
                new Vector2(0.16f, 0.55f) * effect.Radius * (0.5f + effect.Eased), effect.Degrees, effect.Faded(fade * 0.7f));
        Impact(brush, effect, spark);
    }

    /// <summary>
    /// The 1500 degrees are spread over the whole duration: 450 during the flight, the rest while
    /// the blade fades at the target.
    /// </summary>
    public static void Shuriken(Brush brush, in Effect effect) => Fly(brush, effect, Stamp.Shuriken, 0.34f, 1500);

    public static void Fireball(Brush brush, in Effect effect)
    {
        if (effect.Progress < Arrival)
        {
            var point = Vector2.Lerp(effect.From + new Vector2(0, 1.7f), effect.Middle, effect.Progress / Arrival);
            // Counts down so that the largest and brightest flame, at the head, is drawn last. The
            // size falls from 0.5 to 0.18 radii towards the tail and the alpha from 1 to 0.28.
            for (var i = 4; i >= 0; i--)
                brush.Lit(Stamp.Flame, point - effect.Forward * (0.24f * i), effect.Radius * (0.5f - 0.08f * i), effect.Degrees + 90,
                    Color.Lerp(effect.Color, ember, i / 5f).WithAlpha(1 - i * 0.18f));
            brush.Glow(point, effect.Radius * 1.3f, ember.WithAlpha(0.7f));
            return;
        }
        // Stretches what is left of the duration to 0 to 1, so that the blaze starts at its
        // beginning: a Progress of 0.65 becomes 0.35 / 0.7 = 0.5. Before the arrival the result
        // would be negative, which the return above prevents.
        Fires.Blaze(brush, effect with { Progress = (effect.Progress - Arrival) / (1 - Arrival) });
    }

    /// <summary>Draws a ball of light with a trail.</summary>
    public static void Orb(Brush brush, in Effect effect)
    {
        if (effect.Progress < Arrival)
        {
            var flight = effect.Progress / Arrival;
            for (var i = 0; i < 6; i++)
            {
                // Each ball of the trail is 6 percent of the flight behind the one before. The
                // maximum holds the later ones at the start until their turn comes.
                var progress = Math.Max(0, flight - i * 0.06f);
                // The sine lifts the path by up to 0.5 halfway and is 0 at both ends, so the orb
                // still meets the middle of the target.
                var point = Vector2.Lerp(effect.From + new Vector2(0, 1.8f), effect.Middle, progress) + new Vector2(0, 0.5f * MathF.Sin(progress * MathF.PI));
                brush.Glow(point, effect.Radius * (0.7f - i * 0.09f), effect.Faded(1 - i * 0.15f));
            }
            return;
        }
        var hitProgress = (effect.Progress - Arrival) / (1 - Arrival);
        brush.Light(Stamp.Star, effect.Middle, effect.Radius * (0.6f + hitProgress), hitProgress * 60, spark.WithAlpha(1 - hitProgress));
        // Turned by 45 degrees against the star above and spinning at the same rate, so the points
        // of the two never coincide.
        brush.Light(Stamp.Star, effect.Middle, effect.Radius * (0.4f + 0.8f * hitProgress), 45 + hitProgress * 60, effect.Faded(1 - hitProgress));
        brush.Light(Stamp.Ring, effect.Middle, effect.Radius * (0.2f + hitProgress), 0, effect.Faded(1 - hitProgress));
        brush.Glow(effect.Middle, effect.Radius * 1.3f, effect.Faded(1 - hitProgress));
    }

    /// <summary>Draws arrows that fall from the clouds and stay in the ground for a while.</summary>
    public static void ArrowRain(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 5; i++)
        {
            // A random delay lets the arrows land one after another. With a random number of 0.5
            // an arrow starts at a Progress of 0.067 and lands at 0.233; with 1 it lands at 0.3,
            // just when Impact begins.
            var fall = Math.Clamp(effect.Progress * 6 - effect.Random(i) * 0.8f, 0, 1);
            var ground = effect.Middle + new Vector2((effect.Random(i + 3) - 0.5f) * 1.7f, (effect.Random(i + 6) - 0.5f) * 0.8f) * effect.Radius;
            var direction = Vector2.Normalize(new Vector2(0.22f * effect.Facing, -1));
            // Goes back from the ground against the direction of the fall: 6.4 units at first, 0.4
            // at the end, so that the landed arrow sticks out. The direction has length 1, which
            // makes these true distances.
            var point = ground - direction * (6 * (1 - fall) + 0.4f);
            var fade = Math.Min(1, (1 - effect.Progress) * 3);
            if (fall < 1)
                brush.Ray(point - direction * 1.6f, point, 0.06f, effect.Faded(0.7f));
            brush.Paper(Stamp.Arrow, point, 0.5f, MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI, effect.Faded(fade));
        }
        Impact(brush, effect, spark);
    }

    /// <summary>Draws an arrow that carries the sun.</summary>
    public static void Sun(Brush brush, in Effect effect)
    {
        if (effect.Progress < Arrival)
        {
            // Impact inside GreatArrow draws nothing yet at this time, so only the flying arrow
            // appears.
            GreatArrow(brush, effect);
            brush.Glow(Vector2.Lerp(effect.From + new Vector2(0, 1.6f), effect.Middle, effect.Progress / Arrival), 2.2f * effect.Radius, ember);
            return;
        }
        var hitProgress = (effect.Progress - Arrival) / (1 - Arrival);
        // Grows fast and then slower, from 0.6 to 1.5 radii; halfway through the hit it is already
        // 1.275.
        var radius = effect.Radius * (0.6f + 0.9f * (1 - (1 - hitProgress) * (1 - hitProgress)));
        brush.Glow(effect.Middle, radius * 2.4f, ember.WithAlpha(1 - hitProgress));
        brush.Lit(Stamp.Dot, effect.Middle, radius * 1.2f, 0, effect.Faded(1 - hitProgress * hitProgress));
        for (var i = 0; i < 12; i++)
            brush.Paper(Stamp.Petal, effect.Middle + Effect.Polar(i * 30 + hitProgress * 40, radius * 1.15f), new Vector2(0.16f, 0.42f) * radius,
                i * 30 + hitProgress * 40 - 90, effect.Faded((1 - hitProgress) * 1.3f));
    }

    static void Fly(Brush brush, in Effect effect, Stamp stamp, float radius, float spinDegrees)
    {
        var start = effect.From + new Vector2(0, 1.6f);
        var flight = Math.Min(1, effect.Progress / Arrival);
        var point = Vector2.Lerp(start, effect.Middle, flight);
        var path = effect.Middle - start;
        // Measured from the raised start, so the missile points down along its real path rather
        // than along the line from From.
        var degrees = MathF.Atan2(path.Y, path.X) * 180 / MathF.PI;
        // Needs the case for the flight, as the formula would give more than 1 before the arrival.
        var fade = flight < 1 ? 1 : 1 - (effect.Progress - Arrival) / (1 - Arrival);
        // At first the trail reaches back to the start. Once flight passes 0.45 its end follows,
        // and at the arrival it lies at 55 percent of the path.
        brush.Ray(Vector2.Lerp(start, point, Math.Max(0, flight - 0.45f)), point, 0.07f, effect.Faded(0.8f * fade));
        brush.Paper(stamp, point, radius * effect.Radius, degrees + spinDegrees * effect.Progress, effect.Faded(fade));
        Impact(brush, effect, spark);
    }

    /// <summary>
    /// May be called in every frame, as it draws nothing before the arrival. The sparks get a copy
    /// whose Progress begins at 0 with the hit.
    /// </summary>
    static void Impact(Brush brush, in Effect effect, Color color)
    {
        if (effect.Progress < Arrival)
            return;
        var hit = effect with { Progress = (effect.Progress - Arrival) / (1 - Arrival) };
        brush.Light(Stamp.Star, effect.Middle, effect.Radius * (0.3f + 0.3f * hit.Eased), 20, color.WithAlpha(1 - hit.Progress));
        Blades.Sparks(brush, hit, 5, effect.Degrees, 60, 0.8f, color);
    }
}
