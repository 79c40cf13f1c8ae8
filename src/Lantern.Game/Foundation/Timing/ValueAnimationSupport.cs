using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Timing;

/// <summary>Delayed calls, and values that change in steps from a start to an end. Only one of them runs per tag; a newer one replaces it.</summary>
public sealed class ValueAnimationSupport : SceneSingleton<ValueAnimationSupport>
{
    const float FrameTime = 1 / 60f;
    const float ShortStep = 0.01f;

    static Agenda Agenda => Agenda.GetInstance();

    /// <summary>Runs the callback after <paramref name="during"/> seconds of real time.</summary>
    public void DelayCall(float during, Action? callback, string? animationTag = null) => Agenda.Add(Wait.RealSeconds(during), callback, animationTag);

    /// <summary>Like <see cref="DelayCall"/>, but in game time unless <paramref name="isRealTime"/> is set.</summary>
    public void WaitExecute(float during, Action? callback, string animationTag, bool isRealTime = false) =>
        Agenda.Add(WaitFor(during, isRealTime), callback, animationTag);

    /// <summary>Runs the callback after the given number of frame ends, counting that of the current frame.</summary>
    public void RunNextFrame(Action? callback, int frameCount = 1) => Agenda.Run(Enumerable.Repeat(Wait.EndOfFrame, frameCount).GetEnumerator(), callback);

    /// <summary>
    /// Changes a value evenly over <paramref name="during"/> seconds. Passes the start value to the callback at once, then a value after every
    /// <paramref name="realtimeStep"/> seconds, and finally the exact end value.
    /// </summary>
    public void Value2Value(float startValue, float endValue, float realtimeStep, float during, Action<float>? callback, string? animationTag = null) =>
        Run(startValue, endValue, realtimeStep, during, (value, _) => callback?.Invoke(value), animationTag);

    /// <summary>Like <see cref="Value2Value"/>, in steps of 1/60 s. Starts at once: there is no queue.</summary>
    public void InValue2ValueQueue(float startValue, float endValue, float during, Action<float>? callback) =>
        Value2Value(startValue, endValue, FrameTime, during, callback);

    public void InValue2ValueQueue(float startValue, float endValue, float during, Action<float, float>? callback) =>
        IntermissionCallBack(startValue, endValue, during, callback);

    /// <summary>Passes the value and its increase per step to the callback. The increase is 0 at the end.</summary>
    public void IntermissionCallBack(float startValue, float endValue, float during, Action<float, float>? callback) =>
        Run(startValue, endValue, ShortStep, during, callback);

    /// <summary>
    /// Starts a timer of <paramref name="during"/> seconds. It passes the seconds left to <paramref name="onUpdate"/>, at once and then after every
    /// <paramref name="delay"/> seconds, and calls <paramref name="onComplete"/> at the end.
    /// </summary>
    public MyTimer CreateTimer(float during, Action onComplete, Action<float> onUpdate, float delay, bool isRealTime = false)
    {
        var timer = new MyTimer();
        Agenda.Run(CountDown(timer, during, onUpdate, WaitFor(delay, isRealTime), delay), () =>
        {
            if (timer.isRunning)
                onComplete();
        });
        return timer;
    }

    public void StopExecute(string animationTag) => Agenda.Cancel(animationTag);

    static void Run(float start, float end, float step, float during, Action<float, float>? callback, string? tag = null) =>
        Agenda.Run(Tween(start, end, step, during, callback), () => callback?.Invoke(end, 0), tag);

    /// <summary>Counts steps instead of measuring time: slow frames make the animation longer, but not coarser.</summary>
    static IEnumerator<Wait> Tween(float start, float end, float step, float during, Action<float, float>? callback)
    {
        for (var elapsed = 0f; elapsed < during; elapsed += step)
        {
            callback?.Invoke(start + (end - start) * elapsed / during, (end - start) * step / during);
            yield return Wait.RealSeconds(step);
        }
    }

    static IEnumerator<Wait> CountDown(MyTimer timer, float secondsLeft, Action<float> onUpdate, Wait wait, float delay)
    {
        for (; timer.isRunning && secondsLeft > 0; secondsLeft -= delay)
        {
            onUpdate(secondsLeft);
            yield return wait;
        }
    }

    static Wait WaitFor(float seconds, bool isRealTime) => isRealTime ? Wait.RealSeconds(seconds) : Wait.Seconds(seconds);
}
