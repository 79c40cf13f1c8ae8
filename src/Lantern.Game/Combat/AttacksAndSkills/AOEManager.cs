using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>The areas that skills leave on the battlefield. This file creates, moves and removes them; AOEManager.Hits.cs contains their hits.</summary>
public sealed partial class AOEManager : Singleton<AOEManager>
{
    /// <summary>Vertical distance from the middle at which an area has left the battlefield, in world units.</summary>
    const float EdgeHeight = 6.5f;

    readonly CombatManager fight = CombatManager.GetInstance();
    readonly List<AoeEffect> areas = [];
    readonly Stack<AoeEffect> unused = [];

    /// <summary>All areas on the battlefield, the oldest first.</summary>
    public ReadOnlyList<AoeEffect> Areas => new(areas);

    /// <summary>Creates an area, unless its creator has too many already. The length of <paramref name="moveDirection"/> doesn't matter.</summary>
    /// <param name="followCurrentTarget">Whether the area is homing. The follow distance and angular velocity only matter then.</param>
    /// <param name="followDistance">World units from the target at which the area stops, if its angular velocity is 0.</param>
    /// <param name="followAngularVelocity">Share of the angle to the target by which the area rotates per second; 0 = it faces the target at once.</param>
    public void Create(
        int targetLevel, CombatMod creator, Vector2 targetPosition, AoeDetail aoeDetail, SkillAdvancedDetail? skillAdvancedDetail, Vector2 moveDirection,
        float moveSpeed, int skillIndex, bool followCurrentTarget = false, float followDistance = 0, float followAngularVelocity = 0)
    {
        if (!TryReserveSlot(creator, skillIndex, aoeDetail.aoeMaxCount))
            return;
        var area = unused.TryPop(out var recycled) ? recycled : new AoeEffect();
        var growth = creator.GetCombatState(StateType.SkillArea) / 100f + 1;
        area.Detail = aoeDetail;
        area.Creator = creator;
        area.SkillIndex = skillIndex;
        area.Level = targetLevel;
        area.AdvanceStep = skillAdvancedDetail;
        area.Position = targetPosition;
        area.Direction = Field.Direction(moveDirection);
        area.Radius = aoeDetail.targetArea * growth;
        area.HitSize = aoeDetail.effectArea * growth;
        area.SecondsLeft = aoeDetail.duringTime;
        area.Speed = moveSpeed;
        area.IsHoming = followCurrentTarget;
        area.StopDistance = followDistance;
        area.SteeringRate = followAngularVelocity;
        area.SecondsSinceTrigger = 0;
        area.HitCount = 0;
        area.IsOver = false;
        area.UseCount++;
        areas.Add(area);
    }

    /// <summary>Removes all areas and all hits that haven't landed yet.</summary>
    public void Clear()
    {
        foreach (var hit in announcedHits)
            hit.Area.PendingHits--;
        announcedHits.Clear();
        for (var i = areas.Count - 1; i >= 0; i--)
            Remove(i);
        secondsSinceCheck = 0;
        clearCount++;
    }

    internal void FixedStep()
    {
        LandDueHits();
        secondsSinceCheck += fight.Delta;
        // The tolerance makes up for rounding errors in the sum of the steps.
        if (secondsSinceCheck >= CheckInterval - 1e-4f)
        {
            Check(secondsSinceCheck);
            secondsSinceCheck = 0;
        }
        foreach (var area in areas)
        {
            if (area.RecentlyHit.Count > 0)
                area.ForgetOldHits(fight.Now);
            if (area.Speed > 0)
                Move(area);
        }
    }

    /// <summary>
    /// Returns whether a skill may create another area. If the maximum number exists already, a hero on the player's side still may, which ends its
    /// oldest area; other fighters may not.
    /// </summary>
    bool TryReserveSlot(CombatMod creator, int skillIndex, int maxCount)
    {
        var isHero = creator.GetTag() == CombatTag.PlayerHero;
        if (maxCount == 0 && !isHero)
            maxCount = 1;
        if (maxCount < 1)
            return true;
        for (var i = areas.Count - 1; i >= 0; i--)
        {
            var area = areas[i];
            if (area.Creator != creator || area.SkillIndex != skillIndex || area.SecondsLeft == 0 || --maxCount > 0)
                continue;
            if (isHero)
                area.SecondsLeft = 0;
            return isHero;
        }
        return true;
    }

    void Move(AoeEffect area)
    {
        if (area.IsHoming && !Steer(area))
            return;
        area.Position += area.Direction * (area.Speed * fight.Delta);
    }

    /// <summary>Points a homing area at its target. Without a target, it circles around its creator or stays where it is. Returns false if it stays.</summary>
    bool Steer(AoeEffect area)
    {
        var target = area.Creator.IsDead() ? null : FindTarget(area);
        if (target is null && area.SteeringRate <= 0)
            return false;
        var position = (target ?? area.Creator).GetPosition();
        if (target is not null && area is { SteeringRate: 0, StopDistance: > 0 } &&
            Vector2.DistanceSquared(area.Position, position) <= area.StopDistance * area.StopDistance)
            return false;
        var wanted = Field.Direction(position - area.Position);
        // If the target is directly behind the area, the interpolation below would never rotate it.
        if (area.SteeringRate > 0 && Vector2.Dot(area.Direction, wanted) < -0.9999f)
            wanted = new(-wanted.Y, wanted.X);
        area.Direction = area.SteeringRate > 0
            ? Field.Direction(Vector2.Lerp(area.Direction, wanted, Math.Clamp(fight.Delta * area.SteeringRate, 0, 1)))
            : wanted;
        return true;
    }

    CombatMod? FindTarget(AoeEffect area) => area.Detail.targetInfluenceType switch
    {
        TargetInfluenceType.Enemy => fight.GetNearestCombat(area.Creator.GetTargetTags(), area.Position, float.MaxValue),
        TargetInfluenceType.Friendly => fight.GetNearestCombat(area.Creator.GetFriendlyTag(), area.Position, float.MaxValue),
        _ => area.Creator,
    };

    void Remove(int index)
    {
        var area = areas[index];
        areas.RemoveAt(index);
        area.IsOver = true;
        Release(area);
    }

    /// <summary>Puts an area that has ended into the pool, but not before its last hit has landed.</summary>
    void Release(AoeEffect area)
    {
        if (!area.IsOver || area.PendingHits > 0)
            return;
        area.RecentlyHit.Clear();
        unused.Push(area);
    }
}
