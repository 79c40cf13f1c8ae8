namespace Lantern.Engine.Animation;

/// <summary>How a change spreads over its time.</summary>
public enum Ease
{
    Linear,

    /// <summary>Starts slowly.</summary>
    In,

    /// <summary>Ends slowly.</summary>
    Out,

    /// <summary>Starts and ends slowly.</summary>
    InOut,

    /// <summary>Goes a little too far and comes back.</summary>
    Settle,

    /// <summary>Keeps the old value until the end.</summary>
    Hold,
}
