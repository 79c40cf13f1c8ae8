using SkiaSharp;

namespace Lantern.Engine.Text;

/// <summary>
/// The fonts of the client, shared by all threads. A font file is opened for the first text that needs it, and the system reads only the parts
/// in use.
/// </summary>
static class Fonts
{
    const int RegularCount = 6;

    /// <summary>Indices of the fonts for these scripts. The indices before them are the values of <see cref="LetterShapes"/>.</summary>
    const int Hebrew = 4, Arabic = 5;

    /// <summary>Code of the first Chinese character. Characters before it have no regional forms.</summary>
    const int FirstChinese = 0x2E80;

    /// <summary>Font size at which widths are measured. It is the one for which the fonts are designed, so that nothing is rounded.</summary>
    const int DesignSize = 1000;

    /// <summary>The regular fonts, then the bold ones in the same order. Those for Japan and Taiwan contain only what differs from the mainland font.</summary>
    static readonly Lazy<SKFont>[] fonts =
    [
        Open("NotoSansSC-Regular.ttf"), Open("NotoSansKR-Regular.ttf"), Open("NotoSansJP-Regular.ttf"), Open("NotoSansTC-Regular.ttf"),
        Open("NotoSansHebrew-Regular.ttf"), Open("NotoSansArabic-Regular.ttf"),
        Open("NotoSansSC-Bold.ttf"), Open("NotoSansKR-Bold.ttf"), Open("NotoSansJP-Bold.ttf"), Open("NotoSansTC-Bold.ttf"),
        Open("NotoSansHebrew-Bold.ttf"), Open("NotoSansArabic-Bold.ttf"),
    ];

    /// <summary>
    /// Cache of glyphs by font, block of 256 characters, and character. Glyphs are packed into numbers, so that threads need no lock; 0 = not loaded.
    /// </summary>
    static readonly ulong[]?[][] packedGlyphs = Array.ConvertAll(fonts, static _ => new ulong[]?[0x1100]);

    /// <param name="isNarrow">Whether to use the Korean font, because in the Chinese one quotes and dots are as wide as a character.</param>
    public static Glyph GetGlyph(int rune, bool isBold, LetterShapes shapes, bool isNarrow = false)
    {
        var preferredFont = (isBold ? RegularCount : 0) + (int)(isNarrow ? LetterShapes.Korea : rune < FirstChinese ? LetterShapes.Mainland : shapes);
        var block = packedGlyphs[preferredFont][rune >> 8] ??= new ulong[256];
        ref var packed = ref block[rune & 255];
        if (packed == 0)
            packed = Pack(Load(rune, preferredFont));
        return Unpack(packed);
    }

    public static SKFont Create(int font, float size) => new(fonts[font].Value.Typeface, size)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.Slight,
        LinearMetrics = true,
        Subpixel = true,
    };

    /// <summary>Returns the bounding box of a glyph relative to its position on the baseline, for a font size of 1. Up is negative.</summary>
    public static SKRect BoxOf(Glyph glyph)
    {
        Span<SKRect> box = stackalloc SKRect[1];
        fonts[glyph.Font].Value.GetGlyphWidths([glyph.Id], [], box);
        return SKMatrix.CreateScale(1f / DesignSize, 1f / DesignSize).MapRect(box[0]);
    }

    /// <summary>Searches for a character in a font, then in the mainland Chinese and Korean ones. If none has it, returns the "missing" glyph.</summary>
    static Glyph Load(int rune, int preferredFont)
    {
        var mainland = preferredFont / RegularCount * RegularCount;
        if (RightToLeft.IsOfRightToLeftScript(rune))
            preferredFont = mainland + (rune is < 0x600 or >= 0xFB1D and < 0xFB50 ? Hebrew : Arabic);
        foreach (var font in (ReadOnlySpan<int>)[preferredFont, mainland, mainland + (int)LetterShapes.Korea])
            if (fonts[font].Value.GetGlyph(rune) is var id and not 0)
                return Measure(id, font);
        return Measure(0, mainland);
    }

    static Glyph Measure(ushort id, int font)
    {
        Span<float> width = stackalloc float[1];
        fonts[font].Value.GetGlyphWidths([id], width, []);
        return new Glyph(id, (byte)font, MathF.Round(width[0]) / DesignSize);
    }

    static Lazy<SKFont> Open(string file) => new(() =>
    {
        var path = Assets.PathOf("fonts/" + file);
        var typeface = SKTypeface.FromFile(path) ?? throw new FileNotFoundException($"The font '{path}' is missing or damaged.", path);
        return new SKFont(typeface, DesignSize) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };
    });

    static ulong Pack(Glyph glyph) =>
        1UL << 63 | (ulong)glyph.Font << 48 | (ulong)glyph.Id << 32 | BitConverter.SingleToUInt32Bits(glyph.Advance);

    static Glyph Unpack(ulong packed) =>
        new((ushort)(packed >> 32), (byte)(packed >> 48 & 0x7F), BitConverter.UInt32BitsToSingle((uint)packed));
}
