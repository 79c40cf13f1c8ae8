/*
 * Turns glyph keys into atlas regions. TryGet measures a key once, remembers its bounds, and
 * requests a region again when the atlas generation has changed, passing Paint as the callback
 * that draws it. Measure and Paint share CreateFont, so the bounds match what is painted.
 */
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Engine.Text;

/// <summary>Paints glyphs for the atlas, in white and in the sizes in which they are shown.</summary>
sealed class GlyphPainter
{
    /// <summary>Slant of italic text: sideways shift per unit of height. The fonts have no italics of their own.</summary>
    public const float Slant = 0.2f;

    static readonly int slot = App.NewSlot();

    readonly Dictionary<GlyphKey, GlyphImage> images = [];
    Atlas? atlas;

    public static GlyphPainter Of(App app) => (GlyphPainter)(app.Slot(slot) ??= new GlyphPainter());

    /// <summary>Returns the painted glyph. False for glyphs that show nothing, such as a space.</summary>
    public bool TryGet(Atlas target, GlyphKey key, out GlyphImage image)
    {
        // Regions and generations belong to one atlas, so those cached for another can't be
        // reused.
        if (atlas != target)
            images.Clear();
        atlas = target;
        if (!images.TryGetValue(key, out image))
            images[key] = image = Measure(key);
        // Width 0 marks an empty glyph, which is cached but takes no atlas space.
        if (image.Width == 0 || image.Generation == target.Generation)
            return image.Width > 0;
        var region = target.Get((key, image.Left, image.Top), image.Width, image.Height, Paint);
        images[key] = image = image with { Region = region, Generation = target.Generation };
        return true;
    }

    static GlyphImage Measure(GlyphKey key)
    {
        using var font = CreateFont(key);
        Span<SKRect> boxes = stackalloc SKRect[1];
        font.GetGlyphWidths([key.Id], [], boxes);
        var bounds = boxes[0];
        if (bounds.IsEmpty)
            return default;
        // The extra pixel leaves room for smooth edges and the shift. With an outline of 2, bounds
        // from 2.3 to 9.6 give left -1, right 13 and width 14.
        var margin = key.Outline + 1;
        var left = (int)MathF.Floor(bounds.Left - margin);
        var top = (int)MathF.Floor(bounds.Top - margin);
        return new GlyphImage(default, -1, left, top, (int)MathF.Ceiling(bounds.Right + margin) - left, (int)MathF.Ceiling(bounds.Bottom + margin) - top);
    }

    static void Paint(SKCanvas canvas, (GlyphKey Glyph, int Left, int Top) image)
    {
        var key = image.Glyph;
        using var font = CreateFont(key);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        // A stroke is centred on the contour, so only half its width lies outside.
        if (key.Outline > 0)
            (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, key.Outline * 2);
        using var builder = new SKTextBlobBuilder();
        builder.AddRun([key.Id], font, SKPoint.Empty);
        using var blob = builder.Build();
        // Moves the image's corner to the canvas origin: left -1 and shift 0.25 put the pen at
        // 1.25.
        canvas.DrawText(blob, key.Shift - image.Left, -image.Top, paint);
    }

    static SKFont CreateFont(GlyphKey key)
    {
        var font = Fonts.Create(key.Font, key.Size);
        // Negative because y points down, so that tops lean right.
        font.SkewX = key.IsItalic ? -Slant : 0;
        return font;
    }
}
