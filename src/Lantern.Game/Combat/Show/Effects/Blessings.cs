/*
 * Draws healing, shields, shouts and buffs from stamps of light and lit paper. Each painter
 * derives one frame from the Effect alone; those for a fixed duration follow Progress, while Aura
 * follows Time and Opacity, so that it can run on for as long as it is added again. EffectBook
 * pairs some of them with a part on the ground: Glimmer supplies only the sparks above Lotus.
 * Sparks come from Fires and Blades, and the base of the lotus from Grounds.
 */
using System.Numerics;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Effects that heal, protect and strengthen.</summary>
static class Blessings
{
    static readonly Color gold = Color.FromHex("#FFE2A0");

    public static void Heal(Brush brush, in Effect effect)
    {
        var fade = Math.Min(1, (1 - effect.Progress) * 2);
        // LightColumn draws the colour as it gets it, so the fade must already be in the colour
        // passed here.
        LightColumn(brush, effect with { Color = effect.Faded(fade * 0.7f) });
        for (var i = 0; i < 8; i++)
        {
            // Random delays each petal by up to 0.4, and the factor 1.4 makes up for it: even the
            // latest petal reaches 1 when Eased does.
            var phase = Math.Clamp(effect.Eased * 1.4f - effect.Random(i) * 0.4f, 0, 1);
            var point = effect.Middle + new Vector2((effect.Random(i + 4) - 0.5f) * 1.3f, -0.7f + 1.7f * phase) * effect.Radius;
            // The sine is 0 at both ends of the path, so petals neither pop up nor vanish
            // suddenly.
            brush.Lit(Stamp.Petal, point, 0.14f * effect.Radius, 40 * MathF.Sin(phase * 6 + i),
                Color.Lerp(effect.Color, gold, effect.Random(i + 9) * 0.6f).WithAlpha(fade * MathF.Sin(phase * MathF.PI)));
        }
    }

    /// <summary>Draws rays that fall on the target from above.</summary>
    public static void Grace(Brush brush, in Effect effect)
    {
        // Appears within the first sixth of the duration, stays full until half of it, then fades.
        var fade = Math.Min(1, (1 - effect.Progress) * 2) * Math.Min(1, effect.Progress * 6);
        for (var i = -1; i <= 1; i++)
            brush.Ray(effect.Middle + new Vector2(i * 0.35f, 4.6f), effect.Middle + new Vector2(i * 0.42f, -1.2f), (i == 0 ? 0.6f : 0.3f) * effect.Radius,
                gold.WithAlpha(fade * 0.75f));
        brush.Light(Stamp.Lotus, effect.Middle - new Vector2(0, 1.1f), new Vector2(1, 0.42f) * effect.Radius, 0, effect.Faded(fade));
        Fires.RisingSparks(brush, effect, 8, gold);
    }

    /// <summary>Draws a lotus that opens on the ground. It lies below the fighters, so it doesn't hide those who are healed.</summary>
    public static void Lotus(Brush brush, in Effect effect)
    {
        Grounds.Lotus(brush, effect);
        var fade = Math.Min(1, (1 - effect.Progress) * 2);
        var openShare = Math.Min(1, effect.Progress * 3);
        const int Petals = 11;
        // Angles alternate to both sides of 90 degrees, the far side: about 98, 65, 131 and so on
        // to 262. Near petals are therefore painted last and cover the far ones.
        for (var i = 0; i < Petals; i++)
        {
            // Petals on the far side look longer than those in front, which point towards the viewer.
            var degrees = 90 + (i % 2 == 0 ? 1 : -1) * (i + 0.5f) * 180f / Petals;
            var offset = Effect.Polar(degrees, 0.7f * openShare) * Field.Flat * effect.Radius;
            // Half the petal's height, from 0.46 of the radius at the back to 0.18 in front.
            var rise = 0.32f + 0.14f * MathF.Sin(degrees * MathF.PI / 180);
            // Petals on the right turn clockwise and those on the left counter-clockwise, so they
            // lean outwards as the flower opens.
            var lean = -MathF.Cos(degrees * MathF.PI / 180) * 62 * openShare;
            brush.Lit(Stamp.Petal, effect.Middle + offset + new Vector2(0, rise * 0.5f * effect.Radius), new Vector2(0.13f, rise) * effect.Radius, lean,
                Color.Lerp(effect.Color, gold, effect.Random(i) * 0.5f).WithAlpha(fade * 0.5f));
        }
    }

