using System.Globalization;

namespace Lantern.Core;

/// <summary>The culture in which the program writes numbers and dates, whatever the device's language: 1,234.50, 25.00% and 2026-3-9.</summary>
public static class NumberFormat
{
    static readonly CultureInfo culture = Create();

    /// <summary>Makes this the culture of the current thread, and the default for threads that don't set their own.</summary>
    public static void Use() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = culture;

    static CultureInfo Create()
    {
        var newCulture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        newCulture.NumberFormat.PercentPositivePattern = 1;
        newCulture.NumberFormat.PercentNegativePattern = 1;
        newCulture.DateTimeFormat.ShortDatePattern = "yyyy-M-d";
        return CultureInfo.ReadOnly(newCulture);
    }
}
