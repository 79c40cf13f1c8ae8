namespace Lantern.Rules.Data.Loading;

/// <summary>The field names a recording.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SoundAttribute : Attribute;
