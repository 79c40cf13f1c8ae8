/*
 * Draws flames, explosions, burning birds and ash from glows, lit paper and smoke. Each painter
 * computes one frame from the Effect: Progress drives what happens once, such as a fall or a
 * burst, while Time drives flicker and circling. Meteor hands over to Explosion when it lands, and
 * several painters end with RisingSparks, which Blessings uses too. Paper covers what was drawn
 * before it, so the order of calls decides what lies in front.
 */
using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects of fire, sparks and ash.</summary>
static class Fires
{
    /// <summary>
    /// Shared fire colours, blended with the effect's own colour in many flames, so that a template
    /// can tint the fire without losing its look.
    /// </summary>
    static readonly Color ember = Color.FromHex("#FF7A1E"), flame = Color.FromHex("#FFB648"), smoke = Color.FromHex("#2A1A1E");

    /// <summary>Draws flames that leap up around the target.</summary>
    public static void Blaze(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress * effect.Progress;
        // With a radius of 0.85 this glow measures about 1.3 world units, more than
        // Brush.BroadRadius, so it is drawn with the ground, behind the fighters.
        brush.Glow(effect.Middle, effect.Radius * 1.5f, ember.WithAlpha(0.5f * fade));
        for (var i = 0; i < 6; i++)
        {
            // Flames start 0.35 radii below the middle and climb by 0.4 to 1.4 radii, each to its
            // own height.
            var point = effect.Middle + new Vector2((effect.Random(i) - 0.5f) * 1.3f, -0.35f + (0.4f + effect.Random(i + 7)) * effect.Eased) * effect.Radius;
            // Flames shrink to 40 % of their first size as they burn out.
            var radius = effect.Radius * (0.5f - 0.3f * effect.Progress) * (0.6f + 0.5f * effect.Random(i + 3));
            brush.Lit(Stamp.Flame, point, new Vector2(radius * 0.8f, radius), 14 * MathF.Sin(effect.Time * 12 + i),
                Color.Lerp(flame, effect.Color, effect.Random(i)).WithAlpha(0.8f * fade));
        }
        RisingSparks(brush, effect, 5, flame);
    }

    /// <summary>
    /// Layers a glow, a white flash, a flattened shock wave and ten puffs of smoke and flame that
    /// move outwards.
    /// </summary>
    public static void Explosion(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress;
        brush.Glow(effect.Middle, effect.Radius * (1 + effect.Eased), ember.WithAlpha(fade));
        // The squared fade ends the flash sooner: at half time it is down to 0.25, the glow around
        // it to 0.5.
        brush.Glow(effect.Middle, effect.Radius * 0.8f, Color.White.WithAlpha(fade * fade));
        brush.Light(Stamp.Ring, effect.Middle, new Vector2(1, 0.6f) * effect.Radius * (0.2f + effect.Eased), 0, flame.WithAlpha(fade));
        for (var i = 0; i < 10; i++)
        {
            // Ten steps of 36 degrees fill the circle. The random part stays below one step, so
            // the flames keep their order.
            var degrees = i * 36 + 20 * effect.Random(i);
            var point = effect.Middle + Effect.Polar(degrees, effect.Radius * 0.75f * effect.Eased) * new Vector2(1, 0.75f);
            var radius = effect.Radius * (0.42f - 0.25f * effect.Progress);
            // The smoke comes before its flame, which would otherwise be covered.
            brush.Paper(Stamp.Cloud, point, radius * 1.15f, degrees, smoke.WithAlpha(fade * 0.55f));
            // Subtracting 90 degrees turns the upright flame so that its tip points outwards.
            brush.Lit(Stamp.Flame, point, radius, degrees - 90, Color.Lerp(effect.Color, flame, effect.Random(i + 4)).WithAlpha(fade * 1.3f));
        }
        RisingSparks(brush, effect, 8, flame);
    }

