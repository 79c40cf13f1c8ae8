namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// Measures the interval of one regular job. The job is due when more than <paramref name="period"/> seconds have passed. If
/// <paramref name="isEndIncluded"/> is set, exactly that many are enough. Time beyond that counts towards the next interval.
/// </summary>
sealed class JobTimer(float period, float elapsed = 0, bool isEndIncluded = false)
{
    public Action? Work { get; set; }

    public bool IsDueAfter(float delta)
    {
        elapsed += delta;
        if (isEndIncluded ? elapsed < period : elapsed <= period)
            return false;
        elapsed -= period;
        return true;
    }
}
