/*
 * Plays guild boss fights through the messages a client would send and checks the answers, the
 * rewards and the state stored on the server. A start message is answered with a version,
 * ReportDamage sends that version back with the damage, and PassTime then lets the server end the
 * fight. RunOnServer steps into the server for what messages can't do, such as adding damage for a
 * deleted member. Progress on shared bosses belongs to a week, so tests move the clock with
 * SkipToMonday and then reconnect.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.World;
using Lantern.Rules.Social;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests guild hunts, in which each member fights a boss alone, and the bosses that the guild fights together.</summary>
public sealed class GuildFightTests : ServerTest
{
    /// <summary>Id of a guild member who has fought and was deleted since.</summary>
    const long DeletedId = long.MaxValue;

    /// <summary>
    /// Both come from the same table, but the first is hunted by each member alone and the second
    /// is worn down by the whole guild.
    /// </summary>
    static readonly GuildHunterBossTemplate tiger = HuntedBoss("穷奇"), chaos = HuntedBoss("混沌");
    static readonly GuildShareBossTemplate snakes = DataTemplate.Shipped.GuildShareBossTemplates.First(static boss => boss.name == "相柳");

    /// <summary>Damage that earns the full reward of a hunt.</summary>
    static long FullRewardDamage => tiger.dropDetail.calculateHP.Value;

    /// <summary>In both weeks, summer time begins or ends on the last day.</summary>
    [Theory]
    [InlineData("2026-03-22T23:00:00Z", 7 * 24 - 1)]
    [InlineData("2026-10-18T22:00:00Z", 7 * 24 + 1)]
    public async Task A_guild_week_ends_at_local_midnight_after_Sunday_even_when_the_clocks_change(string monday, int hours)
    {
        using var player = await Play();
        (Time.Zone, Time.Now) = (SummerTime.Zone, DateTimeOffset.Parse(monday));
        // Both start times are midnight on a Monday in local time, 23:00 UTC in winter and 22:00
        // UTC in summer. The week then lasts 167 or 169 hours, so 601,200 or 608,400 seconds
        // rather than 604,800.
        player.RunOnServer(session => Assert.Equal(hours * 3600, GuildWeeks.SecondsLeft(session)));
    }

    [Fact]
    public async Task A_guild_hunt_is_free_twice_a_day_then_costs_gems_and_pays_by_damage()
    {
        using var player = await CreateGuild();
        Assert.Equal(2, player.FetchTcp(Messages.GuildHunterBossTimes).Value);
        var health = tiger.GetStateValue(StateType.MaxHp).Value;
        var hunt = Begin();
        Assert.Equal((tiger.index.Value, health, health, 300), (hunt.Index, (int)hunt.MaxHp, (int)hunt.CurrentHp, (int)hunt.LeftTime));
        ReportDamage(player, Messages.GuildHunterBoss, hunt.Version, health - 1_000);
        Assert.Equal(1_000, player.ReceiveNext(Messages.GuildHunterBoss).CurrentHp);
        // An outdated report and one with negative damage change nothing.
        ReportDamage(player, Messages.GuildHunterBoss, hunt.Version - 1, 5);
        ReportDamage(player, Messages.GuildHunterBoss, hunt.Version, -7);
        // Just one answer is expected for the two bad reports. A second one would be read by the
        // check after the next report and show the boss still alive.
        Assert.Equal(1_000, player.ReceiveNext(Messages.GuildHunterBoss).CurrentHp);
        // The largest possible number must kill the boss and not overflow into extra health.
        ReportDamage(player, Messages.GuildHunterBoss, hunt.Version, long.MaxValue);
        Assert.True(player.ReceiveNext(Messages.GuildHunterBoss).IsDead);
        PassTime(6);
        player.ReceiveNext(Messages.GuildHunterBossEnd);
        Assert.Equal(5, Coins(player));
        player.RunOnServer(session => Assert.InRange(session.Count(session.Data.itemTemplates.First(static item => item.name == "修复石")), 20, 40));
        // A report for a hunt that is already over brings the end message once more, but no second
        // reward, as the count of 8 coins further down shows.
        ReportDamage(player, Messages.GuildHunterBoss, hunt.Version, 9);
        player.ReceiveNext(Messages.GuildHunterBossEnd);

        // Deals three fifths of the damage for the full reward before the time is over.
        hunt = Begin();
        // Multiplies before dividing, as 3 / 5 in whole numbers would be 0. Three fifths of the
        // full reward of 5 coins are 3 coins, so the total becomes 5 + 3 = 8.
        ReportDamage(player, Messages.GuildHunterBoss, hunt.Version, FullRewardDamage * 3 / 5);
        player.ReceiveNext(Messages.GuildHunterBoss);
        player.RunOnServer(static session => session.Get<GuildStrike>().EndsAt = session.Now + 500);
        PassTime(1);
        Assert.Equal((0, false), player.ReceiveNext(Messages.GuildHunterBoss) is var late ? ((int)late.LeftTime, late.IsDead) : default);
        PassTime(5);
        player.ReceiveNext(Messages.GuildHunterBossEnd);
        Assert.Equal(8, Coins(player));

        Assert.Equal(0, player.FetchTcp(Messages.GuildHunterBossTimes).Value);
        player.RunOnServer(static session => session.Pay(Money.Gems, session.Owned(Money.Gems)));
        player.SendTcp(Messages.GuildHunterBossStart, new Int32Data { Value = tiger.index.Value });
        Assert.Equal("宝石不足", player.ReceiveNextText());
        player.RunOnServer(static session => session.Give(Money.Gems, 25));
        Begin();
        // The hunt costs 20 of the 25 gems. The second tap must not charge again, so 5 are left.
        player.RunOnServer(static session => Assert.Equal(5, session.Owned(Money.Gems)));

        // Sends the request twice, as after a double tap. Both answers must show the same hunt.
        GuildBossValue Begin()
        {
            for (var tap = 0; tap < 2; tap++)
                player.SendTcp(Messages.GuildHunterBossStart, new Int32Data { Value = tiger.index.Value });
            var hunt = player.ReceiveNext(Messages.GuildHunterBoss);
            // Messages compare by the values of their fields, so a second hunt with a new version
            // would fail here.
            Assert.Equal(hunt, player.ReceiveNext(Messages.GuildHunterBoss));
            return hunt;
        }
    }

    [Fact]
    public async Task Leaving_a_guild_hunt_pays_its_reward_and_ends_its_messages()
    {
        using var player = await CreateGuild();
        player.SendTcp(Messages.GuildHunterBossStart, new Int32Data { Value = tiger.index.Value });
        ReportDamage(player, Messages.GuildHunterBoss, player.ReceiveNext(Messages.GuildHunterBoss).Version, FullRewardDamage);
        player.SendTcp(Messages.Travel, new Int32Data { Value = MapNodeTemplate.StartVillage });
        player.ReceiveNext(Messages.MapChange);
        PassTime(1);
        player.ReceiveAll();
        Assert.Equal(5, Coins(player));
        player.SendTcp(Messages.GuildHunterBossStart, new Int32Data { Value = tiger.index.Value });
        var hunt = player.ReceiveNext(Messages.GuildHunterBoss);
        PassTime(2);
        player.ReceiveAll();
        ReportDamage(player, Messages.GuildHunterBoss, hunt.Version, 1);
        // The next message must belong to the new hunt, with just 1 health missing. The first hunt
        // would show the damage dealt there.
        Assert.Equal(hunt.MaxHp - 1, player.ReceiveNext(Messages.GuildHunterBoss).CurrentHp);
    }

    [Fact]
    public async Task Each_member_who_fought_a_shared_boss_gets_the_reached_rewards_once()
    {
        using var player = await CreateGuild();
        using var mate = await Join(player, "阿月");
        Assert.Equal((0, 0, 3, false), FetchProgress(player));
        player.SendTcp(Messages.GuildShareBossReward, new Int32Data { Value = snakes.index.Value });
        Assert.Equal("挑战后领取", player.ReceiveNextText());

        Fight(mate, 300_000);
        Fight(player, 40_000);
        // Damage of both members counts together: 300,000 + 40,000 = 340,000, which reaches the
        // first of three rewards. The third value is 0 on both sides, so the number of rewards
        // isn't compared here.
        Assert.Equal((340_000, 1, 0, true), FetchProgress(player) is var shown ? (shown.Damage, shown.Reached, 0, shown.IsChallenged) : default);
        player.SendTcp(Messages.GuildShareBossV2Start, new Int32Data { Value = snakes.index.Value });
        Assert.Equal("次数不足", player.ReceiveNextText());
        for (var i = 0; i < 2; i++)
            player.SendTcp(Messages.GuildShareBossReward, new Int32Data { Value = snakes.index.Value });
        Assert.Equal(1,
            player.ReceiveNext(Messages.GuildShareBossesV2).GuildShareBossValues.First(boss => boss.BossIndex == snakes.index.Value).CurrentObtainRewardTimes);
        // The second request is answered as well but pays nothing more, so the player has 10 coins
        // and not 20.
        player.ReceiveNext(Messages.GuildShareBossesV2);
        Assert.Equal(10, Coins(player));
        player.SendTcp(Messages.GuildShareBossRanks, new Int32Data { Value = snakes.index.Value });
        Assert.Equal([(mate.RoleId, 300_000, 1), (player.RoleId, 40_000, 2)],
            player.ReceiveNext(Messages.GuildShareBossRanks).RoleDamageRankValues.Select(rank => (rank.RoleId, (int)rank.Damage, rank.Rank)));
        // The remainder is taken before the subtraction, so this holds when the experience ends in
        // 0120: 120 - 20 = 100.
        player.RunOnServer(static session => Assert.Equal(100, Guilds.Of(session).Exp % 10_000 - 20));

        // On Monday the boss starts anew, and the other member's unclaimed reward comes by mail.
        player.RunOnServer(static session => GuildWeeks.Of(session, Guilds.Of(session)).Of(snakes).AddDamage(DeletedId, 5));
        // The damage added above belongs to an id without a player. Handing out the week's rewards
        // must get past it and still reach the other member.
        SkipToMonday(player);
        using var later = await Reconnect(player);
        Assert.Equal((0, 0, 3, false), FetchProgress(later));
        later.RunOnServer(session =>
        {
            Assert.Equal([GuildDonation.CoinItem], session.For(mate.RoleId).Get<RoleMail>().RoleMailValues.SelectMany(static letter => letter.RoleMailItemValue)
                .Select(static gift => gift.ItemIndex));
            Assert.Empty(session.Get<RoleMail>().RoleMailValues);
        });

        // Plays a whole fight up to its end message. The answer to the report is read before the
        // fight is finished, so the damage has been counted by then.
        void Fight(Player who, long damage)
        {
            who.SendTcp(Messages.GuildShareBossV2Start, new Int32Data { Value = snakes.index.Value });
            ReportDamage(who, Messages.GuildShareBossV2, who.ReceiveNext(Messages.GuildShareBossV2).Version, damage);
            who.ReceiveNext(Messages.GuildShareBossV2);
            who.RunOnServer(static session => GuildFights.Finish(session, session.Get<GuildStrike>()));
            PassTime(6);
            who.ReceiveNext(Messages.GuildShareBossV2End);
        }
    }

    /// <summary>The client doesn't collect rewards of a boss that counts as not fought.</summary>
    [Fact]
    public async Task A_shared_boss_counts_as_fought_on_later_days_until_its_reward_is_collected()
    {
        using var player = await CreateGuild();
        // Starting on a Monday keeps the next day in the same week. Otherwise the damage could be
        // gone by then.
        SkipToMonday(player);
        using var monday = await Reconnect(player);
        AddDamage(monday.RoleId, 10_000);
        // With 10,000 damage alone the boss doesn't count as fought yet. The 330,000 added next
        // bring the guild to 340,000, enough for the first reward.
        Assert.False(FetchProgress(monday).IsChallenged);
        AddDamage(DeletedId, 330_000);
        Time.Advance(TimeSpan.FromDays(1));
        using var tuesday = await Reconnect(player);
        Assert.True(FetchProgress(tuesday).IsChallenged);
        tuesday.SendTcp(Messages.GuildShareBossReward, new Int32Data { Value = snakes.index.Value });
        tuesday.ReceiveNext(Messages.GuildShareBossesV2);
        Assert.Equal(10, Coins(tuesday));
        Assert.False(FetchProgress(tuesday).IsChallenged);

        void AddDamage(long role, long damage) =>
            monday.RunOnServer(session => GuildWeeks.Of(session, Guilds.Of(session)).Of(snakes).AddDamage(role, damage));
    }

    [Fact]
    public async Task A_boss_worn_down_by_the_whole_guild_rewards_all_fighters_when_it_dies()
    {
        using var player = await CreateGuild();
        using var mate = await Join(player, "阿月");
        player.SendTcp(Messages.GuildShareBossStart, new Int32Data { Value = chaos.index.Value });
        // An answer to this unrelated request shows that the connection still works after the
        // refused start.
        player.FetchTcp(Messages.Gems);
        Assert.Equal((404, ""), await player.Request(Messages.GuildShareBossStart, new Int32Data { Value = chaos.index.Value }));
        player.RunOnServer(static session => Guilds.Of(session).Level = 5);
        Begin(mate, out var theirs);
        ReportDamage(mate, Messages.GuildShareBoss, theirs.Version, 1_000_000);
        Assert.Equal(theirs.MaxHp - 1_000_000, mate.ReceiveNext(Messages.GuildShareBoss).CurrentHp);
        Begin(player, out var own);
        Assert.Equal(own.MaxHp - 1_000_000, own.CurrentHp);
        // Puts an id without a player among the fighters, so that the rewards at the boss's death
        // must get past it.
        player.RunOnServer(static session => GuildWeeks.Of(session, Guilds.Of(session)).Of(chaos).AddDamage(DeletedId, 5));
        ReportDamage(player, Messages.GuildShareBoss, own.Version, own.MaxHp);
        Assert.True(player.ReceiveNext(Messages.GuildShareBoss).IsDead);
        // The other member's fight is still open although the boss is dead. The next report must
        // bring that news, even with a damage of just 5.
        ReportDamage(mate, Messages.GuildShareBoss, theirs.Version, 5);
        Assert.True(mate.ReceiveNext(Messages.GuildShareBoss).IsDead);
        PassTime(6);
        player.ReceiveNext(Messages.GuildShareBossEnd);
        mate.ReceiveNext(Messages.GuildShareBossEnd);
        player.RunOnServer(session => Assert.All([session, session.For(mate.RoleId)], static hunter => Assert.Single(hunter.Get<RoleMail>().RoleMailValues)));
        player.SendTcp(Messages.GuildShareBosses, new Int32Array2Data { Values = { chaos.index.Value, tiger.index.Value, 5 } });
        Assert.True(Assert.Single(player.ReceiveNext(Messages.GuildShareBosses).GuildBossValues).IsDead);
        player.SendTcp(Messages.GuildShareBossStart, new Int32Data { Value = chaos.index.Value });
        Assert.Equal("已被击杀", player.ReceiveNextText());

        static void Begin(Player who, out GuildBossValue boss)
        {
            who.SendTcp(Messages.GuildShareBossStart, new Int32Data { Value = chaos.index.Value });
            boss = who.ReceiveNext(Messages.GuildShareBoss);
        }
    }

    /// <summary>A guild of computer players reaches the first reward within a week, even if the player stays away.</summary>
    [Fact]
    public async Task Computer_players_fight_the_shared_guild_bosses_while_nobody_plays()
    {
        using var player = await Play("小灯");
        player.RunOnServer(static session => GuildEntries.Join(session, Guilds.All(session)[0]));
        // Five days from the start of a week stay inside that week, so the damage isn't reset
        // before it is read.
        SkipToMonday(player);
        Time.Advance(TimeSpan.FromDays(5));
        using var later = await Reconnect(player);
        Assert.InRange(FetchProgress(later).Damage, 330_000, 6_000_000);
    }

    static GuildHunterBossTemplate HuntedBoss(string name) => DataTemplate.Shipped.guildHunterBossTemplates.First(boss => boss.name == name);

    static (long Damage, int Reached, int All, bool IsChallenged) FetchProgress(Player player)
    {
        var boss = player.FetchTcp(Messages.GuildShareBossesV2).GuildShareBossValues.First(static boss => boss.BossIndex == snakes.index.Value);
        return (boss.CurrentDamage, boss.RewardTimes, boss.RewardMaxTimes, boss.IsChallenged);
    }

    /// <summary>
    /// The same message kind carries the report and the answer. The version comes first and ties
    /// the report to one fight; an outdated one has no effect.
    /// </summary>
    static void ReportDamage(Player player, MessageKind fight, long version, long damage) =>
        player.SendTcp(fight, new Int64Array2Data { Values = { version, damage } });

    /// <summary>
    /// Relies on RunOnServer having run the action before it returns, as the count is passed out
    /// through a local variable.
    /// </summary>
    static int Coins(Player player)
    {
        var coins = 0;
        player.RunOnServer(session => coins = session.Count(session.Data.itemTemplates[GuildDonation.CoinItem]!));
        return coins;
    }

    /// <summary>
    /// Goes 5 seconds beyond the end of the week, so that the clock surely stands in the new one.
    /// With 3,600 seconds left, it moves by 3,605.
    /// </summary>
    void SkipToMonday(Player player)
    {
        var seconds = 0L;
        player.RunOnServer(session => seconds = GuildWeeks.SecondsLeft(session));
        Time.Advance(TimeSpan.FromSeconds(seconds + 5));
    }

    /// <summary>
    /// Builds the guild directly on the server, without the request and the price of a real
    /// founding. Recruiting is closed because computer players join open guilds and would add
    /// damage of their own.
    /// </summary>
    async Task<Player> CreateGuild()
    {
        var player = await Play("小灯");
        player.RunOnServer(static session =>
        {
            var guild = Guilds.Make(session, "灯火");
            guild.LeaderId = session.RoleId;
            guild.Recruiting = GuildRecruiting.Closed;
            Guilds.AddMember(session, guild);
        });
        return player;
    }

    /// <summary>
    /// Adds the player without an invitation. The guild's id passes from one session to the other,
    /// and the new member's session looks the guild up by it.
    /// </summary>
    async Task<Player> Join(Player leader, string name)
    {
        var player = await Play(name);
        var guild = 0L;
        leader.RunOnServer(session => guild = Guilds.Of(session).Id);
        player.RunOnServer(session => Guilds.AddMember(session, session.Get<Guild>(guild)));
        return player;
    }
}
