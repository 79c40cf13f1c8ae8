using System.Globalization;

namespace Lantern.Game.Foundation.Timing;

/// <summary>The device clock as the game reads it, and times as texts. Labels that count down are in TimeUtils.Countdown.cs.</summary>
public sealed partial class TimeUtils : Singleton<TimeUtils>
{
    const long Minute = 60;
    const long Hour = 60 * Minute;
    const long Day = 24 * Hour;

    /// <summary>Unix milliseconds.</summary>
    public long TrickTime() => App.Current.Clock.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>Milliseconds since the program started, for how long something takes here: this clock can't be set.</summary>
    public long RunTime() => (long)(App.Current.Clock.RealSeconds * 1000);

    /// <summary>Unix seconds.</summary>
    public long TrickSecondTime() => App.Current.Clock.UtcNow.ToUnixTimeSeconds();

    /// <summary>Counts the days from midnight to midnight, where the machine stands.</summary>
    public int Today => DateOnly.FromDateTime(GetDateTime(TrickTime())).DayNumber;

    // ---- Seconds as text

    /// <summary>01:01:01; the hours may pass 99.</summary>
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

    /// <summary>1d1h1min1s, without the parts that are 0.</summary>
    public string GetTimeString(long timeValue)
    {
        if (timeValue <= 0)
            return "";
        static string Part(long number, string unit) => number == 0 ? "" : $"{number}{unit}";
        return Part(timeValue / Day, "d") + Part(timeValue / Hour % 24, "h") + Part(timeValue / Minute % 60, "min") + Part(timeValue % 60, "s");
    }

    /// <summary>The largest unit alone.</summary>
    public string GetBigTimeString(long timeValue) => timeValue switch
    {
        < Minute => $"{timeValue}s",
        < Hour => $"{timeValue / Minute}m",
        < Day => $"{timeValue / Hour}h",
        _ => $"{timeValue / Day}d",
    };

    /// <summary>The largest unit alone, but hours with their minutes.</summary>
    public string GetBigTimeString2(long timeValue) =>
        timeValue is >= Hour and < Day ? $"{timeValue / Hour}h {timeValue / Minute % 60}m" : GetBigTimeString(timeValue);

    /// <summary>59s, 59:59, then 01:00:00.</summary>
    public string GetTimeStringDetail(long timeValue) => timeValue switch
    {
        < Minute => $"{timeValue}s",
        < Hour => GetCountdownTimeStringMinSec(timeValue),
        _ => GetCountdownTimeStringFull(timeValue),
    };

    // ---- Dates

    /// <summary>Local time of Unix milliseconds, in summer as in winter. What no calendar holds is its first day or its last.</summary>
    public DateTime GetDateTime(long timeStamp)
    {
        const long Ticks = TimeSpan.TicksPerMillisecond;
        var epoch = DateTime.UnixEpoch;
        return ToLocal(epoch.AddTicks(Ticks * Math.Clamp(timeStamp, -epoch.Ticks / Ticks, (DateTime.MaxValue.Ticks - epoch.Ticks) / Ticks)));
    }

    public bool IsSameDay(long secondTick1, long secondTick2) =>
        GetDateTime(secondTick1 * 1000).Date == GetDateTime(secondTick2 * 1000).Date;

    /// <summary>Local time of a date as HTTP writes it; the smallest date when it isn't one.</summary>
    public DateTime GMT2Local(string? gmt)
    {
        const DateTimeStyles AsUtc = DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal;
        return DateTime.TryParse(gmt?.Replace("GMT+", "+"), CultureInfo.InvariantCulture, AsUtc, out var date) ? ToLocal(date) : DateTime.MinValue;
    }

    static DateTime ToLocal(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(utc, App.Current.Clock.TimeZone);
}
