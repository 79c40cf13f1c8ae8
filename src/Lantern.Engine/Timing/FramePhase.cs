namespace Lantern.Engine.Timing;

/// <summary>The phases of the frame steps, in order. They run after the routines and before layout and drawing.</summary>
public enum FramePhase
{
    Work,
    Animate,
}
