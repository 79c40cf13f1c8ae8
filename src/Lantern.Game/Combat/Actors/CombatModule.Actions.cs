namespace Lantern.Game.Combat;

/// <summary>Called for the sound and the hit of a skill's animation. Pass a static method: everything it needs is in the parameters.</summary>
public delegate void SkillAction(CombatMod user, CombatMod target, CombatSkillData skill, AnimationActionEvent actionEvent);

public sealed partial class CombatModule
{
    SkillAction? skillAction;
    CombatMod skillTarget = null!;
    CombatSkillData skill = null!;

    /// <summary>
    /// Returns the target of the skill in use. If there is none, if it is the fighter itself or if it has left the stage, returns the fighter's
    /// current target instead.
    /// </summary>
    public CombatMod? GetActionTarget() =>
        combat.GetCombatActionState() == CombatActionState.UsingSkill && skillTarget != combat && skillTarget.GetCombatModule().Serves(skillTarget)
            ? skillTarget : targetCombat;

    /// <summary>Starts a normal attack. The hit lands in the middle of the animation, on the fighter that is the target at that time.</summary>
    public void Attack()
    {
        var attacker = combat;
        attacker.AttackDone();
        SetCombatActionState(CombatActionState.Attacking);
        skillAction = null;
        animationModule.StartAttack(attacker.GetAttackSpeed());
        if (targetCombat is not { } target)
            return;
        attacker.OnCombatAction(target, ChargeType.NormalAttackTime, 1);
        attacker.OnCombatAction(target, ChargeType.AttackTime, 1);
    }

    /// <summary>Plays the animation of a skill and calls <paramref name="action"/> for its sound and its hit.</summary>
    public void StartSkillAnimation(int skillAnimationIndex, CombatMod target, CombatSkillData combatSkillData, SkillAction action)
    {
        (skillTarget, skill, skillAction) = (target, combatSkillData, action);
        animationModule.StartSkill(skillAnimationIndex);
    }

    /// <summary>Makes the fighter flinch.</summary>
    public void OnGetDamageAnimation() => animationModule.OnGetDamage();

    /// <summary>Starts the death and fall of the fighter. <see cref="CombatMod.Destroy"/> calls this.</summary>
    public void OnDead()
    {
        if (combat.GetCombatActionState() >= CombatActionState.Dead)
            return;
        Leave(CombatActionState.Dead);
        animationModule.OnDead();
        CombatSpawner.GetInstance().AddFalling(this);
    }

    /// <summary>Removes the fighter from the stage at once, without a fall. <see cref="CombatMod.ClearDestroy"/> calls this.</summary>
    public void Destroy()
    {
        if (combat.GetCombatActionState() == CombatActionState.Destroy)
            return;
        Leave(CombatActionState.Destroy);
        CombatSpawner.GetInstance().Recycle(this);
    }

    internal void OnAnimationEvent(AnimationActionEvent actionEvent)
    {
        if (actionEvent == AnimationActionEvent.AnimationOver)
            SetCombatActionState(CombatActionState.Idle);
        else if (skillAction is not null)
            skillAction(combat, skillTarget, skill, actionEvent);
        else if (actionEvent == AnimationActionEvent.HitEffect && targetCombat is { } target)
            CombatLogic.GetInstance().NormalAttack(combat, target);
    }

    internal void OnTargetLost() =>
        SetCombatTarget(CombatManager.GetInstance()
            .GetNearCombat(PrecedenceType.HighestThreat, combat, combat.GetTargetTags(), aiModule.PatrolDistance));

    void Leave(CombatActionState state)
    {
        SetCombatTarget(null);
        SetCombatActionState(state);
        aiModule.StopRunning();
        CombatActionStateChanged = null;
        CombatManager.GetInstance().RemoveCombat(combat);
    }
}
