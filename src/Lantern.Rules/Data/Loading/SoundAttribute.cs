namespace Lantern.Rules.Data.Loading;

/// <summary>Marks a field that contains the name of a sound.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SoundAttribute : Attribute;
