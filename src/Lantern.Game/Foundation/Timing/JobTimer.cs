namespace Lantern.Game.Foundation.Timing;

/// <summary>Counts the time of one regular job. What is left of a period counts towards the next, so the job keeps its beat.</summary>
sealed class JobTimer(float period, float elapsed = 0)
{
    public Action? Work { get; set; }

    public bool IsDue(float delta)
    {
        elapsed += delta;
        if (elapsed <= period)
            return false;
        elapsed -= period;
        return true;
    }
}
