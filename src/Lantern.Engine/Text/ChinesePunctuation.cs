namespace Lantern.Engine.Text;

/// <summary>
/// Punctuation that Chinese and Western texts share but draw differently: in Chinese, quotes and dots are as wide as a character, and the
/// ellipsis is at half height. The surrounding characters decide which form is used.
/// </summary>
static class ChinesePunctuation
{
    /// <summary>Height of the Chinese ellipsis above the baseline, for a font size of 1. A Western ellipsis is lowered by this.</summary>
    public const float EllipsisHeight = 0.31f;

    /// <summary>Maximum number of characters searched on each side, so that a long row of dots isn't searched to its end for every dot.</summary>
    const int MaxDistance = 8;

    public static bool Contains(int rune) => rune is '‘' or '’' or '“' or '”' or '·' or '•' or '…';

    /// <summary>
    /// Returns whether the punctuation at the index is next to a Chinese or Japanese character. Spaces, pictures and other such punctuation in between
    /// are skipped. For any other character, returns whether it is Chinese or Japanese itself. A dot after a space separates two texts, as in
    /// "Lv.20 · 老张", and always has the Western form, so that it looks the same in each row of a list.
    /// </summary>
    public static bool IsAmongChinese(ReadOnlySpan<TextElement> text, int index)
    {
        if (index > 0 && text[index].Rune is '·' && text[index - 1].Rune is ' ')
            return false;
        var before = index;
        while (before > Math.Max(0, index - MaxDistance) && IsNeutral(text[before].Rune))
            before--;
        var after = index;
        while (after < Math.Min(text.Length - 1, index + MaxDistance) && IsNeutral(text[after].Rune))
            after++;
        return IsChinese(text[before].Rune) || IsChinese(text[after].Rune);
    }

    static bool IsNeutral(int rune) => Contains(rune) || rune is ' ' or LineBreaks.PictureRune;

    static bool IsChinese(int rune) => rune != LineBreaks.PictureRune && LineBreaks.IsIdeographic(rune);
}
