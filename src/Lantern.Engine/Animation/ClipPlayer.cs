using Lantern.Engine.Scene;

namespace Lantern.Engine.Animation;

/// <summary>One clip on its way.</summary>
sealed class ClipPlayer
{
    readonly List<Node?> parts = [];
    Node node = null!;
    float time;
    int nextCall;

    /// <summary>Tells one playing from the next: a call may start another clip, or end this one.</summary>
    int playing;

    public AnimationClip? Clip { get; private set; }
    public bool IsOver => Clip is null || !Clip.Loops && time >= Clip.Length;

    public void Start(Node on, AnimationClip clip)
    {
        Stop();
        node = on;
        Clip = clip;
        foreach (var track in clip.Tracks)
            parts.Add(track.Part == "" ? node : node.Find(track.Part));
        Show();
    }

    /// <summary>Everything that it moved is at rest again.</summary>
    public void Stop()
    {
        foreach (var part in parts)
            if (part is not null)
                part.Pose = Pose.Rest;
        parts.Clear();
        playing++;
        time = 0;
        nextCall = 0;
        Clip = null;
    }

    /// <summary>Calls come at their moments in order, also when one step passes several of them, and each once.</summary>
    public void Advance(float seconds)
    {
        if (Clip is not { } clip || IsOver)
            return;
        time += seconds;
        var started = playing;
        while (true)
        {
            while (nextCall < clip.Calls.Count && clip.Calls[nextCall].Time <= time)
            {
                Run(clip.Calls[nextCall++]);
                if (playing != started)
                    return;
            }
            if (!clip.Loops || time < clip.Length)
                break;
            time -= clip.Length;
            nextCall = 0;
        }
        Show();
    }

    /// <summary>A call that fails must not cost those after it: somebody waits for the clip's end.</summary>
    void Run(in AnimationClip.Call call)
    {
        try
        {
            call.Run(node);
        }
        catch (Exception error)
        {
            node.App.Report(error);
        }
    }

    void Show()
    {
        for (var i = 0; i < parts.Count; i++)
            if (parts[i] is { } part)
                part.Pose = Clip!.Tracks[i].At(time);
    }
}
