namespace Lantern.Rules.Values;

/// <summary>A 64-bit number, such as a role's id.</summary>
public struct LongValue(long value)
{
    public long Value { get; set; } = value;

    public static implicit operator LongValue(long value) => new(value);

    public static LongValue Parse(long value) => new(value);

    public LongValue SetValue(long value)
    {
        Value = value;
        return this;
    }

    public override readonly string ToString() => Value.ToString();
}
