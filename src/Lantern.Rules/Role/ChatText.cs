using System.Text.RegularExpressions;

namespace Lantern.Rules.Role;

/// <summary>Rules for chat lines. An emoji is its number between two "#" and counts as one character.</summary>
public static partial class ChatText
{
    public const int MaxLength = 100;

    /// <summary>Number of lines that the client keeps in each list, and that the server keeps for a player who is offline.</summary>
    public const int MaxStoredLines = 27;

    /// <summary>Returns a typed line as it is sent: without line breaks and tags. The server rejects lines that contain any.</summary>
    public static string Tidy(string written) =>
        Tags.Remove(SpriteTag().Replace(LineBreak().Replace(written, ""), static tag => $"#{tag.Groups[1]}#"));

    /// <summary>Returns the number of characters that players see. An emoji counts as one.</summary>
    public static int LengthOf(string text) => Character().Count(text);

    /// <summary>Returns a received line for display: shortened, without line breaks, with tags as plain text and emojis as pictures.</summary>
    public static string Show(string received, Func<int, bool> isEmoji)
    {
        var text = Shorten(SpriteTag().Replace(received, static tag => $"#{tag.Groups[1]}#"));
        return ReplaceEmojis(Tags.Escape(text.ReplaceLineEndings(" ")), isEmoji);
    }

    /// <summary>Replaces the numbers of emojis by pictures. Keeps all tags, because messages from the server itself can contain some.</summary>
    public static string ReplaceEmojis(string text, Func<int, bool> isEmoji) => Emoji().Replace(text, code =>
        int.TryParse(code.Groups[1].Value, out var number) && isEmoji(number) ? $"<sprite={number}>" : code.Value);

    static string Shorten(string text)
    {
        var character = Character().Match(text);
        for (var count = 0; count < MaxLength; count++)
            character = character.NextMatch();
        return character.Success ? text[..character.Index] + "…" : text;
    }

    [GeneratedRegex(@"<sprite\s*=\s*(\w+)\b.*?>")]
    private static partial Regex SpriteTag();

    [GeneratedRegex(@"#(\d{1,9})#")]
    private static partial Regex Emoji();

    [GeneratedRegex(@"#\d{1,9}#|[\uD800-\uDBFF][\uDC00-\uDFFF]|.", RegexOptions.Singleline)]
    private static partial Regex Character();

    [GeneratedRegex(@"[\r\n]")]
    private static partial Regex LineBreak();
}
