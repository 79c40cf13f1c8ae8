using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

public sealed class BuffTemplate : IndexTemplate
{
    const int AllStacks = 999;

    [Short("type")] public BuffType buffType;

    /// <summary>The server's event that it stands for; 0 for most.</summary>
    [Short("event")] public IntValue serverEvent;

    /// <summary>It belongs to the battle itself: no skill takes it away.</summary>
    [Short("stays")] public bool isFixed;

    [Flat] public BuffGFXDetail buffGfxDetail = new();
    public IntValue triggerCostStack;

    /// <summary>So many stacks strengthen the skills that it sets off; unless written, all of them.</summary>
    public GrowIntValue skillMaxEffectStack = new() { baseValue = AllStacks };

    [Short("stack")] public GrowIntValue maxStack = new() { baseValue = 1 };

    /// <summary>So many stacks count for its stats; unless written, all of them.</summary>
    public GrowIntValue passiveMaxEffectStack = new() { baseValue = AllStacks };

    [Short("charge")] public List<ChargeDetail> chargeDetails = [];
    [Short("atStack")] public List<BuffStackEventDetail> buffStackEventDetails = [];
    [Short("stat")] public List<KeyValue<StateType, GrowIntValue>> passives = [];
    [Short("fromStack")] public List<BuffStackEffect> targetStackEffects = [];
    [Short("strengthen")] public List<SkillStrengthenDetail> skillStrengthenDetails = [];
    [Short("causes")] public List<StatusCondition> statusConditions = [];
    [Short("immune")] public List<StatusCondition> immuneConditions = [];
    [Short("immuneTo")] public List<BuffTemplate> immuneBuffTemplates = [];
    [Short("derived")] public List<BuffAdditionStateDetail> exPassives = [];
}

public enum BuffType
{
    Buff,
    DeBuff,
}

/// <summary>What a buff does to its holder besides changing stats.</summary>
public enum StatusCondition
{
    None,
    MoveLimit,
    AttackLimit,
    SkillLimit,
    PotionLimit,
    Burn,
    Wet,
    Freezing,
    Shackles,
    Electric,
    Morass,
    Poison,
    Scared,
    Blind,
    Bleeding,
    ArmorBreaking,
    LostResistance,
    Immortal,
    LifeSaving,
    IgnoreThreat,
    CantBlock,
    CantDoge,
}

public sealed class BuffGFXDetail
{
    [Short("look")] public EffectTemplate? duringEffect;
    public int animationTrans;
}

public sealed class BuffStackEffect
{
    [Short("stack")] public IntValue targetStack;
    [Short("stat")] public List<KeyValue<StateType, GrowIntValue>> passives = [];
}

public sealed class BuffStackEventDetail
{
    [Short("stack")] public IntValue triggerStack;
    [Short("cost")] public IntValue triggerCostStack;
    [Short("skill")] public List<SkillInfo> skillInfos = [];
    [Short("buff")] public List<BuffInfo> buffInfos = [];
    [Short("remove")] public List<RemoveBuffInfo> removeBuffs = [];
    [Short("dispel")] public List<DispelBuffDetail> dispelBuffDetails = [];
}

/// <summary>A stat that follows another stat of the holder or of the buff's creator.</summary>
public sealed class BuffAdditionStateDetail
{
    [Short("whose")] public OriginStateType originStateType;
    [Short("stat")] public StateType stateType;
    [Short("scale")] public GrowIntValue scaleValue;
    [Short("maxWhose")] public OriginStateType maxOriginStateType;
    [Short("maxStat")] public StateType maxStateType;
    [Short("maxScale")] public GrowIntValue maxScaleValue;
    [Short("minWhose")] public OriginStateType minOriginStateType;
    [Short("minStat")] public StateType minStateType;
    [Short("minScale")] public GrowIntValue minScaleValue;
}

/// <summary>Whose stat a derived stat is taken from.</summary>
public enum OriginStateType
{
    Own,
    Creator,
}
