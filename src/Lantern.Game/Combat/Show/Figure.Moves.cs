using System.Numerics;
using Lantern.Engine.Timing;
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;

namespace Lantern.Game.Combat.Show;

public sealed partial class Figure
{
    const float FlashSeconds = 0.14f, FlinchSeconds = 0.3f, FlipSeconds = 0.1f, AppearSeconds = 0.1f, FlipDelaySeconds = 0.08f, HitPauseSeconds = 0.045f;

    /// <summary>How fast the body follows a lunge, as an exponential rate per second.</summary>
    const float LungeSpeed = 32;

    /// <summary>Walking speed at which the legs move at their usual rate, in world units per second.</summary>
    const float UsualSpeed = 1.2f;

    /// <summary>Value of <see cref="Progress"/> at which a dead figure begins to fade; 2 is the end of its fall.</summary>
    const float FadeFrom = 1.45f;

    readonly Stance goal = new();
    float standClock;
    float walkClock;
    float actionSeconds;
    float hitTime;
    float endTime;
    float pauseSeconds;
    float walkSpeed;
    float flinch;
    float facing;
    float secondsWaitingToFlip;
    bool facesLeft;
    Vector2 lungeOffset;

    internal float Opacity => action == FigureAction.Die ? Math.Clamp((2 - Progress) / (2 - FadeFrom), 0, 1) : Math.Min(1, age / AppearSeconds);

    internal bool IsAppearing => age <= AppearSeconds;

    /// <summary>Horizontal scale: 1 = faces right, -1 = faces left. In between, the figure flips like a thin sheet.</summary>
    internal float Facing => facing;

    /// <summary>Progress of the action: 0 at its start, 1 when its hit lands, 2 at its end.</summary>
    float Progress => actionSeconds < hitTime ? actionSeconds / hitTime : Math.Min(2, 1 + (actionSeconds - hitTime) / Math.Max(endTime - hitTime, 0.01f));

    internal void Step(float delta)
    {
        age += delta;
        TrailingHealth = TrailingHealth > Health ? Math.Max(Health, TrailingHealth - delta * 0.7f) : Health;
        Flash = Math.Max(0, Flash - delta / FlashSeconds);
        flinch = Math.Max(0, flinch - delta / FlinchSeconds);
        Flip(delta);
        if (pauseSeconds > 0)
        {
            pauseSeconds -= delta;
            actionSeconds += delta * 0.1f;
            return;
        }
        standClock = (standClock + delta) % Clock.CycleSeconds;
        walkClock = (walkClock + delta * MathF.Sign(walkSpeed) * Math.Clamp(MathF.Abs(walkSpeed) / UsualSpeed, 0.6f, 2)) % Clock.CycleSeconds;
        if (actionSeconds < hitTime && actionSeconds + delta >= hitTime && action is not (FigureAction.None or FigureAction.Die))
            pauseSeconds = HitPauseSeconds;
        actionSeconds += delta;
        if (action != FigureAction.None && action != FigureAction.Die && actionSeconds >= endTime)
            action = FigureAction.None;
        goal.Clear();
        Move();
        Stance.Approach(goal, Painted.Cutout.Links, delta);
        // A dead figure falls where it is. It doesn't return from a lunge.
        if (!IsAlive)
            return;
        var lungeShare = action == FigureAction.None ? 0 : Curve.At(Progress, (0.3f, 0), (0.95f, 1), (1.35f, 1), (2, 0));
        lungeOffset = Vector2.Lerp(lungeOffset, Lunge * lungeShare, 1 - MathF.Exp(-delta * LungeSpeed));
    }

    /// <summary>
    /// Flips the figure after a short delay, because its direction could change with every step when an opponent is directly above or below it. During an
    /// action and while it appears, it flips at once, so that it faces its target. A dead figure doesn't flip.
    /// </summary>
    void Flip(float delta)
    {
        secondsWaitingToFlip = ShouldFaceLeft == facesLeft || !IsAlive ? 0 : secondsWaitingToFlip + delta;
        if (secondsWaitingToFlip > (action == FigureAction.None && !IsAppearing ? FlipDelaySeconds * Math.Max(1, RelativeWidth) : 0))
            facesLeft = ShouldFaceLeft;
        facing = Math.Clamp(facing + (facesLeft ? -2 : 2) * delta / FlipSeconds, -1, 1);
    }

    void Move()
    {
        if (action == FigureAction.Die)
        {
            kind.Die(goal, Progress);
            return;
        }
        if (walkSpeed != 0 && action == FigureAction.None)
            kind.Walk(goal, walkClock);
        else
            kind.Stand(goal, standClock);
        if (action != FigureAction.None)
            kind.MovementFor(action)(goal, Progress);
        if (flinch > 0)
            kind.Flinch(goal, flinch * flinch);
    }
}
