using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>
/// Runs a callback after a delay in seconds. A newer callback replaces the one that still waits if both are methods of the same object. A lambda that
/// captures local variables belongs to a new object each time, so it replaces nothing.
/// </summary>
public sealed class MethodDebounce : Singleton<MethodDebounce>
{
    readonly HashSet<object> keys = [];

    public void Debounce(Action action, float delay) => Start(action, action, delay);

    public void Debounce<T>(Action<T> action, T param, float delay) => Start(action, () => action(param), delay);

    public void CancelDebounce()
    {
        foreach (var key in keys)
            Agenda.GetInstance().Cancel(key);
        keys.Clear();
    }

    void Start(Delegate operation, Action action, float delay)
    {
        var key = (nameof(MethodDebounce), operation.Target ?? operation.Method);
        keys.Add(key);
        Agenda.GetInstance().Add(Wait.Seconds(delay), () =>
        {
            keys.Remove(key);
            action();
        }, key);
    }
}
