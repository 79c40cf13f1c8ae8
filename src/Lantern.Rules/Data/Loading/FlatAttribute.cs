namespace Lantern.Rules.Data.Loading;

/// <summary>
/// On a field that contains a record: the data files write the record's fields directly in the entry, without a keyword for the record. On a base
/// class: its fields are written after those of the derived class.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class FlatAttribute : Attribute;
