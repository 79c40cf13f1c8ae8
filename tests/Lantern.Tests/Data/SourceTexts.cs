using System.Text;

namespace Lantern.Tests.Data;

/// <summary>
/// Reads the string literals in a line of C# as they are listed in assets/words: interpolated values become {0}, {1} and so on. Also finds
/// literals inside interpolated values, and returns each with the code before it.
/// </summary>
sealed class SourceTexts(string line)
{
    readonly List<(string Before, string Text)> found = [];
    int at;

    public static IReadOnlyList<(string Before, string Text)> Of(string line)
    {
        var texts = new SourceTexts(line);
        texts.ReadCode(isHole: false);
        return texts.found;
    }

    void ReadCode(bool isHole)
    {
        for (var depth = 0; at < line.Length; at++)
        {
            if (line[at] == '/' && line.AsSpan(at).StartsWith("//"))
                at = line.Length;
            else if (line[at] == '\'' && line.IndexOf('\'', at + (line.AsSpan(at).StartsWith("'\\") ? 3 : 2)) is > 0 and var end)
                at = end;
            else if (line[at] == '"')
                ReadText(isInterpolated: at > 0 && line[at - 1] == '$');
            else if (line[at] is '(' or '{')
                depth++;
            else if (line[at] is ')' or '}' && --depth < 0 && isHole)
                return;
        }
    }

    void ReadText(bool isInterpolated)
    {
        var before = line[..at];
        var text = new StringBuilder();
        var holes = 0;
        for (at++; at < line.Length && line[at] != '"'; at++)
        {
            if (line[at] == '\\')
                text.Append(line[++at] == 'n' ? '\n' : line[at]);
            else if (isInterpolated && line[at] is '{' or '}' && at + 1 < line.Length && line[at + 1] == line[at])
                text.Append(line[at++]);
            else if (isInterpolated && line[at] == '{')
            {
                at++;
                ReadCode(isHole: true);
                text.Append($"{{{holes++}}}");
            }
            else
                text.Append(line[at]);
        }
        found.Add((before, text.ToString()));
    }
}
