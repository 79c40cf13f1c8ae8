using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>Chooses a target, walks to it, tries a skill twice a second and attacks as often as the attack speed allows.</summary>
public sealed class AiModule(CombatModule actor)
{
    /// <summary>In seconds.</summary>
    const float RetargetInterval = 0.25f, SkillInterval = 0.5f, SpeechTime = 2.5f;

    /// <summary>Squared distance at which a point counts as reached.</summary>
    const float ArrivalDistanceSq = 0.01f;

    CombatMod? targetCombat;
    float secondsSinceRetarget;
    float secondsSinceSkillCheck;

    /// <summary>Smallest squared distance to <see cref="ForceMovePosition"/> so far.</summary>
    float closestDistanceSq;

    /// <summary>Seconds without progress towards <see cref="ForceMovePosition"/>.</summary>
    float stuckSeconds;

    /// <summary>Whether the fighter faces left or right on its way to <see cref="ForceMovePosition"/>; null = it faces that point.</summary>
    bool? facesLeft;
    bool isRunning;
    bool noBattle;

    /// <summary>The point to which the fighter was sent, while it is on its way there; otherwise null.</summary>
    public Vector2? ForceMovePosition { get; private set; }

    /// <summary>Whether the player, not the game, has sent the fighter to <see cref="ForceMovePosition"/>.</summary>
    public bool IsMovedByPlayer { get; private set; }

    /// <summary>Squared range in which targets are chosen.</summary>
    public float PatrolDistance { get; set; } = float.MaxValue;

    /// <summary>Starts the AI for a new fighter, or again after <see cref="StopRunning"/>.</summary>
    public void StartRunning()
    {
        isRunning = true;
        (secondsSinceRetarget, secondsSinceSkillCheck, targetCombat) = (0, 0, null);
        EndForceMove();
    }

    public void StopRunning()
    {
        isRunning = false;
        (ForceMovePosition, IsMovedByPlayer, facesLeft) = (null, false, null);
        StopWalking();
    }

    public void StartBattle() => noBattle = false;

    /// <summary>Stops the fighter from fighting, but leaves it on the stage.</summary>
    public void StopBattle() => noBattle = true;

    public bool IsNoBattle() => noBattle;

    /// <summary>Sends the fighter to a point, whatever it is doing. It fights again once it has arrived or is stuck.</summary>
    public void ForceMove(Vector2 position, bool isMovedByPlayer = false, bool? facesLeft = null)
    {
        if (!actor.GetMovementModule().IsActive)
            return;
        (ForceMovePosition, IsMovedByPlayer, this.facesLeft) = (position, isMovedByPlayer, facesLeft);
        (closestDistanceSq, stuckSeconds) = (float.MaxValue, 0);
        actor.GetMovementModule().MoveAble = true;
    }

    internal void FixedStep()
    {
        if (!isRunning)
            return;
        var combat = actor.GetCombat();
        Retarget(combat);
        if (ForceMovePosition is { } point)
        {
            if (HasArrivedOrIsStuck(CombatManager.DistanceSq(point, combat.GetPosition())))
                EndForceMove();
            else
                Walk(combat, point);
            return;
        }
        if (noBattle)
            return;
        var inRange = Chase(combat);
        if (TrySkill(combat) || !inRange || targetCombat is not { } target || target.IsDead() || !IsIdle(combat))
            return;
        if (combat.GetBuffMod().CheckStateCondition(StatusCondition.AttackLimit) || !combat.CheckAttack())
            return;
        actor.Attack();
        Face(target.GetPosition());
    }

    /// <summary>
    /// Returns whether the fighter has arrived, or has made no progress for half a second. Time in which it can't walk isn't counted. If the player
    /// has sent it and it is pushed back, the half second starts again.
    /// </summary>
    bool HasArrivedOrIsStuck(float distanceSq)
    {
        const float MaxStuckSeconds = 0.5f, MinProgressSq = 0.001f, PushBackDistance = 0.5f;
        if (distanceSq < closestDistanceSq - MinProgressSq || IsMovedByPlayer && MathF.Sqrt(distanceSq) > MathF.Sqrt(closestDistanceSq) + PushBackDistance)
            (closestDistanceSq, stuckSeconds) = (distanceSq, 0);
        else if (actor.GetMovementModule().IsMoveAble())
            stuckSeconds += CombatManager.GetInstance().Delta;
        return distanceSq <= ArrivalDistanceSq || stuckSeconds > MaxStuckSeconds;
    }

    static bool IsIdle(CombatMod combat) => combat.GetCombatActionState() == CombatActionState.Idle;

    void Retarget(CombatMod combat)
    {
        secondsSinceRetarget += CombatManager.GetInstance().Delta;
        if (secondsSinceRetarget <= RetargetInterval)
            return;
        secondsSinceRetarget = 0;
        var rule = combat.GetBuffMod().CheckStateCondition(StatusCondition.IgnoreThreat) ? PrecedenceType.Closet : PrecedenceType.HighestThreat;
        targetCombat = CombatManager.GetInstance().GetNearCombat(rule, combat, combat.GetTargetTags(), PatrolDistance);
        actor.SetCombatTarget(targetCombat);
    }

    /// <summary>Walks towards the target. Returns whether the target is in range; always false if the fighter can't walk.</summary>
    bool Chase(CombatMod combat)
    {
        if (targetCombat is null || !actor.GetMovementModule().IsMoveAble())
        {
            StopWalking();
            return false;
        }
        var range = combat.GetAttackDistance();
        if (CombatManager.DistanceSq(targetCombat.GetPosition(), combat.GetPosition()) <= range * range)
        {
            StopWalking();
            return true;
        }
        Walk(combat, targetCombat.GetPosition());
        return false;
    }

    /// <summary>Uses a skill and returns true if one is ready. The fighter then doesn't attack in the same step.</summary>
    bool TrySkill(CombatMod combat)
    {
        secondsSinceSkillCheck += CombatManager.GetInstance().Delta;
        if (secondsSinceSkillCheck <= SkillInterval || !IsIdle(combat))
            return false;
        secondsSinceSkillCheck = 0;
        if (combat.GetBuffMod().CheckStateCondition(StatusCondition.SkillLimit))
            return false;
        if (combat.GetSkillMod().GetUseAbleSkill(out var target) is not { } skill || target is null)
            return false;
        // The text is only needed on a screen.
        if (CombatManager.GetInstance().Show is not null)
            actor.Speak(combat.CheckStrengthen(skill.skillTemplate).GetRandomDialog(), SpeechTime);
        SkillLogic.GetInstance().UseSkill(combat, target, skill, true);
        if (target != combat)
            Face(target.GetPosition());
        return true;
    }

    void Walk(CombatMod combat, Vector2 point)
    {
        var position = combat.GetPosition();
        var speed = combat.GetCombatState(StateType.MoveSpeed) / 100f;
        actor.GetMovementModule().MovePosition(position + Field.Direction(point - position) * (speed * CombatManager.GetInstance().Delta));
        actor.GetAnimationModule().MoveSpeed = speed;
        Face(point);
    }

    void StopWalking() => actor.GetAnimationModule().MoveSpeed = 0;

    void Face(Vector2 point) => actor.GetAnimationModule().FlipX = facesLeft ?? point.X < actor.GetMovementModule().GetPosition().X;

    void EndForceMove()
    {
        actor.GetAnimationModule().FlipX = facesLeft ?? actor.GetAnimationModule().FlipX;
        (ForceMovePosition, IsMovedByPlayer, facesLeft) = (null, false, null);
        StopWalking();
        actor.GetCombat().SetCombatActionState(CombatActionState.Idle);
    }
}
