/*
 * Holds a colour as four floats and converts it from and to hexadecimal text. FromHex relies on
 * TryParse, which splits the digits into bytes that FromBytes scales to 0 to 1; ToHex goes back
 * through Byte. The constructor doesn't limit the channels, so arithmetic may leave that range
 * until ToHex clamps them.
 */
using System.Globalization;

namespace Lantern.Core;

/// <summary>Red, green, blue and alpha (not premultiplied), each 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Parses "#RGB", "#RRGGBB" or "#RRGGBBAA"; the "#" is optional.</summary>
    public static Color FromHex(string hex) =>
        TryParse(hex, out var color) ? color : throw new FormatException($"'{hex}' is no colour.");

    public static bool TryParse(ReadOnlySpan<char> hex, out Color color)
    {
        color = default;
        if (hex.StartsWith("#"))
            hex = hex[1..];
        // Fails on empty text, signs, spaces and more than eight digits, leaving the colour at its
        // default, transparent black.
        if (!uint.TryParse(hex, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        switch (hex.Length)
        {
            case 3:
                // Multiplying by 17 doubles a hexadecimal digit: 8 becomes 136, which is 88, and F
                // becomes 255. Shifts bind tighter than the "&".
                color = FromBytes((bits >> 8 & 15) * 17, (bits >> 4 & 15) * 17, (bits & 15) * 17, 255);
                return true;
            case 6:
                color = FromBytes(bits >> 16 & 255, bits >> 8 & 255, bits & 255, 255);
                return true;
            case 8:
                color = FromBytes(bits >> 24, bits >> 16 & 255, bits >> 8 & 255, bits & 255);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Returns an opaque colour from hue, saturation and value, each 0 to 1.</summary>
    public static Color FromHsv(float hue, float saturation, float value)
    {
        float Channel(float offset)
        {
            // The position on a colour wheel of six parts, shifted for each channel. For hue 0,
            // red has k = 5 and keeps the full value, while green (3) and blue (1) lose value *
            // saturation. Hue 1 wraps around to the same result.
            var k = (offset + hue * 6) % 6;
            return value - value * saturation * Math.Clamp(Math.Min(k, 4 - k), 0, 1);
        }
        return new Color(Channel(5), Channel(3), Channel(1));
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Returns eight upper-case hexadecimal digits, RRGGBBAA.</summary>
    public string ToHex() => $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    /// <summary>
    /// The factor isn't clamped, so a t outside 0 to 1 extrapolates beyond the two colours.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) => new(
        from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t, from.B + (to.B - from.B) * t, from.A + (to.A - from.A) * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    static Color FromBytes(uint r, uint g, uint b, uint a) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>
    /// Clamping first keeps the result within two digits: 1.2 gives 255, and 0.5 gives 127.5,
    /// rounded to 128.
    /// </summary>
    static int Byte(float channel) => (int)MathF.Round(Math.Clamp(channel, 0, 1) * 255);
}
