using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Aliases;

/// <summary>Delays in milliseconds.</summary>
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
            Agenda.GetInstance().Add(Wait.RealSeconds(millisecondsDelay / 1000f), callback);
    }

    /// <summary>Reports the milliseconds passed: 0 at once, then after each step, and the whole time at the end.</summary>
    public void Start(int totalMillisecondsDelay, int onceDelay, Action<int> callback) =>
        Agenda.GetInstance().Run(Report(totalMillisecondsDelay, onceDelay, callback), () => callback(totalMillisecondsDelay));

    /// <summary>Delays that report their progress end with their next step.</summary>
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
