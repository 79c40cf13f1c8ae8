using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

public sealed class RaidBossTemplate : IndexTemplate
{
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    [Short("minLevel")] public IntValue levelLimitMin;

    /// <summary>0: no upper end.</summary>
    [Short("maxLevel")] public IntValue levelLimitMax;
    public LongValue baseHp;

    /// <summary>Percent.</summary>
    [Short("hpPerTier")] public IntValue everyTieryHPIncrease;
    public IntValue maxTier;
    [Short("monster")] public List<MonsterTemplate> monsterTemplates = [];
    public DropDetail joinReward = new();
    [Short("tierReward")] public DropDetail everyTierReward = new();
    [Short("rankReward")] public List<KillMobRankDrop> rankRewards = [];
    public long warRoleId;
    public long priestRoleId;
    public long[] dpsRoleIds = [];

    /// <summary>Everything that the raid may give, each item once. A box stands for what it holds.</summary>
    public List<ItemTemplate> GetRewardsList() =>
        joinReward.dropInfoValues.Concat(everyTierReward.dropInfoValues)
            .Concat(rankRewards.SelectMany(reward => reward.dropDetail.dropInfoValues))
            .SelectMany(group => group.dropInfoWeightValues)
            .SelectMany(candidate => Unpack(candidate.itemTemplate))
            .Distinct().ToList();

    static IEnumerable<ItemTemplate> Unpack(ItemTemplate item) => item.suppliesDetail.dropItemValues is { Length: > 0 } contents
        ? contents.SelectMany(group => group.dropInfoWeightValues).Select(candidate => candidate.itemTemplate)
        : [item];
}
