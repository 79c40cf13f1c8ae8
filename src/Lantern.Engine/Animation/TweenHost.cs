using Lantern.Engine.Scene;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Animation;

/// <summary>Runs the tweens of one node and finishes them when the node is hidden.</summary>
sealed class TweenHost : Component, IFrameStep
{
    /// <summary>Maximum seconds by which a frame advances a tween, so that a window that takes long to build still shows its opening animation.</summary>
    const float MaxStepSeconds = 0.05f;

    readonly List<Tween> tweens = [];

    public FramePhase FramePhase => FramePhase.Animate;

    /// <summary>Starts a tween. It replaces a running tween with the same key.</summary>
    public void Add(Tween tween)
    {
        var replacedIndex = tweens.Count - 1;
        while (replacedIndex >= 0 && (tween.Key is null || tweens[replacedIndex].Key != tween.Key))
            replacedIndex--;
        if (replacedIndex >= 0)
            tweens[replacedIndex].Stop();
        if (!IsShown)
        {
            tween.Finish();
            return;
        }
        if (replacedIndex >= 0)
            tweens[replacedIndex] = tween;
        else
            tweens.Add(tween);
        tween.Advance(0);
        Enabled = true;
    }

    public void FrameStep()
    {
        var delta = Math.Min(App.Clock.Delta, MaxStepSeconds);
        var count = tweens.Count;
        for (var i = 0; i < count && i < tweens.Count; i++)
            Run(tweens[i], delta);
        tweens.RemoveAll(static tween => !tween.IsRunning);
        Enabled = tweens.Count > 0;
    }

    protected override void OnDisable()
    {
        for (var i = 0; i < tweens.Count; i++)
            Run(tweens[i], float.PositiveInfinity);
        tweens.Clear();
    }

    void Run(Tween tween, float delta)
    {
        try
        {
            tween.Advance(delta);
        }
        catch (Exception error)
        {
            tween.Stop();
            App.Report(error);
        }
    }
}
