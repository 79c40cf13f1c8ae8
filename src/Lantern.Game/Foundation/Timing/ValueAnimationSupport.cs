using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Timing;

/// <summary>Delayed calls, and values that run from a start to an end. Under one tag at most one of them runs; a newer one takes its place.</summary>
public sealed class ValueAnimationSupport : SceneSingleton<ValueAnimationSupport>
{
    const float FrameTime = 1 / 60f;
    const float ShortStep = 0.01f;

    static Agenda Agenda => Agenda.GetInstance();

    /// <summary>Runs the callback after so many seconds of real time.</summary>
    public void DelayCall(float during, Action? callback, string? animationTag = null) => Agenda.Add(Wait.RealSeconds(during), callback, animationTag);

    /// <summary>As <see cref="DelayCall"/>, but in game time unless told otherwise.</summary>
    public void WaitExecute(float during, Action? callback, string animationTag, bool isRealTime = false) =>
        Agenda.Add(InTime(during, isRealTime), callback, animationTag);

    /// <summary>Runs the callback after so many ends of frame.</summary>
    public void RunNextFrame(Action? callback, int frameCount = 1) => Agenda.Run(Enumerable.Repeat(Wait.EndOfFrame, frameCount).GetEnumerator(), callback);

    /// <summary>Hands over the start value at once, then the value after each step of real time, and exactly the end value last.</summary>
    public void Value2Value(float startValue, float endValue, float realtimeStep, float during, Action<float>? callback, string? animationTag = null) =>
        Run(startValue, endValue, realtimeStep, during, (value, _) => callback?.Invoke(value), animationTag);

    public void InValue2ValueQueue(float startValue, float endValue, float during, Action<float>? callback) =>
        Value2Value(startValue, endValue, FrameTime, during, callback);

    public void InValue2ValueQueue(float startValue, float endValue, float during, Action<float, float>? callback) =>
        IntermissionCallBack(startValue, endValue, during, callback);

    /// <summary>Hands over the value and what it gains in each short step; at the end it gains nothing.</summary>
    public void IntermissionCallBack(float startValue, float endValue, float during, Action<float, float>? callback) =>
        Run(startValue, endValue, ShortStep, during, callback);

    /// <summary>Reports the seconds left, at once and after each delay, until none are left.</summary>
    public MyTimer CreateTimer(float during, Action onComplete, Action<float> onUpdate, float delay, bool isRealTime = false)
    {
        var timer = new MyTimer();
        Agenda.Run(CountDown(timer, during, onUpdate, InTime(delay, isRealTime), delay), () =>
        {
            if (timer.isRunning)
                onComplete();
        });
        return timer;
    }

    public void StopExecute(string animationTag) => Agenda.Cancel(animationTag);

    static void Run(float start, float end, float step, float during, Action<float, float>? callback, string? tag = null) =>
        Agenda.Run(Tween(start, end, step, during, callback), () => callback?.Invoke(end, 0), tag);

    /// <summary>Steps are counted, not measured, so a slow frame makes the way longer, not coarser.</summary>
    static IEnumerator<Wait> Tween(float start, float end, float step, float during, Action<float, float>? callback)
    {
        for (var elapsed = 0f; elapsed < during; elapsed += step)
        {
            callback?.Invoke(start + (end - start) * elapsed / during, (end - start) * step / during);
            yield return Wait.RealSeconds(step);
        }
    }

    static IEnumerator<Wait> CountDown(MyTimer timer, float left, Action<float> onUpdate, Wait wait, float delay)
    {
        for (; timer.isRunning && left > 0; left -= delay)
        {
            onUpdate(left);
            yield return wait;
        }
    }

    static Wait InTime(float seconds, bool isRealTime) => isRealTime ? Wait.RealSeconds(seconds) : Wait.Seconds(seconds);
}
