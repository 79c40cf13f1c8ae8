using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Engine.Text;

/// <summary>Paints glyphs for the atlas, white, each once for every size at which it is shown.</summary>
sealed class GlyphPainter
{
    /// <summary>No font has italics of its own.</summary>
    public const float Slant = 0.2f;

    static readonly int slot = App.NewSlot();

    readonly Dictionary<GlyphKey, GlyphImage> images = [];
    Atlas? atlas;
    int generation;

    public static GlyphPainter Of(App app) => (GlyphPainter)(app.Slot(slot) ??= new GlyphPainter());

    /// <summary>False for what leaves no mark, such as a space.</summary>
    public bool TryGet(Atlas target, GlyphKey key, out GlyphImage image)
    {
        if (atlas != target || generation != target.Generation)
            images.Clear();
        (atlas, generation) = (target, target.Generation);
        if (!images.TryGetValue(key, out image))
            images[key] = image = Paint(target, key);
        return image.Width > 0;
    }

    static GlyphImage Paint(Atlas atlas, GlyphKey key)
    {
        using var font = Fonts.Create(key.Font, key.Size);
        font.SkewX = key.IsItalic ? -Slant : 0;
        Span<SKRect> all = stackalloc SKRect[1];
        font.GetGlyphWidths([key.Id], [], all);
        var bounds = all[0];
        if (bounds.IsEmpty)
            return default;
        var margin = key.Outline + key.Blur * 2 + 1;
        var left = (int)MathF.Floor(bounds.Left - margin);
        var top = (int)MathF.Floor(bounds.Top - margin);
        var width = (int)MathF.Ceiling(bounds.Right + margin) - left;
        var height = (int)MathF.Ceiling(bounds.Bottom + margin) - top;
        var piece = atlas.Get(key, width, height, (canvas, wanted) =>
        {
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
            if (wanted.Outline > 0)
                (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, wanted.Outline * 2);
            if (wanted.Blur > 0)
                paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, wanted.Blur);
            using var builder = new SKTextBlobBuilder();
            builder.AddRun([wanted.Id], font, SKPoint.Empty);
            using var blob = builder.Build();
            canvas.DrawText(blob, wanted.Shift - left, -top, paint);
        });
        return new GlyphImage(piece, left, top, width, height);
    }
}
