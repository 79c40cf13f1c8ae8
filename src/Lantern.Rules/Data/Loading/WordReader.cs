/*
 * Keeps a position in one line that moves forward only, and stays on the start of a word while
 * single words are read.
 */
namespace Lantern.Rules.Data.Loading;

/// <summary>Reads the words of a line one after the other.</summary>
sealed class WordReader(string text)
{
    int index;

    public bool IsAtEnd => index >= text.Length;

    public string Peek() => text[index..WordEnd()];

    public string Next()
    {
        // Taken before index moves; at the end it is empty, not an error.
        var word = Peek();
        index = WordEnd();
        while (!IsAtEnd && text[index] == ' ')
            index++;
        return word;
    }

    public string ReadRest()
    {
        var rest = text[index..];
        index = text.Length;
        return rest;
    }

    int WordEnd() => text.IndexOf(' ', index) is >= 0 and var end ? end : text.Length;
}
