namespace Lantern.Bench;

/// <summary>A clock that advances by one fixed step between two frames.</summary>
sealed class StepTime : TimeProvider
{
    long ticks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => ticks;

    public void Advance() => ticks += TimeSpan.TicksPerMillisecond * 20;
}
