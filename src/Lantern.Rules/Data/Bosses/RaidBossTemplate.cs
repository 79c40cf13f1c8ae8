using Lantern.Rules.Data.Loading;
using Proto;

namespace Lantern.Rules.Data.Bosses;

public sealed class RaidBossTemplate : IndexTemplate
{
    /// <summary>One more attempt on the same day, in gems.</summary>
    public const int AttemptPrice = 100;

    public const int FirstTier = 1;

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

    /// <summary>What one tier can't hold goes into the next, which is larger by so many per cent.</summary>
    public void Strike(RaidBossBattleValue pool, long damage)
    {
        if (pool.CurrentHp < 1)
            return;
        while (damage >= pool.CurrentHp)
        {
            var next = (Int128)pool.MaxHp * (everyTieryHPIncrease.Value + 100) / 100;
            if (next < 1)
                return;
            damage -= pool.CurrentHp;
            pool.CurrentHp = pool.MaxHp = (long)Int128.Min(next, long.MaxValue);
            pool.CurrentTier++;
        }
        pool.CurrentHp -= damage;
    }

    static IEnumerable<ItemTemplate> Unpack(ItemTemplate item) => item.suppliesDetail.dropItemValues is { Length: > 0 } contents
        ? contents.SelectMany(group => group.dropInfoWeightValues).Select(candidate => candidate.itemTemplate)
        : [item];
}
