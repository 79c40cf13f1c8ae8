using System.Runtime.CompilerServices;
using System.Text;

namespace Lantern.Rules.Data.Words;

/// <summary>
/// A Chinese text that reads in the display language, written as it is: "背包已满" or $"魂力要求:{level}". Among the words what
/// stands in braces is called {0}, {1} and so on, and a translation may put it in another order.
/// </summary>
[InterpolatedStringHandler]
public readonly struct Phrase
{
    readonly string? plain;
    readonly StringBuilder? source;
    readonly List<string>? values;

    public Phrase(int literalLength, int formattedCount) => (source, values) = (new(literalLength + 3 * formattedCount), new(formattedCount));

    Phrase(string plain) => this.plain = plain;

    /// <summary>As it stands among the words.</summary>
    public string Source => plain ?? source?.ToString() ?? "";

    /// <summary>A text without values costs nothing: it can be asked for in every frame.</summary>
    public static implicit operator Phrase(string source) => new(source);

    public void AppendLiteral(string text) => source!.Append(text);

    public void AppendFormatted<T>(T value, string? format = null)
    {
        source!.Append('{').Append(values!.Count).Append('}');
        values.Add((value is IFormattable number ? number.ToString(format, null) : value?.ToString()) ?? "");
    }

    /// <summary>In the display language.</summary>
    public override string ToString() => In(DisplayLanguage.Current);

    public string In(LanguageType language)
    {
        var text = DisplayLanguage.GetWord(Source, language);
        return values is null ? text : Fill(text, values);
    }

    /// <summary>In one go, so that a value may hold braces of its own.</summary>
    static string Fill(string text, List<string> values)
    {
        var filled = new StringBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            var end = text[i] == '{' ? text.IndexOf('}', i) : -1;
            if (end > 0 && int.TryParse(text.AsSpan(i + 1, end - i - 1), out var place) && place >= 0 && place < values.Count)
            {
                filled.Append(values[place]);
                i = end;
            }
            else
                filled.Append(text[i]);
        }
        return filled.ToString();
    }
}
