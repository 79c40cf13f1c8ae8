using Lantern.Engine.Scene;

namespace Lantern.Engine.Timing;

/// <summary>A running timed routine. It ends by itself, when stopped, or when its host leaves the scene or is hidden.</summary>
public sealed class Routine
{
    internal readonly IEnumerator<Wait> Steps;
    internal readonly Component? Host;
    internal Wait.Kind Until;
    internal double Due;

    internal Routine(IEnumerator<Wait> steps, Component? host)
    {
        Steps = steps;
        Host = host;
    }

    public bool IsRunning { get; internal set; } = true;

    public void Stop() => IsRunning = false;
}
