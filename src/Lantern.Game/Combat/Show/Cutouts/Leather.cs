using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>The colours of a figure. The body colour becomes gradually lighter from the ground up to the given height.</summary>
readonly record struct Dye(Color Body, Color Accent, float Height);

/// <summary>
/// Paints the parts of figures like the leather of a shadow puppet: coloured, with a bright rim, and lit from behind where it is cut.
/// </summary>
static class Leather
{
    /// <summary>Widths of the bright line around leather (half as wide around sticks) and of the lit rim inside it, in units of the drawing.</summary>
    const float EdgeWidth = 0.45f, Rim = 0.7f;

    static readonly Color warmLight = Color.FromHex("#FFD08A"), paleLight = Color.FromHex("#FFF0CE");

    /// <summary>Paints a part. The canvas uses the units of the drawing, with y pointing up.</summary>
    public static void Paint(SKCanvas canvas, Part part, in Dye dye)
    {
        foreach (var layer in part.Layers)
            switch (layer.Ink)
            {
                case Ink.Leather:
                    PaintLeather(canvas, layer.Path, Color.Lerp(dye.Body, warmLight, 0.17f), dye.Body, dye.Height);
                    break;
                case Ink.Shade:
                    var shade = Color.Lerp(dye.Body, Theme.Night, 0.45f);
                    PaintLeather(canvas, layer.Path, Color.Lerp(shade, warmLight, 0.08f), shade, dye.Height);
                    break;
                case Ink.Pane:
                    PaintPane(canvas, layer.Path, dye.Accent);
                    break;
                case Ink.Light:
                    Fill(canvas, layer.Path, paleLight);
                    break;
                case Ink.Cut:
                    Stroke(canvas, layer.Path, warmLight, layer.Width);
                    break;
                case Ink.Stick:
                    Stroke(canvas, layer.Path, warmLight, layer.Width + EdgeWidth);
                    Stroke(canvas, layer.Path, dye.Body, layer.Width);
                    break;
            }
    }

    /// <summary>Paints the soft light around a part.</summary>
    /// <param name="blur">Standard deviation of the blur, in units of the drawing.</param>
    public static void PaintGlow(SKCanvas canvas, Part part, float blur)
    {
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur) };
        canvas.SaveLayer(soft);
        foreach (var layer in part.Layers)
            if (layer.Width > 0)
                Stroke(canvas, layer.Path, Color.White, layer.Width);
            else
                Fill(canvas, layer.Path, Color.White);
        canvas.Restore();
    }

    static void PaintLeather(SKCanvas canvas, SKPath path, Color top, Color bottom, float height)
    {
        using var edge = new SKPaint
        {
            Color = Sk(warmLight), IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = EdgeWidth * 2, StrokeJoin = SKStrokeJoin.Round
        };
        canvas.DrawPath(path, edge);
        using var dyed = SKShader.CreateLinearGradient(new SKPoint(0, height), new SKPoint(0, 0), [Sk(top), Sk(bottom)], SKShaderTileMode.Clamp);
        using var body = new SKPaint { Shader = dyed, IsAntialias = true };
        // The leather is drawn slightly shifted inside its own outline. The strip that stays free is the lit rim.
        canvas.Save();
        canvas.ClipPath(path, antialias: true);
        canvas.Translate(-Rim, -Rim);
        canvas.DrawPath(path, body);
        canvas.Restore();
    }

    static void PaintPane(SKCanvas canvas, SKPath path, Color color)
    {
        var bounds = path.TightBounds;
        var middle = new SKPoint(bounds.MidX, bounds.MidY);
        using var glow = SKShader.CreateRadialGradient(middle, Math.Max(bounds.Width, bounds.Height) * 0.6f,
            [Sk(Color.Lerp(color, paleLight, 0.55f)), Sk(color)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    static void Fill(SKCanvas canvas, SKPath path, Color color)
    {
        using var paint = new SKPaint { Color = Sk(color), IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    static void Stroke(SKCanvas canvas, SKPath path, Color color, float width)
    {
        using var paint = new SKPaint
        {
            Color = Sk(color), IsAntialias = true, IsStroke = true, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round
        };
        canvas.DrawPath(path, paint);
    }

    static SKColor Sk(Color color) => new((byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), (byte)(color.A * 255));
}
