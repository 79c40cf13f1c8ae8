using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class BuffTemplate : IndexTemplate
{
    const int AllStacks = 999;

    [Short("type")] public BuffType buffType;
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
