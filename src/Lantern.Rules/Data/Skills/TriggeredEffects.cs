using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

/// <summary>Base of effects that a charge or a buff triggers: their user, target, condition and cost.</summary>
[Flat]
public abstract class TriggeredInfo
{
    [Short("user")] public TargetType skillUserType;
    [Short("target")] public TargetType targetType;
    [Flat] public SkillTargetDetail? skillTargetDetail;
    public GrowIntValue level = new() { baseValue = 1, everyLevelValue = 1 };

    /// <summary>Number of the <see cref="EffectGroup"/> that the effect belongs to. Ignored if the charge has no groups.</summary>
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

    /// <summary>Chance in percent.</summary>
    [Short("chance")] public GrowIntValue effectChance = new() { baseValue = 100 };

    /// <summary>Whether the hits count for combo points, thorns and charges.</summary>
    [Short("trigger")] public bool isTrigger;
}

public sealed class BuffInfo : TriggeredInfo
{
    [Short("name")] public BuffTemplate buffTemplate = null!;

    /// <summary>Chance in percent.</summary>
    [Short("chance")] public GrowFloatValue effectChance = new() { baseValue = 100 };
    public GrowIntValue stack = new() { baseValue = 1 };

    /// <summary>Duration in seconds.</summary>
    public GrowFloatValue during;

    /// <summary>Loaded, but has no effect.</summary>
    public bool duringChanged;
}

public sealed class RemoveBuffInfo
{
    [Short("name")] public BuffTemplate buffTemplate = null!;
    [Short("target")] public TargetType targetType;

    /// <summary>Chance from 0 to 1.</summary>
    [Short("chance")] public float effectChance = 1;
    [Short("group")] public int effectGroupIndex;

    /// <summary>Loaded, but has no effect, like <see cref="stack"/>: the whole buff is removed.</summary>
    public FloatValue during;
    public int stack;
}

/// <summary>Removes the given numbers of debuffs and buffs from a fighter, the oldest first.</summary>
public sealed class DispelBuffDetail
{
    [Short("target")] public TargetType targetType;
    [Short("debuffs")] public int debuffNumbers;
    [Short("buffs")] public int buffNumbers;

    /// <summary>Chance in percent.</summary>
    [Short("chance")] public int effectChance = 100;
}

/// <summary>Identifies a fighter, as seen from the holder of the charge or buff that triggers an effect.</summary>
public enum TargetType
{
    Own,
    /// <summary>The current target of the holder.</summary>
    Target,
    /// <summary>The other fighter of the combat event.</summary>
    TriggerCombat,
    /// <summary>The creator of the buff.</summary>
    Creator,
    None,
    /// <summary>Fighters chosen by the effect's <see cref="SkillTargetDetail"/>.</summary>
    ChooseTarget,
}

/// <summary>The fighter that must have the required buff.</summary>
public enum SpecialCheckTarget
{
    Own,
    Target,
}
