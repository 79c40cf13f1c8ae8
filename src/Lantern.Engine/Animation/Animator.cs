using Lantern.Engine.Scene;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Animation;

/// <summary>
/// Animates an object by named parameters. Rules of the game hang on the calls that clips make, so it runs the same whether
/// anything is drawn or not. Hidden, it forgets what it played and keeps its values; triggers set meanwhile wait.
/// </summary>
public sealed class Animator : Component, IFrameStep
{
    const float SlowestSpeed = 0.05f;

    readonly Dictionary<string, double> values = [];
    readonly List<string> triggers = [];
    readonly ClipPlayer main = new();
    readonly ClipPlayer overlay = new();
    bool isResting = true;

    public AnimationSet? Set { get; set; }

    public FramePhase FramePhase => FramePhase.Animate;

    public float GetFloat(string name, float otherwise = 0) => values.TryGetValue(name, out var value) ? (float)value : otherwise;

    public int GetInt(string name) => values.TryGetValue(name, out var value) ? (int)value : 0;

    public bool GetBool(string name) => GetInt(name) != 0;

    public void SetFloat(string name, float value) => values[name] = value;

    public void SetInt(string name, int value) => values[name] = value;

    public void SetBool(string name, bool value) => values[name] = value ? 1 : 0;

    /// <summary>Answered at the next update, so that values set after it count. Of several the newest wins.</summary>
    public void SetTrigger(string name)
    {
        triggers.Remove(name);
        triggers.Add(name);
    }

    /// <summary>Goes on by so many seconds at once; 0 brings it in line with its parameters.</summary>
    public void Evaluate(float seconds)
    {
        if (!IsShown)
            return;
        Answer();
        Rest();
        Advance(main, seconds);
        Advance(overlay, seconds);
    }

    public void FrameStep() => Evaluate(App.Clock.Delta);

    /// <summary>It is drawn in its first pose, whenever in the frame it is shown.</summary>
    protected override void OnEnable() => Rest();

    protected override void OnDisable()
    {
        if (Node.ActiveInHierarchy)
            return;
        triggers.Clear();
        main.Stop();
        overlay.Stop();
        isResting = true;
    }

    void Answer()
    {
        if (overlay.IsOver)
            overlay.Stop();
        foreach (var trigger in triggers)
        {
            if (Set?.Find(trigger) is not { } answer)
                continue;
            Play(answer.IsOverlay ? overlay : main, answer.Choose(this));
            isResting &= answer.IsOverlay;
        }
        triggers.Clear();
    }

    void Rest()
    {
        isResting |= main.IsOver;
        if (isResting && Set?.Rest(this) is var rest && rest != main.Clip)
            Play(main, rest);
    }

    void Play(ClipPlayer player, AnimationClip? clip)
    {
        if (clip is null)
            player.Stop();
        else
            player.Start(Node, clip);
    }

    void Advance(ClipPlayer player, float seconds)
    {
        var speed = player.Clip?.SpeedParameter is { } name ? Math.Max(GetFloat(name, 1), SlowestSpeed) : 1;
        player.Advance(seconds * speed);
    }
}
