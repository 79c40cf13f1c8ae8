using SkiaSharp;

namespace Lantern.Engine.Text;

/// <summary>
/// The fonts of the whole client, shared by all threads. A font file is opened for the first text that needs it, and the
/// system reads only the parts that are used.
/// </summary>
static class Fonts
{
    const int Count = 2;

    /// <summary>Advances are taken at the size at which the font was drawn, where nothing is rounded.</summary>
    const int DesignSize = 1000;

    static readonly Lazy<SKFont>[] fonts =
    [
        Open("NotoSansSC-Regular.ttf"), Open("NotoSansKR-Regular.ttf"),
        Open("NotoSansSC-Bold.ttf"), Open("NotoSansKR-Bold.ttf"),
    ];

    /// <summary>What has been looked up, packed so that threads can share it without a lock; 0 is not looked up yet.</summary>
    static readonly ulong[]?[][] pages = [new ulong[]?[0x1100], new ulong[]?[0x1100], new ulong[]?[0x1100], new ulong[]?[0x1100]];

    /// <param name="isNarrow">Quotes and dots that Chinese writes as wide as a character are taken from the Korean font.</param>
    public static Glyph Find(int rune, bool isBold, bool isNarrow = false)
    {
        var first = (isBold ? Count : 0) + (isNarrow ? 1 : 0);
        var page = pages[first][rune >> 8] ??= new ulong[256];
        ref var packed = ref page[rune & 255];
        if (packed == 0)
            packed = Pack(Load(rune, first, first ^ 1));
        return Unpack(packed);
    }

    public static SKFont Create(int font, float size) => new(fonts[font].Value.Typeface, size)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.Slight,
        LinearMetrics = true,
        Subpixel = true,
    };

    /// <summary>A character that no font has keeps the first font's sign for a missing one.</summary>
    static Glyph Load(int rune, int first, int second)
    {
        var id = fonts[first].Value.GetGlyph(rune);
        if (id == 0 && fonts[second].Value.GetGlyph(rune) is var other and not 0)
            return Measure(other, second);
        return Measure(id, first);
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
