namespace Lantern.Rules.Role;

/// <summary>Checks texts for banned words.</summary>
public sealed class MinUtils : Rules<MinUtils>
{
    /// <summary>Banned words in lower case and without spaces, like the texts that are compared with them.</summary>
    public readonly string[] banWords = File.ReadAllLines(Assets.PathOf("words/banned.list"));

    /// <summary>Returns whether the text contains no banned word. Ignores spaces and upper case.</summary>
    public bool IsOk(string testString)
    {
        var text = testString.Replace(" ", "").ToLowerInvariant();
        foreach (var word in banWords)
            if (text.Contains(word, StringComparison.Ordinal))
                return false;
        return true;
    }
}
