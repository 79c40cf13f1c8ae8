namespace Lantern.Tests;

/// <summary>A time zone with daylight saving time: UTC+1, and UTC+2 from the last Sunday of March to the last Sunday of October.</summary>
static class SummerTime
{
    static readonly TimeSpan oneHour = TimeSpan.FromHours(1);

    public static readonly TimeZoneInfo Zone = TimeZoneInfo.CreateCustomTimeZone("there", oneHour, "", "", "",
        [TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue, DateTime.MaxValue.Date, oneHour, ChangesIn(3, 2), ChangesIn(10, 3))]);

    static TimeZoneInfo.TransitionTime ChangesIn(int month, int hour) =>
        TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new DateTime(1, 1, 1, hour, 0, 0), month, 5, DayOfWeek.Sunday);
}
