namespace Lantern.Rules.Data.Loading;

/// <summary>Marks a field that contains a Chinese text which players see translated.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ShownAttribute : Attribute;
