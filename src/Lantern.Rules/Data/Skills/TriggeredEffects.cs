using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

/// <summary>What is set off by a charge or a buff: by whom, on whom, on what condition and at what cost.</summary>
[Flat]
public abstract class TriggeredInfo
{
    [Short("user")] public TargetType skillUserType;
    [Short("target")] public TargetType targetType;
    [Flat] public SkillTargetDetail? skillTargetDetail;
    public GrowIntValue level = new() { baseValue = 1, everyLevelValue = 1 };
    [Short("group")] public int effectGroupIndex;
    [Short("when")] public SpecialCheckTarget specialCheckTarget;
    [Short("has")] public BuffTemplate? targetBuffTemplate;
    [Short("hasStack")] public int targetBuffTemplateStack;
    [Short("cost")] public List<KeyValue<SkillCostType, GrowIntValue>> costList = [];
    [Short("costBuff")] public List<KeyValue<BuffTemplate, GrowIntValue>> costBuffList = [];
    [Short("sound"), Sound] public string? audioClip;
    [Short("look")] public EffectTemplate? animationEffect;
}

public sealed class SkillInfo : TriggeredInfo
{
    [Short("name")] public SkillTemplate skillTemplate = null!;
    [Short("chance")] public GrowIntValue effectChance = new() { baseValue = 100 };
    [Short("trigger")] public bool isTrigger;
}

public sealed class BuffInfo : TriggeredInfo
{
    [Short("name")] public BuffTemplate buffTemplate = null!;
    [Short("chance")] public GrowFloatValue effectChance = new() { baseValue = 100 };
    public GrowIntValue stack = new() { baseValue = 1 };
    public GrowFloatValue during;
    public bool duringChanged;
}

public sealed class RemoveBuffInfo
{
    [Short("name")] public BuffTemplate buffTemplate = null!;
    [Short("target")] public TargetType targetType;
    [Short("chance")] public float effectChance = 1;
    [Short("group")] public int effectGroupIndex;
    public FloatValue during;
    public int stack;
}

public sealed class DispelBuffDetail
{
    [Short("target")] public TargetType targetType;
    [Short("debuffs")] public int debuffNumbers;
    [Short("buffs")] public int buffNumbers;
    [Short("chance")] public int effectChance = 100;
}

/// <summary>A place in the array of fighters that a charge or a buff hands to what it sets off.</summary>
public enum TargetType
{
    Own,
    Target,
    TriggerCombat,
    Creator,
    None,
    ChooseTarget,
}

/// <summary>Who must carry the buff that an effect asks for.</summary>
public enum SpecialCheckTarget
{
    Own,
    Target,
}
