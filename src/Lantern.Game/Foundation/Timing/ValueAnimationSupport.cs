using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// Hosts timed routines for everyone: delayed calls, and values that run from a start to an end. Under one tag at most one
/// of them runs; a newer one takes its place.
/// </summary>
public sealed class ValueAnimationSupport : SceneSingleton<ValueAnimationSupport>
{
    const float FrameTime = 1 / 60f;
    const float ShortStep = 0.01f;

    readonly Dictionary<string, Routine> tagged = [];

    /// <summary>Runs the callback after so many seconds of real time.</summary>
    public void DelayCall(float during, Action? callback) => StartRoutine(Delay(Wait.RealSeconds(during), callback));

    public void DelayCall(float during, Action? callback, string animationTag) =>
        Start(Delay(Wait.RealSeconds(during), callback, animationTag), animationTag);

    /// <summary>As <see cref="DelayCall(float, Action?, string)"/>, but in game time unless told otherwise.</summary>
    public void WaitExecute(float during, Action? callback, string animationTag, bool isRealTime = false) =>
        Start(Delay(InTime(during, isRealTime), callback, animationTag), animationTag);

    /// <summary>Runs the callback after so many ends of frame.</summary>
    public void RunNextFrame(Action? callback, int frameCount = 1) => StartRoutine(WaitFrames(callback, frameCount));

    /// <summary>Hands over the start value at once, then the value after each step of real time, and exactly the end value last.</summary>
    public void Value2Value(float startValue, float endValue, float realtimeStep, float during, Action<float>? callback) =>
        StartRoutine(Tween(startValue, endValue, realtimeStep, during, (value, _) => callback?.Invoke(value)));

    public void Value2Value(float startValue, float endValue, float realtimeStep, float during, Action<float>? callback, string animationTag) =>
        Start(Tween(startValue, endValue, realtimeStep, during, (value, _) => callback?.Invoke(value), animationTag), animationTag);

    public void InValue2ValueQueue(float startValue, float endValue, float during, Action<float>? callback) =>
        Value2Value(startValue, endValue, FrameTime, during, callback);

    public void InValue2ValueQueue(float startValue, float endValue, float during, Action<float, float>? callback) =>
        IntermissionCallBack(startValue, endValue, during, callback);

    /// <summary>Hands over the value and what it gains in each short step; at the end it gains nothing.</summary>
    public void IntermissionCallBack(float startValue, float endValue, float during, Action<float, float>? callback) =>
        StartRoutine(Tween(startValue, endValue, ShortStep, during, callback));

    /// <summary>Reports the seconds left, at once and after each delay, until none are left.</summary>
    public MyTimer CreateTimer(float during, Action onComplete, Action<float> onUpdate, float delay, bool isRealTime = false)
    {
        var timer = new MyTimer();
        StartRoutine(CountDown(timer, during, onComplete, onUpdate, InTime(delay, isRealTime), delay));
        return timer;
    }

    public void StopExecute(string animationTag)
    {
        if (tagged.Remove(animationTag, out var routine))
            routine.Stop();
    }

    void Start(IEnumerator<Wait> steps, string tag)
    {
        StopExecute(tag);
        var routine = StartRoutine(steps);
        // Its first part has run by now: it may have ended already, or started the next one under the tag.
        if (routine.IsRunning && !tagged.TryAdd(tag, routine))
            routine.Stop();
    }

    /// <summary>A routine frees its tag before its last callback, which may use the tag again.</summary>
    void Free(string? tag)
    {
        if (tag is not null)
            tagged.Remove(tag);
    }

    IEnumerator<Wait> Delay(Wait wait, Action? callback, string? tag = null)
    {
        yield return wait;
        Free(tag);
        callback?.Invoke();
    }

    static IEnumerator<Wait> WaitFrames(Action? callback, int frameCount)
    {
        for (var frame = 0; frame < frameCount; frame++)
            yield return Wait.EndOfFrame;
        callback?.Invoke();
    }

    /// <summary>Steps are counted, not measured, so a slow frame makes the way longer, not coarser.</summary>
    IEnumerator<Wait> Tween(float start, float end, float step, float during, Action<float, float>? callback, string? tag = null)
    {
        for (var elapsed = 0f; elapsed < during; elapsed += step)
        {
            callback?.Invoke(start + (end - start) * elapsed / during, (end - start) * step / during);
            yield return Wait.RealSeconds(step);
        }
        Free(tag);
        callback?.Invoke(end, 0);
    }

    static IEnumerator<Wait> CountDown(MyTimer timer, float left, Action onComplete, Action<float> onUpdate, Wait wait, float delay)
    {
        for (; timer.isRunning && left > 0; left -= delay)
        {
            onUpdate(left);
            yield return wait;
        }
        if (timer.isRunning)
            onComplete();
    }

    static Wait InTime(float seconds, bool isRealTime) => isRealTime ? Wait.RealSeconds(seconds) : Wait.Seconds(seconds);
}
