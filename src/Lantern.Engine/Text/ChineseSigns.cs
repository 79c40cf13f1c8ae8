namespace Lantern.Engine.Text;

/// <summary>
/// Signs that Chinese and Western texts share but draw differently: quotes and dots as wide as a character, and an ellipsis at
/// half height. Which one is meant shows in the characters around.
/// </summary>
static class ChineseSigns
{
    /// <summary>Of the dots above the baseline, for a font size of 1.</summary>
    public const float EllipsisHeight = 0.31f;

    /// <summary>A long row of dots is not searched to its end for every dot.</summary>
    const int Reach = 8;

    public static bool Contains(int rune) => rune is '‘' or '’' or '“' or '”' or '·' or '•' or '…';

    /// <summary>Whether the nearest character on either side, or the one at this place itself, is Chinese or Japanese.</summary>
    public static bool IsAmongChinese(ReadOnlySpan<TextElement> text, int index)
    {
        var before = index;
        while (before > Math.Max(0, index - Reach) && IsNeutral(text[before].Rune))
            before--;
        var after = index;
        while (after < Math.Min(text.Length - 1, index + Reach) && IsNeutral(text[after].Rune))
            after++;
        return IsChinese(text[before].Rune) || IsChinese(text[after].Rune);
    }

    static bool IsNeutral(int rune) => Contains(rune) || rune is ' ' or LineBreaks.Picture;

    static bool IsChinese(int rune) => rune != LineBreaks.Picture && LineBreaks.IsIdeographic(rune);
}
