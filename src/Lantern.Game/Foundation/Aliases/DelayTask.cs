using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>Runs callbacks after a delay, in milliseconds of real time.</summary>
public sealed class DelayTask : Singleton<DelayTask>
{
    /// <summary>Whether the delays that report their progress may continue. They all share this field.</summary>
    bool isRunning;

    /// <summary>Runs the callback after the delay. If the delay is below 1, the callback runs at once, inside this call.</summary>
    public void Start(int millisecondsDelay, Action? callback)
    {
        if (millisecondsDelay < 1)
            callback?.Invoke();
        else
            Agenda.GetInstance().Add(Wait.RealSeconds(millisecondsDelay / 1000f), callback);
    }

    /// <summary>
    /// Passes the elapsed milliseconds to the callback: 0 at once, then a value every <paramref name="onceDelay"/> milliseconds, and finally the whole
    /// delay, even if <see cref="Stop"/> has ended it early.
    /// </summary>
    public void Start(int totalMillisecondsDelay, int onceDelay, Action<int> callback) =>
        Agenda.GetInstance().Run(Report(totalMillisecondsDelay, onceDelay, callback), () => callback(totalMillisecondsDelay));

    /// <summary>Ends the delays that report their progress. Each still reports its next value, and then the whole delay.</summary>
    public void Stop() => isRunning = false;

    IEnumerator<Wait> Report(int total, int step, Action<int> callback)
    {
        isRunning = true;
        for (var passed = 0; passed < total; passed += step)
        {
            callback(passed);
            if (!isRunning)
                yield break;
            yield return Wait.RealSeconds(step / 1000f);
        }
    }
}
