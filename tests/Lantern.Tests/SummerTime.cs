namespace Lantern.Tests;

/// <summary>A place an hour ahead of UTC, and two between the last Sundays of March and October.</summary>
static class SummerTime
{
    static readonly TimeSpan hour = TimeSpan.FromHours(1);

    public static readonly TimeZoneInfo Zone = TimeZoneInfo.CreateCustomTimeZone("there", hour, "", "", "",
        [TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue, DateTime.MaxValue.Date, hour, ChangesIn(3, 2), ChangesIn(10, 3))]);

    static TimeZoneInfo.TransitionTime ChangesIn(int month, int hour) =>
        TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new DateTime(1, 1, 1, hour, 0, 0), month, 5, DayOfWeek.Sunday);
}
