/*
 * Divides the first delay of each timer by 1000, at creation and in Change, so code that waits on
 * this provider wakes early; periods and clock readings stay unscaled.
 */
namespace Lantern.Tests.LocalServer;

/// <summary>Whoever waits gets there a thousand times sooner.</summary>
sealed class HastyTime : TimeProvider
{
    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        new Timer(System.CreateTimer(callback, state, dueTime / 1000, period));

    sealed class Timer(ITimer timer) : ITimer
    {
        public bool Change(TimeSpan dueTime, TimeSpan period) => timer.Change(dueTime / 1000, period);

        public void Dispose() => timer.Dispose();

        public ValueTask DisposeAsync() => timer.DisposeAsync();
    }
}
