namespace Lantern.Engine.Timing;

/// <summary>Implemented by components that do something on every fixed step while they are enabled and shown.</summary>
public interface IFixedStep
{
    StepPhase Phase => StepPhase.Default;

    void FixedStep();
}
