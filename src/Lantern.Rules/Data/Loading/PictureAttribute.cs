namespace Lantern.Rules.Data.Loading;

/// <summary>Marks a field that contains the name of an icon, or several.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PictureAttribute : Attribute;
