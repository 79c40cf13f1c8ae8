namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// Callbacks that run together, the newest first, each at most once in a pass. They may add and remove callbacks meanwhile:
/// one added waits for the next pass, one removed before its turn is skipped. One that fails doesn't stop the others.
/// </summary>
public sealed class CallbackList
{
    readonly List<Action?> callbacks = [];
    bool isRunning;
    bool hasGaps;

    /// <summary>Adds the callback unless an equal one (same operation of the same object) is there.</summary>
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
