namespace Lantern.Engine.Animation;

/// <summary>How the speed of a change varies over its duration.</summary>
public enum Ease
{
    Linear,

    /// <summary>Starts slowly.</summary>
    In,

    /// <summary>Ends slowly.</summary>
    Out,

    /// <summary>Starts and ends slowly.</summary>
    InOut,

    /// <summary>Overshoots the target a little and comes back.</summary>
    Overshoot,

    /// <summary>Keeps the start value until the end, then jumps to the target.</summary>
    Hold,
}
