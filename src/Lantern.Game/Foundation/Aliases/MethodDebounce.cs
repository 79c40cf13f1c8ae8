using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>
/// Runs a callback after a delay in seconds. A newer callback of the same target object replaces the one that still waits. A lambda that captures local
/// variables has a new target each time, so it replaces nothing.
/// </summary>
public sealed class MethodDebounce : Singleton<MethodDebounce>
{
    readonly HashSet<object> callers = [];

    public void Debounce(Action action, float delay) => Start(action, action, delay);

    public void Debounce<T>(Action<T> action, T param, float delay) => Start(action, () => action(param), delay);

    public void CancelDebounce()
    {
        foreach (var caller in callers)
            Agenda.GetInstance().Cancel(caller);
        callers.Clear();
    }

    void Start(Delegate operation, Action action, float delay)
    {
        var caller = (nameof(MethodDebounce), operation.Target ?? operation.Method);
        callers.Add(caller);
        Agenda.GetInstance().Add(Wait.Seconds(delay), () =>
        {
            callers.Remove(caller);
            action();
        }, caller);
    }
}
