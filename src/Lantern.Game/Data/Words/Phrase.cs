using System.Runtime.CompilerServices;
using System.Text;

namespace Lantern.Game.Data.Words;

/// <summary>
/// A Chinese text that reads in the display language, written as it is: "背包已满" or $"魂力要求:{level}". Among the words what
/// stands in braces is called {0}, {1} and so on, and a translation may put it in another order.
/// </summary>
[InterpolatedStringHandler]
public readonly struct Phrase
{
    readonly StringBuilder source = new();
    readonly List<string> values = [];

    public Phrase(int literalLength, int formattedCount)
    {
    }

    /// <summary>As it stands among the words.</summary>
    public string Source => source.ToString();

    public static implicit operator Phrase(string source)
    {
        var phrase = new Phrase(0, 0);
        phrase.source.Append(source);
        return phrase;
    }

    public void AppendLiteral(string text) => source.Append(text);

    public void AppendFormatted<T>(T value, string? format = null)
    {
        source.Append('{').Append(values.Count).Append('}');
        values.Add((value is IFormattable number ? number.ToString(format, null) : value?.ToString()) ?? "");
    }

    /// <summary>In the display language.</summary>
    public override string ToString()
    {
        var text = DisplayLanguage.GetWord(Source);
        return values.Count == 0 ? text : Fill(text);
    }

    /// <summary>In one go, so that a value may hold braces of its own.</summary>
    string Fill(string text)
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
