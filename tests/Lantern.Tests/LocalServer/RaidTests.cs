using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class RaidTests : ServerTest
{
    static readonly RaidBossTemplate camp = DataTemplate.Shipped.raidBossTemplates.Single(static raid => raid.name == "牛魔大营");

    [Fact]
    public async Task A_raid_fills_up_with_companions_and_each_completed_tier_pays()
    {
        using var player = await Play(camp.levelLimitMin.Value);
        var battle = Match(player);
        var pool = battle.BattleValue;
        Assert.Equal((1, camp.baseHp.Value, 300), (pool.CurrentTier, pool.CurrentHp, pool.LeftTime));
        Assert.Equal(player.RoleId, battle.TeamMemberValues[0].StateData.Id);
        Assert.Equal(4, battle.TeamMemberValues.Select(static member => member.StateData.Id).Distinct().Count());

        Hit(player, pool.Version, camp.baseHp.Value + 1);
        var tiers = player.HearNext(Messages.RaidBossUpdate);
        Assert.Equal((2, camp.baseHp.Value * (100 + camp.everyTieryHPIncrease.Value) / 100 - 1), (tiers.CurrentTier, tiers.CurrentHp));
        // A hit for another fight and one with negative damage change nothing.
        Hit(player, pool.Version - 1, 1000);
        Hit(player, pool.Version, -1000);
        player.HearNext(Messages.RaidBossUpdate);
        Assert.Equal(tiers.CurrentHp, player.HearNext(Messages.RaidBossUpdate).CurrentHp);

        long before = 0, after = 0;
        player.Act(session => before = session.Has(Money.SoulStones));
        Live(1, 310);
        player.HearNext(Messages.RaidBossEnd);
        player.Act(session =>
        {
            Assert.True(session.Count(session.Data.itemTemplates.First(static item => item.name == "魂石小袋")) > 0 && !Fights.IsInAny(session));
            after = session.Has(Money.SoulStones);
        });
        Assert.InRange(after - before, 400, 600);
        // A hit after the end, or after a restart, is answered with the end of the fight, so that no client stays in it.
        Hit(player, pool.Version, 1000);
        player.HearNext(Messages.RaidBossEnd);
        Assert.Equal(2, RankOf(player).Damage / camp.baseHp.Value + 1);
    }

    [Fact]
    public async Task The_best_raid_results_of_a_day_are_rewarded_by_mail_at_midnight()
    {
        using var player = await Play(camp.levelLimitMin.Value);
        Assert.Empty(Ranks(player));
        foreach (var damage in (long[])[50_000_000, 1000])
        {
            var battle = Match(player);
            Hit(player, battle.BattleValue.Version, damage);
            player.HearNext(Messages.RaidBossUpdate);
            player.Tell(Messages.RaidBossEnd);
            player.HearNext(Messages.RaidBossEnd);
        }
        var ranks = Ranks(player);
        Assert.Equal([1, 2, 3, 4], ranks.Select(static place => place.Rank));
        Assert.Equal((player.RoleId, 50_000_000), (ranks[0].RoleId, ranks[0].Damage));

        Time.Advance(TimeSpan.FromDays(1));
        using var tomorrow = await ComeBack(player);
        Assert.Empty(Ranks(tomorrow));
        tomorrow.Tell(Messages.Mailbox);
        var letter = Assert.Single(tomorrow.HearNext(Messages.Mailbox).RoleMailValues);
        Assert.Equal(camp.rankRewards[0].dropDetail.dropInfoValues[0].dropInfoWeightValues[0].itemTemplate.index.Value,
            Assert.Single(letter.RoleMailItemValue).ItemIndex);
    }

    [Fact]
    public async Task Raid_attempts_are_limited_and_more_can_be_bought()
    {
        using var player = await Play(camp.levelLimitMin.Value);
        for (var i = 0; i < 2; i++)
        {
            Match(player);
            player.Tell(Messages.RaidBossEnd);
            player.HearNext(Messages.RaidBossEnd);
        }
        player.Tell(Messages.RaidBossSoloStart, new Int32Data { Value = camp.index.Value });
        Assert.Equal("次数不足", player.HearNextRefusal());
        player.Act(static session => session.Pay(Money.Gems, session.Has(Money.Gems)));
        player.Tell(Messages.RaidBossReset);
        Assert.Equal("宝石不足", player.HearNextRefusal());
        player.Act(static session => session.Give(Money.Gems, 100));
        player.Tell(Messages.RaidBossReset);
        Assert.Equal([2, 3], player.HearNext(Messages.RaidBossTimes).Values);
        player.Tell(Messages.RaidBossPartyStart, new Int32Data { Value = camp.index.Value });
        Assert.Equal("人数不足", player.HearNextRefusal());
        player.Tell(Messages.RaidBosses);
        Assert.Equal([2, 3], player.HearNext(Messages.RaidBossTimes).Values);
        Match(player);
    }

    [Fact]
    public async Task A_party_starts_a_raid_together_and_without_matching()
    {
        using var player = await Play(camp.levelLimitMin.Value);
        long mate = 0;
        player.Act(session =>
        {
            var person = session.For(ComputerPlayers.All(session)[0]);
            Parties.Join(person, session);
            mate = person.RoleId;
        });
        // A double tap sends the request twice but starts only one raid.
        for (var tap = 0; tap < 2; tap++)
            player.Tell(Messages.RaidBossPartyStart, new Int32Data { Value = camp.index.Value });
        var battle = player.HearNext(Messages.RaidBossBattle);
        Assert.Equal([player.RoleId, mate], battle.TeamMemberValues.Select(static member => member.StateData.Id));
        Assert.Equal(battle.BattleValue.Version, player.HearNext(Messages.RaidBossBattle).BattleValue.Version);
        player.Tell(Messages.RaidBosses);
        Assert.Equal([1, 2], player.HearNext(Messages.RaidBossTimes).Values);
    }

    [Fact]
    public async Task Starting_a_party_raid_also_starts_it_for_members_with_the_required_level()
    {
        using var leader = await Play(camp.levelLimitMin.Value);
        using var mate = await Play(camp.levelLimitMin.Value, "阿月");
        using var novice = await Play(1, "小满");
        leader.Act(session =>
        {
            Parties.Join(session.For(mate.RoleId), session);
            Parties.Join(session.For(novice.RoleId), session);
        });
        leader.Tell(Messages.RaidBossPartyStart, new Int32Data { Value = camp.index.Value });
        foreach (var player in new[] { leader, mate })
            Assert.Equal([leader.RoleId, mate.RoleId, novice.RoleId],
                player.HearNext(Messages.RaidBossBattle).TeamMemberValues.Select(static member => member.StateData.Id));
        novice.Act(static session => Assert.False(Fights.IsInAny(session)));
        mate.Act(static session => Assert.True(Fights.IsIn(session, Fight.RaidBoss)));
    }

    [Fact]
    public async Task Raids_require_a_soul_level_and_a_cancelled_search_starts_no_fight()
    {
        using var player = await Play(camp.levelLimitMin.Value - 1);
        player.Tell(Messages.RaidBossSoloStart, new Int32Data { Value = camp.index.Value });
        Assert.Equal($"魂力:{camp.levelLimitMin.Value}", player.HearNextRefusal());
        player.Act(static session => session.Role.StateData.UnlockLevel++);
        player.Tell(Messages.RaidBossSoloStart, new Int32Data { Value = camp.index.Value });
        Assert.Single(player.HearNext(Messages.RaidBossMatch).MatchRoleInfos);
        Live(1, 5);
        player.Tell(Messages.RaidBossMatchEnd);
        player.HearNext(Messages.RaidBossMatchEnd);
        Live(1, 20);
        player.Act(static session => Assert.False(Fights.IsInAny(session)));

        // Closing the game cancels the search, too.
        player.Tell(Messages.RaidBossSoloStart, new Int32Data { Value = camp.index.Value });
        player.HearNext(Messages.RaidBossMatch);
        player.Dispose();
        using var later = await ComeBack(player);
        Live(1, 20);
        later.Act(static session => Assert.False(Fights.IsInAny(session)));
    }

    RaidBossBattleFullValue Match(Player player)
    {
        player.Tell(Messages.RaidBossSoloStart, new Int32Data { Value = camp.index.Value });
        player.HearNext(Messages.RaidBossMatch);
        Live(1, 13);
        return player.HearNext(Messages.RaidBossBattle);
    }

    static void Hit(Player player, long version, long damage) =>
        player.Tell(Messages.RaidBossHits, new UploadVersionDamage { Version = version, Damage = damage });

    static RoleDamageRankValue RankOf(Player player) => Ranks(player).Single(place => place.RoleId == player.RoleId);

    static IReadOnlyList<RoleDamageRankValue> Ranks(Player player)
    {
        player.Tell(Messages.RaidBossRanks, new Int32Data { Value = camp.index.Value });
        return player.HearNext(Messages.RaidBossRanks).RoleDamageRankValues;
    }

    async Task<Player> Play(int level, string name = "小灯")
    {
        var player = await Play(name, 5);
        player.Act(session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (level, level));
        return player;
    }
}
