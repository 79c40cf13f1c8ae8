using Lantern.Engine.Scene;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Animation;

/// <summary>Plays clips on its object, one at a time. When one has ended, or the object is hidden, all that it moved is at rest again.</summary>
public sealed class ClipPlayer : Component, IFrameStep
{
    readonly List<Node?> parts = [];
    AnimationClip? clip;
    float time;
    int nextCall;

    /// <summary>Tells one playing from the next: a call may start another clip, or end this one.</summary>
    int playing;

    public FramePhase FramePhase => FramePhase.Animate;

    /// <summary>Takes the place of the one that plays.</summary>
    public void Play(AnimationClip next)
    {
        Stop();
        clip = next;
        foreach (var track in next.Tracks)
            parts.Add(Node.Find(track.Part));
        Show(next);
    }

    /// <summary>Calls come at their moments in order, also when one frame passes several of them, and each once.</summary>
    public void FrameStep()
    {
        if (clip is not { } current)
            return;
        time += App.Clock.Delta;
        var started = playing;
        while (nextCall < current.Calls.Count && current.Calls[nextCall].Time <= time)
        {
            Run(current.Calls[nextCall++]);
            if (playing != started)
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
        playing++;
        (clip, time, nextCall) = (null, 0, 0);
    }

    /// <summary>A call that fails must not cost those after it: somebody waits for the clip's end.</summary>
    void Run(in AnimationClip.Call call)
    {
        try
        {
            call.Run(Node);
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
