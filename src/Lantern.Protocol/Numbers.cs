namespace Proto;

/// <summary>Converts plain numbers into this payload, so that they can be passed directly to requests.</summary>
public sealed partial class Int32Data
{
    public static implicit operator Int32Data(int value) => new() { Value = value };
}

/// <summary>Converts plain numbers into this payload, so that they can be passed directly to requests.</summary>
public sealed partial class Int64Data
{
    public static implicit operator Int64Data(long value) => new() { Value = value };
}
