/*
 * Wraps an int as a mutable struct whose operators return new values. Since ints convert to it
 * implicitly, GrowIntValue can multiply one by level - 1, and then reads the result from Value.
 */
namespace Lantern.Rules.Values;

/// <summary>
/// A whole number in the game data and in the states of roles and fighters. Plain numbers convert to it implicitly.
/// </summary>
public struct IntValue(int value) : ISpanFormattable
{
    public static readonly IntValue One = new(1);
    public static readonly IntValue Zero = new(0);

    public int Value { get; set; } = value;

    public static implicit operator IntValue(int value) => new(value);

    public static IntValue Parse(int value) => new(value);

    /// <summary>
    /// Changes the variable it is called on; the returned struct is a copy, so later changes to one
    /// don't reach the other.
    /// </summary>
    public IntValue SetValue(int value)
    {
        Value = value;
        return this;
    }

    /// <summary>
    /// Overflow wraps even in a checked build: int.MaxValue + 1 gives int.MinValue.
    /// </summary>
    public static IntValue operator +(IntValue a, IntValue b) => new(unchecked(a.Value + b.Value));
    public static IntValue operator -(IntValue a, IntValue b) => new(unchecked(a.Value - b.Value));
    public static IntValue operator *(IntValue a, IntValue b) => new(unchecked(a.Value * b.Value));
    /// <summary>
    /// Rounds toward zero, so -7 / 2 gives -3. A zero divisor throws DivideByZeroException.
    /// </summary>
    public static IntValue operator /(IntValue a, IntValue b) => new(a.Value / b.Value);
    public static bool operator >(IntValue a, IntValue b) => a.Value > b.Value;
    public static bool operator <(IntValue a, IntValue b) => a.Value < b.Value;

    public override readonly string ToString() => Value.ToString();
    public readonly string ToString(string? format, IFormatProvider? provider) => Value.ToString(format, provider);

    public readonly bool TryFormat(Span<char> text, out int length, ReadOnlySpan<char> format, IFormatProvider? provider) =>
        Value.TryFormat(text, out length, format, provider);
}
