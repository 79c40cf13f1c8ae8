using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

public sealed class SkillTargetDetail
{
    [Short("limit")] public SkillUseLimit skillUseLimit;
    [Short("pick")] public PickTargetType pickTargetType;
    [Short("prefer")] public PrecedenceType precedenceType;
    [Short("distanceFrom")] public SkillDistanceValueType skillDistanceValueType;

    /// <summary>
    /// Distance within which the skill finds its target, in world units. <see cref="skillDistanceValueType"/> can replace it by the range of
    /// normal attacks.
    /// </summary>
    [Short("distance")] public GrowFloatValue pickDistance;
    [Short("influence")] public TargetInfluenceType targetInfluenceType;

    /// <summary>Radius around the target in which the skill affects fighters, in world units; 0 = only the target.</summary>
    [Short("reach")] public GrowFloatValue influenceArea;

    /// <summary>Maximum number of fighters that the skill affects within the radius.</summary>
    [Short("targets")] public GrowIntValue influenceNumber = new() { baseValue = 1 };
}

/// <summary>
/// Condition for using a skill. "NoUseWhen50Hp" means that the target must have at most 50% of its health, "NoUseWhenMaxHp" at most 95%.
/// "TargetMoreThan2" means that there must be more than two opponents.
/// </summary>
public enum SkillUseLimit
{
    Free,
    NoUseWhenMaxHp,
    NoUseWhenMaxMp,
    NoUseWhen50Hp,
    NoUseWhen50Mp,
    NoUseWhen25Hp,
    NoUseWhen25Mp,
    NoUseWhen10Hp,
    NoUseWhen10Mp,
    NoUseWhen75Hp,
    NoUseWhen75Mp,
    TargetMoreThan1,
    TargetMoreThan2,
    TargetMoreThan3,
    TargetMoreThan0,
}

public enum PickTargetType
{
    Own,
    Friendly,
    Enemy,
    AOEPosition,
}

/// <summary>Which target is chosen first.</summary>
public enum PrecedenceType
{
    HighestThreat,
    LowHp,
    LowMp,
    LowHpPercent,
    LowMpPercent,
    HiHp,
    HiMp,
    HiHpPercent,
    HiMpPercent,
    HiAttack,
    LowAttack,
    HiMeleeAttack,
    LowMeleeAttack,
    HiRangeAttack,
    LowRangeAttack,
    HiMagicAttack,
    LowMagicAttack,
    HiDefence,
    LowDefence,
    HiCritical,
    LowCritical,
    HiCriticalDamage,
    LowCriticalDamage,
    LowCp,
    LowCpPercent,
    HiCp,
    HiCpPercent,
    HiMaxCp,
    Random,
    Closet,
}

/// <summary>The distance within which a skill finds its target.</summary>
public enum SkillDistanceValueType
{
    AttackDistance,
    SKillDistance,
    AttackSKillMaxDistance,
    AttackSKillMinDistance,
}

/// <summary>The fighters that a skill or an area affects.</summary>
public enum TargetInfluenceType
{
    Own,
    Friendly,
    Enemy,
    FriendlyNoSelf,
}
