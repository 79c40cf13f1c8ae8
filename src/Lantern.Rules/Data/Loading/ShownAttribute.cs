namespace Lantern.Rules.Data.Loading;

/// <summary>The field holds a Chinese text that players see in their own language.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ShownAttribute : Attribute;
