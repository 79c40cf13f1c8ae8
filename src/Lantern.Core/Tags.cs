namespace Lantern.Core;

/// <summary>
/// Finds the tags in a text: color (also short as &lt;#RRGGBB&gt;, which needs no closing tag), size, b (bold), i (italic), s (struck through) and
/// sprite. A tag with an unknown name has no effect, but is hidden too; any other "&lt;" is a plain character.
/// </summary>
public static class Tags
{
    /// <summary>Word joiner, an invisible character. After a "&lt;" it prevents the following text from being read as a tag.</summary>
    const char Joiner = '\u2060';
    const int MaxTagLength = 128;

    /// <summary>Escapes a text written by a player, so that it shows unchanged inside a text with tags.</summary>
    public static string Escape(string text) => text.Replace("<", "<" + Joiner, StringComparison.Ordinal);

    /// <summary>Removes all tags from a text, including those that only appear when a tag inside them has been removed.</summary>
    public static string Remove(string text)
    {
        var plain = new char[text.Length];
        var length = 0;
        foreach (var character in text)
        {
            plain[length++] = character;
            if (character == '>')
                length -= TrailingTagLength(plain.AsSpan(0, length));
        }
        return new string(plain, 0, length);
    }

    /// <summary>Returns the length of the tag at the start of the text, or 0 if there is none.</summary>
    public static int LeadingTagLength(ReadOnlySpan<char> text)
    {
        var length = EndOfTag(text);
        if (length < 3 || LeadingSpriteLength(text) > 0)
            return length < 3 ? 0 : length;
        var tag = text[1..(length - 1)];
        if (tag[0] == '#')
            return Color.TryParse(tag, out _) ? length : 0;
        var name = tag[0] == '/' ? tag[1..] : tag;
        var nameLength = name.IndexOfAnyExceptInRange('a', 'z');
        return name.IsEmpty || nameLength == 0 || nameLength > 0 && name[nameLength..].TrimStart() is [not '=', ..] ? 0 : length;
    }

    /// <summary>Returns the length of the sprite tag at the start of the text, or 0 if there is none.</summary>
    public static int LeadingSpriteLength(ReadOnlySpan<char> text)
    {
        const string Start = "<sprite";
        return text.StartsWith(Start) && text[Start.Length..].TrimStart().StartsWith("=") ? EndOfTag(text) : 0;
    }

    /// <summary>Returns the length of the tag at the end of the text, or 0 if there is none.</summary>
    static int TrailingTagLength(ReadOnlySpan<char> text)
    {
        for (var i = Math.Max(text[..^1].LastIndexOf('>') + 1, text.Length - MaxTagLength); i < text.Length; i++)
            if (text[i] == '<' && LeadingTagLength(text[i..]) is var length and > 0)
                return length;
        return 0;
    }

    static int EndOfTag(ReadOnlySpan<char> text) => text[..Math.Min(text.Length, MaxTagLength)].IndexOf('>') + 1;
}
