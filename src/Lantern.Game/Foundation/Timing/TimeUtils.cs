using System.Globalization;

namespace Lantern.Game.Foundation.Timing;

/// <summary>Reads the device clock and formats times. Countdowns on labels are in TimeUtils.Countdown.cs.</summary>
public sealed partial class TimeUtils : Singleton<TimeUtils>
{
    const long Minute = 60;
    const long Hour = 60 * Minute;
    const long Day = 24 * Hour;

    /// <summary>Returns the current time in Unix milliseconds.</summary>
    public long TrickTime() => App.Current.Clock.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>Returns the milliseconds since the program started. Use it to measure durations: unlike the device clock, it can't be changed.</summary>
    public long RunTime() => (long)(App.Current.Clock.RealSeconds * 1000);

    /// <summary>Returns the current time in Unix seconds.</summary>
    public long TrickSecondTime() => App.Current.Clock.UtcNow.ToUnixTimeSeconds();

    /// <summary>Number of the current day in local time. It increases by 1 at midnight.</summary>
    public int Today => DateOnly.FromDateTime(GetDateTime(TrickTime())).DayNumber;

    // ---- Seconds as text

    /// <summary>Formats seconds as 01:01:01. The hours can exceed 99.</summary>
    public string GetCountdownTimeStringFull(long timeValueSecond)
    {
        var time = Math.Max(0, timeValueSecond);
        return $"{time / Hour:D2}:{time / Minute % 60:D2}:{time % 60:D2}";
    }

    public string GetCountdownTimeStringHourMin(long timeValueSecond)
    {
        var time = Math.Max(0, timeValueSecond);
        return $"{time / Hour:D2}:{time / Minute % 60:D2}";
    }

    public string GetCountdownTimeStringMinSec(long timeValueSecond)
    {
        var time = Math.Max(0, timeValueSecond);
        return $"{time / Minute:D2}:{time % 60:D2}";
    }

    /// <summary>Formats seconds as 1d1h1min1s, without the parts that are 0.</summary>
    public string GetTimeString(long timeValue)
    {
        if (timeValue <= 0)
            return "";
        static string Part(long number, string unit) => number == 0 ? "" : $"{number}{unit}";
        return Part(timeValue / Day, "d") + Part(timeValue / Hour % 24, "h") + Part(timeValue / Minute % 60, "min") + Part(timeValue % 60, "s");
    }

    /// <summary>Formats seconds in their largest unit only, such as 3h.</summary>
    public string GetBigTimeString(long timeValue) => timeValue switch
    {
        < Minute => $"{timeValue}s",
        < Hour => $"{timeValue / Minute}m",
        < Day => $"{timeValue / Hour}h",
        _ => $"{timeValue / Day}d",
    };

    /// <summary>Formats seconds in their largest unit only, but hours together with minutes, such as 3h 20m.</summary>
    public string GetBigTimeString2(long timeValue) =>
        timeValue is >= Hour and < Day ? $"{timeValue / Hour}h {timeValue / Minute % 60}m" : GetBigTimeString(timeValue);

    /// <summary>Formats seconds as 59s, 59:59 or 01:00:00.</summary>
    public string GetTimeStringDetail(long timeValue) => timeValue switch
    {
        < Minute => $"{timeValue}s",
        < Hour => GetCountdownTimeStringMinSec(timeValue),
        _ => GetCountdownTimeStringFull(timeValue),
    };

    // ---- Dates

    /// <summary>Converts Unix milliseconds to local time, with daylight saving time. Values out of range become the first or last possible date.</summary>
    public DateTime GetDateTime(long timeStamp)
    {
        const long TicksPerMs = TimeSpan.TicksPerMillisecond;
        var epoch = DateTime.UnixEpoch;
        return ToLocal(epoch.AddTicks(TicksPerMs * Math.Clamp(timeStamp, -epoch.Ticks / TicksPerMs, (DateTime.MaxValue.Ticks - epoch.Ticks) / TicksPerMs)));
    }

    /// <summary>Returns whether two times in Unix seconds are on the same day in local time.</summary>
    public bool IsSameDay(long secondTick1, long secondTick2) =>
        GetDateTime(secondTick1 * 1000).Date == GetDateTime(secondTick2 * 1000).Date;

    /// <summary>Converts a date in HTTP format to local time. Returns <see cref="DateTime.MinValue"/> if it can't be parsed.</summary>
    public DateTime GMT2Local(string? gmt)
    {
        const DateTimeStyles AsUtc = DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal;
        return DateTime.TryParse(gmt?.Replace("GMT+", "+"), CultureInfo.InvariantCulture, AsUtc, out var date) ? ToLocal(date) : DateTime.MinValue;
    }

    static DateTime ToLocal(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(utc, App.Current.Clock.TimeZone);
}
