namespace Lantern.Engine.Timing;

/// <summary>What a timed routine yields: how long it rests.</summary>
public readonly struct Wait
{
    internal readonly Kind Until;
    internal readonly double Amount;

    Wait(Kind until, double amount = 0)
    {
        Until = until;
        Amount = amount;
    }

    internal enum Kind
    {
        Frame,
        EndOfFrame,
        GameTime,
        RealTime,
    }

    /// <summary>Until the next frame.</summary>
    public static Wait Frame => new(Kind.Frame);

    /// <summary>Until this frame has been drawn.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    /// <summary>Until the first frame at which so many seconds of game time have passed.</summary>
    public static Wait Seconds(float seconds) => new(Kind.GameTime, seconds);

    /// <summary>Until the first frame at which so many real seconds have passed.</summary>
    public static Wait RealSeconds(float seconds) => new(Kind.RealTime, seconds);
}
