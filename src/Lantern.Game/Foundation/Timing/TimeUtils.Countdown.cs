namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// Countdowns on labels, at most one per label. A countdown ends when its time is up. It also ends, without its final action, when its label gets another
/// text or is hidden.
/// </summary>
public sealed partial class TimeUtils
{
    readonly Dictionary<Label, TextCountDown> txCountdowns = [];
    readonly List<TextCountDown> refreshed = [];

    public void AddTimeCountdown(Label txCountdown, long timeSecond, Action? overAction = null) =>
        AddTimeCountdown(txCountdown, timeSecond, "", "", null, overAction);

    public void AddTimeCountdown(Label txCountdown, Deadline end, Action? overAction = null) =>
        AddTimeCountdown(txCountdown, end.SecondsLeft, overAction);

    /// <summary>
    /// Shows the remaining time between two texts. <paramref name="oneSecondAction"/> runs every second with the seconds left,
    /// <paramref name="overAction"/> at the end.
    /// </summary>
    public void AddTimeCountdown(
        Label txCountdown, long timeSecond, string headString, string tailString,
        Action<long>? oneSecondAction = null, Action? overAction = null, CountTimeShowType showType = CountTimeShowType.HourMinSecond)
    {
        var end = TrickSecondTime() + timeSecond;
        // A difference of one second is due to rounding: keep the end of the running countdown, so that the label doesn't jump.
        if (txCountdowns.GetValueOrDefault(txCountdown) is { } running && Math.Abs(end - running.TimeValue) <= 1)
            (end, timeSecond) = (running.TimeValue, running.Left);
        var countdown = new TextCountDown(txCountdown, end, headString, tailString, oneSecondAction, overAction, showType);
        txCountdowns[txCountdown] = countdown;
        GameManager.GetInstance().AddOneSecondUpdateEvent(RefreshCountdowns);
        oneSecondAction?.Invoke(timeSecond);
        Show(countdown, timeSecond);
    }

    public void RemoveTimeCountdown(Label txCountdown)
    {
        txCountdowns.Remove(txCountdown);
        if (txCountdowns.Count == 0)
            GameManager.GetInstance().RemoveOneSecondEvent(RefreshCountdowns);
    }

    public void ClearTimeCountDown()
    {
        txCountdowns.Clear();
        GameManager.GetInstance().RemoveOneSecondEvent(RefreshCountdowns);
    }

    /// <summary>Updates all countdowns. Iterates over a copy, because the actions may start and stop countdowns.</summary>
    void RefreshCountdowns()
    {
        refreshed.AddRange(txCountdowns.Values);
        foreach (var countdown in refreshed)
        {
            try
            {
                Refresh(countdown);
            }
            catch (Exception error)
            {
                countdown.Label.App.Report(error);
            }
        }
        refreshed.Clear();
    }

    void Refresh(TextCountDown countdown)
    {
        if (!IsRunning(countdown))
            return;
        if (countdown.Label.Text != countdown.ShownText)
        {
            RemoveTimeCountdown(countdown.Label);
            return;
        }
        var left = countdown.TimeValue - TrickSecondTime();
        countdown.OneSecondAction?.Invoke(left);
        if (!IsRunning(countdown))
            return;
        Show(countdown, left);
        if (left >= 0 && countdown.Label.IsShown)
            return;
        RemoveTimeCountdown(countdown.Label);
        if (countdown.Label.IsShown)
            countdown.OverAction?.Invoke();
    }

    bool IsRunning(TextCountDown countdown) => txCountdowns.GetValueOrDefault(countdown.Label) == countdown;

    void Show(TextCountDown countdown, long left)
    {
        left = countdown.Left = Math.Max(0, left);
        var time = countdown.ShowType switch
        {
            CountTimeShowType.HourMinSecond => GetCountdownTimeStringFull(left),
            CountTimeShowType.MinSecond => GetCountdownTimeStringMinSec(left),
            _ => $"{left}",
        };
        countdown.Label.Text = countdown.ShownText = countdown.HeadString + time + countdown.TailString;
    }

    /// <param name="TimeValue">Time at which the countdown ends, in Unix seconds.</param>
    sealed record TextCountDown(
        Label Label, long TimeValue, string HeadString, string TailString,
        Action<long>? OneSecondAction, Action? OverAction, CountTimeShowType ShowType)
    {
        public string ShownText { get; set; } = "";
        public long Left { get; set; }
    }
}
