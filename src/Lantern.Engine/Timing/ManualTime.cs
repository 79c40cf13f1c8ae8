namespace Lantern.Engine.Timing;

/// <summary>A time source that only advances when <see cref="Advance"/> is called, for tests and screenshots.</summary>
public sealed class ManualTime : TimeProvider
{
    readonly List<Timer> timers = [];
    long ticks;

    /// <summary>The device clock. It can be set without any time passing for timers.</summary>
    public DateTimeOffset Now { get; set; } = new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero);

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override TimeZoneInfo LocalTimeZone => Zone;

    public override long GetTimestamp() => ticks;

    public override DateTimeOffset GetUtcNow() => Now;

    /// <summary>Advances the time and runs each timer that is due once, even if several of its periods have passed.</summary>
    public void Advance(TimeSpan time)
    {
        ticks += time.Ticks;
        Now += time;
        if (timers.Count > 0)
            RunTimers();
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        lock (timers)
            timers.Add(timer);
        return timer;
    }

    void RunTimers()
    {
        List<Timer> due;
        lock (timers)
            due = timers.FindAll(timer => timer.IsDue(ticks));
        due.ForEach(static timer => timer.Run());
    }

    sealed class Timer(ManualTime time, Action callback) : ITimer
    {
        long dueAt;
        TimeSpan period;

        public bool IsDue(long now) => now >= dueAt;

        public void Run()
        {
            Change(period, period);
            callback();
        }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            this.period = period;
            dueAt = dueTime == Timeout.InfiniteTimeSpan ? long.MaxValue : time.ticks + dueTime.Ticks;
            return true;
        }

        public void Dispose()
        {
            lock (time.timers)
                time.timers.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
