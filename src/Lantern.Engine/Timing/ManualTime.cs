namespace Lantern.Engine.Timing;

/// <summary>A clock that only moves when told to, for tests and pictures.</summary>
public sealed class ManualTime : TimeProvider
{
    long ticks;

    /// <summary>The device clock can be set without any time passing.</summary>
    public DateTimeOffset Now { get; set; } = new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long GetTimestamp() => ticks;

    public override DateTimeOffset GetUtcNow() => Now;

    public void Advance(TimeSpan time)
    {
        ticks += time.Ticks;
        Now += time;
    }
}
