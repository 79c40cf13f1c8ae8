namespace Lantern.Bench;

/// <summary>One fixed step passes between two frames.</summary>
sealed class StepTime : TimeProvider
{
    long ticks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => ticks;

    public void Advance() => ticks += TimeSpan.TicksPerMillisecond * 20;
}