    /// <summary>Draws a meteor that comes from the sky, on the side of the fighter that caused it, and explodes at the target.</summary>
    public static void Meteor(Brush brush, in Effect effect)
    {
        // Share of the duration that the fall takes; the explosion gets the rest.
        const float LandingProgress = 0.34f;
        if (effect.Progress >= LandingProgress)
        {
            // Stretches the remaining progress to the full range, so the explosion starts at 0 and
            // ends at 1: 0.67 becomes 0.5. Time runs on unchanged.
            Explosion(brush, effect with { Progress = (effect.Progress - LandingProgress) / (1 - LandingProgress) });
            return;
        }
        var fall = effect.Progress / LandingProgress;
        var direction = Vector2.Normalize(new Vector2(0.45f * effect.Facing, -1));
        // Starts 8 world units back along the path and speeds up: at half the fall, 6 units are
        // still left. At the end it meets the middle, where the explosion starts.
        var point = effect.Middle - direction * (8 * (1 - fall * fall));
        var degrees = MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI;
        // From the tail to the head, so that the larger, brighter flames cover the smaller ones.
        // The added 90 degrees point their tips back along the trail.
        for (var i = 5; i >= 0; i--)
            brush.Lit(Stamp.Flame, point - direction * (0.42f * i * effect.Radius), effect.Radius * (0.62f - 0.08f * i), degrees + 90,
                Color.Lerp(flame, ember, i / 5f).WithAlpha(1 - i * 0.15f));
        // Painted after the flames, so the rock stays visible in front of them.
        brush.Paper(Stamp.Rock, point, effect.Radius * 0.42f, fall * 300, smoke);
        brush.Glow(point, effect.Radius * 1.8f, ember);
    }

    /// <summary>Draws a firework in several colours.</summary>
    public static void Firework(Brush brush, in Effect effect)
    {
        var fade = 1 - effect.Progress * effect.Progress;
        for (var i = 0; i < 18; i++)
        {
            // Eighteen rays, 20 degrees apart, reach 0.7, 0.95 or 1.2 radii in turn. Random(0) is
            // the same for all of them, so it turns the whole firework.
            var offset = Effect.Polar(i * 20 + 8 * effect.Random(0), effect.Radius * (0.7f + 0.5f * (i % 3) / 2f));
            // The same remainder sets the length, so each colour forms a shell of its own.
            var color = i % 3 == 0 ? flame : i % 3 == 1 ? effect.Color : Theme.Jade;
            // Only the tip sinks, so the rays bend down towards the end.
            var tip = effect.Middle + offset * effect.Eased - new Vector2(0, 0.5f * effect.Progress * effect.Progress);
            brush.Ray(effect.Middle + offset * effect.Eased * 0.6f, tip, 0.06f, color.WithAlpha(fade));
            brush.Light(Stamp.Star, tip, 0.16f, 0, color.WithAlpha(fade));
        }
        brush.Glow(effect.Middle, effect.Radius * 1.6f, ember.WithAlpha(fade * fade));
    }

    /// <summary>Draws small flames at the feet, more of them for more stacks.</summary>
    public static void Embers(Brush brush, in Effect effect)
    {
        // From 2 flames for one stack to 6 for five or more.
        var count = Math.Clamp(effect.Stacks, 1, 5) + 1;
        for (var i = 0; i < count; i++)
        {
            var flicker = 1 + 0.25f * MathF.Sin(effect.Time * 9 + i * 2);
            // Spaces the flames evenly around the middle: two of them stand at -0.275 and 0.275
            // radii. The sine gives each a fixed height, so they don't form a straight line.
            var point = effect.Middle + new Vector2(((i + 0.5f) / count - 0.5f) * 1.1f, 0.12f + 0.1f * MathF.Sin(i * 3f)) * effect.Radius;
            brush.Lit(Stamp.Flame, point, new Vector2(0.15f, 0.22f * flicker) * effect.Radius, 8 * MathF.Sin(effect.Time * 7 + i),
                effect.Faded(0.8f * effect.Opacity));
        }
    }

