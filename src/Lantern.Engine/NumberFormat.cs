using System.Globalization;

namespace Lantern.Engine;

/// <summary>The one number format of the program, whatever the device speaks: 1,234.50 and 25.00%.</summary>
static class NumberFormat
{
    public static CultureInfo Culture { get; } = Create();

    static CultureInfo Create()
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.PercentPositivePattern = 1;
        culture.NumberFormat.PercentNegativePattern = 1;
        return CultureInfo.ReadOnly(culture);
    }
}
