namespace Lantern.Game.Data.Loading;

/// <summary>The fields of this record are written as if they stood in its owner.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FlatAttribute : Attribute;
