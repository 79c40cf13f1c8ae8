namespace Lantern.Engine.Animation;

/// <summary>What a kind of figure can do: which clip answers which trigger, and what it does when nothing else plays.</summary>
public sealed class AnimationSet
{
    readonly Dictionary<string, Answer> answers = [];

    /// <summary>
    /// Asked on every frame at which no trigger's clip plays. A clip that doesn't loop stays at its end; another one takes over
    /// at once.
    /// </summary>
    public Func<Animator, AnimationClip?> Rest { get; init; } = static _ => null;

    /// <summary>The trigger's clip takes the place of whatever plays.</summary>
    public AnimationSet On(string trigger, AnimationClip clip) => On(trigger, _ => clip);

    public AnimationSet On(string trigger, Func<Animator, AnimationClip?> choose)
    {
        answers[trigger] = new Answer(choose, IsOverlay: false);
        return this;
    }

    /// <summary>The trigger's clip plays beside the others, on parts that they leave alone.</summary>
    public AnimationSet Over(string trigger, AnimationClip clip)
    {
        answers[trigger] = new Answer(_ => clip, IsOverlay: true);
        return this;
    }

    internal Answer? Find(string trigger) => answers.GetValueOrDefault(trigger);

    internal sealed record Answer(Func<Animator, AnimationClip?> Choose, bool IsOverlay);
}
