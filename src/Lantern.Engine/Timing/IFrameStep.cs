namespace Lantern.Engine.Timing;

/// <summary>A component that works on every frame while it is switched on.</summary>
public interface IFrameStep
{
    FramePhase FramePhase => FramePhase.Work;

    void FrameStep();
}
