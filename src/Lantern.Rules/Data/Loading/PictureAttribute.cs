namespace Lantern.Rules.Data.Loading;

/// <summary>The field names an icon, or several.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PictureAttribute : Attribute;
