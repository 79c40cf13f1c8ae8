/*
 * Moves the target of a skill and places the areas that a skill creates. Push turns the skill's
 * move detail into a displacement or a short pin on the target's movement module. CreateArea works
 * out centre, direction and speed, then hands them to AOEManager; TowardsTarget aims for it.
 * Neither path keeps state here: both read the skill use and the fighters passed in.
 */
using System.Numerics;

namespace Lantern.Game.Combat;

public sealed partial class SkillLogic
{
    const float PinSeconds = 0.3f;

    /// <summary>Pushes or pulls a target, or pins it in front of the user for a short time.</summary>
    static void Push(in SkillUse skillUse, CombatMod target)
    {
        var move = skillUse.Skill.targetMoveDetail;
        // HasLeft is tested first, so the module of a fighter that has left isn't touched.
        if (target.HasLeft || move.targetMoveDestinationType == TargetMoveDestinationType.None || target.GetCombatModule().immunePushPull)
            return;
        var movement = target.GetCombatModule().GetMovementModule();
        var toTarget = target.GetPosition() - skillUse.User.GetPosition();
        // The sign of moveSpeed decides between push and pull: 0.5 s at speed 4 gives 2.4 away
        // from the origin, at -4 it gives 2.4 towards it.
        var distance = PushFactor * move.during * move.moveSpeed;
        switch (move.targetMoveDestinationType)
        {
            case TargetMoveDestinationType.SkillUserDistance:
                movement.Displace(Field.Direction(toTarget) * distance);
                break;
            case TargetMoveDestinationType.SkillReleasePosition:
                movement.Displace(Field.Direction(target.GetPosition() - skillUse.Position) * distance);
                break;
            case TargetMoveDestinationType.SkillReleaseAttackDistance:
                // Half the user's attack distance, scaled by Field.Flat along this direction. The
                // cap below keeps a target that is already nearer from being pinned farther out.
                var reach = (Field.Direction(toTarget) * (0.5f * skillUse.User.GetAttackDistance()) * Field.Flat).Length();
                movement.Pin(skillUse.User, Field.Direction(toTarget) * Math.Min(reach, toTarget.Length()), PinSeconds);
                break;
        }
    }

    static void CreateArea(in SkillUse skillUse, CombatMod target, AoeDetail area, int level)
    {
        var user = skillUse.User;
        var atPosition = skillUse.Skill.skillTargetDetail!.pickTargetType == PickTargetType.AOEPosition;
        // Only a scattered centre is clamped to the field.
        var centre = area.randomCenterRadius > 0
            ? Vector2.Clamp(target.GetPosition() + user.Fight.Random.InsideUnitCircle * area.randomCenterRadius, Field.Min, Field.Max)
            : atPosition ? skillUse.Position : target.GetPosition();
        // The EffectPosition types give zero if the centre is the target's own position, so they
        // need a scattered centre or a release position elsewhere.
        var direction = area.aoeMoveType switch
        {
            AoeMoveType.Target => TowardsTarget(user, atPosition ? skillUse.Position : user.GetPosition()),
            AoeMoveType.ReverseTarget => -TowardsTarget(user, user.GetPosition()),
            AoeMoveType.MoveDirection => user.HasLeft ? Vector2.Zero : user.GetCombatModule().GetMovementModule().GetMoveDirection(),
            AoeMoveType.EffectPosition => target.GetPosition() - centre,
            AoeMoveType.EffectPositionReverse => centre - target.GetPosition(),
            AoeMoveType.CloseTarget => TowardsTarget(user, user.GetPosition()),
            _ => Vector2.Zero,
        };
        // Replaces the direction from above, even for a homing area.
        if (area.aoeStartDirection == AoeStartDirection.Random)
            direction = user.Fight.Random.InsideUnitCircle;
        var isHoming = area.aoeMoveType == AoeMoveType.CloseTarget;
        var speed = area.aoeMoveType == AoeMoveType.NoMove ? 0 : area.moveSpeed;
        AOEManager.GetInstance().Create(
            level, user, centre, area, skillUse.AdvanceStep, direction, speed, skillUse.Skill.index.Value, isHoming,
            isHoming ? Math.Max(0.15f, area.followDistance) : 0, isHoming ? area.followAngularVelocity : 0);
    }

    /// <summary>Returns the vector to the user's current target, or a random direction if it has none.</summary>
    static Vector2 TowardsTarget(CombatMod user, Vector2 from) =>
        user.GetCurrentTarget() is { } target ? target.GetPosition() - from : user.Fight.Random.InsideUnitCircle;
}
