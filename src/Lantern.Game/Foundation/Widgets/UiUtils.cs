namespace Lantern.Game.Foundation.Widgets;

public static class UiUtils
{
    /// <summary>Formats a number in a short form, such as 999, 1K or 12M.</summary>
    public static string OptNumber(long value) => value switch
    {
        <= 999 => $"{value:N0}",
        <= 999_999 => $"{value / 1e3f:N0}K",
        _ => $"{value / 1e6f:N0}M",
    };
}
