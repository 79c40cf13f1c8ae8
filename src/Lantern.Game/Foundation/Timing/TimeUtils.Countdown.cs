namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// Countdowns on labels, at most one per label. A countdown ends when its time is up. It also ends, without its final action, when its label gets another
/// text or is hidden.
/// </summary>
public sealed partial class TimeUtils
{
    readonly Dictionary<Label, TextCountDown> countdowns = [];
    readonly List<TextCountDown> countdownsToRefresh = [];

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
        // A difference of one second can come from rounding: keep the end of the running countdown, so that the label doesn't jump.
        if (countdowns.GetValueOrDefault(txCountdown) is { } running && Math.Abs(end - running.EndsAt) <= 1)
            (end, timeSecond) = (running.EndsAt, running.SecondsLeft);
        var countdown = new TextCountDown(txCountdown, end, headString, tailString, oneSecondAction, overAction, showType);
        countdowns[txCountdown] = countdown;
        GameManager.GetInstance().AddOneSecondUpdateEvent(RefreshCountdowns);
        oneSecondAction?.Invoke(timeSecond);
        Show(countdown, timeSecond);
    }

    public void RemoveTimeCountdown(Label txCountdown)
    {
        countdowns.Remove(txCountdown);
        if (countdowns.Count == 0)
            GameManager.GetInstance().RemoveOneSecondEvent(RefreshCountdowns);
    }

    public void ClearTimeCountDown()
    {
        countdowns.Clear();
        GameManager.GetInstance().RemoveOneSecondEvent(RefreshCountdowns);
    }

    /// <summary>Updates all countdowns. Iterates over a copy, because the actions may start and stop countdowns.</summary>
    void RefreshCountdowns()
    {
        countdownsToRefresh.AddRange(countdowns.Values);
        foreach (var countdown in countdownsToRefresh)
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
        countdownsToRefresh.Clear();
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
        var secondsLeft = countdown.EndsAt - TrickSecondTime();
        countdown.OneSecondAction?.Invoke(secondsLeft);
        if (!IsRunning(countdown))
            return;
        Show(countdown, secondsLeft);
        if (secondsLeft >= 0 && countdown.Label.IsShown)
            return;
        RemoveTimeCountdown(countdown.Label);
        if (countdown.Label.IsShown)
            countdown.OverAction?.Invoke();
    }

    bool IsRunning(TextCountDown countdown) => countdowns.GetValueOrDefault(countdown.Label) == countdown;

    void Show(TextCountDown countdown, long secondsLeft)
    {
        secondsLeft = countdown.SecondsLeft = Math.Max(0, secondsLeft);
        var time = countdown.ShowType switch
        {
            CountTimeShowType.HourMinSecond => GetCountdownTimeStringFull(secondsLeft),
            CountTimeShowType.MinSecond => GetCountdownTimeStringMinSec(secondsLeft),
            _ => $"{secondsLeft}",
        };
        countdown.Label.Text = countdown.ShownText = countdown.HeadString + time + countdown.TailString;
    }

    /// <param name="EndsAt">Time at which the countdown ends, in Unix seconds.</param>
    sealed record TextCountDown(
        Label Label, long EndsAt, string HeadString, string TailString,
        Action<long>? OneSecondAction, Action? OverAction, CountTimeShowType ShowType)
    {
        public string ShownText { get; set; } = "";
        public long SecondsLeft { get; set; }
    }
}
