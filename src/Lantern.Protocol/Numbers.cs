namespace Proto;

/// <summary>Converts from a plain number, so that requests can pass one directly.</summary>
public sealed partial class Int32Data
{
    public static implicit operator Int32Data(int value) => new() { Value = value };
}

/// <summary>Converts from a plain number, so that requests can pass one directly.</summary>
public sealed partial class Int64Data
{
    public static implicit operator Int64Data(long value) => new() { Value = value };
}
