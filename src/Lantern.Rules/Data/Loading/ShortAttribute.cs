namespace Lantern.Rules.Data.Loading;

/// <summary>Sets the keyword of a field in the data files, where it differs from the field's name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ShortAttribute(string keyword) : Attribute
{
    public string Keyword { get; } = keyword;
}
