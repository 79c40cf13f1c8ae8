using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

/// <summary>
/// A counter that one combat event fills and another one triggers. Triggering starts the effects and subtracts the cost, if the counter
/// holds enough.
/// </summary>
public sealed class ChargeDetail
{
    [Short("by")] public ChargeType chargeType;
    [Short("at")] public ChargeType triggerType;
    [Short("per")] public GrowIntValue perCharge = new() { baseValue = 1 };

    /// <summary>Loaded, but has no effect.</summary>
    public ChargeSpeedType chargeSpeedType;
    [Short("max")] public GrowIntValue maxCharge = new() { baseValue = 1 };
    [Short("cost")] public GrowIntValue costCharge = new() { baseValue = 1 };
    [Short("begins")] public GrowIntValue initValue;
    [Short("group")] public List<EffectGroup> effectGroups = [];
    [Short("skill")] public List<SkillInfo> skillInfos = [];
    [Short("buff")] public List<BuffInfo> buffInfos = [];

    /// <summary>Works only for charges of buffs, and not together with effect groups.</summary>
    [Short("remove")] public List<RemoveBuffInfo> removeBuffs = [];

    /// <summary>Has no effect for charges of equipment or together with effect groups.</summary>
    [Short("dispel")] public List<DispelBuffDetail> dispelBuffDetails = [];

    /// <summary>Each group with its effects. If there are any groups, they replace the lists of effects.</summary>
    public List<EffectGroupDetail> effectGroupDetails { get; private set; } = [];

    /// <summary>Assigns the effects to their groups. Called while the data is loaded. Effects of unknown groups are ignored.</summary>
    public void RefreshEffectGroup()
    {
        effectGroupDetails = effectGroups.ConvertAll(group => new EffectGroupDetail { effectGroup = group });
        foreach (var info in skillInfos)
            Find(info.effectGroupIndex)?.Add(info);
        foreach (var info in buffInfos)
            Find(info.effectGroupIndex)?.Add(info);
        foreach (var info in removeBuffs)
            Find(info.effectGroupIndex)?.Add(info);
    }

    EffectGroupDetail? Find(int groupIndex) => effectGroupDetails.Find(detail => detail.effectGroup.groupIndex == groupIndex);
}

/// <summary>
/// Combat events that fill or trigger a charge. Names with Under, Take or Be mean that another fighter acts on the owner of the charge.
/// HitBlock and HitDoge mean that the owner's target blocks or dodges. AnyDamage includes damage that doesn't count as a hit, such as thorns.
/// Names with HitCount only count hits; NormalAttackTime, UseSkillTime and AttackTime also count misses. Move, Resurrection, TranslocationSkill and
/// names with OverTime never occur.
/// </summary>
public enum ChargeType
{
    NormalAttackHitCount,
    UnderNormalAttackHitCount,
    SkillHitCount,
    UnderSkillHitCount,
    AttackHitCount,
    UnderAttackHitCount,
    DamageMake,
    DamageTake,
    Time,
    Move,
    Kill,
    OnKilled,
    Block,
    HitBlock,
    Doge,
    HitDoge,
    Critical,
    UnderCritical,
    NormalAttackTime,
    UseSkillTime,
    AttackTime,
    NormalAttackOverTime,
    UseSkillOverTime,
    AttackOverTime,
    TranslocationSkill,
    Resurrection,
    Healing,
    BeHealing,
    MakeControl,
    BeControl,
    AnyDamageMake,
    AnyDamageTake,
    MakeDizziness,
    BeDizziness,
}

public enum ChargeSpeedType
{
    Normal,
    RapidCasting,
    AttackSpeed,
}

public sealed class EffectGroup
{
    [Short("number")] public int groupIndex;

    /// <summary>
    /// Chance from 0 to 1 that the group acts. It then triggers at most one of its skills and one of its buffs. In charges of buffs, it triggers
    /// only a skill.
    /// </summary>
    [Short("chance")] public FloatValue effectChance;
}

/// <summary>A group with the effects that belong to it.</summary>
public sealed class EffectGroupDetail
{
    public EffectGroup effectGroup = null!;
    public List<SkillInfo> skillInfos = [];
    public List<BuffInfo> buffInfos = [];
    public List<RemoveBuffInfo> removeBuffs = [];

    public int effectCount => skillInfos.Count + buffInfos.Count + removeBuffs.Count;

    public void Add(SkillInfo info) => skillInfos.Add(info);

    public void Add(BuffInfo info) => buffInfos.Add(info);

    public void Add(RemoveBuffInfo info) => removeBuffs.Add(info);
}
