using System.Numerics;
using System.Runtime.InteropServices;

namespace Lantern.Engine.Text;

/// <summary>A text split into styled characters and broken into lines. Lengths have the unit of the font size.</summary>
sealed partial class TextLayout
{
    /// <summary>Height of a line above and below the baseline, for a font size of 1. The values put Chinese characters in the middle of the line.</summary>
    const float Ascent = 1.08f;
    const float Descent = 0.32f;

    public const float LineHeight = Ascent + Descent;

    /// <summary>Added to the available width, so that a text fits into its own measured width despite rounding errors.</summary>
    const float Tolerance = 0.02f;

    [ThreadStatic] static RichText? reader;

    readonly List<TextElement> elements = [];
    readonly List<TextStyle> styles = [];
    readonly List<TextLine> lines = [];

    /// <summary>Maximum width for which the lines were last broken; NaN if they must be broken again.</summary>
    float lastMaxWidth = float.NaN;
    LetterShapes shapes;
    bool hasLeftwardsText;

    public ReadOnlySpan<TextElement> Elements => CollectionsMarshal.AsSpan(elements);
    public ReadOnlySpan<TextStyle> Styles => CollectionsMarshal.AsSpan(styles);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>Size of all lines together.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The "…" at the end of the last line if the rest was cut; otherwise null.</summary>
    public TextElement? Ellipsis { get; private set; }

    public bool HasAnimation { get; private set; }

    /// <summary>Whether the lines of a paragraph are about equally long, instead of all but the last being as long as possible.</summary>
    public bool HasEvenLines { get; set; }

    /// <summary>Whether a paragraph may end with a line that is much shorter than the others.</summary>
    public bool HasShortLastLines { get; set; }

    int TextEnd { get; set; }

    public void Read(string text, TextStyle normal, bool isRich, bool hasSprites, TextSprites sprites, LetterShapes shapes)
    {
        this.shapes = shapes;
        elements.Clear();
        styles.Clear();
        styles.Add(normal);
        if (isRich)
            (reader ??= new RichText()).Read(text, normal, elements, styles);
        else
            RichText.ReadPlain(text, hasSprites, elements);
        TextEnd = text.Length;
        HasAnimation = hasLeftwardsText = false;
        for (var i = 0; i < elements.Count; i++)
            Measure(i, sprites);
        lastMaxWidth = float.NaN;
    }

    /// <summary>Breaks the text into lines of at most this width.</summary>
    public void BreakLines(float maxWidth)
    {
        if (lastMaxWidth == maxWidth || Size.X <= maxWidth && lastMaxWidth == float.PositiveInfinity)
            return;
        lastMaxWidth = maxWidth;
        lines.Clear();
        Size = Vector2.Zero;
        Ellipsis = null;
        var start = 0;
        while (start <= elements.Count)
            start = AddParagraph(start, maxWidth + Tolerance);
    }

    /// <summary>Cuts off the text that doesn't fit and adds an ellipsis. Breaking the text again restores it.</summary>
    public void Shorten(Vector2 availableSize)
    {
        var count = lines.Count;
        while (lines.Count > 1 && Size.Y > availableSize.Y)
        {
            Size -= new Vector2(0, lines[^1].Height);
            lines.RemoveAt(lines.Count - 1);
        }
        if (lines.Count == count && Size.X <= availableSize.X)
            return;
        lastMaxWidth = float.NaN;
        var line = lines[^1];
        // The last line is empty if the text ends with a line break.
        var last = Math.Min(Math.Max(line.End - 1, line.Start), elements.Count - 1);
        var dots = new TextElement { Rune = '…', StyleIndex = elements[last].StyleIndex };
        SetGlyph(ref dots, styles[dots.StyleIndex], !ChinesePunctuation.IsAmongChinese(Elements, last));
        var end = line.End;
        if (hasLeftwardsText)
        {
            ShortenLeftwards(line, dots, availableSize.X);
            return;
        }
        while (end > line.Start && (elements[end - 1].X + elements[end - 1].Width + dots.Width > availableSize.X || LineBreaks.IsSpace(elements[end - 1].Rune)))
            end--;
        dots.X = end > line.Start ? elements[end - 1].X + elements[end - 1].Width : 0;
        Ellipsis = dots;
        lines[^1] = line with { End = end, Width = dots.X + dots.Width };
        Size = Size with { X = lines.Max(static line => line.Width) };
    }

