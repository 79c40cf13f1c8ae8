namespace Lantern.Rules.Data.Loading;

/// <summary>Reads the words of a line one after the other.</summary>
sealed class WordReader(string text)
{
    int position;

    public bool IsAtEnd => position >= text.Length;

    public string Peek() => text[position..End()];

    public string Next()
    {
        var word = Peek();
        position = End();
        while (!IsAtEnd && text[position] == ' ')
            position++;
        return word;
    }

    public string Rest()
    {
        var rest = text[position..];
        position = text.Length;
        return rest;
    }

    int End() => text.IndexOf(' ', position) is >= 0 and var end ? end : text.Length;
}
