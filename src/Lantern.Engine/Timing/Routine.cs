using Lantern.Engine.Scene;

namespace Lantern.Engine.Timing;

/// <summary>A routine that was started. It ends by itself, when it is stopped, or when the component that started it is hidden or leaves the scene.</summary>
public sealed class Routine
{
    internal readonly IEnumerator<Wait> Steps;
    internal readonly Component? Host;
    internal Wait.Kind WaitKind;
    internal double DueSeconds;

    internal Routine(IEnumerator<Wait> steps, Component? host)
    {
        Steps = steps;
        Host = host;
    }

    public bool IsRunning { get; internal set; } = true;

    public void Stop() => IsRunning = false;
}
