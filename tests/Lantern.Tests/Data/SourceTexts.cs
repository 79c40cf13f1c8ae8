/*
 * Scans a line once with one shared position, index. Of starts ReadCode, which hands each text to
 * ReadText, and ReadText calls ReadCode again for each interpolated value. Both stop on the
 * closing quote or brace itself, because the loop of the caller steps over it.
 */
using System.Text;

namespace Lantern.Tests.Data;

/// <summary>
/// Reads the string literals in a line of C# as they are listed in assets/words: interpolated values become {0}, {1} and so on. Also finds
/// literals inside interpolated values. Each literal is returned with the code before it.
/// </summary>
sealed class SourceTexts(string line)
{
    /// <summary>
    /// A text is added at its closing quote, so texts inside a value come before the text around
    /// them.
    /// </summary>
    readonly List<(string Before, string Text)> found = [];
    int index;

    public static IReadOnlyList<(string Before, string Text)> Of(string line)
    {
        var texts = new SourceTexts(line);
        texts.ReadCode(isInterpolatedValue: false);
        return texts.found;
    }

    void ReadCode(bool isInterpolatedValue)
    {
        // Counts brackets inside a value: in {(a ? 1 : 2):N0} the ) returns depth to 0, and the }
        // takes it to -1, which ends the value.
        for (var depth = 0; index < line.Length; index++)
        {
            // Character literals are skipped whole, as the quote in '"' would otherwise open a
            // text. After a backslash the search starts one character later, so '\'' ends at its
            // last quote.
            if (line[index] == '/' && line.AsSpan(index).StartsWith("//"))
                index = line.Length;
            else if (line[index] == '\'' && line.IndexOf('\'', index + (line.AsSpan(index).StartsWith("'\\") ? 3 : 2)) is > 0 and var end)
                index = end;
            else if (line[index] == '"')
                ReadText(isInterpolated: index > 0 && line[index - 1] == '$');
            else if (line[index] is '(' or '{')
                depth++;
            else if (line[index] is ')' or '}' && --depth < 0 && isInterpolatedValue)
                return;
        }
    }

    void ReadText(bool isInterpolated)
    {
        var before = line[..index];
        var text = new StringBuilder();
        var valueCount = 0;
        for (index++; index < line.Length && line[index] != '"'; index++)
        {
            if (line[index] == '\\')
                text.Append(line[++index] == 'n' ? '\n' : line[index]);
            else if (isInterpolated && line[index] is '{' or '}' && index + 1 < line.Length && line[index + 1] == line[index])
                text.Append(line[index++]);
            else if (isInterpolated && line[index] == '{')
            {
                index++;
                ReadCode(isInterpolatedValue: true);
                text.Append($"{{{valueCount++}}}");
            }
            else
                text.Append(line[index]);
        }
        found.Add((before, text.ToString()));
    }
}
