using SkiaSharp;

namespace Lantern.Engine.Text;

/// <summary>Creates paths with the shapes of bold words, for pictures that contain text.</summary>
public static class Lettering
{
    /// <summary>Returns the shapes of a text on one line as a path. It begins at 0 on the baseline; y points down.</summary>
    public static SKPath PathOf(string text, float size, LetterShapes shapes = LetterShapes.Mainland)
    {
        using var line = new SKPathBuilder();
        var x = 0f;
        foreach (var rune in RightToLeft.InVisualOrder(text))
        {
            var glyph = Fonts.GetGlyph(rune, isBold: true, shapes);
            using var font = Fonts.Create(glyph.Font, size);
            using var shape = font.GetGlyphPath(glyph.Id);
            if (shape is not null)
                line.AddPath(shape, SKMatrix.CreateTranslation(x, 0));
            x += glyph.Advance * size;
        }
        return line.Detach();
    }
}
