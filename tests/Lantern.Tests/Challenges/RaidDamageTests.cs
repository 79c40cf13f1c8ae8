using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Tests.Challenges;

public sealed class RaidDamageTests
{
    [Theory]
    [InlineData(1000, 300, 50, 500, 1, 1500, 1300)]
    [InlineData(1000, 300, 50, 300, 1, 1500, 1500)]
    [InlineData(1000, 1000, 0, 2500, 2, 1000, 500)]
    [InlineData(1000, 1000, 10, 999, 0, 1000, 1)]
    // If this tier or the next one has no health, the damage is ignored.
    [InlineData(0, 0, 50, 500, 0, 0, 0)]
    [InlineData(10, 10, -100, 500, 0, 10, 10)]
    // The health of a tier can't exceed the largest number.
    [InlineData(long.MaxValue, 1, 100, 2, 1, long.MaxValue, long.MaxValue - 1)]
    public void Damage_beyond_a_raid_tier_counts_for_the_next_one(long maxHp, long hp, int risePercent, long damage, int tier, long maxHpAfter, long hpAfter)
    {
        var battle = new RaidBossBattleValue { MaxHp = maxHp, CurrentHp = hp };
        new RaidBossTemplate { everyTieryHPIncrease = risePercent }.ApplyDamage(battle, damage);
        Assert.Equal((tier, maxHpAfter, hpAfter), (battle.CurrentTier, battle.MaxHp, battle.CurrentHp));
    }
}
