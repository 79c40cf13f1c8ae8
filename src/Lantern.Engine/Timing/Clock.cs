namespace Lantern.Engine.Timing;

/// <summary>
/// The program's times. Game time counts frames and leaves out long stalls; real time runs on with the machine;
/// <see cref="UtcNow"/> is the device clock, which the player can set.
/// </summary>
public sealed class Clock(TimeProvider source)
{
    /// <summary>A stall longer than this is not caught up: the game goes on where it stood.</summary>
    const double LongestFrame = 0.25;

    const double LongestDrift = 4 * 3600;

    readonly long startStamp = source.GetTimestamp();
    double untilFixedStep;
    double frameStart;

    /// <summary>Length of a fixed step in seconds.</summary>
    public float FixedDelta { get; set; } = 0.02f;

    /// <summary>Game seconds that the current frame covers.</summary>
    public float Delta { get; private set; }

    public double GameSeconds { get; private set; }

    /// <summary>Game seconds for what sways and drifts. It begins anew every few hours, as a float moves in jerks after weeks.</summary>
    public float Drift => (float)(GameSeconds % LongestDrift);

    /// <summary>Real seconds since the program started, read now.</summary>
    public double RealSeconds => source.GetElapsedTime(startStamp).TotalSeconds;

    public DateTimeOffset UtcNow => source.GetUtcNow();
    public TimeZoneInfo TimeZone => source.LocalTimeZone;
    public int FrameCount { get; private set; }

    internal void BeginFrame()
    {
        var now = RealSeconds;
        var delta = Math.Min(now - frameStart, LongestFrame);
        frameStart = now;
        GameSeconds += delta;
        untilFixedStep += delta;
        Delta = (float)delta;
        FrameCount++;
    }

    internal bool TakeFixedStep()
    {
        // The tolerance keeps sums such as 0.1 = 5 x 0.02 from coming up one step short.
        if (untilFixedStep + 1e-6 < FixedDelta)
            return false;
        untilFixedStep -= FixedDelta;
        return true;
    }
}
