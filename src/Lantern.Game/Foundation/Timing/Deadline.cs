namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// A moment on the device clock. What the server says as "seconds left" becomes one where it is heard, so that it is as true
/// minutes later, for every view that opens then, as it was at once.
/// </summary>
/// <param name="EndsAt">Unix seconds.</param>
public readonly record struct Deadline(long EndsAt)
{
    public static Deadline In(long seconds) => new(TimeUtils.GetInstance().TrickSecondTime() + seconds);

    public long SecondsLeft => Math.Max(0, EndsAt - TimeUtils.GetInstance().TrickSecondTime());

    public bool IsOver => SecondsLeft == 0;

    /// <summary>The server says it again. In whole seconds the same moment comes a little sooner or later each time, and a clock would stumble.</summary>
    public Deadline Again(long seconds) => In(seconds) is var said && Math.Abs(said.EndsAt - EndsAt) > 1 ? said : this;
}
