using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// Runs a callback after a pause. A newer one of the same caller takes the place of the one that waits. The caller is known
/// by the object whose operation is to run: a lambda that holds on to local variables is a new caller each time.
/// </summary>
public sealed class MethodDebounce : Singleton<MethodDebounce>
{
    readonly Dictionary<object, Routine> waiting = [];

    public void Debounce(Action action, float delay) => Start(action, action, delay);

    public void Debounce<T>(Action<T> action, T param, float delay) => Start(action, () => action(param), delay);

    public void CancelDebounce()
    {
        foreach (var routine in waiting.Values)
            routine.Stop();
        waiting.Clear();
    }

    void Start(Delegate operation, Action action, float delay)
    {
        var caller = operation.Target ?? operation.Method;
        if (waiting.Remove(caller, out var older))
            older.Stop();
        waiting[caller] = GameManager.GetInstance().StartRoutine(RunLater(caller, action, delay));
    }

    IEnumerator<Wait> RunLater(object caller, Action action, float delay)
    {
        yield return Wait.Seconds(delay);
        waiting.Remove(caller);
        action();
    }
}