    /// <summary>Draws burning birds that circle the target.</summary>
    public static void Ravens(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 4; i++)
        {
            // The four birds stay a quarter turn apart and need about 1.4 seconds for a circle.
            var angle = effect.Time * 4.4f + i * MathF.Tau / 4;
            var point = effect.Middle + new Vector2(MathF.Sin(angle) * 0.7f, 1.5f + 0.25f * MathF.Sin(angle * 1.7f + i)) * effect.Radius;
            // The cosine is the rate of change of the sine that sets the horizontal position, so
            // its sign tells which way the bird flies. A negative side mirrors the bird and puts
            // its trail on the other side.
            var side = MathF.Cos(angle) > 0 ? 1 : -1;
            var wingBeat = 0.7f + 0.35f * MathF.Sin(effect.Time * 18 + i);
            for (var trail = 3; trail > 0; trail--)
                brush.Glow(point - new Vector2(side * trail * 0.16f, 0.03f * trail) * effect.Radius, 0.26f * effect.Radius,
                    ember.WithAlpha(0.6f * effect.Opacity / trail));
            brush.Lit(Stamp.Raven, point, new Vector2(side * 0.34f, 0.34f * wingBeat) * effect.Radius, 8 * MathF.Sin(angle * 2),
                flame.WithAlpha(effect.Opacity));
        }
    }

    /// <summary>Draws a wall of fire around an area.</summary>
    public static void Ring(Brush brush, in Effect effect)
    {
        const int Count = 16;
        var radii = Field.Flat * effect.Radius;
        for (var i = 0; i < Count; i++)
        {
            // The flames on the far side are drawn first.
            var degrees = 90 + (i % 2 == 0 ? 1 : -1) * (i + 0.5f) * 180f / Count;
            var flicker = 1 + 0.3f * MathF.Sin(effect.Time * 8 + i * 2.3f);
            var point = effect.Middle + Effect.Polar(degrees, 1) * radii;
            // The flames have a fixed size, so a larger area spreads them further apart. Raising
            // the middle along with the flicker keeps the foot almost in place.
            brush.Lit(Stamp.Flame, point + new Vector2(0, 0.24f * flicker), new Vector2(0.22f, 0.34f * flicker), 10 * MathF.Sin(effect.Time * 6 + i),
                Color.Lerp(effect.Color, flame, effect.Random(i)).WithAlpha(0.65f * effect.Opacity));
        }
        // The horizontal radius spreads the sparks over the whole width of the ring.
        RisingSparks(brush, effect with { Radius = radii.X }, 6, flame);
    }

    /// <summary>Draws the ash that a dead fighter leaves.</summary>
    public static void Ash(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 12; i++)
        {
            // Flakes start up to 0.6 late, yet all of them finish exactly at progress 1, since 1.6
            // - 0.6 = 1.
            var phase = Math.Clamp(effect.Progress * 1.6f - effect.Random(i) * 0.6f, 0, 1);
            var point = effect.Middle
                + new Vector2((effect.Random(i + 7) - 0.5f) * 1.8f + 0.2f * MathF.Sin(phase * 5 + i), 0.1f + 1.5f * phase) * effect.Radius;
            // The sine hides flakes that haven't started yet or have already arrived.
            brush.Paper(Stamp.Leaf, point, 0.09f * (1 - 0.5f * phase), phase * 300 + i * 40, smoke.WithAlpha(MathF.Sin(phase * MathF.PI)));
            brush.Glow(point, 0.12f, flame.WithAlpha(MathF.Sin(phase * MathF.PI)));
        }
    }

    /// <summary>Draws sparks that rise and go out.</summary>
    public static void RisingSparks(Brush brush, in Effect effect, int count, Color color)
    {
        for (var i = 0; i < count; i++)
        {
            // Based on Time, so sparks keep coming for as long as the effect is shown, each rising
            // for about 1.1 seconds.
            var phase = effect.Cycle(i + 50, 0.9f);
            var point = effect.Middle + new Vector2((effect.Random(i + 60) - 0.5f) * 1.6f + 0.15f * MathF.Sin(phase * 7 + i),
                -0.3f + phase * 1.5f) * effect.Radius;
            // A spark has faded out when it jumps back to the bottom, and Opacity fades all of
            // them with the effect.
            brush.Glow(point, 0.12f, color.WithAlpha((1 - phase) * effect.Opacity));
        }
    }
}
