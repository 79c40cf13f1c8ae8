using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

public sealed class SkillDamageDetail
{
    [Short("element")] public DamageElementType damageElementType;

    /// <summary>Percent of the attacker's attack.</summary>
    [Short("scale")] public GrowIntValue attackScale;
    [Short("attack")] public GrowIntValue skillAttack;
    [Short("fixedAttack")] public GrowIntValue skillFixedAttack;
    public GrowIntValue damageScale = new() { baseValue = 100 };
    [Short("fixed")] public GrowIntValue fixedDamage;
    [Short("times")] public GrowIntValue damageTimes = new() { baseValue = 1 };
    [Short("noCritical")] public bool disableCritical;

    /// <summary>Whether the hit can't miss.</summary>
    [Short("sure")] public bool imperative;

    /// <summary>Whether a share of <see cref="extraAttackStateType"/> is added to the attack.</summary>
    public bool stateAttack;
    [Short("extraStat")] public StateType extraAttackStateType;
    [Short("extraScale")] public GrowFloatValue extraAttackScale;
    [Short("extraFluctuation")] public GrowFloatValue extraAttackFluctuation;
}

public sealed class SkillHealDetail
{
    [Short("type")] public SkillHealType skillHealType;
    [Short("scale")] public GrowIntValue attackScale;
    [Short("extraStat")] public StateType extendAdditionType;
    [Short("extraScale")] public GrowIntValue extendAdditionScale;
    [Short("attack")] public GrowIntValue skillAttack;
    [Short("fixed")] public GrowIntValue fixedValue;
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
    [Short("rate")] public GrowIntValue buffRate = new() { baseValue = 100 };
    public GrowIntValue during;
}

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

public sealed class TargetMoveDetail
{
    [Short("to")] public TargetMoveDestinationType targetMoveDestinationType;
    [Short("speed")] public float moveSpeed;
    public float during;
}

public enum TargetMoveDestinationType
{
    None,
    SkillUserDistance,
    SkillReleasePosition,
    SkillReleaseAttackDistance,
}
