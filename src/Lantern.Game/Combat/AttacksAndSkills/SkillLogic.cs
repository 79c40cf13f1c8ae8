using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>Uses skills and applies their effects.</summary>
public sealed partial class SkillLogic : Singleton<SkillLogic>
{
    /// <summary>Factor for the distance of a dash or push, in addition to its speed and duration.</summary>
    const float PushFactor = 1.2f;

    /// <summary>Distance in world units below which the user doesn't dash to its target.</summary>
    const float MinDashDistance = 0.8f;

    /// <summary>Pays for a skill, starts its cooldown and plays its animation. A skill without an animation takes effect at once.</summary>
    /// <param name="isTrigger">Whether the hits count for combo points, thorns and charges.</param>
    public void UseSkill(CombatMod user, CombatMod target, CombatSkillData skill, bool isTrigger)
    {
        var template = user.CheckStrengthen(skill.skillTemplate);
        var advanceStep = skill.AdvanceStep;
        if (!Cost(user, template, skill.skillLevel, advanceStep))
            return;
        skill.skillCoolDownCounter = template.coolTime.At(skill.skillLevel)
            * (1 + (advanceStep?.GetValue(ReleaseSkillIncreaseType.CooldownScale) ?? 0))
            * 100 / (100f + Math.Max(1, user.GetCombatState(StateType.RapidCasting)));
        var actor = user.GetCombatModule();
        actor.SetCombatActionState(CombatActionState.UsingSkill);
        if (template.skillDamageDetails.Count > 0)
            user.OnCombatAction(target, ChargeType.AttackTime, 1);
        user.OnCombatAction(target, ChargeType.UseSkillTime, 1);
        // The events above may have set off charges that killed the user.
        if (user.HasLeft)
            return;
        if (template.gfxDetail.animationIndex > 0)
            actor.StartSkillAnimation(template.gfxDetail.animationIndex, target, skill, isTrigger ? OnActionEventWithTriggers : OnActionEvent);
        else
        {
            user.Fight.Show?.ShowStrike(user);
            CreateEffect(user, target, template.gfxDetail.useEffect);
            actor.SetCombatActionState(CombatActionState.Idle);
            PlayOnce(user, template.gfxDetail.useVoice);
            SkillEffect(user, user.GetPosition(), target, skill.skillTemplate, skill.skillLevel, advanceStep, isTrigger);
        }
        CreateEffect(user, target, template.gfxDetail.startEffect);
        if (!user.HasLeft)
            Dash(user, target, template.skillMoveDetail);
    }

    static void OnActionEventWithTriggers(CombatMod user, CombatMod target, CombatSkillData skill, AnimationActionEvent actionEvent) =>
        OnActionEvent(user, target, skill, actionEvent, true);

    static void OnActionEvent(CombatMod user, CombatMod target, CombatSkillData skill, AnimationActionEvent actionEvent) =>
        OnActionEvent(user, target, skill, actionEvent, false);

    static void OnActionEvent(CombatMod user, CombatMod target, CombatSkillData skill, AnimationActionEvent actionEvent, bool isTrigger)
    {
        var gfx = user.CheckStrengthen(skill.skillTemplate).gfxDetail;
        if (actionEvent == AnimationActionEvent.EffectAudio)
            PlayOnce(user, gfx.useVoice);
        if (actionEvent != AnimationActionEvent.HitEffect)
            return;
        CreateEffect(user, target, gfx.useEffect);
        GetInstance().SkillEffect(user, user.GetPosition(), target, skill.skillTemplate, skill.skillLevel, skill.AdvanceStep, isTrigger);
    }

    static void Dash(CombatMod user, CombatMod target, SkillMoveDetail move)
    {
        var movement = user.GetCombatModule().GetMovementModule();
        var toTarget = target.GetPosition() - user.GetPosition();
        var direction = Field.Direction(toTarget);
        switch (move.skillMoveDestinationType)
        {
            // With a negative speed the user dashes away from the target, at any distance.
            case SkillMoveDestinationType.Target when move.moveSpeed < 0 || toTarget.Length() > MinDashDistance:
                movement.Displace(direction * (PushFactor * move.during * move.moveSpeed));
                break;
            case SkillMoveDestinationType.TargetFrontNoLimit:
                movement.MovePosition(target.GetPosition() - AttackOffset(user, direction), true);
                break;
            case SkillMoveDestinationType.TargetBackNoLimit:
                var behind = target.GetPosition() + AttackOffset(user, direction);
                movement.MovePosition(behind, true);
                user.Fight.Show?.ShowLeap(user, target, behind);
                break;
        }
    }

    static Vector2 AttackOffset(CombatMod user, Vector2 direction) =>
        direction * (direction * user.GetAttackDistance() * Field.Flat).Length();

    static void CreateEffect(CombatMod user, CombatMod target, EffectTemplate? effect)
    {
        if (effect is not null)
            user.Fight.Show?.CreateEffect(effect, user.GetPosition(), target.GetPosition());
    }

    static void PlayOnce(CombatMod user, string? clip)
    {
        if (clip is not null && user.Fight.Show is { } show && !user.IsMute())
            show.PlayOnce(clip);
    }
}
