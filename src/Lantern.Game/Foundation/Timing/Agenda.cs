using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// All that runs later. Views and managers write <see cref="Look.Blocks.Later"/>. Under one key at most one call waits: a
/// newer one takes its place. Once the game ends, or the view that is the key, nothing runs any more.
/// </summary>
public sealed class Agenda : Singleton<Agenda>
{
    readonly Dictionary<object, Routine> waiting = [];

    public bool Has(object key) => waiting.TryGetValue(key, out var routine) && routine.IsRunning;

    public void Cancel(object key)
    {
        if (waiting.Remove(key, out var routine))
            routine.Stop();
    }

    public void Add(Wait wait, Action? call, object? key = null) => Run(Rest(wait), call, key);

    /// <summary>Goes through the steps and then makes the call, which may use the key again.</summary>
    public void Run(IEnumerator<Wait> steps, Action? call, object? key = null)
    {
        if (key is not null)
            Cancel(key);
        var routine = App.Current.Routines.Start(Follow(steps, call, key));
        // Its first part has run by now: it may have ended already, or started the next one under the key.
        if (key is not null && routine.IsRunning && !waiting.TryAdd(key, routine))
            routine.Stop();
    }

    IEnumerator<Wait> Follow(IEnumerator<Wait> steps, Action? call, object? key)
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
            waiting.Remove(key);
        call?.Invoke();
    }

    static IEnumerator<Wait> Rest(Wait wait)
    {
        yield return wait;
    }
}
