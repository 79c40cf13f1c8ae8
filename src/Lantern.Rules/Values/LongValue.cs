/*
 * Wraps a long as a mutable, formattable struct; it has no operators, so arithmetic and
 * comparisons go through Value.
 */
namespace Lantern.Rules.Values;

/// <summary>A 64-bit number, such as a role's id.</summary>
public struct LongValue(long value) : ISpanFormattable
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
    public readonly string ToString(string? format, IFormatProvider? provider) => Value.ToString(format, provider);

    /// <summary>
    /// Returns false if the span is too short, which lets string interpolation retry with a larger
    /// buffer.
    /// </summary>
    public readonly bool TryFormat(Span<char> text, out int length, ReadOnlySpan<char> format, IFormatProvider? provider) =>
        Value.TryFormat(text, out length, format, provider);
}
