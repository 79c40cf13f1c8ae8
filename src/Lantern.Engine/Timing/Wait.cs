namespace Lantern.Engine.Timing;

/// <summary>Yielded by a routine to say how long it pauses.</summary>
public readonly struct Wait
{
    internal readonly Kind WaitKind;
    internal readonly double Duration;

    Wait(Kind kind, double duration = 0)
    {
        WaitKind = kind;
        Duration = duration;
    }

    internal enum Kind
    {
        Frame,
        EndOfFrame,
        GameTime,
        RealTime,
    }

    /// <summary>Waits until the next frame.</summary>
    public static Wait Frame => new(Kind.Frame);

    /// <summary>Waits until the current frame has been drawn.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Waits until the first frame after this many seconds of game time.</summary>
    public static Wait Seconds(float seconds) => new(Kind.GameTime, seconds);

    /// <summary>Waits until the first frame after this many real seconds.</summary>
    public static Wait RealSeconds(float seconds) => new(Kind.RealTime, seconds);
}
