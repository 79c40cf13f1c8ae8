namespace Lantern.Engine.Text;

/// <summary>
/// Lays out Hebrew and Arabic letters, which run from right to left, even inside other text. Numbers among them run from left to right. The form
/// of an Arabic letter depends on the neighbours that it joins.
/// </summary>
static class RightToLeft
{
    /// <summary>The Arabic letter lam, which forms one glyph with a following alef, and the character for the line that stretches a word.</summary>
    const int Lam = 0x644, Stretch = 0x640;

    /// <summary>
    /// Groups of letters with consecutive codes: the code of the first letter, the code of its first form (Drawing), and the number of forms of each
    /// letter. The forms are: alone, at the end, at the beginning and inside a word.
    /// </summary>
    static readonly (int First, int Drawing, string Forms)[] letterGroups =
    [
        (0x621, 0xFE80, "12222424244444222244444444"), (0x641, 0xFED1, "4444444224"),
        // Letters added by Persian and Urdu.
        (0x679, 0xFB66, "4"), (0x67E, 0xFB56, "4"), (0x686, 0xFB7A, "4"), (0x688, 0xFB88, "2"), (0x691, 0xFB8C, "2"),
        (0x698, 0xFB8A, "2"), (0x6A9, 0xFB8E, "4"),
        (0x6AF, 0xFB92, "4"), (0x6BA, 0xFB9E, "2"), (0x6BE, 0xFBAA, "4"), (0x6C1, 0xFBA6, "4"), (0x6CC, 0xFBFC, "4"), (0x6D2, 0xFBAE, "2"),
    ];

    static readonly string bracketPairs = "()[]{}<>«»《》〈〉";

    static readonly Dictionary<int, (int Drawing, int Forms)> arabicLetters = ExpandLetterGroups();

    /// <summary>The direction in which a character is read.</summary>
    enum Direction
    {
        None,
        LeftToRight,
        RightToLeft,
        Number,
    }

    public static bool IsOfRightToLeftScript(int rune) => rune is >= 0x590 and < 0x900 or >= 0xFB1D and < 0xFE00 or >= 0xFE70 and < 0xFEFF;

    public static bool IsVowelMark(int rune) => rune is >= 0x591 and <= 0x5BD or 0x5BF or 0x5C1 or 0x5C2 or 0x5C4 or 0x5C5 or 0x5C7
        or >= 0x610 and <= 0x61A or >= 0x64B and <= 0x65F or 0x670 or >= 0x6D6 and <= 0x6DC or >= 0x6DF and <= 0x6E4 or 0x6E7 or 0x6E8 or >= 0x6EA and <= 0x6ED;

    /// <summary>Returns the code of the form that a letter has between its neighbours; 0 if the glyph before it already contains the letter.</summary>
    public static int ShapeOf(ReadOnlySpan<TextElement> text, int index)
    {
        var rune = text[index].Rune;
        if (!arabicLetters.TryGetValue(rune, out var letter))
            return rune;
        var (before, after) = (Neighbour(text, index, -1), Neighbour(text, index, 1));
        var joinsBefore = letter.Forms > 1 && (before == Stretch || FormsOf(before) == 4);
        if (LamWith(rune) > 0 && before == Lam)
            return 0;
        if (rune == Lam && LamWith(after) is > 0 and var ligature)
            return ligature + (joinsBefore ? 1 : 0);
        var joinsAfter = letter.Forms == 4 && (after == Stretch || FormsOf(after) > 1);
        return letter.Drawing + (joinsBefore ? 1 : 0) + (joinsAfter ? 2 : 0);
    }

    /// <summary>Returns the bracket that opens to the other side, or any other character unchanged.</summary>
    public static int Mirrored(int rune) =>
        rune is > 0 and <= char.MaxValue && bracketPairs.IndexOf((char)rune) is >= 0 and var index ? bracketPairs[index ^ 1] : rune;

    /// <summary>Returns the codes to draw for a short text on one line, from left to right.</summary>
    public static IEnumerable<int> InVisualOrder(string text)
    {
        TextElement[] letters = [.. text.EnumerateRunes().Select(static rune => new TextElement { Rune = rune.Value, Width = 1 })];
        if (!Array.Exists(letters, static letter => IsOfRightToLeftScript(letter.Rune)))
            return letters.Select(static letter => letter.Rune);
        Arrange(letters, IsRightToLeft(letters));
        return Enumerable.Range(0, letters.Length).OrderBy(index => letters[index].X)
            .Select(index => IsVowelMark(letters[index].Rune) ? 0 : letters[index].IsLeftwards ? Mirrored(ShapeOf(letters, index)) : letters[index].Rune)
            .Where(static drawn => drawn > 0);
    }

    /// <summary>Returns whether a text as a whole runs from right to left. Its first letter decides.</summary>
    public static bool IsRightToLeft(ReadOnlySpan<TextElement> text)
    {
        foreach (ref readonly var element in text)
            if (DirectionOf(element.Rune) is var direction and (Direction.RightToLeft or Direction.LeftToRight))
                return direction == Direction.RightToLeft;
        return false;
    }