    /// <summary>Cuts a line with right-to-left text. The ellipsis is where the text ends: on the left if the whole text runs from right to left.</summary>
    void ShortenLeftwards(TextLine line, TextElement dots, float maxWidth)
    {
        var (end, width) = (line.Start, dots.Width);
        while (end < line.End && width + elements[end].Width <= maxWidth)
            width += elements[end++].Width;
        Arrange(line.Start, end);
        if (RightToLeft.IsRightToLeft(Elements))
            for (var i = line.Start; i < end; i++)
                CollectionsMarshal.AsSpan(elements)[i].X += dots.Width;
        else
            dots.X = width - dots.Width;
        Ellipsis = dots;
        lines[^1] = line with { End = end, Width = width };
        Size = Size with { X = lines.Max(static line => line.Width) };
    }

    void Measure(int index, TextSprites sprites)
    {
        ref var element = ref CollectionsMarshal.AsSpan(elements)[index];
        var style = styles[element.StyleIndex];
        if (element.Rune == LineBreaks.PictureRune)
        {
            HasAnimation |= element.Sprite.IsAnimated;
            element.Width = sprites.WidthOf(element.Sprite.First) * style.Size;
            return;
        }
        if (LineBreaks.IsInvisible(element.Rune))
            return;
        if (RightToLeft.IsOfRightToLeftScript(element.Rune))
        {
            hasLeftwardsText = true;
            if (RightToLeft.IsVowelMark(element.Rune))
                VowelMarks.SetGlyph(CollectionsMarshal.AsSpan(elements), index, style.IsBold);
            else if (RightToLeft.ShapeOf(Elements, index) is not 0 and var drawnRune)
                SetGlyph(ref element, style, drawnRune);
            return;
        }
        SetGlyph(ref element, style, ChinesePunctuation.Contains(element.Rune) && !ChinesePunctuation.IsAmongChinese(Elements, index));
    }

    void SetGlyph(ref TextElement element, TextStyle style, bool isWestern)
    {
        element.Glyph = Fonts.GetGlyph(LineBreaks.IsBlank(element.Rune) ? ' ' : element.Rune, style.IsBold, shapes, isWestern);
        if (element.Glyph.Id == 0 && LineBreaks.IsAccent(element.Rune))
            element.Glyph = default;
        element.Width = element.Glyph.Advance * style.Size;
        element.Drop = isWestern && element.Rune == '…' ? ChinesePunctuation.EllipsisHeight : 0;
    }

    void SetGlyph(ref TextElement element, TextStyle style, int drawnRune)
    {
        element.Glyph = Fonts.GetGlyph(drawnRune, style.IsBold, shapes);
        element.Width = element.Glyph.Advance * style.Size;
    }

    /// <summary>Arranges the characters of a line in a text that contains right-to-left letters.</summary>
    void Arrange(int start, int end)
    {
        while (end > start && LineBreaks.IsSpace(elements[end - 1].Rune))
            end--;
        var line = CollectionsMarshal.AsSpan(elements)[start..end];
        RightToLeft.Arrange(line, RightToLeft.IsRightToLeft(Elements));
        for (var i = 0; i < line.Length; i++)
            if (LineBreaks.IsAccent(line[i].Rune) && i > 0)
                line[i].X = AccentX(line[i - 1], styles[line[i].StyleIndex].Size);
            else if (RightToLeft.Mirrored(line[i].Rune) is var drawnRune && drawnRune != line[i].Rune)
                SetGlyph(ref line[i], styles[line[i].StyleIndex], line[i].IsLeftwards ? drawnRune : line[i].Rune);
        for (var i = 0; i < line.Length; i++)
            if (RightToLeft.IsVowelMark(line[i].Rune))
                VowelMarks.Arrange(line, i, styles[line[i].StyleIndex].Size);
    }
}
