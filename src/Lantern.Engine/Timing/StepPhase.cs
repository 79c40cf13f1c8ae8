namespace Lantern.Engine.Timing;

/// <summary>The phases of a fixed step, in order.</summary>
public enum StepPhase
{
    /// <summary>Server messages, fights and the game's timers.</summary>
    Simulation,

    /// <summary>All other components, such as views that display what the first phase has changed.</summary>
    Default,
}
