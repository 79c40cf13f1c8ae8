namespace Lantern.Game.Combat;

/// <summary>
/// The animations of a fighter, measured in fixed steps of the fight. They decide when hits land, even without a screen.
/// Figures on the screen use the same times.
/// </summary>
public sealed class AnimationModule(CombatModule actor)
{
    /// <summary>The current action. Without one the fighter stands, or walks at <see cref="MoveSpeed"/>.</summary>
    public FigureAction Action { get; private set; }

    public AnimationTimes Times { get; private set; }

    /// <summary>Fixed steps since the action began.</summary>
    public int Step { get; private set; }

    /// <summary>Grows with every action, so that a figure notices when the same action begins again.</summary>
    public int ActionCount { get; private set; }

    /// <summary>Walking speed in world units per second; 0 while the fighter stands.</summary>
    public float MoveSpeed { get; internal set; }

    /// <summary>Whether the fighter faces left. Figures are drawn facing right.</summary>
    public bool FlipX { get; set; }

    /// <summary>Grows with every hit that makes the fighter flinch.</summary>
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

    /// <summary>Advances the action and reports its events. If another action interrupts it, its remaining events are skipped.</summary>
    internal void FixedStep()
    {
        if (Action == FigureAction.None)
            return;
        Step++;
        var oldActionCount = ActionCount;
        if (Step == Times.Sound)
            actor.OnAnimationEvent(AnimationActionEvent.EffectAudio);
        if (Step == Times.Hit && ActionCount == oldActionCount)
            actor.OnAnimationEvent(AnimationActionEvent.HitEffect);
        if (Step < Times.End || ActionCount != oldActionCount)
            return;
        Action = FigureAction.None;
        actor.OnAnimationEvent(AnimationActionEvent.AnimationOver);
    }

    /// <summary>Advances the fall of a dead fighter by a step. Returns whether it is over.</summary>
    internal bool AdvanceFall() => ++Step >= Times.End;

    void Begin(FigureAction action, float attackSpeed = 1)
    {
        (Action, Step) = (action, 0);
        Times = AnimationTimes.Of(actor.Template, action, attackSpeed);
        ActionCount++;
    }
}
