using System.Globalization;
using System.Text;

namespace Lantern.Engine.Text;

/// <summary>
/// A text with a caret and a selection, without any drawing. Positions are indices of the text and never lie inside what the player sees as one
/// character.
/// </summary>
sealed class TextEditor
{
    public string Text { get; private set; } = "";

    /// <summary>Index at which text is inserted, and the moving end of the selection.</summary>
    public int Caret { get; private set; }

    /// <summary>The fixed end of the selection; the same as the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);
    public int SelectionEnd => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string SelectedText => Text[SelectionStart..SelectionEnd];

    /// <summary>Maximum length in .NET characters, with each picture counted as one; 0 = no limit.</summary>
    public int MaxLength { get; set; }

    public bool AcceptsOnlyDigits { get; set; }

    /// <summary>Cleans typed text before its length is checked.</summary>
    public Func<string, string>? TypingFilter { get; set; }
    public bool IsMultiline { get; set; }

    /// <summary>Whether a sprite tag is edited and counted as one character, like the picture that it shows.</summary>
    public bool HasSprites { get; set; }

    /// <summary>Replaces the whole text, regardless of the rules for typing.</summary>
    public void Set(string text)
    {
        Text = text;
        Caret = Snap(Caret);
        Anchor = Snap(Anchor);
    }

    /// <summary>Replaces the selection with typed or pasted text, as far as that is allowed and fits.</summary>
    public void Insert(string typed)
    {
        var added = Clean(typed);
        if (MaxLength > 0)
            added = Shorten(added, MaxLength - CountOf(Text) + CountOf(SelectedText));
        Replace(SelectionStart, SelectionEnd, added);
    }

    /// <summary>Deletes the selection, or if there is none the character before (-1) or after (1) the caret.</summary>
    public void Delete(int direction)
    {
        if (HasSelection)
            Replace(SelectionStart, SelectionEnd, "");
        else if (direction < 0)
            Replace(Previous(Caret), Caret, "");
        else
            Replace(Caret, Next(Caret), "");
    }

    public void MoveTo(int index, bool selects)
    {
        Caret = Snap(index);
        if (!selects)
            Anchor = Caret;
    }

    /// <summary>Moves the caret back (-1) or forward (1) by one character, or from a selection to its end on that side.</summary>
    public void Move(int direction, bool selects)
    {
        if (HasSelection && !selects)
            MoveTo(direction < 0 ? SelectionStart : SelectionEnd, false);
        else
            MoveTo(direction < 0 ? Previous(Caret) : Next(Caret), selects);
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    /// <summary>Selects the letters and digits on both sides of the caret. Returns false if there are none.</summary>
    public bool SelectWord()
    {
        while (Anchor > 0 && IsInWord(Previous(Anchor)))
            Anchor = Previous(Anchor);
        while (Caret < Text.Length && IsInWord(Caret))
            Caret = Next(Caret);
        return HasSelection;
    }

    void Replace(int start, int end, string added)
    {
        Text = string.Concat(Text.AsSpan(0, start), added, Text.AsSpan(end));
        // A combining mark behind the inserted text joins its last letter, so the caret may now be inside a character.
        Caret = Anchor = start + added.Length;
        if (Snap(Caret) != Caret)
            Caret = Anchor = Next(Caret);
    }

    int CountOf(string text)
    {
        var count = 0;
        for (var i = 0; i < text.Length; i += LengthAt(text, i))
            count += CountAt(text, i);
        return count;
    }

    string Shorten(string text, int maxCount)
    {
        var end = 0;
        while (end < text.Length && (maxCount -= CountAt(text, end)) >= 0)
            end += LengthAt(text, end);
        return text[..end];
    }

    int CountAt(string text, int index) => HasSprites && Tags.LeadingSpriteLength(text.AsSpan(index)) > 0 ? 1 : LengthAt(text, index);

    string Clean(string typed)
    {
        var result = new StringBuilder(typed.Length);
        foreach (var character in typed.Replace("\r\n", "\n", StringComparison.Ordinal))
        {
            if (AcceptsOnlyDigits)
            {
                // An input method may send full-width digits.
                if (CharUnicodeInfo.GetDecimalDigitValue(character) is var digit and >= 0)
                    result.Append((char)('0' + digit));
            }
            else if (character is '\n' or '\r' or '\t')
                result.Append(IsMultiline && character != '\t' ? '\n' : ' ');
            else if (!char.IsControl(character))
                result.Append(character);
        }
        return TypingFilter?.Invoke(result.ToString()) ?? result.ToString();
    }

    bool IsInWord(int index) => char.IsLetterOrDigit(Text, index) || Text[index] == '\'';

    int Next(int index) => index >= Text.Length ? Text.Length : index + LengthAt(Text, index);

    int Previous(int index)
    {
        var before = 0;
        for (var i = 0; i < index; i += LengthAt(Text, i))
            before = i;
        return before;
    }

    int Snap(int index) => Snap(Text, index);

    /// <summary>Returns the last possible caret position up to this index.</summary>
    int Snap(string text, int index)
    {
        var start = 0;
        while (start < text.Length && start + LengthAt(text, start) is var next && next <= index)
            start = next;
        return start;
    }

    int LengthAt(string text, int index)
    {
        if (HasSprites && Tags.LeadingSpriteLength(text.AsSpan(index)) is var length and > 0)
            return length;
        return StringInfo.GetNextTextElementLength(text, index);
    }
}
