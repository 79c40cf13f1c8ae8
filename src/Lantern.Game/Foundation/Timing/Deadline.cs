namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// A point in time on the device clock. The "seconds left" of a server message are converted to a deadline on arrival, so that views that open later show
/// the right time as well.
/// </summary>
/// <param name="EndsAt">Unix seconds.</param>
public readonly record struct Deadline(long EndsAt)
{
    public static Deadline In(long seconds) => new(TimeUtils.GetInstance().TrickSecondTime() + seconds);

    public long SecondsLeft => Math.Max(0, EndsAt - TimeUtils.GetInstance().TrickSecondTime());

    public bool IsOver => SecondsLeft == 0;

    /// <summary>
    /// Returns the deadline for a repeated "seconds left" of the server. A difference of one second can come from rounding, so the old deadline stays and
    /// countdowns don't jump.
    /// </summary>
    public Deadline Resync(long seconds) => In(seconds) is var updated && Math.Abs(updated.EndsAt - EndsAt) > 1 ? updated : this;
}
