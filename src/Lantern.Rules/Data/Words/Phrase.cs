using System.Runtime.CompilerServices;
using System.Text;

namespace Lantern.Rules.Data.Words;

/// <summary>
/// A Chinese text that is translated when it is read, such as "背包已满" or $"魂力要求:{level}". The word table contains {0}, {1} and so on in
/// place of the values, and translations can change their order.
/// </summary>
[InterpolatedStringHandler]
public readonly struct Phrase
{
    readonly string? plain;
    readonly StringBuilder? source;
    readonly List<string>? values;

    public Phrase(int literalLength, int formattedCount) => (source, values) = (new(literalLength + 3 * formattedCount), new(formattedCount));

    Phrase(string plain) => this.plain = plain;

    /// <summary>The text as the word table contains it.</summary>
    public string Source => plain ?? source?.ToString() ?? "";

    /// <summary>Creates a phrase without values. Doesn't allocate memory, so it can be used in every frame.</summary>
    public static implicit operator Phrase(string source) => new(source);

    public void AppendLiteral(string text) => source!.Append(text);

    public void AppendFormatted<T>(T value, string? format = null)
    {
        source!.Append('{').Append(values!.Count).Append('}');
        values.Add((value is IFormattable number ? number.ToString(format, null) : value?.ToString()) ?? "");
    }

    /// <summary>Returns the text in the display language.</summary>
    public override string ToString() => In(DisplayLanguage.Current);

    public string In(LanguageType language)
    {
        var text = DisplayLanguage.GetWord(Source, language);
        return values is null ? text : Fill(text, values);
    }

    /// <summary>Replaces all placeholders in one pass, because the values can contain braces themselves.</summary>
    static string Fill(string text, List<string> values)
    {
        var filled = new StringBuilder();
        for (var i = 0; i < text.Length; i++)
        {
            var end = text[i] == '{' ? text.IndexOf('}', i) : -1;
            if (end > 0 && int.TryParse(text.AsSpan(i + 1, end - i - 1), out var index) && index >= 0 && index < values.Count)
            {
                filled.Append(values[index]);
                i = end;
            }
            else
                filled.Append(text[i]);
        }
        return filled.ToString();
    }
}
