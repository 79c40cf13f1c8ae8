namespace Lantern.Rules.Data.Loading;

/// <summary>Allows a range as the field's value: "1-3" sets this field to 1, and the field with the given keyword to 2, the difference.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UpToAttribute(string keyword) : Attribute
{
    public string Keyword { get; } = keyword;
}
