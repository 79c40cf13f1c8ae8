namespace Lantern.Engine.Text;

/// <summary>Arranges the vowel marks of Hebrew and Arabic, which are drawn over, under or inside a letter and take up no space of their own.</summary>
static class VowelMarks
{
    /// <summary>Hebrew points: one inside the letter, and one over its right end.</summary>
    const int InnerDot = 0x5BC, UpperRightDot = 0x5C1;

    /// <summary>The Arabic mark for a doubled letter. It follows the vowel mark in the text, but is drawn between the letter and the vowel mark.</summary>
    const int Doubling = 0x651;

    /// <summary>Distance between a letter and its marks, for a font size of 1.</summary>
    const float Gap = 0.05f;

    /// <summary>Sets the glyph of a mark. Marks that the fonts lack aren't drawn, because a letter can be read without them.</summary>
    public static void SetGlyph(Span<TextElement> text, int index, bool isBold)
    {
        ref var mark = ref text[index];
        mark.Glyph = Fonts.GetGlyph(mark.Rune, isBold, LetterShapes.Mainland) is { Id: > 0 } glyph ? glyph : default;
        if (mark.Rune == Doubling && index > 0 && RightToLeft.IsVowelMark(text[index - 1].Rune))
        {
            ref var vowel = ref text[index - 1];
            (mark.Rune, mark.Glyph, vowel.Rune, vowel.Glyph) = (vowel.Rune, vowel.Glyph, mark.Rune, mark.Glyph);
        }
    }

    /// <summary>Positions a mark over or under its letter, beyond the marks that the letter already has there.</summary>
    public static void Arrange(Span<TextElement> line, int index, float size)
    {
        ref var mark = ref line[index];
        if (mark.Glyph == default)
            return;
        var letter = index - 1;
        while (letter >= 0 && RightToLeft.IsVowelMark(line[letter].Rune))
            letter--;
        if (letter < 0 || line[letter].Glyph == default)
        {
            mark.Glyph = default;
            return;
        }
        var (markBox, letterBox) = (Fonts.BoxOf(mark.Glyph), Fonts.BoxOf(line[letter].Glyph));
        var middle = mark.Rune switch
        {
            UpperRightDot => letterBox.Right - markBox.Width / 2,
            0x5B9 or 0x5BA or 0x5C2 => letterBox.Left + markBox.Width / 2,
            _ => letterBox.MidX,
        };
        mark.X = line[letter].X + (middle - markBox.MidX) * size;
        if (mark.Rune == InnerDot)
            return;
        var isOver = markBox.MidY < -0.1f;
        for (var before = letter + 1; before < index; before++)
            if (line[before].Glyph != default && line[before].Rune != InnerDot && Fonts.BoxOf(line[before].Glyph) is var other && other.MidY < -0.1f == isOver)
                letterBox = isOver ? letterBox with { Top = other.Top + line[before].Drop } : letterBox with { Bottom = other.Bottom + line[before].Drop };
        mark.Drop = isOver ? Math.Min(0, letterBox.Top - Gap - markBox.Bottom) : Math.Max(0, letterBox.Bottom + Gap - markBox.Top);
    }
}
