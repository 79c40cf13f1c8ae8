using System.Globalization;

namespace Lantern.Core;

/// <summary>The one way in which the program writes numbers and dates, whatever the device speaks: 1,234.50, 25.00% and 2026-3-9.</summary>
public static class NumberFormat
{
    static readonly CultureInfo culture = Create();

    /// <summary>From now on for this thread and for all that don't choose a format of their own.</summary>
    public static void Use() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = culture;

    static CultureInfo Create()
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.PercentPositivePattern = 1;
        culture.NumberFormat.PercentNegativePattern = 1;
        culture.DateTimeFormat.ShortDatePattern = "yyyy-M-d";
        return CultureInfo.ReadOnly(culture);
    }
}
