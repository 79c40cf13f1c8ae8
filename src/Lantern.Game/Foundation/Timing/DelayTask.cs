using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Timing;

/// <summary>Runs a callback some milliseconds later, whatever the screen shows then, unless the game is ending.</summary>
public sealed class DelayTask : Singleton<DelayTask>
{
    /// <summary>Shared by all delays that report their progress.</summary>
    bool isRunning;

    /// <summary>Without a delay the callback runs at once, inside this call.</summary>
    public void Start(int millisecondsDelay, Action? callback)
    {
        if (millisecondsDelay < 1)
            callback?.Invoke();
        else
            App.Current.Routines.Start(RunLater(millisecondsDelay, callback));
    }

    /// <summary>Reports the milliseconds passed: 0 at once, then after each step, and the whole time at the end.</summary>
    public void Start(int totalMillisecondsDelay, int onceDelay, Action<int> callback) =>
        App.Current.Routines.Start(Report(totalMillisecondsDelay, onceDelay, callback));

    /// <summary>Delays that report their progress end with their next step.</summary>
    public void Stop() => isRunning = false;

    static IEnumerator<Wait> RunLater(int milliseconds, Action? callback)
    {
        yield return Wait.RealSeconds(milliseconds / 1000f);
        if (!App.Current.IsQuitting)
            callback?.Invoke();
    }

    IEnumerator<Wait> Report(int total, int step, Action<int> callback)
    {
        isRunning = true;
        callback(0);
        for (var passed = step; isRunning; passed += step)
        {
            yield return Wait.RealSeconds(step / 1000f);
            if (App.Current.IsQuitting)
                yield break;
            if (passed >= total)
                break;
            callback(passed);
        }
        callback(total);
    }
}
