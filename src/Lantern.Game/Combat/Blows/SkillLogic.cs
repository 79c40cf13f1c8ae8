using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>Uses skills and applies their effects.</summary>
public sealed partial class SkillLogic : Singleton<SkillLogic>
{
    /// <summary>Factor for the distance of a dash or push, in addition to its speed and duration.</summary>
    const float DriftScale = 1.2f;

    /// <summary>Distance in world units below which the user doesn't dash to its target.</summary>
    const float DashFrom = 0.8f;

    /// <summary>Pays for a skill, starts its cooldown and plays its animation. A skill without an animation takes effect at once.</summary>
    /// <param name="isTrigger">Whether the hits count for combo points, thorns and charges.</param>
    public void UseSkill(CombatMod user, CombatMod target, CombatSkillData skill, bool isTrigger)
    {
        var template = user.CheckStrengthen(skill.skillTemplate);
        var step = skill.AdvanceStep;
        if (!Cost(user, template, skill.skillLevel, step))
            return;
        skill.skillCoolDownCounter = template.coolTime.At(skill.skillLevel)
            * (1 + (step?.GetValue(ReleaseSkillIncreaseType.CooldownScale) ?? 0))
            * 100 / (100f + Math.Max(1, user.GetCombatState(StateType.RapidCasting)));
        var actor = user.GetCombatModule();
        actor.SetCombatActionState(CombatActionState.UsingSkill);
        if (template.skillDamageDetails.Count > 0)
            user.OnCombatAction(target, ChargeType.AttackTime, 1);
        user.OnCombatAction(target, ChargeType.UseSkillTime, 1);
        // Charges that went off above may have killed the user.
        if (user.HasLeft)
            return;
        if (template.gfxDetail.animationIndex > 0)
            actor.StartSkillAnimation(template.gfxDetail.animationIndex, target, skill, isTrigger ? OnTriggeredMoment : OnMoment);
        else
        {
            user.Fight.Show?.StrikeAtOnce(user);
            ShowUse(user, target, template.gfxDetail.useEffect);
            actor.SetCombatActionState(CombatActionState.Idle);
            PlayOnce(user, template.gfxDetail.useVoice);
            SkillEffect(user, user.GetPosition(), target, skill.skillTemplate, skill.skillLevel, step, isTrigger);
        }
        ShowUse(user, target, template.gfxDetail.startEffect);
        if (!user.HasLeft)
            Dash(user, target, template.skillMoveDetail);
    }

    static void OnTriggeredMoment(CombatMod user, CombatMod target, CombatSkillData skill, AnimationActionEvent moment) =>
        OnMoment(user, target, skill, moment, true);

    static void OnMoment(CombatMod user, CombatMod target, CombatSkillData skill, AnimationActionEvent moment) =>
        OnMoment(user, target, skill, moment, false);

    static void OnMoment(CombatMod user, CombatMod target, CombatSkillData skill, AnimationActionEvent moment, bool isTrigger)
    {
        var look = user.CheckStrengthen(skill.skillTemplate).gfxDetail;
        if (moment == AnimationActionEvent.EffectAudio)
            PlayOnce(user, look.useVoice);
        if (moment != AnimationActionEvent.HitEffect)
            return;
        ShowUse(user, target, look.useEffect);
        GetInstance().SkillEffect(user, user.GetPosition(), target, skill.skillTemplate, skill.skillLevel, skill.AdvanceStep, isTrigger);
    }

    static void Dash(CombatMod user, CombatMod target, SkillMoveDetail move)
    {
        var movement = user.GetCombatModule().GetMovementModule();
        var way = target.GetPosition() - user.GetPosition();
        var direction = Field.Direction(way);
        switch (move.skillMoveDestinationType)
        {
            // With a negative speed the user leaps away from the target, at any distance.
            case SkillMoveDestinationType.Target when move.moveSpeed < 0 || way.Length() > DashFrom:
                movement.Displace(direction * (DriftScale * move.during * move.moveSpeed));
                break;
            case SkillMoveDestinationType.TargetFrontNoLimit:
                movement.MovePosition(target.GetPosition() - AttackWay(user, direction), true);
                break;
            case SkillMoveDestinationType.TargetBackNoLimit:
                var behind = target.GetPosition() + AttackWay(user, direction);
                movement.MovePosition(behind, true);
                user.Fight.Show?.LeapPast(user, target, behind);
                break;
        }
    }

    static Vector2 AttackWay(CombatMod user, Vector2 direction) =>
        direction * (direction * user.GetAttackDistance() * Field.Flat).Length();

    static void ShowUse(CombatMod user, CombatMod target, EffectTemplate? effect)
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
