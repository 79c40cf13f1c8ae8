/*
 * Paints every Stamp into an atlas and hands out the resulting regions by stamp. The public Paint
 * must run before the indexer is useful, and again whenever the atlas has a new generation;
 * otherwise it returns at once. For each stamp it sets up a canvas with the drawing coordinates
 * and calls the private Paint, which draws lights and patterns in code and sends the remaining
 * stamps through Paper to the outlines in ShapeOf. The stamps contain only white with varying
 * alpha, so their color has to come from whoever draws them.
 */
using Lantern.Engine.Drawing;
using Lantern.Game.Combat.Show.Cutouts;
using SkiaSharp;

namespace Lantern.Game.Combat.Show.Effects;

/// <summary>Paints the stamps, the shapes of effects, in white into the atlas. In their drawings, x and y go from -10 to 10, and y points up.</summary>
sealed class Stamps
{
    /// <summary>
    /// Half the side of the square drawing area. Shapes have to stay within it, including half of
    /// their line width.
    /// </summary>
    const float Reach = 10;

    /// <summary>
    /// Indexed by the value of the enum, so Stamp.Count must stay its last member.
    /// </summary>
    readonly AtlasRegion[] regions = new AtlasRegion[(int)Stamp.Count];
    Atlas? atlas;
    /// <summary>Generation of the atlas when the stamps were painted. If the atlas has a newer one, they must be painted again.</summary>
    int generation = -1;

    /// <summary>
    /// Gives a default region until Paint has run. Regions are replaced when the stamps are painted
    /// again, so look them up anew instead of keeping them.
    /// </summary>
    public AtlasRegion this[Stamp stamp] => regions[(int)stamp];

    /// <summary>
    /// Can be called often: it does work only for another atlas or a new generation.
    /// </summary>
    public void Paint(Atlas into)
    {
        if (atlas == into && generation == into.Generation)
            return;
        (atlas, generation) = (into, into.Generation);
        // Relies on the enum being gapless, from Dot up to Count.
        for (var stamp = Stamp.Dot; stamp < Stamp.Count; stamp++)
        {
            // The comparison depends on the order of the enum: Seal and all stamps after it are
            // detailed and get 256 pixels. The thin curves of Crescent and Ring get 160.
            var side = stamp >= Stamp.Seal ? 256 : stamp is Stamp.Crescent or Stamp.Ring ? 160 : 80;
            regions[(int)stamp] = into.Get((stamp, side), side, side, static (canvas, key) =>
            {
                // Maps the drawing to pixels. The point (-10, 10) is moved to (0, 0), the top left
                // corner, and (10, -10) to (20, -20), which the scale turns into (side, side). The
                // negative y scale makes y point up. With 80 pixels, one unit is 4 pixels.
                canvas.Scale(key.side / (2 * Reach), -key.side / (2 * Reach));
                canvas.Translate(Reach, -Reach);
                Paint(canvas, key.stamp);
            });
        }
    }

    /// <summary>
    /// Stamps without a case of their own go to Paper. A new one therefore needs a case here or an
    /// outline in ShapeOf, or painting throws.
    /// </summary>
    static void Paint(SKCanvas canvas, Stamp stamp)
    {
        switch (stamp)
        {
            case Stamp.Dot:
                Glow(canvas, 1);
                break;
            case Stamp.Streak:
                // Squeezes the round glow into an ellipse 10 units long and 1.6 high to each side
                // of the middle.
                canvas.Scale(1, 0.16f);
                Glow(canvas, 1);
                break;
            case Stamp.Beam:
                // The gradient runs only across the beam, from y = -10 to 10, and the paint fills
                // the whole area. The ends at the left and right thus stay at full strength and
                // join without a gap.
                using (var across = SKShader.CreateLinearGradient(new SKPoint(0, -Reach), new SKPoint(0, Reach),
                    [SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(110), SKColors.White, SKColors.White.WithAlpha(110), SKColors.White.WithAlpha(0)],
                    [0, 0.32f, 0.5f, 0.68f, 1], SKShaderTileMode.Clamp))
                using (var paint = new SKPaint { Shader = across })
                    canvas.DrawPaint(paint);
                break;
            case Stamp.Ring:
                // A wide, faint, blurred line gives the halo, and the thin one on top of it the
                // sharp ring.
                Line(canvas, Contour.Disc(0, 0, 8.6f), 2.2f, 60, 0.7f);
                Line(canvas, Contour.Disc(0, 0, 8.6f), 0.6f, 255);
                break;
            case Stamp.Crescent:
                Crescent(canvas);
                break;
            case Stamp.Seal:
                Seal(canvas);
                break;
            case Stamp.Lotus:
                Lotus(canvas);
                break;
            case Stamp.Crack:
                // Four main cracks leave the center. The two thinner ones below begin at corners
                // of the first two, (4, 3) and (-2, 2), so move these points together.
                Line(canvas, Contour.Open("0 0! 3 1! 4 3! 7 4! 9.5 7"), 0.7f, 255);
                Line(canvas, Contour.Open("0 0! -2 2! -5 1.5! -6 4! -9 4.5"), 0.7f, 255);
                Line(canvas, Contour.Open("0 0! 1 -3! 0 -5! 2 -7! 1.5 -9.5"), 0.7f, 255);
                Line(canvas, Contour.Open("0 0! -4 -2! -5 -5! -8 -6"), 0.7f, 255);
                Line(canvas, Contour.Open("4 3! 5 0! 8 -1"), 0.5f, 255);
                Line(canvas, Contour.Open("-2 2! -1 5! -3 8"), 0.5f, 255);
                break;
            case Stamp.Web:
                Web(canvas);
                break;
            default:
                Paper(canvas, stamp);
                break;
        }
    }

