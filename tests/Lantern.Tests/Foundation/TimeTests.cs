/*
 * Tests the time helpers: duration texts, the current time, conversion of dates and countdowns on
 * labels. The clock belongs to the headless app, so a test sets its time and zone or lets it run,
 * and then compares exact values. Countdowns are tied to their label: a label has at most one, and
 * it is affected by what happens to that label.
 */
namespace Lantern.Tests.Foundation;

public class TimeTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly TimeUtils time = TimeUtils.GetInstance();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Hours and minutes do not wrap in the colon formats: 90061 = 86400 + 3600 + 60 + 1 gives
    /// 25:01:01 and 1501:01. These formats show a negative duration as zero, others keep the sign.
    /// Smaller units are cut off, not rounded, so 3599 seconds are "59m".
    /// </summary>
    [Theory]
    [InlineData(-5, "00:00:00", "00:00", "00:00", "", "-5s", "-5s", "-5s")]
    [InlineData(59, "00:00:59", "00:00", "00:59", "59s", "59s", "59s", "59s")]
    [InlineData(3599, "00:59:59", "00:59", "59:59", "59min59s", "59m", "59m", "59:59")]
    [InlineData(3660, "01:01:00", "01:01", "61:00", "1h1min", "1h", "1h 1m", "01:01:00")]
    [InlineData(7627, "02:07:07", "02:07", "127:07", "2h7min7s", "2h", "2h 7m", "02:07:07")]
    [InlineData(86400, "24:00:00", "24:00", "1440:00", "1d", "1d", "1d", "24:00:00")]
    [InlineData(90061, "25:01:01", "25:01", "1501:01", "1d1h1min1s", "1d", "1d", "25:01:01")]
    public void Durations_have_seven_formats(long seconds, string full, string hourMin, string minSec, string parts, string big, string big2, string detail)
    {
        Assert.Equal(full, time.GetCountdownTimeStringFull(seconds));
        Assert.Equal(hourMin, time.GetCountdownTimeStringHourMin(seconds));
        Assert.Equal(minSec, time.GetCountdownTimeStringMinSec(seconds));
        Assert.Equal(parts, time.GetTimeString(seconds));
        Assert.Equal(big, time.GetBigTimeString(seconds));
        Assert.Equal(big2, time.GetBigTimeString2(seconds));
        Assert.Equal(detail, time.GetTimeStringDetail(seconds));
    }

    [Fact]
    public void Times_are_truncated_to_whole_milliseconds_or_seconds()
    {
        // The added ticks are 0.9999 milliseconds, so rounding would give the next millisecond and
        // the next second.
        game.Time.Now = new DateTimeOffset(2026, 3, 1, 12, 0, 1, 999, TimeSpan.Zero).AddTicks(9999);
        Assert.Equal(1772366401999, time.TrickTime());
        Assert.Equal(1772366401, time.TrickSecondTime());
        Assert.Equal(new DateTime(2026, 3, 1, 12, 0, 1, 999), time.GetDateTime(time.TrickTime()));
        // Servers can send any number.
        Assert.Equal((1, 9999), (time.GetDateTime(long.MinValue).Year, time.GetDateTime(long.MaxValue).Year));
        // The numbers are 12:00:01 and 23:59:59 of the same day; 1772409600 is the midnight after
        // it.
        Assert.True(time.IsSameDay(1772366401, 1772409599));
        Assert.False(time.IsSameDay(1772409599, 1772409600));
    }

    /// <summary>
    /// The first two rows are one second apart and jump from 1:59:59 to 3:00, where summer time
    /// begins. The third has an offset of two hours and the last of one, and both move the date to
    /// the next day.
    /// </summary>
    [Theory]
    [InlineData("2026-03-29T00:59:59Z", 29, 1)]
    [InlineData("2026-03-29T01:00:00Z", 29, 3)]
    [InlineData("2026-06-30T22:30:00Z", 1, 0)]
    [InlineData("2026-12-31T23:00:00Z", 1, 0)]
    public void Dates_are_in_local_time_including_daylight_saving_time(string utc, int day, int hour)
    {
        game.Time.Zone = SummerTime.Zone;
        game.Time.Now = DateTimeOffset.Parse(utc);
        var date = time.GetDateTime(time.TrickTime());
        Assert.Equal((day, hour), (date.Day, date.Hour));
        Assert.Equal(DateOnly.FromDateTime(game.Time.GetLocalNow().DateTime).DayNumber, time.Today);
    }

    /// <summary>
    /// An offset is subtracted: 12:00 at +0800 is 4:00 in the zone of this test. Text that cannot
    /// be read and null give DateTime.MinValue.
    /// </summary>
    [Theory]
    [InlineData("Sun, 01 Mar 2026 12:00:00 GMT", 12)]
    [InlineData("Sun, 01 Mar 2026 12:00:00 GMT+0800", 4)]
    [InlineData("Sun, 01 Mar 2026 12:00:00 +0300", 9)]
    [InlineData("yesterday", null)]
    [InlineData(null, null)]
    public void HTTP_dates_are_converted_to_local_time(string? text, int? hour) =>
        Assert.Equal(hour is { } found ? new DateTime(2026, 3, 1, found, 0, 0) : DateTime.MinValue, time.GMT2Local(text));

    [Fact]
    public void Countdown_updates_its_label_and_calls_its_end_once()
    {
        var label = NewLabel();
        var reportedSeconds = new List<long>();
        var ends = 0;
        time.AddTimeCountdown(label, 9, () => throw new InvalidOperationException("replaced"));
        // Replaces the countdown above, whose end action would throw if it still ran.
        time.AddTimeCountdown(label, 2, "in ", "!", reportedSeconds.Add, () => ends++);
        Assert.Equal("in 00:00:02!", label.Text);
        game.Run(1.1);
        Assert.Equal("in 00:00:01!", label.Text);
        game.Run(3);
        Assert.Equal("in 00:00:00!", label.Text);
        // The start value is reported at once, then one value each second. The end comes one
        // second after 0, with -1, while the label still reads zero.
        Assert.Equal([2, 1, 0, -1], reportedSeconds);
        Assert.Equal(1, ends);

        time.AddTimeCountdown(label, 2, () => ends++);
        // A text set by somebody else stops the countdown: it must neither be overwritten nor lead
        // to another end.
        label.Text = "something else";
        game.Run(4);
        Assert.Equal(("something else", 1), (label.Text, ends));
    }

    [Theory]
    [InlineData(CountTimeShowType.HourMinSecond, "01:01:01")]
    [InlineData(CountTimeShowType.MinSecond, "61:01")]
    [InlineData(CountTimeShowType.SecondOnly, "3661")]
    public void Countdown_is_shown_in_the_chosen_format(CountTimeShowType type, string expected)
    {
        var label = NewLabel();
        time.AddTimeCountdown(label, 3661, "", "", showType: type);
        Assert.Equal(expected, label.Text);
    }

    [Fact]
    public void Ended_countdown_can_start_the_next_one_on_its_label()
    {
        Label label = NewLabel(), other = NewLabel(), hidden = NewLabel();
        time.AddTimeCountdown(hidden, 0, () => throw new InvalidOperationException("hidden"));
        // A countdown from 0 ends after one second. Its action changes the set of countdowns while
        // they are being processed, and the end of the removed one must not run any more.
        time.AddTimeCountdown(label, 0, () =>
        {
            time.AddTimeCountdown(label, 100);
            time.RemoveTimeCountdown(other);
        });
        time.AddTimeCountdown(other, 0, () => throw new InvalidOperationException("removed"));
        // The countdown of an inactive label must not call its end either.
        hidden.Node.Active = false;
        game.Run(2.1);
        // The new countdown started after about one second and has made one step by 2.1 seconds:
        // 99 seconds are left.
        Assert.Equal("00:01:39", label.Text);
        time.ClearTimeCountDown();
        game.Run(2);
        Assert.Equal("00:01:39", label.Text);
    }

    /// <summary>
    /// Puts the label into the scene, where it is active until a test hides it.
    /// </summary>
    Label NewLabel()
    {
        var label = Node.Create<Label>();
        label.Node.SetParent(game.Scene);
        return label;
    }
}
