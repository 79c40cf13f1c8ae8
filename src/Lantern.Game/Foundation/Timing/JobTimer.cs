namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// Counts the time of one regular job, which falls due once its period is over, or with it when that is included. What is left
/// of a period counts towards the next, so the job keeps its beat.
/// </summary>
sealed class JobTimer(float period, float elapsed = 0, bool isEndIncluded = false)
{
    public Action? Work { get; set; }

    public bool IsDue(float delta)
    {
        elapsed += delta;
        if (isEndIncluded ? elapsed < period : elapsed <= period)
            return false;
        elapsed -= period;
        return true;
    }
}
