using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// Runs delayed calls. Views and managers use <see cref="Look.Blocks.Later"/>. Only one call waits per key; a newer one replaces it. A call is cancelled when
/// the program ends or the component used as its key is destroyed.
/// </summary>
public sealed class Agenda : Singleton<Agenda>
{
    readonly Dictionary<object, Routine> routines = [];

    public bool Has(object key) => routines.TryGetValue(key, out var routine) && routine.IsRunning;

    public void Cancel(object key)
    {
        if (routines.Remove(key, out var routine))
            routine.Stop();
    }

    public void Add(Wait wait, Action? call, object? key = null) => Run(SingleStep(wait), call, key);

    /// <summary>Runs the steps and then the call, which may use the same key again.</summary>
    public void Run(IEnumerator<Wait> steps, Action? call, object? key = null)
    {
        if (key is not null)
            Cancel(key);
        var routine = App.Current.Routines.Start(RunSteps(steps, call, key));
        // The first step has already run. It may have ended the routine, or started another one under the same key.
        if (key is not null && routine.IsRunning && !routines.TryAdd(key, routine))
            routine.Stop();
    }

    IEnumerator<Wait> RunSteps(IEnumerator<Wait> steps, Action? call, object? key)
    {
        while (steps.MoveNext())
        {
            yield return steps.Current;
            if (App.Current.IsQuitting || key is Component { IsDestroyed: true })
            {
                call = null;
                break;
            }
        }
        if (key is not null)
            routines.Remove(key);
        call?.Invoke();
    }

    static IEnumerator<Wait> SingleStep(Wait wait)
    {
        yield return wait;
    }
}
