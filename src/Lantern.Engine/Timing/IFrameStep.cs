namespace Lantern.Engine.Timing;

/// <summary>Implemented by components that do something on every frame while they are enabled and shown.</summary>
public interface IFrameStep
{
    FramePhase FramePhase => FramePhase.Work;

    void FrameStep();
}
