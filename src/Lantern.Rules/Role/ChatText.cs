using System.Text.RegularExpressions;

namespace Lantern.Rules.Role;

/// <summary>What players say to each other. An emoji travels as its number between two "#", and counts as one character.</summary>
public static partial class ChatText
{
    public const int Longest = 100;

    /// <summary>A client keeps so many lines of each kind, and a server for who is away.</summary>
    public const int MostKept = 27;

    /// <summary>A written line as it is sent: on one line and without tags. The server refuses what isn't tidy.</summary>
    public static string Tidy(string written) =>
        Tags.Remove(SpriteTag().Replace(LineBreak().Replace(written, ""), static tag => $"#{tag.Groups[1]}#"));

    /// <summary>As players count.</summary>
    public static int LengthOf(string text) => Sign().Count(text);

    /// <summary>Whoever sent it, and however: at most so long, on one line, every character as it was typed, and the emoji as pictures.</summary>
    public static string Show(string sent, Func<int, bool> isEmoji)
    {
        var text = Shorten(SpriteTag().Replace(sent, static tag => $"#{tag.Groups[1]}#"));
        return ShowEmoji(Tags.Escape(text.ReplaceLineEndings(" ")), isEmoji);
    }

    /// <summary>What the server itself says has tags, and may have emoji as players send them.</summary>
    public static string ShowEmoji(string text, Func<int, bool> isEmoji) => Emoji().Replace(text, code =>
        int.TryParse(code.Groups[1].Value, out var number) && isEmoji(number) ? $"<sprite={number}>" : code.Value);

    static string Shorten(string text)
    {
        var sign = Sign().Match(text);
        for (var count = 0; count < Longest; count++)
            sign = sign.NextMatch();
        return sign.Success ? text[..sign.Index] + "…" : text;
    }

    [GeneratedRegex(@"<sprite\s*=\s*(\w+)\b.*?>")]
    private static partial Regex SpriteTag();

    [GeneratedRegex(@"#(\d{1,9})#")]
    private static partial Regex Emoji();

    [GeneratedRegex(@"#\d{1,9}#|[\uD800-\uDBFF][\uDC00-\uDFFF]|.", RegexOptions.Singleline)]
    private static partial Regex Sign();

    [GeneratedRegex(@"[\r\n]")]
    private static partial Regex LineBreak();
}
