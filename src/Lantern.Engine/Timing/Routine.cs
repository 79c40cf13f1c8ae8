using Lantern.Engine.Scene;

namespace Lantern.Engine.Timing;

/// <summary>A routine that was started. It ends by itself, when it is stopped, or when the component that started it is hidden or leaves the scene.</summary>
public sealed class Routine
{
    internal readonly IEnumerator<Wait> Steps;
    internal readonly Component? Owner;
    internal Wait.Kind WaitKind;
    internal double DueAt;

    internal Routine(IEnumerator<Wait> steps, Component? owner)
    {
        Steps = steps;
        Owner = owner;
    }

    public bool IsRunning { get; internal set; } = true;

    public void Stop() => IsRunning = false;
}
