namespace Lantern.Engine.Timing;

/// <summary>
/// The program's clocks. Game time advances frame by frame and skips long stalls; real time runs continuously; <see cref="UtcNow"/> is the
/// device clock, which the player can change.
/// </summary>
public sealed class Clock(TimeProvider source)
{
    /// <summary>Maximum seconds by which a frame advances game time. The rest of a longer stall is skipped.</summary>
    const double MaxFrameSeconds = 0.25;

    /// <summary>Period after which the time of swaying, drifting and breathing restarts at 0. Within days, a float would become too coarse for it.</summary>
    public const int CycleSeconds = 4 * 3600;

    readonly long startStamp = source.GetTimestamp();
    double unsimulatedSeconds;
    double frameStart;

    /// <summary>Length of a fixed step in seconds.</summary>
    public float FixedDelta { get; set; } = 0.02f;

    /// <summary>Length of the current frame in game seconds.</summary>
    public float Delta { get; private set; }

    public double GameSeconds { get; private set; }

    /// <summary>Game seconds for swaying and drifting movements. Restarts at 0 every <see cref="CycleSeconds"/>.</summary>
    public float CyclicSeconds => (float)(GameSeconds % CycleSeconds);

    /// <summary>Real seconds since the program started, read at the time of the call.</summary>
    public double RealSeconds => source.GetElapsedTime(startStamp).TotalSeconds;

    public DateTimeOffset UtcNow => source.GetUtcNow();
    public TimeZoneInfo TimeZone => source.LocalTimeZone;
    public int FrameCount { get; private set; }

    internal void BeginFrame()
    {
        var now = RealSeconds;
        var delta = Math.Min(now - frameStart, MaxFrameSeconds);
        frameStart = now;
        GameSeconds += delta;
        unsimulatedSeconds += delta;
        Delta = (float)delta;
        FrameCount++;
    }

    /// <summary>Returns whether a fixed step is due, and subtracts it from the time that is still to be simulated.</summary>
    internal bool TakeFixedStep()
    {
        // Without the tolerance, rounding errors could cost a step: 0.1 s must contain 5 steps of 0.02 s.
        if (unsimulatedSeconds + 1e-6 < FixedDelta)
            return false;
        unsimulatedSeconds -= FixedDelta;
        return true;
    }
}
