/*
 * Wraps a float so that data and fighter states can hold it as a mutable struct. Floats convert to
 * it implicitly but not back, so callers such as GrowFloatValue do arithmetic with the operators
 * and read Value at the end.
 */
namespace Lantern.Rules.Values;

/// <summary>A single-precision number in the game data and in the states of fighters.</summary>
public struct FloatValue(float value) : ISpanFormattable
{
    public static readonly FloatValue One = new(1);
    public static readonly FloatValue Zero = new(0);

    public float Value { get; set; } = value;

    public static implicit operator FloatValue(float value) => new(value);

    public static FloatValue Parse(float value) => new(value);

    /// <summary>
    /// Changes this variable in place and returns a copy of it. Called on a readonly field such as
    /// One, it changes only a temporary copy.
    /// </summary>
    public FloatValue SetValue(float value)
    {
        Value = value;
        return this;
    }

    public static FloatValue operator +(FloatValue a, FloatValue b) => new(a.Value + b.Value);
    public static FloatValue operator -(FloatValue a, FloatValue b) => new(a.Value - b.Value);
    /// <summary>
    /// The factor is a plain float, so an int such as level - 1 also fits.
    /// </summary>
    public static FloatValue operator *(FloatValue a, float b) => new(a.Value * b);
    public static FloatValue operator *(float a, FloatValue b) => new(a * b.Value);
    public static bool operator >(FloatValue a, FloatValue b) => a.Value > b.Value;
    public static bool operator <(FloatValue a, FloatValue b) => a.Value < b.Value;

    public override readonly string ToString() => Value.ToString();
    public readonly string ToString(string? format, IFormatProvider? provider) => Value.ToString(format, provider);

    public readonly bool TryFormat(Span<char> text, out int length, ReadOnlySpan<char> format, IFormatProvider? provider) =>
        Value.TryFormat(text, out length, format, provider);
}
