namespace Proto;

/// <summary>A message that holds one number can be written as that number.</summary>
public sealed partial class Int32Data
{
    public static implicit operator Int32Data(int value) => new() { Value = value };
}

/// <summary>A message that holds one number can be written as that number.</summary>
public sealed partial class Int64Data
{
    public static implicit operator Int64Data(long value) => new() { Value = value };
}
