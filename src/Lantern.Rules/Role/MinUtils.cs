namespace Lantern.Rules.Role;

/// <summary>Tells whether a text is free of banned words.</summary>
public sealed class MinUtils : Rules<MinUtils>
{
    /// <summary>In lower case and without spaces, as texts are compared.</summary>
    public readonly string[] banWords = File.ReadAllLines(Assets.PathOf("words/banned.list"));

    public bool IsOk(string testString)
    {
        var text = testString.Replace(" ", "").ToLowerInvariant();
        foreach (var word in banWords)
            if (text.Contains(word, StringComparison.Ordinal))
                return false;
        return true;
    }
}
