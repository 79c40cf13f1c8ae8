using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class BuffTemplate : IndexTemplate
{
    [Short("type")] public BuffType buffType;
    [Flat] public BuffGFXDetail buffGfxDetail = new();
    public IntValue triggerCostStack;
    public GrowIntValue skillMaxEffectStack = new() { baseValue = 1 };
    [Short("stack")] public GrowIntValue maxStack = new() { baseValue = 1 };
    public GrowIntValue passiveMaxEffectStack = new() { baseValue = 1 };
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
