/*
 * Tells which buff is set off, by whom, on whom, at what chance, and what it costs, with
 * conditions on a buff already carried.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

/// <summary>A buff that is set off by a charge, a buff or an area.</summary>
public sealed class BuffInfo
{
    [Short("name")] public BuffTemplate buffTemplate = null!;
    /// <summary>
    /// Starts from 100, whereas the chance in AoeBuffInfo starts from 1, so the two are not on the
    /// same scale.
    /// </summary>
    [Short("chance")] public GrowFloatValue effectChance = new() { baseValue = 100 };
    [Short("user")] public TargetType skillUserType;
    [Short("target")] public TargetType targetType;
    [Flat] public SkillTargetDetail? skillTargetDetail;
    /// <summary>
    /// Grows by 1 per level unless written otherwise, while stack stays at its base of 1.
    /// </summary>
    public GrowIntValue level = new() { baseValue = 1, everyLevelValue = 1 };
    public GrowIntValue stack = new() { baseValue = 1 };
    public GrowFloatValue during;
    public bool duringChanged;
    [Short("group")] public int effectGroupIndex;
    [Short("when")] public SpecialCheckTarget specialCheckTarget;
    /// <summary>
    /// Null when no carried buff is asked for.
    /// </summary>
    [Short("has")] public BuffTemplate? targetBuffTemplate;
    [Short("hasStack")] public int targetBuffTemplateStack;
    [Short("cost")] public List<KeyValue<SkillCostType, GrowIntValue>> costList = [];
    [Short("costBuff")] public List<KeyValue<BuffTemplate, GrowIntValue>> costBuffList = [];
    [Short("sound"), Sound] public string? audioClip;
    [Short("look")] public EffectTemplate? animationEffect;
}
