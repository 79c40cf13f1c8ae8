using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

public sealed class BuffTemplate : IndexTemplate
{
    const int AllStacks = 999;

    [Short("type")] public BuffType buffType;

    /// <summary>Number of the server event that the buff represents; 0 = none.</summary>
    [Short("event")] public IntValue serverEvent;

    /// <summary>Whether the buff can't be dispelled. Skills that name the buff can still remove it.</summary>
    [Short("stays")] public bool isFixed;

    [Flat] public BuffGFXDetail buffGfxDetail = new();

    /// <summary>Number of stacks that a charge of the buff uses up each time it triggers.</summary>
    public IntValue triggerCostStack;

    /// <summary>Maximum number of stacks that strengthen the skills triggered by the buff. By default, all stacks count.</summary>
    public GrowIntValue skillMaxEffectStack = new() { baseValue = AllStacks };

    [Short("stack")] public GrowIntValue maxStack = new() { baseValue = 1 };

    /// <summary>Maximum number of stacks that count for the buff's stats. By default, all stacks count.</summary>
    public GrowIntValue passiveMaxEffectStack = new() { baseValue = AllStacks };

    [Short("charge")] public List<ChargeDetail> chargeDetails = [];
    [Short("atStack")] public List<BuffStackEventDetail> buffStackEventDetails = [];
    [Short("stat")] public List<KeyValue<StateType, GrowIntValue>> passives = [];
    [Short("fromStack")] public List<BuffStackEffect> targetStackEffects = [];
    [Short("strengthen")] public List<SkillStrengthenDetail> skillStrengthenDetails = [];
    [Short("causes")] public List<StatusCondition> statusConditions = [];

    /// <summary>Loaded, but has no effect. Only <see cref="SkillTemplate.immuneConditions"/> makes a fighter immune to conditions.</summary>
    [Short("immune")] public List<StatusCondition> immuneConditions = [];
    [Short("immuneTo")] public List<BuffTemplate> immuneBuffTemplates = [];
    [Short("derived")] public List<BuffAdditionStateDetail> exPassives = [];
}

public enum BuffType
{
    Buff,
    DeBuff,
}

/// <summary>
/// Conditions that a buff puts on its holder. Only MoveLimit, AttackLimit, SkillLimit and IgnoreThreat change what the holder does. The
/// other conditions have no effect of their own. All of them trigger charges that react to control, see <see cref="ChargeType.MakeControl"/>.
/// </summary>
public enum StatusCondition
{
    None,
    /// <summary>The holder can't walk or make normal attacks. Has no effect while the holder has a shield.</summary>
    MoveLimit,
    /// <summary>The holder can't make normal attacks. Has no effect while the holder has a shield.</summary>
    AttackLimit,
    /// <summary>The holder can't use skills, except those that charges and buffs trigger. Has no effect while the holder has a shield.</summary>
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
    /// <summary>The holder attacks the closest opponent instead of the one with the highest threat.</summary>
    IgnoreThreat,
    CantBlock,
    CantDoge,
}

public sealed class BuffGFXDetail
{
    [Short("look")] public EffectTemplate? duringEffect;

    /// <summary>Loaded, but has no effect.</summary>
    public int animationTrans;
}

/// <summary>Additional stats of a buff from a certain number of stacks on.</summary>
public sealed class BuffStackEffect
{
    [Short("stack")] public IntValue targetStack;
    [Short("stat")] public List<KeyValue<StateType, GrowIntValue>> passives = [];
}

/// <summary>
/// Effects that start when a buff has exactly this number of stacks. If it gains several stacks at once and skips the number, they don't start.
/// </summary>
public sealed class BuffStackEventDetail
{
    [Short("stack")] public IntValue triggerStack;

    /// <summary>Number of stacks that the buff then loses.</summary>
    [Short("cost")] public IntValue triggerCostStack;
    [Short("skill")] public List<SkillInfo> skillInfos = [];
    [Short("buff")] public List<BuffInfo> buffInfos = [];
    [Short("remove")] public List<RemoveBuffInfo> removeBuffs = [];

    /// <summary>Loaded, but has no effect: stack events don't dispel buffs.</summary>
    [Short("dispel")] public List<DispelBuffDetail> dispelBuffDetails = [];
}

/// <summary>
/// Adds a percentage of a stat of the holder or the buff's creator to the same stat of the holder. Percentages of other stats can limit the
/// result.
/// </summary>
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

/// <summary>The fighter whose stat is used.</summary>
public enum OriginStateType
{
    Own,
    Creator,
}
