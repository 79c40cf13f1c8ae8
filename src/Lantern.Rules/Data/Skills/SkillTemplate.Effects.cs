using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

public sealed class SkillDamageDetail
{
    [Short("element")] public DamageElementType damageElementType;

    /// <summary>Percent of the attacker's attack.</summary>
    [Short("scale")] public GrowIntValue attackScale;

    /// <summary>Added to the attack. Intelligence increases it.</summary>
    [Short("attack")] public GrowIntValue skillAttack;

    /// <summary>Added to the attack. Intelligence has no effect on it.</summary>
    [Short("fixedAttack")] public GrowIntValue skillFixedAttack;

    /// <summary>Percent of the normal damage.</summary>
    public GrowIntValue damageScale = new() { baseValue = 100 };

    /// <summary>Added to the damage of each hit, even if the hit is blocked.</summary>
    [Short("fixed")] public GrowIntValue fixedDamage;
    [Short("times")] public GrowIntValue damageTimes = new() { baseValue = 1 };
    [Short("noCritical")] public bool disableCritical;

    /// <summary>Whether the hit can't miss.</summary>
    [Short("sure")] public bool imperative;

    /// <summary>Whether a share of <see cref="extraAttackStateType"/> is added to the attack.</summary>
    public bool stateAttack;
    [Short("extraStat")] public StateType extraAttackStateType;

    /// <summary>The added share of this stat; 1 = all of it.</summary>
    [Short("extraScale")] public GrowFloatValue extraAttackScale;

    /// <summary>Largest part of this share that is lost at random, from 0 to 1.</summary>
    [Short("extraFluctuation")] public GrowFloatValue extraAttackFluctuation;
}

public sealed class SkillHealDetail
{
    [Short("type")] public SkillHealType skillHealType;

    /// <summary>Percent of the user's magic attack.</summary>
    [Short("scale")] public GrowIntValue attackScale;
    [Short("extraStat")] public StateType extendAdditionType;

    /// <summary>Percent of this stat that is added to the heal.</summary>
    [Short("extraScale")] public GrowIntValue extendAdditionScale;

    /// <summary>Added to the heal. Intelligence increases it.</summary>
    [Short("attack")] public GrowIntValue skillAttack;

    /// <summary>Added to the heal. No stat changes it.</summary>
    [Short("fixed")] public GrowIntValue fixedValue;

    /// <summary>Percent of the normal heal. Doesn't apply to <see cref="fixedValue"/>.</summary>
    public GrowIntValue valueScale = new() { baseValue = 100 };
    [Short("times")] public GrowIntValue healTimes = new() { baseValue = 1 };
}

/// <summary>What a skill restores. BP stands for combo points. The values match those of <see cref="SkillCostType"/>.</summary>
public enum SkillHealType
{
    HP,
    MP,
    BP,
    HPMaxPercent,
    MPMaxPercent,
    BPMaxPercent,
    HPCurrentPercent,
    MPCurrentPercent,
    BPCurrentPercent,
    Shield,
}

public sealed class SkillBuffDetail
{
    [Short("name")] public BuffTemplate buffTemplate = null!;
    [Short("level")] public GrowIntValue buffLevel = new() { baseValue = 1, everyLevelValue = 1 };
    public GrowIntValue stack = new() { baseValue = 1 };

    /// <summary>Chance in percent.</summary>
    [Short("rate")] public GrowIntValue buffRate = new() { baseValue = 100 };

    /// <summary>Duration in seconds.</summary>
    public GrowIntValue during;
}

/// <summary>
/// Moves the user of a skill. The distance of a dash grows with speed and duration. With a negative speed, it leads away from the target.
/// </summary>
public sealed class SkillMoveDetail
{
    [Short("to")] public SkillMoveDestinationType skillMoveDestinationType;
    [Short("speed")] public float moveSpeed;
    public float during;
}

/// <summary>Where the user of a skill moves. TargetFront and TargetBack have no effect.</summary>
public enum SkillMoveDestinationType
{
    None,
    Target,
    TargetFront,
    TargetBack,
    TargetFrontNoLimit,
    TargetBackNoLimit,
}

/// <summary>Pushes the targets of a skill away, or pulls them closer with a negative speed. The distance grows with speed and duration.</summary>
public sealed class TargetMoveDetail
{
    [Short("to")] public TargetMoveDestinationType targetMoveDestinationType;
    [Short("speed")] public float moveSpeed;
    public float during;
}

/// <summary>
/// Where a skill moves its targets. SkillUserDistance: away from the user. SkillReleasePosition: away from the point that the skill comes from,
/// such as the centre of an area. SkillReleaseAttackDistance: to a point in front of the user, where they are held for a short time.
/// </summary>
public enum TargetMoveDestinationType
{
    None,
    SkillUserDistance,
    SkillReleasePosition,
    SkillReleaseAttackDistance,
}
