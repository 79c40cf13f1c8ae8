namespace Lantern.Rules.Data.Loading;

/// <summary>
/// On a field: the fields of its record are written as if the owner declared them. On a base class: its fields are written after those of
/// the derived class.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class FlatAttribute : Attribute;
