using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>
/// Runs a callback after a pause. A newer one of the same caller takes the place of the one that waits. The caller is known
/// by the object whose operation is to run: a lambda that holds on to local variables is a new caller each time.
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
