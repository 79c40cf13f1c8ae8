/*
 * Ties a skill to the terms on which it is set off: its chance, user, target, level and costs, and
 * a buff that may be asked for. EffectGroupDetail collects such entries by group.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

/// <summary>A skill that is set off by a charge, a buff or an area.</summary>
public sealed class SkillInfo
{
    [Short("name")] public SkillTemplate skillTemplate = null!;
    [Short("chance")] public GrowIntValue effectChance = new() { baseValue = 100 };
    [Short("user")] public TargetType skillUserType;
    [Short("target")] public TargetType targetType;
    /// <summary>
    /// Null when there is no targeting of its own, so check before reading it.
    /// </summary>
    [Flat] public SkillTargetDetail? skillTargetDetail;
    /// <summary>
    /// Defaults to a base of 1 that grows by 1 per level.
    /// </summary>
    public GrowIntValue level = new() { baseValue = 1, everyLevelValue = 1 };
    [Short("group")] public int effectGroupIndex;
    [Short("when")] public SpecialCheckTarget specialCheckTarget;
    /// <summary>
    /// Null when no buff is named; specialCheckTarget and targetBuffTemplateStack belong to the
    /// same condition.
    /// </summary>
    [Short("has")] public BuffTemplate? targetBuffTemplate;
    [Short("hasStack")] public int targetBuffTemplateStack;
    [Short("trigger")] public bool isTrigger;
    [Short("cost")] public List<KeyValue<SkillCostType, GrowIntValue>> costList = [];
    [Short("costBuff")] public List<KeyValue<BuffTemplate, GrowIntValue>> costBuffList = [];
    [Short("sound"), Sound] public string? audioClip;
    [Short("look")] public EffectTemplate? animationEffect;
}
