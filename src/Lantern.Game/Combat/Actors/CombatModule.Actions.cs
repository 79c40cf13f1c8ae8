namespace Lantern.Game.Combat;

/// <summary>Hears the moments of a skill's movement. Make it a static method: it gets all that it needs.</summary>
public delegate void SkillAction(CombatMod user, CombatMod target, CombatSkillData skill, AnimationActionEvent moment);

public sealed partial class CombatModule
{
    SkillAction? skillAction;
    CombatMod skillTarget = null!;
    CombatSkillData skill = null!;

    /// <summary>Strikes at the current target. The blow lands in the midst of the movement, on whoever is the target then.</summary>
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

    /// <summary>Plays the movement of a skill; the action hears when it takes effect.</summary>
    public void StartSkillAnimation(int skillAnimationIndex, CombatMod target, CombatSkillData combatSkillData, SkillAction action)
    {
        (skillTarget, skill, skillAction) = (target, combatSkillData, action);
        animationModule.StartSkill(skillAnimationIndex);
    }

    /// <summary>It flinches.</summary>
    public void OnGetDamageAnimation() => animationModule.OnGetDamage();

    /// <summary>It dies: it fights no more and falls. Called when its hit points have run out.</summary>
    public void OnDead()
    {
        if (combat.GetCombatActionState() >= CombatActionState.Dead)
            return;
        Leave(CombatActionState.Dead);
        animationModule.OnDead();
        CombatSpawner.GetInstance().Fall(this);
    }

    /// <summary>Takes it off the stage at once, also while it falls.</summary>
    public void Destroy()
    {
        if (combat.GetCombatActionState() == CombatActionState.Destroy)
            return;
        Leave(CombatActionState.Destroy);
        CombatSpawner.GetInstance().Recycle(this);
    }

    internal void OnAnimationEvent(AnimationActionEvent moment)
    {
        if (moment == AnimationActionEvent.AnimationOver)
            SetCombatActionState(CombatActionState.Idle);
        else if (skillAction is not null)
            skillAction(combat, skillTarget, skill, moment);
        else if (moment == AnimationActionEvent.HitEffect && targetCombat is { } target)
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
