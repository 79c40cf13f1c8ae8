using Lantern.Rules.Data.Loading;
using Proto;

namespace Lantern.Rules.Data.Bosses;

public sealed class RaidBossTemplate : IndexTemplate
{
    /// <summary>Price of another attempt on the same day, in gems.</summary>
    public const int AttemptPrice = 100;

    public const int FirstTier = 1;

    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    [Short("minLevel")] public IntValue levelLimitMin;

    /// <summary>Highest soul level of participants; 0 = no limit. Shown to players, but the local server doesn't check it.</summary>
    [Short("maxLevel")] public IntValue levelLimitMax;
    public LongValue baseHp;

    /// <summary>Increase of the health from one tier to the next, in percent.</summary>
    [Short("hpPerTier")] public IntValue everyTieryHPIncrease;
    public IntValue maxTier;
    [Short("monster")] public List<MonsterTemplate> monsterTemplates = [];
    public DropDetail joinReward = new();
    [Short("tierReward")] public DropDetail everyTierReward = new();
    [Short("rankReward")] public List<KillMobRankDrop> rankRewards = [];

    /// <summary>Loaded, but not used, like <see cref="priestRoleId"/> and <see cref="dpsRoleIds"/>.</summary>
    public long warRoleId;
    public long priestRoleId;
    public long[] dpsRoleIds = [];

    /// <summary>Returns all items that the raid can give, each of them once. Boxes are replaced by their contents.</summary>
    public List<ItemTemplate> GetRewardsList() =>
        joinReward.dropInfoValues.Concat(everyTierReward.dropInfoValues)
            .Concat(rankRewards.SelectMany(reward => reward.dropDetail.dropInfoValues))
            .SelectMany(group => group.dropInfoWeightValues)
            .SelectMany(candidate => Unpack(candidate.itemTemplate))
            .Distinct().ToList();

    /// <summary>Subtracts damage from the current tier. The remaining damage counts for the next tier, which has more health.</summary>
    public void ApplyDamage(RaidBossBattleValue battle, long damage)
    {
        if (battle.CurrentHp < 1)
            return;
        while (damage >= battle.CurrentHp)
        {
            var nextHp = (Int128)battle.MaxHp * (everyTieryHPIncrease.Value + 100) / 100;
            if (nextHp < 1)
                return;
            damage -= battle.CurrentHp;
            battle.CurrentHp = battle.MaxHp = (long)Int128.Min(nextHp, long.MaxValue);
            battle.CurrentTier++;
        }
        battle.CurrentHp -= damage;
    }

    static IEnumerable<ItemTemplate> Unpack(ItemTemplate item) => item.suppliesDetail.dropItemValues is { Length: > 0 } contents
        ? contents.SelectMany(group => group.dropInfoWeightValues).Select(candidate => candidate.itemTemplate)
        : [item];
}