    /// <summary>Paints a paper shape, which is brightest in the middle. Its cuts are transparent.</summary>
    static void Paper(SKCanvas canvas, Stamp stamp)
    {
        // An unknown stamp throws here, before anything is drawn.
        var (shape, cuts) = ShapeOf(stamp);
        using var path = Contour.Closed(shape);
        using var lit = SKShader.CreateRadialGradient(new SKPoint(0, 0), 10, [SKColors.White, SKColors.White.WithAlpha(205)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = lit, IsAntialias = true };
        canvas.DrawPath(path, paint);
        // DstOut removes what is already there by the alpha of the paint, which is opaque by
        // default. The cuts must therefore come after the fill.
        using var cut = new SKPaint { BlendMode = SKBlendMode.DstOut, IsAntialias = true, IsStroke = true, StrokeWidth = 0.8f, StrokeCap = SKStrokeCap.Round };
        foreach (var line in cuts)
            canvas.DrawPath(Contour.Open(line), cut);
    }

    /// <summary>
    /// Gives the outline and the cuts as lists of x y points. The direction of a shape matters to
    /// callers that rotate it: Arrow, Bee, Raven and Bug face right, while Shard, Flame and Hand
    /// point up. An empty list of cuts leaves the shape whole.
    /// </summary>
    static (string Shape, string[] Cuts) ShapeOf(Stamp stamp) => stamp switch
    {
        Stamp.Flame => ("0 -9 -5 -6 -6 0 -3 4 -3 9! 3 5 6 0 5 -6", ["0 -6 -2 -2 1 2"]),
        Stamp.Leaf => ("-9 0! -3 4 4 3 9 0! 4 -3 -3 -4", ["-7 0 6 0", "-2 0 1 2", "-2 0 1 -2"]),
        Stamp.Petal => ("0 -9! -5 -3 -4 4 0 9! 4 4 5 -3", ["0 -6 0 4"]),
        Stamp.Shard => ("0 9! 4 1! 2 -9! -3 -6! -4 2!", ["0 8 0 -6"]),
        Stamp.Drop => ("0 9! -4 -1 -4 -6 0 -9 4 -6 4 -1", ["-2 -4 -1 -6"]),
        Stamp.Star => ("0 9! 1.6 1.6! 9 0! 1.6 -1.6! 0 -9! -1.6 -1.6! -9 0! -1.6 1.6!", []),
        Stamp.Arrow => ("9.5 0! 5 2! 5.6 0.5! -6 0.5! -9 2.2! -8 0! -9 -2.2! -6 -0.5! 5.6 -0.5! 5 -2!", []),
        Stamp.Shuriken => ("0 9.5! 2 2.4 9.5 0! 2.4 -2 0 -9.5! -2 -2.4 -9.5 0! -2.4 2", ["-0.8 0 0.8 0"]),
        Stamp.Bee => ("9 0 5 3 3 3! 1 9 -4 8 -1 3! -6 3 -9 0! -6 -3 4 -4", ["-3 3 -3.4 -3", "0 3 -0.4 -3.4"]),
        Stamp.Raven => ("9.5 0! 5 2.4 3 1.6! 1 9.5! -3 6 -3 2! -9.5 1.6! -7 -1 -9 -2.6! -3 -2 0 -3! 3 -8! 4 -2.6 5.4 -1", ["1 1.6 0 6", "5.6 0.8 6 0.8"]),
        Stamp.Bug => ("8 0 9.5 3! 6 2 4 4 6 7! 2 4.6 -2 4.6 -5 7! -4 4 -9 0! -4 -4 -5 -7! -2 -4.6 2 -4.6 6 -7! 4 -4 6 -2 9.5 -3!", ["-6 0 5 0"]),
        Stamp.Ghost => ("1 9 -5 6 -6 0 -7 -5 -9.5 -8! -4 -6 -3 -9! 0 -6 4 -9.5! 4 -5 8 -6! 6 0 6 6", ["1 4.5 1.6 3", "4.2 4.4 4.4 3", "2.6 0.8 3.6 0.8"]),
        Stamp.Skull => ("0 9 -6 7 -7.6 1 -5 -3! -4 -8! 4 -8! 5 -3! 7.6 1 6 7",
            ["-3.4 1.4 -2.6 0.6", "3.4 1.4 2.6 0.6", "0 -1.4 0 -2.4", "-1.4 -5 -1.4 -8", "1.4 -5 1.4 -8"]),
        Stamp.Hand => ("-4 -9! -5 -2 -9 3! -5.6 1.6 -6 9! -2.6 3 -1 9.5! 0.6 3 4 9! 3.6 2 9 5! 4.6 -2 4 -9!", ["-2 -1 -3 3", "0.6 -1 0.6 3", "2.6 -1 4 3"]),
        Stamp.Doll => ("0 9.5 -2.8 7 -1.6 4! -9 4! -9 1.4! -3.4 1! -3 -2! -7 -9! -2.6 -9! 0 -4! 2.6 -9! 7 -9! 3 -2! 3.4 1! 9 1.4! 9 4! 1.6 4! 2.8 7",
            ["-1 7 -0.8 7", "1 7 0.8 7", "0 2 0 -1"]),
        Stamp.Talisman => ("-4 9.5! 4 9.5! 4 -9.5! -4 -9.5!", ["-2 7 2 7", "0 7 0 3 -2 2 2 0 -2 -2 2 -4 0 -6", "-2 -7.4 2 -7.4"]),
        Stamp.Thorn => ("-1.6 -9.5! -2 -3 -1 2 -5.4 3! -1 4.6 0.6 9.5! 1.6 4 1.4 0 5 0! 1.6 -2.4 1.8 -9.5!", ["0 -8 0 -1"]),
        Stamp.Rock => ("-7 -4! -5 4! 0 8! 6 5! 8 -2! 3 -7! -4 -7!", ["-4 3 0 0 5 4", "0 0 1 -6"]),
        Stamp.Cloud => ("-9 -3 -9 2 -5 4 -3 7 2 7 4 4 8 4 9.5 0 7 -4 2 -5 -4 -5", ["-4 1 -1 2 0 -1 -3 -1", "3 1 5 1"]),
        Stamp.Mushroom => ("-9 0! -6 6 0 8.6 6 6 9 0! 3 -1! 2.4 -8! -2.4 -8! -3 -1!", ["-4 3 -3 4", "2 5 3 5"]),
        _ => throw new ArgumentOutOfRangeException(nameof(stamp), stamp, null),
    };

    /// <summary>
    /// Strength scales only the alpha at the center and must be from 0 to 1 to fit a byte. Alpha is
    /// 120 at radius 3 and reaches 0 exactly at the rim, so the disc shows no edge.
    /// </summary>
    static void Glow(SKCanvas canvas, float strength)
    {
        using var fading = SKShader.CreateRadialGradient(new SKPoint(0, 0), Reach, [SKColors.White.WithAlpha((byte)(255 * strength)),
            SKColors.White.WithAlpha(120), SKColors.White.WithAlpha(0)], [0, 0.3f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = fading };
        canvas.DrawCircle(0, 0, Reach, paint);
    }

    /// <summary>Paints the trace of a blade, which fades towards both ends.</summary>
    static void Crescent(SKCanvas canvas)
    {
        // The inner disc is shifted by about 2.5 units to the lower left and sticks out of the
        // outer one there. What remains is a blade that bulges to the right and is about 3.4 units
        // thick at most.
        using var outer = Contour.Disc(0, 0, 9.4f);
        using var inner = Contour.Disc(-2.3f, -0.9f, 8.5f);
        using var shape = outer.Op(inner, SKPathOp.Difference);
        // The sweep starts at the right and goes counterclockwise, as y points up. It is
        // transparent from about 122 to 252 degrees, and white at both 0 and 1 so that no seam
        // shows on the right.
        using var along = SKShader.CreateSweepGradient(new SKPoint(0, 0), [SKColors.White, SKColors.White.WithAlpha(200), SKColors.White.WithAlpha(0),
            SKColors.White.WithAlpha(0), SKColors.White.WithAlpha(120), SKColors.White], [0, 0.2f, 0.34f, 0.7f, 0.86f, 1]);
        using var paint = new SKPaint { Shader = along, IsAntialias = true };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Paints the magic circle of spells.</summary>
    static void Seal(SKCanvas canvas)
    {
        Line(canvas, Contour.Disc(0, 0, 9.4f), 0.3f, 255);
        Line(canvas, Contour.Disc(0, 0, 8.6f), 0.12f, 220);
        Line(canvas, Contour.Disc(0, 0, 5.4f), 0.22f, 255);
        for (var i = 0; i < 8; i++)
        {
            // The eight trigrams: three lines each, whole or broken.
            canvas.Save();
            // Each trigram is drawn upright above the center. Save and Restore keep the rotations
            // from adding up.
            canvas.RotateDegrees(i * 45);
            for (var line = 0; line < 3; line++)
            {
                // The lines lie at 6.2, 6.95 and 7.7, between the circles of radius 5.4 and 8.6.
                var height = 6.2f + line * 0.75f;
                // Each bit of i stands for a line, the lowest bit for the innermost; a set bit
                // breaks it. For i = 5, binary 101, the inner and outer lines are broken and the
                // middle one is whole.
                var isWhole = (i >> line & 1) == 0;
                Line(canvas, Contour.Open(Text($"-1.6 {height} {(isWhole ? 1.6f : -0.4f)} {height}")), 0.34f, 255);
                if (!isWhole)
                    Line(canvas, Contour.Open(Text($"0.4 {height} 1.6 {height}")), 0.34f, 255);
            }
            canvas.Restore();
        }
        // An S-shaped line through the center, whose ends touch the circle of radius 5.4, with a
        // small ring in each half.
        Line(canvas, Contour.Open("0 5.4 2.6 2.6 0 0 -2.6 -2.6 0 -5.4"), 0.26f, 255);
        Line(canvas, Contour.Disc(0, 2.7f, 0.7f), 0.3f, 255);
        Line(canvas, Contour.Disc(0, -2.7f, 0.7f), 0.3f, 255);
    }

    static void Lotus(SKCanvas canvas)
    {
        // The outer row of 12 petals comes first, so that the 8 inner ones lie over it.
        foreach (var (count, inner, outer, width) in new[] { (12, 4f, 9.4f, 2.5f), (8, 1.6f, 6.2f, 2.1f) })
            for (var i = 0; i < count; i++)
            {
                canvas.Save();
                // The inner row is turned by half a step, 22.5 degrees. It is recognized by its
                // count of 8, so changing that count in the list means changing it here too.
                canvas.RotateDegrees((i + (count == 8 ? 0.5f : 0)) * 360f / count);
                // Puts the widest part 0.8 units beyond the midpoint, at 7.5 for the outer petals
                // and 4.7 for the inner ones.
                var waist = (inner + outer) / 2 + 0.8f;
                using var petal = Contour.Closed(Text(
                    $"0 {outer}! {width / 2} {waist} {width / 3} {inner} 0 {inner - 0.6f} {-width / 3} {inner} {-width / 2} {waist}"));
                using var fill = new SKPaint { Color = SKColors.White.WithAlpha(90), IsAntialias = true };
                canvas.DrawPath(petal, fill);
                Line(canvas, petal, 0.26f, 255);
                canvas.Restore();
            }
        Line(canvas, Contour.Disc(0, 0, 1.2f), 0.3f, 255);
    }

    static void Web(SKCanvas canvas)
    {
        for (var i = 0; i < 8; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 45 + 10);
            Line(canvas, Contour.Open("0 0 0 9.5"), 0.3f, 255);
            // Threads at 3, 5, 7 and 9 lead from this spoke to the next. As 0.7071 is the sine and
            // cosine of 45 degrees, they end at the same distance there. The point between lies at
            // about 0.81 of that distance, less than the 0.92 of a straight thread, so the thread
            // sags inwards.
            for (var ring = 3; ring < 10; ring += 2)
                Line(canvas, Contour.Open(Text($"0 {ring} {ring * 0.32f} {ring * 0.74f} {ring * 0.7071f} {ring * 0.7071f}")), 0.26f, 230);
            canvas.Restore();
        }
    }

    /// <summary>
    /// Numbers need a decimal point whatever the culture of the system: with a comma, 6.2 would
    /// become "6,2" and the list of points would be wrong.
    /// </summary>
    static string Text(FormattableString points) => FormattableString.Invariant(points);

    /// <summary>
    /// Round caps lengthen open lines by half the width at each end. The path isn't disposed here,
    /// as Lotus still owns its petal after the call.
    /// </summary>
    static void Line(SKCanvas canvas, SKPath path, float width, byte alpha, float blur = 0)
    {
        using var paint = new SKPaint
        {
            Color = SKColors.White.WithAlpha(alpha), IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round
        };
        if (blur > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        canvas.DrawPath(path, paint);
    }
}