    /// <summary>Sets the positions and directions of the characters of a line. Spaces at its end follow the direction of the whole text.</summary>
    public static void Arrange(Span<TextElement> line, bool isTextLeftwards)
    {
        var levels = line.Length <= 256 ? stackalloc byte[line.Length] : new byte[line.Length];
        SetLevels(line, levels, isTextLeftwards);
        var order = line.Length <= 256 ? stackalloc int[line.Length] : new int[line.Length];
        for (var i = 0; i < order.Length; i++)
        {
            order[i] = i;
            line[i].IsLeftwards = levels[i] % 2 == 1;
        }
        for (var level = 2; level > 0; level--)
            for (var start = 0; start < order.Length; start++)
            {
                var end = start;
                while (end < order.Length && levels[end] >= level)
                    end++;
                order[start..end].Reverse();
                start = end;
            }
        var x = 0f;
        foreach (var index in order)
        {
            line[index].X = x;
            x += line[index].Width;
        }
    }

    /// <summary>Sets the level of each character: 0 = left to right, 1 = right to left, 2 = left to right inside right-to-left text.</summary>
    static void SetLevels(ReadOnlySpan<TextElement> line, Span<byte> levels, bool isTextLeftwards)
    {
        var overall = isTextLeftwards ? Direction.RightToLeft : Direction.LeftToRight;
        var (lastLetterDirection, previousDirection) = (overall, overall);
        for (var i = 0; i < line.Length; i++)
        {
            var direction = DirectionOf(line[i].Rune);
            if (direction == Direction.None)
            {
                var end = i + 1;
                while (end < line.Length && DirectionOf(line[end].Rune) == Direction.None)
                    end++;
                var after = end == line.Length ? overall : ResolveNumber(DirectionOf(line[end].Rune), lastLetterDirection);
                levels[i..end].Fill(LevelOf(Between(previousDirection, after, line[i].Rune, end - i, overall), isTextLeftwards));
                i = end - 1;
                continue;
            }
            previousDirection = ResolveNumber(direction, lastLetterDirection);
            if (direction != Direction.Number)
                lastLetterDirection = direction;
            levels[i] = LevelOf(previousDirection, isTextLeftwards);
        }
    }

    /// <summary>Returns the direction of a character. Numbers after left-to-right words also have that direction.</summary>
    static Direction ResolveNumber(Direction own, Direction last) => own == Direction.Number && last == Direction.LeftToRight ? Direction.LeftToRight : own;

    /// <summary>
    /// Returns the direction of punctuation and spaces between two characters: that of both if it is the same, otherwise that of the whole text.
    /// Numbers after right-to-left letters count as right to left here, but a single separator inside a number belongs to the number.
    /// </summary>
    static Direction Between(Direction before, Direction after, int character, int count, Direction overall)
    {
        if (before == Direction.Number && after == Direction.Number && count == 1 && (character is '.' or ',' or ':' or '/'))
            return Direction.Number;
        var (isLeftwardsBefore, isLeftwardsAfter) = (before != Direction.LeftToRight, after != Direction.LeftToRight);
        return isLeftwardsBefore != isLeftwardsAfter ? overall : isLeftwardsBefore ? Direction.RightToLeft : Direction.LeftToRight;
    }

    static byte LevelOf(Direction own, bool isLeftwards) => (byte)(own == Direction.RightToLeft ? 1 : own == Direction.LeftToRight && !isLeftwards ? 0 : 2);

    static Direction DirectionOf(int rune) =>
        IsDigit(rune) ? Direction.Number
        : IsVowelMark(rune) || LineBreaks.IsInvisible(rune) || LineBreaks.IsSpace(rune) || LineBreaks.IsBlank(rune) ? Direction.None
        : IsOfRightToLeftScript(rune) ? Direction.RightToLeft
        : rune is >= 'A' and <= 'Z' or >= 'a' and <= 'z' || rune >= 0xC0
            && rune is not (>= 0x2000 and < 0x2E80 or >= 0x3000 and < 0x3040 or >= 0xFF00 and < 0xFF10) ? Direction.LeftToRight
        : Direction.None;

    static bool IsDigit(int rune) => rune is >= '0' and <= '9' or >= 0x660 and <= 0x669 or >= 0x6F0 and <= 0x6F9;

    /// <summary>Returns the code of the glyph for lam and this alef; 0 if the character is no alef.</summary>
    static int LamWith(int alef) => alef switch { 0x622 => 0xFEF5, 0x623 => 0xFEF7, 0x625 => 0xFEF9, 0x627 => 0xFEFB, _ => 0 };

    static int FormsOf(int rune) => arabicLetters.GetValueOrDefault(rune).Forms;

    /// <summary>Returns the nearest character before (-1) or after (1) the index that isn't a vowel mark; 0 if there is none.</summary>
    static int Neighbour(ReadOnlySpan<TextElement> text, int index, int step)
    {
        do
            index += step;
        while (index >= 0 && index < text.Length && IsVowelMark(text[index].Rune));
        return index >= 0 && index < text.Length ? text[index].Rune : 0;
    }

    static Dictionary<int, (int, int)> ExpandLetterGroups()
    {
        var all = new Dictionary<int, (int, int)>();
        foreach (var (first, start, forms) in letterGroups)
        {
            var firstForm = start;
            for (var i = 0; i < forms.Length; i++)
            {
                all.Add(first + i, (firstForm, forms[i] - '0'));
                firstForm += forms[i] - '0';
            }
        }
        return all;
    }
}
