using Lantern.Engine.Scene;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Animation;

/// <summary>Plays clips on its node, one at a time. When a clip ends or the node is hidden, all animated parts return to their rest pose.</summary>
public sealed class ClipPlayer : Component, IFrameStep
{
    readonly List<Node?> parts = [];
    AnimationClip? clip;
    float time;
    int nextCallback;

    /// <summary>Increases whenever a clip stops, so that FrameStep notices if a callback has started another clip or stopped this one.</summary>
    int stopCount;

    public FramePhase FramePhase => FramePhase.Animate;

    /// <summary>Stops the current clip, if there is one, and starts another, <paramref name="start"/> seconds after its beginning.</summary>
    public void Play(AnimationClip next, float start = 0)
    {
        Stop();
        (clip, time) = (next, start);
        foreach (var track in next.Tracks)
            parts.Add(Node.Find(track.Part));
        Show(next);
    }

    /// <summary>Advances the clip. Callbacks whose time has come run in order, until one of them stops the clip or starts another.</summary>
    public void FrameStep()
    {
        if (clip is not { } current)
            return;
        time += App.Clock.Delta;
        var stopCountBefore = stopCount;
        while (nextCallback < current.Callbacks.Count && current.Callbacks[nextCallback].Time <= time)
        {
            Run(current.Callbacks[nextCallback++]);
            if (stopCount != stopCountBefore)
                return;
        }
        if (time < current.Length)
            Show(current);
        else
            Stop();
    }

    protected override void OnDisable() => Stop();

    void Stop()
    {
        foreach (var part in parts)
            if (part is not null)
                part.Pose = Pose.Rest;
        parts.Clear();
        stopCount++;
        (clip, time, nextCallback) = (null, 0, 0);
    }

    /// <summary>Runs a callback and reports its exception, so that the clip goes on and its later callbacks still run.</summary>
    void Run(in AnimationClip.Callback callback)
    {
        try
        {
            callback.Run(Node);
        }
        catch (Exception error)
        {
            App.Report(error);
        }
    }

    void Show(AnimationClip current)
    {
        for (var i = 0; i < parts.Count; i++)
            if (parts[i] is { } part)
                part.Pose = current.Tracks[i].At(time);
    }
}
