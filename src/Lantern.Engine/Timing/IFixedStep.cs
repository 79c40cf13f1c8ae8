namespace Lantern.Engine.Timing;

/// <summary>A component that works on every fixed step while it is switched on.</summary>
public interface IFixedStep
{
    StepPhase Phase => StepPhase.Follow;

    void FixedStep();
}
