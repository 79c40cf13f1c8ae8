namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// Callbacks that run together, the newest first. They may add and remove callbacks while they run: an added one runs from the next pass on, a removed
/// one is skipped. An exception in one callback doesn't stop the other callbacks.
/// </summary>
public sealed class CallbackList
{
    readonly List<Action?> callbacks = [];
    bool isRunning;
    bool hasGaps;

    /// <summary>Adds the callback, unless one with the same method and target is in the list.</summary>
    public void Add(Action callback)
    {
        if (!callbacks.Contains(callback))
            callbacks.Add(callback);
    }

    public void Remove(Action callback)
    {
        var index = callbacks.IndexOf(callback);
        if (index < 0)
            return;
        if (isRunning)
        {
            callbacks[index] = null;
            hasGaps = true;
        }
        else
            callbacks.RemoveAt(index);
    }

    public void Run(App app)
    {
        isRunning = true;
        for (var i = callbacks.Count - 1; i >= 0; i--)
            app.Notify(callbacks[i]);
        isRunning = false;
        if (!hasGaps)
            return;
        callbacks.RemoveAll(static callback => callback is null);
        hasGaps = false;
    }
}
