namespace Lantern.Rules.Data.Loading;

/// <summary>The field may be written as a range: "1-3" is 1 here and 2 in the named field, which says how many more.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UpToAttribute(string field) : Attribute
{
    public string Field { get; } = field;
}
