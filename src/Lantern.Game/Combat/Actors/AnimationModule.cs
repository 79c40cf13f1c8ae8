namespace Lantern.Game.Combat;

/// <summary>
/// The movements of a fighter and their moments, counted in the fight's own steps: blows land by them, also where nobody looks. A
/// figure on the screen follows them.
/// </summary>
public sealed class AnimationModule(CombatModule actor)
{
    /// <summary>What its whole body does just now. Without anything it stands, or walks at <see cref="MoveSpeed"/>.</summary>
    public FigureAction Action { get; private set; }

    public AnimationTimes Times { get; private set; }

    /// <summary>Fixed steps since the action began.</summary>
    public int Step { get; private set; }

    /// <summary>Grows with every action that begins, so that a figure sees two equal ones apart.</summary>
    public int ActionCount { get; private set; }

    /// <summary>Units a second while it walks; 0 when it stands.</summary>
    public float MoveSpeed { get; internal set; }

    /// <summary>It faces left. Silhouettes are drawn facing right.</summary>
    public bool FlipX { get; set; }

    /// <summary>Grows with every blow that makes it flinch.</summary>
    public int HurtCount { get; private set; }

    internal void OnBirth()
    {
        MoveSpeed = 0;
        Begin(FigureAction.None);
    }

    internal void StartAttack(float attacksPerSecond) => Begin(FigureAction.Attack, attacksPerSecond);

    internal void StartSkill(int animationIndex) => Begin(AnimationTimes.ActionOf(animationIndex));

    internal void OnGetDamage() => HurtCount++;

    internal void OnDead() => Begin(FigureAction.Die);

    /// <summary>An action that another one has cut short has no moments any more.</summary>
    internal void FixedStep()
    {
        if (Action == FigureAction.None)
            return;
        Step++;
        var begun = ActionCount;
        if (Step == Times.Voice)
            actor.OnAnimationEvent(AnimationActionEvent.EffectAudio);
        if (Step == Times.Blow && ActionCount == begun)
            actor.OnAnimationEvent(AnimationActionEvent.HitEffect);
        if (Step < Times.End || ActionCount != begun)
            return;
        Action = FigureAction.None;
        actor.OnAnimationEvent(AnimationActionEvent.AnimationOver);
    }

    /// <summary>Whether the fall is over.</summary>
    internal bool Fall() => ++Step >= Times.End;

    void Begin(FigureAction action, float speed = 1)
    {
        (Action, Step) = (action, 0);
        Times = AnimationTimes.Of(actor.Template, action, speed);
        ActionCount++;
    }
}
