using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Timing;

/// <summary>Gathers requests for the same refresh: while one waits under its key, further ones are dropped.</summary>
public sealed class FastRefreshUtils : Singleton<FastRefreshUtils>
{
    readonly HashSet<string> waiting = [];

    public void Refresh(string keyName, long delayTime, Action? callback)
    {
        if (waiting.Add(keyName))
            App.Current.Routines.Start(RunLater(keyName, delayTime, callback));
    }

    /// <summary>The key is free before the callback runs, so that the callback may ask for the next refresh.</summary>
    IEnumerator<Wait> RunLater(string keyName, long milliseconds, Action? callback)
    {
        yield return Wait.RealSeconds(milliseconds / 1000f);
        waiting.Remove(keyName);
        callback?.Invoke();
    }
}
