using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

/// <summary>A counter that combat events fill. Full enough, it is paid down at another event and sets off its effects.</summary>
public sealed class ChargeDetail
{
    [Short("by")] public ChargeType chargeType;
    [Short("at")] public ChargeType triggerType;
    [Short("per")] public GrowIntValue perCharge = new() { baseValue = 1 };
    public ChargeSpeedType chargeSpeedType;
    [Short("max")] public GrowIntValue maxCharge = new() { baseValue = 1 };
    [Short("cost")] public GrowIntValue costCharge = new() { baseValue = 1 };
    [Short("begins")] public GrowIntValue initValue;
    [Short("group")] public List<EffectGroup> effectGroups = [];
    [Short("skill")] public List<SkillInfo> skillInfos = [];
    [Short("buff")] public List<BuffInfo> buffInfos = [];
    [Short("remove")] public List<RemoveBuffInfo> removeBuffs = [];
    [Short("dispel")] public List<DispelBuffDetail> dispelBuffDetails = [];

    /// <summary>The groups with the effects that belong to each. When there are any, they act in place of the lists.</summary>
    public List<EffectGroupDetail> effectGroupDetails { get; private set; } = [];

    /// <summary>Sorts the effects into their groups. Part of making the data; an effect of an unknown group joins none.</summary>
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

/// <summary>The combat events that fill a charge or set it off.</summary>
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
