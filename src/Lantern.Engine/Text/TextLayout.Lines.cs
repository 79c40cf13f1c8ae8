using System.Numerics;
using System.Runtime.InteropServices;

namespace Lantern.Engine.Text;

sealed partial class TextLayout
{
    /// <summary>How much longer even lines may become so that they end after punctuation.</summary>
    const float MaxStretch = 1.25f;

    /// <summary>Smallest length of a paragraph's last line, as a share of the available width. A single short word is less.</summary>
    const float MinLastLine = 0.25f;

    /// <summary>Whether a word, or a number with its unit, was too long for its line since this was last reset.</summary>
    bool hasSplitWord;

    /// <summary>
    /// Adds the lines up to the next line break in the text, and returns the start of the text after it. Japanese lines end after a phrase, unless
    /// that takes more lines.
    /// </summary>
    int AddParagraph(int start, float maxWidth)
    {
        var (firstLine, sizeBefore) = (lines.Count, Size);
        hasSplitWord = false;
        var end = AddLines(start, maxWidth, breaksAtPhrases: false);
        var count = lines.Count;
        if (count == firstLine + 1)
            return end;
        var breaksAtPhrases = IsJapanese(start, end);
        if (breaksAtPhrases && !AddAgain(maxWidth))
        {
            breaksAtPhrases = false;
            AddAgain(maxWidth);
        }
        if (!HasEvenLines && !HasShortLastLines)
            LengthenLastLine(maxWidth);
        if (!HasEvenLines || hasSplitWord)
            return end;
        var evenWidth = FindEvenWidth();
        if (!breaksAtPhrases)
        {
            breaksAtPhrases = true;
            var phraseWidth = FindEvenWidth();
            if (phraseWidth <= MaxStretch * evenWidth && AddAgain(phraseWidth))
                return end;
            breaksAtPhrases = false;
        }
        AddAgain(evenWidth);
        return end;

        // Returns whether the paragraph takes no more lines than before.
        bool AddAgain(float width)
        {
            lines.RemoveRange(firstLine, lines.Count - firstLine);
            Size = sizeBefore;
            hasSplitWord = false;
            AddLines(start, width, breaksAtPhrases);
            return lines.Count <= count;
        }

        // Returns about the smallest sufficient width. It is more than half of the maximum, because the first two lines don't fit into one.
        float FindEvenWidth()
        {
            var (tooNarrow, sufficient) = (maxWidth / 2, maxWidth);
            for (var step = 0; step < 7; step++)
            {
                var width = (tooNarrow + sufficient) / 2;
                if (AddAgain(width) && !hasSplitWord)
                    sufficient = width;
                else
                    tooNarrow = width;
            }
            return sufficient;
        }
    }

    /// <summary>Moves words from the line before to a very short last line, as long as that doesn't make it the longer one.</summary>
    void LengthenLastLine(float maxWidth)
    {
        while (!hasLeftwardsText && lines[^1].Width < MinLastLine * maxWidth)
        {
            var (before, last) = (lines[^2], lines[^1]);
            var word = FindLastWord(before);
            if (word == before.Start || 2 * elements[word].X < before.Width + last.Width)
                return;
            lines.RemoveRange(lines.Count - 2, 2);
            Size -= new Vector2(0, before.Height + last.Height);
            FinishLine(before.Start, word);
            AddLine(word, maxWidth, breaksAtPhrases: false);
        }
    }

    /// <summary>Returns the start of the last word that follows a space, or the start of the line if there is none.</summary>
    int FindLastWord(TextLine line)
    {
        var word = line.End - 1;
        while (word > line.Start + 1 && (LineBreaks.IsSpace(elements[word].Rune) || !LineBreaks.IsSpace(elements[word - 1].Rune)
            || !LineBreaks.IsAllowed(elements[word - 2].Rune, elements[word - 1].Rune, elements[word].Rune)))
            word--;
        return word > line.Start + 1 ? word : line.Start;
    }

    bool IsJapanese(int start, int end)
    {
        foreach (ref readonly var element in Elements[start..Math.Min(end, elements.Count)])
            if (LineBreaks.IsHiragana(element.Rune))
                return true;
        return false;
    }

    int AddLines(int start, float maxWidth, bool breaksAtPhrases)
    {
        do
            start = AddLine(start, maxWidth, breaksAtPhrases);
        while (start <= elements.Count && elements[start - 1].Rune != '\n');
        return start;
    }

    /// <summary>
    /// Adds a line and returns the start of the next. A text that is too long is broken at the last possible point, or inside a word if there is
    /// none.
    /// </summary>
    int AddLine(int start, float maxWidth, bool breaksAtPhrases)
    {
        var all = CollectionsMarshal.AsSpan(elements);
        var x = 0f;
        var (lineBreak, phraseBreak, lastSpace) = (start, start, start);
        var end = start;
        for (; end < all.Length && all[end].Rune != '\n'; end++)
        {
            ref var element = ref all[end];
            var earlier = end > 1 ? all[end - 2].Rune : 0;
            if (end > start && LineBreaks.IsAllowed(earlier, all[end - 1].Rune, element.Rune))
            {
                lineBreak = end;
                if (breaksAtPhrases && LineBreaks.BeginsPhrase(earlier, all[end - 1].Rune, element.Rune))
                    phraseBreak = end;
            }
            else if (end > start && LineBreaks.IsSpace(all[end - 1].Rune) && !LineBreaks.IsSpace(element.Rune))
                lastSpace = end;
            if (x + element.Width > maxWidth && end > start && !LineBreaks.IsSpace(element.Rune) && element.Width > 0)
            {
                hasSplitWord |= lineBreak == start;
                // A number is separated from its unit rather than a word split.
                end = phraseBreak > start ? phraseBreak : lineBreak > start ? lineBreak : lastSpace > start ? lastSpace : end;
                FinishLine(start, end);
                return end;
            }
            element.X = end > start && LineBreaks.IsAccent(element.Rune) ? AccentX(all[end - 1], styles[element.StyleIndex].Size) : x;
            x += element.Width;
        }
        FinishLine(start, end);
        return end + 1;
    }

    /// <summary>Returns the position that centres an accent over its letter. In the fonts, the middle of an accent is at 0.3 of the font size.</summary>
    static float AccentX(in TextElement letter, float size) => letter.X + letter.Width / 2 - 0.3f * size;

    void FinishLine(int start, int end)
    {
        if (hasLeftwardsText)
            Arrange(start, end);
        var all = Elements;
        var size = start == end ? styles[all.IsEmpty ? 0 : all[Math.Min(start, all.Length - 1)].StyleIndex].Size : 0;
        var width = 0f;
        for (var i = start; i < end; i++)
        {
            size = Math.Max(size, styles[all[i].StyleIndex].Size);
            if (!LineBreaks.IsSpace(all[i].Rune))
                width = Math.Max(width, all[i].X + all[i].Width);
        }
        var height = size * LineHeight;

        lines.Add(new TextLine(start, end, width, height, size * Ascent));
        Size = new Vector2(Math.Max(Size.X, width), Size.Y + height);
    }
}
