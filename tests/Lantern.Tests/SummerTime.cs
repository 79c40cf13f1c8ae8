namespace Lantern.Tests;

/// <summary>A place an hour ahead of UTC, and two between the last Sundays of March and October.</summary>
static class SummerTime
{
    public static readonly TimeZoneInfo Zone = TimeZoneInfo.CreateCustomTimeZone("there", TimeSpan.FromHours(1), "", "", "",
        [TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue, DateTime.MaxValue.Date, TimeSpan.FromHours(1), ChangesIn(3, 2), ChangesIn(10, 3))]);

    static TimeZoneInfo.TransitionTime ChangesIn(int month, int hour) =>
        TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new DateTime(1, 1, 1, hour, 0, 0), month, 5, DayOfWeek.Sunday);
}
