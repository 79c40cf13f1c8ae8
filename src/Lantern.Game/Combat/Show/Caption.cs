using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Combat.Show;

/// <summary>A short text on the stage, such as the name of a fighter. It is painted once and then drawn as a picture.</summary>
sealed class Caption
{
    /// <summary>Maximum number of captions that are kept for reuse.</summary>
    const int MaxKept = 400;

    /// <summary>Longer texts are cut off. They would be wider than the stage, and only a faulty server sends them.</summary>
    const int MaxLetters = 60;

    /// <summary>Margin around the text, width of its outline, and distance from the top of the letters to the baseline, in letter heights.</summary>
    const float Margin = 0.25f, Edge = 0.11f, Baseline = 0.86f;

    /// <summary>Height of a letter above the baseline, in font sizes.</summary>
    const float HeightAboveBaseline = 0.8f;

    static readonly int slot = App.NewSlot();

    readonly string text;
    readonly string shown;
    readonly LetterShapes shapes;

    /// <summary>In letter heights.</summary>
    readonly float width;

    Caption(string text, LetterShapes shapes)
    {
        (this.text, this.shapes) = (text, shapes);
        shown = text[..Math.Min(text.Length, MaxLetters)];
        width = Measure(shown, shapes);
    }

    /// <summary>Returns the caption for a text; null for an empty one.</summary>
    public static Caption? Of(string text)
    {
        if (text == "")
            return null;
        var shapes = App.Current.LetterShapes;
        var captions = (Dictionary<string, Caption>)(App.Current.Slot(slot) ??= new Dictionary<string, Caption>());
        if (captions.TryGetValue(text, out var caption) && caption.shapes == shapes)
            return caption;
        if (captions.Count == MaxKept)
            captions.Clear();
        return captions[text] = new Caption(text, shapes);
    }

    /// <summary>Returns whether the caption shows this text in the current regional form of Chinese characters.</summary>
    public bool Says(string newText) => text == newText && shapes == App.Current.LetterShapes;

    public float WidthAt(float size) => width * size;

    /// <param name="size">Height of a letter in world units.</param>
    public void Add(Mesh mesh, Atlas atlas, Vector2 middle, float size, Color color)
    {
        var pixels = (int)MathF.Ceiling(size * mesh.PixelsPerUnit);
        var (pixelWidth, pixelHeight) = ((int)((width + 2 * Margin) * pixels), (int)((1 + 2 * Margin) * pixels));
        var region = atlas.Get((shown, shapes, pixels, nameof(Caption)), pixelWidth, pixelHeight, static (canvas, key) =>
        {
            using var path = Lettering.PathOf(key.shown, key.pixels / HeightAboveBaseline * Baseline, key.shapes);
            canvas.Translate(key.pixels * Margin - path.TightBounds.Left, key.pixels * (Margin + Baseline));
            using var edge = new SKPaint
            {
                Color = new SKColor(18, 20, 29, 215), IsAntialias = true, IsStroke = true, StrokeWidth = key.pixels * Edge * 2, StrokeJoin = SKStrokeJoin.Round
            };
            canvas.DrawPath(path, edge);
            using var fill = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.DrawPath(path, fill);
        });
        var halfSize = new Vector2(width + 2 * Margin, 1 + 2 * Margin) * (size / 2);
        mesh.Add(middle - halfSize, middle + halfSize, region, color);
    }

    static float Measure(string text, LetterShapes shapes)
    {
        using var path = Lettering.PathOf(text, Baseline / HeightAboveBaseline, shapes);
        return path.TightBounds.Width;
    }
}
