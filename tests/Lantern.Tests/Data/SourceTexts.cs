using System.Text;

namespace Lantern.Tests.Data;

/// <summary>
/// Reads the string literals in a line of C# as they are listed in assets/words: interpolated values become {0}, {1} and so on. Also finds
/// literals inside interpolated values, and returns each with the code before it.
/// </summary>
sealed class SourceTexts(string line)
{
    readonly List<(string Before, string Text)> found = [];
    int position;

    public static IReadOnlyList<(string Before, string Text)> Of(string line)
    {
        var texts = new SourceTexts(line);
        texts.ReadCode(isValue: false);
        return texts.found;
    }

    void ReadCode(bool isValue)
    {
        for (var depth = 0; position < line.Length; position++)
        {
            if (line[position] == '/' && line.AsSpan(position).StartsWith("//"))
                position = line.Length;
            else if (line[position] == '\'' && line.IndexOf('\'', position + (line.AsSpan(position).StartsWith("'\\") ? 3 : 2)) is > 0 and var end)
                position = end;
            else if (line[position] == '"')
                ReadText(isInterpolated: position > 0 && line[position - 1] == '$');
            else if (line[position] is '(' or '{')
                depth++;
            else if (line[position] is ')' or '}' && --depth < 0 && isValue)
                return;
        }
    }

    void ReadText(bool isInterpolated)
    {
        var before = line[..position];
        var text = new StringBuilder();
        var valueCount = 0;
        for (position++; position < line.Length && line[position] != '"'; position++)
        {
            if (line[position] == '\\')
                text.Append(line[++position] == 'n' ? '\n' : line[position]);
            else if (isInterpolated && line[position] is '{' or '}' && position + 1 < line.Length && line[position + 1] == line[position])
                text.Append(line[position++]);
            else if (isInterpolated && line[position] == '{')
            {
                position++;
                ReadCode(isValue: true);
                text.Append($"{{{valueCount++}}}");
            }
            else
                text.Append(line[position]);
        }
        found.Add((before, text.ToString()));
    }
}
