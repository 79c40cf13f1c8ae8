namespace Lantern.Engine.Timing;

/// <summary>The order of work within one frame, after the timed routines and before layout and drawing.</summary>
public enum FramePhase
{
    Work,
    Animate,
}