    /// <summary>Draws golden sparks.</summary>
    public static void Glimmer(Brush brush, in Effect effect) => Fires.RisingSparks(brush, effect, 9, gold);

    /// <summary>Draws a shell of light with the pattern of a tortoise shell.</summary>
    public static void Shield(Brush brush, in Effect effect)
    {
        var fade = Math.Min(1, (1 - effect.Progress) * 2.4f);
        // The shell swells from 70 % to full size in the first sixth of its duration.
        var radii = new Vector2(0.86f, 1.12f) * effect.Radius * (0.7f + 0.3f * Math.Min(1, effect.Progress * 6));
        brush.Light(Stamp.Ring, effect.Middle, radii, 0, effect.Faded(fade));
        brush.Light(Stamp.Dot, effect.Middle, radii * 1.2f, 0, effect.Faded(fade * 0.3f));
        for (var i = 0; i < 13; i++)
        {
            // Rows of five cells, the second shifted by half a cell to form a honeycomb.
            var point = new Vector2((i % 5 - 2) * 0.36f + (i / 5 % 2) * 0.18f, (i / 5 - 1) * 0.62f);
            // Leaves out cells too near the rim: cell 0 at (-0.72, -0.62) has a squared length of
            // 0.90 and is skipped, cell 1 at (-0.36, -0.62) has 0.51 and is drawn.
            if (point.LengthSquared() < 0.8f)
                Hexagon(brush, effect.Middle + point * radii, 0.2f * radii.X, effect.Faded(fade * (0.4f + 0.5f * MathF.Abs(MathF.Sin(effect.Time * 5 + i)))));
        }
    }

    /// <summary>Draws a shout as rings that spread from the mouth.</summary>
    public static void Shout(Brush brush, in Effect effect)
    {
        var mouth = effect.Middle + new Vector2(0, 2) * effect.Radius;
        for (var i = 0; i < 3; i++)
        {
            var ringProgress = Math.Clamp(effect.Progress * 1.5f - i * 0.22f, 0, 1);
            // Without this check, a ring that still waits for its start would already show at a
            // fifth of its size and full opacity.
            if (ringProgress > 0)
                brush.Light(Stamp.Ring, mouth, new Vector2(1.5f, 1) * effect.Radius * (0.2f + ringProgress), 0, effect.Faded((1 - ringProgress) * 1.2f));
        }
        // A spread of 180 degrees sends the sparks in all directions. Moving the middle also
        // changes Forward, which Sparks doesn't read.
        Blades.Sparks(brush, effect with { Middle = mouth }, 8, 90, 180, 1.5f, gold);
    }

    /// <summary>Draws light that rises around a fighter as long as its buff lasts.</summary>
    public static void Aura(Brush brush, in Effect effect)
    {
        var opacity = effect.Opacity;
        for (var i = 0; i < 7; i++)
        {
            // Each ray rises for about 1.7 seconds. The sine below hides its jump back to the
            // bottom.
            var phase = effect.Cycle(i, 0.6f);
            var point = effect.Middle + new Vector2((effect.Random(i) - 0.5f) * 1.1f, 0.1f + 1.3f * phase) * effect.Radius;
            brush.Ray(point, point + new Vector2(0, 0.35f * effect.Radius), 0.05f, effect.Faded(MathF.Sin(phase * MathF.PI) * opacity));
        }
    }

    /// <summary>
    /// Draws five upright rays of random height, from 0.9 radii below the middle. It applies no
    /// fade of its own.
    /// </summary>
    static void LightColumn(Brush brush, in Effect effect)
    {
        for (var i = 0; i < 5; i++)
        {
            var point = effect.Middle + new Vector2((i - 2) * 0.25f, -0.9f) * effect.Radius;
            brush.Ray(point, point + new Vector2(0, (1.2f + 0.8f * effect.Random(i)) * effect.Radius), 0.11f * effect.Radius, effect.Color);
        }
    }

    /// <summary>
    /// Joins six corners at equal distance from the middle, so cells stay regular although the
    /// shell is taller than wide.
    /// </summary>
    static void Hexagon(Brush brush, Vector2 middle, float radius, Color color)
    {
        for (var i = 0; i < 6; i++)
            brush.Beam(middle + Effect.Polar(i * 60, radius), middle + Effect.Polar(i * 60 + 60, radius), 0.04f, color);
    }
}
