namespace Lantern.Rules.Data.Loading;

/// <summary>The fields of this record are written as if they stood in its owner, or, of a class, behind those of its heir.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class FlatAttribute : Attribute;
