namespace Lantern.Rules.Data.Loading;

/// <summary>The word for a field in the authored files, where that is shorter than its name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ShortAttribute(string word) : Attribute
{
    public string Word { get; } = word;
}
