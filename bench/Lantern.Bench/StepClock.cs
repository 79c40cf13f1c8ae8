namespace Lantern.Bench;

/// <summary>A clock that only advances when told to, by one fixed step of 20 ms.</summary>
sealed class StepClock : TimeProvider
{
    long ticks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => ticks;

    public void Advance() => ticks += TimeSpan.TicksPerMillisecond * 20;
}
