/*
 * Plays one raid from the shipped data as a client: search for companions, fight, report damage,
 * finish and read the ranking. StartMatchedRaid takes a player from the request to the battle by
 * moving the test clock past the search. The battle's version then has to accompany each damage
 * report, so that the server can tell fights apart. Play gives heroes the level under test, and
 * RunOnServer looks at money, items and fight state that messages don't show.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>
/// Tests raids: searching, tiers and damage, rewards, attempts and parties. ReceiveNext discards
/// the messages before the one it returns, so the receiving calls must follow the order in which
/// the server sends.
/// </summary>
public sealed class RaidTests : ServerTest
{
    /// <summary>
    /// Single makes the whole class fail if the shipped data has no raid of this name or more than
    /// one.
    /// </summary>
    static readonly RaidBossTemplate raid = DataTemplate.Shipped.raidBossTemplates.Single(static raid => raid.name == "牛魔大营");

    [Fact]
    public async Task A_raid_fills_up_with_companions_and_each_completed_tier_pays()
    {
        using var player = await Play(raid.levelLimitMin.Value);
        var battle = StartMatchedRaid(player);
        var boss = battle.BattleValue;
        // A fight begins at tier 1 with the base health and 300 seconds.
        Assert.Equal((1, raid.baseHp.Value, 300), (boss.CurrentTier, boss.CurrentHp, boss.LeftTime));
        Assert.Equal(player.RoleId, battle.TeamMemberValues[0].StateData.Id);
        // Four different ids mean that three companions joined the player, who is listed first.
        Assert.Equal(4, battle.TeamMemberValues.Select(static member => member.StateData.Id).Distinct().Count());

        // One point more than the first tier has, to see that the surplus carries over to the next
        // tier.
        ReportDamage(player, boss.Version, raid.baseHp.Value + 1);
        var update = player.ReceiveNext(Messages.RaidBossUpdate);
        // With a base health of 1000 and an increase of 10 percent, tier 2 would have 1100, and
        // 1099 after the surplus point.
        Assert.Equal((2, raid.baseHp.Value * (100 + raid.everyTieryHPIncrease.Value) / 100 - 1), (update.CurrentTier, update.CurrentHp));
        // A hit for another fight and one with negative damage change nothing.
        ReportDamage(player, boss.Version - 1, 1000);
        ReportDamage(player, boss.Version, -1000);
        // Both reports are answered with an update. This one is skipped, and the next shows the
        // health after both.
        player.ReceiveNext(Messages.RaidBossUpdate);
        Assert.Equal(update.CurrentHp, player.ReceiveNext(Messages.RaidBossUpdate).CurrentHp);

        long before = 0, after = 0;
        player.RunOnServer(session => before = session.Owned(Money.SoulStones));
        // Goes beyond the 300 seconds of the fight, so it ends by itself without a request from
        // the client.
        PassTime(1, 310);
        player.ReceiveNext(Messages.RaidBossEnd);
        player.RunOnServer(session =>
        {
            Assert.True(session.Count(session.Data.itemTemplates.First(static item => item.name == "魂石小袋")) > 0 && !Fights.IsInAny(session));
            after = session.Owned(Money.SoulStones);
        });
        // The soul stones are compared with the balance just before the end, so only the reward of
        // the fight counts.
        Assert.InRange(after - before, 400, 600);
        // A hit after the end is answered with the end of the fight again, so that a client that missed it doesn't stay in the fight.
        ReportDamage(player, boss.Version, 1000);
        player.ReceiveNext(Messages.RaidBossEnd);
        // The integer division of baseHp + 1 by baseHp gives 1, and adding 1 gives tier 2. Had the
        // negative hit been subtracted, the result would be lower.
        Assert.Equal(2, FetchRankingEntry(player).Damage / raid.baseHp.Value + 1);
    }

    [Fact]
    public async Task One_hit_in_a_raid_counts_for_all_tiers_at_most()
    {
        using var player = await Play(raid.levelLimitMin.Value);
        // The largest possible number also checks that adding up damage and health doesn't
        // overflow.
        ReportDamage(player, StartMatchedRaid(player).BattleValue.Version, long.MaxValue);
        // After the last tier the counter stands one above maxTier, which marks all tiers as
        // completed.
        Assert.Equal(raid.maxTier.Value + 1, player.ReceiveNext(Messages.RaidBossUpdate).CurrentTier);
    }

    [Fact]
    public async Task The_best_raid_results_of_a_day_are_rewarded_by_mail_at_midnight()
    {
        using var player = await Play(raid.levelLimitMin.Value);
        Assert.Empty(FetchRanking(player));
        // The better result comes first, so the weaker second raid would show if it replaced the
        // best one or was added to it.
        foreach (var damage in (long[])[50_000_000, 1000])
        {
            var battle = StartMatchedRaid(player);
            ReportDamage(player, battle.BattleValue.Version, damage);
            player.ReceiveNext(Messages.RaidBossUpdate);
            // Here the client ends the fight itself instead of waiting for the time to run out.
            player.SendTcp(Messages.RaidBossEnd);
            player.ReceiveNext(Messages.RaidBossEnd);
        }
        var ranking = FetchRanking(player);
        Assert.Equal([1, 2, 3, 4], ranking.Select(static entry => entry.Rank));
        // Exactly 50,000,000 remains: neither the later 1000 nor the sum of both.
        Assert.Equal((player.RoleId, 50_000_000), (ranking[0].RoleId, ranking[0].Damage));

        // A full day always crosses midnight, whatever hour the test clock shows.
        Time.Advance(TimeSpan.FromDays(1));
        using var tomorrow = await Reconnect(player);
        Assert.Empty(FetchRanking(tomorrow));
        tomorrow.SendTcp(Messages.Mailbox);
        var letter = Assert.Single(tomorrow.ReceiveNext(Messages.Mailbox).RoleMailValues);
        // The expected item is the first drop of the first rank reward, as the player was in first
        // place.
        Assert.Equal(raid.rankRewards[0].dropDetail.dropInfoValues[0].dropInfoWeightValues[0].itemTemplate.index.Value,
            Assert.Single(letter.RoleMailItemValue).ItemIndex);
    }

    [Fact]
    public async Task Raid_attempts_are_limited_and_more_can_be_bought()
    {
        using var player = await Play(raid.levelLimitMin.Value);
        // Leaving a raid at once still uses up an attempt, so two rounds exhaust the day's two.
        for (var i = 0; i < 2; i++)
        {
            StartMatchedRaid(player);
            player.SendTcp(Messages.RaidBossEnd);
            player.ReceiveNext(Messages.RaidBossEnd);
        }
        player.SendTcp(Messages.RaidBossSoloStart, new Int32Data { Value = raid.index.Value });
        Assert.Equal("次数不足", player.ReceiveNextText());
        // Empties the purse, so that the purchase is refused for lack of gems before it is tried
        // with 100.
        player.RunOnServer(static session => session.Pay(Money.Gems, session.Owned(Money.Gems)));
        player.SendTcp(Messages.RaidBossReset);
        Assert.Equal("宝石不足", player.ReceiveNextText());
        player.RunOnServer(static session => session.Give(Money.Gems, 100));
        player.SendTcp(Messages.RaidBossReset);
        // The first value counts the attempts used, the second those allowed: two of three after
        // the purchase.
        Assert.Equal([2, 3], player.ReceiveNext(Messages.RaidBossTimes).Values);
        // A party start without a party is refused, and the unchanged values below show that it
        // costs no attempt.
        player.SendTcp(Messages.RaidBossPartyStart, new Int32Data { Value = raid.index.Value });
        Assert.Equal("人数不足", player.ReceiveNextText());
        player.SendTcp(Messages.RaidBosses);
        Assert.Equal([2, 3], player.ReceiveNext(Messages.RaidBossTimes).Values);
        // The bought attempt must lead to a real fight, not just to a higher number.
        StartMatchedRaid(player);
    }

    [Fact]
    public async Task A_party_starts_a_raid_together_and_without_matching()
    {
        using var player = await Play(raid.levelLimitMin.Value);
        long mateId = 0;
        player.RunOnServer(session =>
        {
            // A computer player serves as the second member, so no other client is needed.
            var person = session.For(ComputerPlayers.All(session)[0]);
            Parties.Join(person, session);
            mateId = person.RoleId;
        });
        // A double tap sends the request twice but starts only one raid.
        for (var tap = 0; tap < 2; tap++)
            player.SendTcp(Messages.RaidBossPartyStart, new Int32Data { Value = raid.index.Value });
        // The battle arrives without the clock moving, so there was no search, and the party of
        // two isn't filled up to four.
        var battle = player.ReceiveNext(Messages.RaidBossBattle);
        Assert.Equal([player.RoleId, mateId], battle.TeamMemberValues.Select(static member => member.StateData.Id));
        // The second tap is answered with the same version, so the client gets the running battle
        // again.
        Assert.Equal(battle.BattleValue.Version, player.ReceiveNext(Messages.RaidBossBattle).BattleValue.Version);
        player.SendTcp(Messages.RaidBosses);
        // Only one of two attempts is used despite two requests.
        Assert.Equal([1, 2], player.ReceiveNext(Messages.RaidBossTimes).Values);
    }

    [Fact]
    public async Task Starting_a_party_raid_also_starts_it_for_members_who_are_free_and_have_the_required_level()
    {
        using var leader = await Play(raid.levelLimitMin.Value);
        using var mate = await Play(raid.levelLimitMin.Value, "阿月");
        using var novice = await Play(1, "小满");
        using var winner = await Play(raid.levelLimitMin.Value, "小雪");
        // The order matters: the leader comes first and the others follow as they join, and the
        // battle must list them the same way.
        long[] party = [leader.RoleId, mate.RoleId, novice.RoleId, winner.RoleId];
        leader.RunOnServer(session => Array.ForEach(party[1..], id => Parties.Join(session.For(id), session)));
        // This player still sees the result of another fight. The return from it would also end the raid.
        winner.RunOnServer(static session =>
        {
            Fights.Begin(session, Fight.Duel);
            Fights.End(session, Fight.Duel);
        });
        leader.SendTcp(Messages.RaidBossPartyStart, new Int32Data { Value = raid.index.Value });
        // The list of members names the whole party, even the two who don't enter the fight
        // themselves.
        foreach (var player in new[] { leader, mate })
            Assert.Equal(party, player.ReceiveNext(Messages.RaidBossBattle).TeamMemberValues.Select(static member => member.StateData.Id));
        foreach (var player in new[] { novice, winner })
            player.RunOnServer(static session => Assert.False(Fights.IsInAny(session)));
        mate.RunOnServer(static session => Assert.True(Fights.IsIn(session, Fight.RaidBoss)));
    }

    [Fact]
    public async Task Raids_require_a_soul_level_and_a_cancelled_search_starts_no_fight()
    {
        // Both levels start one below the limit. Later only UnlockLevel rises, which shows that
        // the soul level decides and not the hero's level.
        using var player = await Play(raid.levelLimitMin.Value - 1);
        player.SendTcp(Messages.RaidBossSoloStart, new Int32Data { Value = raid.index.Value });
        Assert.Equal($"魂力:{raid.levelLimitMin.Value}", player.ReceiveNextText());
        player.RunOnServer(static session => session.Role.StateData.UnlockLevel++);
        player.SendTcp(Messages.RaidBossSoloStart, new Int32Data { Value = raid.index.Value });
        // At the start of a search only the player is listed; companions come later.
        Assert.Single(player.ReceiveNext(Messages.RaidBossMatch).MatchRoleInfos);
        // Cancels well before the 13 that StartMatchedRaid lets pass for a complete search.
        PassTime(1, 5);
        player.SendTcp(Messages.RaidBossMatchEnd);
        player.ReceiveNext(Messages.RaidBossMatchEnd);
        // Long enough for a search that was still running to have started its fight.
        PassTime(1, 20);
        player.RunOnServer(static session => Assert.False(Fights.IsInAny(session)));

        // Closing the game cancels the search, too.
        player.SendTcp(Messages.RaidBossSoloStart, new Int32Data { Value = raid.index.Value });
        player.ReceiveNext(Messages.RaidBossMatch);
        player.Dispose();
        using var later = await Reconnect(player);
        PassTime(1, 20);
        later.RunOnServer(static session => Assert.False(Fights.IsInAny(session)));
    }

    /// <summary>
    /// Starts a raid through the search and returns its battle. It needs a free attempt and the
    /// required soul level; otherwise no match message comes and the wait for it fails.
    /// </summary>
    RaidBossBattleFullValue StartMatchedRaid(Player player)
    {
        player.SendTcp(Messages.RaidBossSoloStart, new Int32Data { Value = raid.index.Value });
        // Waiting for this answer ensures that the search has begun before the clock moves;
        // otherwise the time could pass before the server handles the request.
        player.ReceiveNext(Messages.RaidBossMatch);
        PassTime(1, 13);
        return player.ReceiveNext(Messages.RaidBossBattle);
    }

    /// <summary>
    /// Sends only. The caller reads the update, or the end message if the fight is already over.
    /// </summary>
    static void ReportDamage(Player player, long version, long damage) =>
        player.SendTcp(Messages.RaidBossHits, new UploadVersionDamage { Version = version, Damage = damage });

    /// <summary>
    /// Single also checks that a role has just one entry, however many raids it fought.
    /// </summary>
    static RoleDamageRankValue FetchRankingEntry(Player player) => FetchRanking(player).Single(entry => entry.RoleId == player.RoleId);

    static IReadOnlyList<RoleDamageRankValue> FetchRanking(Player player)
    {
        player.SendTcp(Messages.RaidBossRanks, new Int32Data { Value = raid.index.Value });
        return player.ReceiveNext(Messages.RaidBossRanks).RoleDamageRankValues;
    }

    async Task<Player> Play(int level, string name = "小灯")
    {
        var player = await Play(name, 5);
        // Sets the soul level together with the hero's level, because raids check the former.
        player.RunOnServer(session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (level, level));
        return player;
    }
}
