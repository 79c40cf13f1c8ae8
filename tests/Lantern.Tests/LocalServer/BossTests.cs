/*
 * Fights world bosses, summoned bosses and automatic hunts through client connections and checks
 * health, rewards and the end of fights. PlayHero creates a role that just meets the level of the
 * easiest boss, and ReportDamage sends a hit without waiting for the answer, which the test reads
 * itself. A hit names the boss and its version; the version rises when the boss respawns, so a hit
 * meant for an earlier life can be told apart. Roles are moved to the boss with Maps.Arrive, as
 * distant hits are refused outside automatic fights.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class BossTests : ServerTest
{
    static DataTemplate Data => DataTemplate.Shipped;

    /// <summary>
    /// The world boss with the lowest level. The expected health, rewards and times are read from
    /// its template, so changed game data doesn't need changed numbers in most of these checks.
    /// </summary>
    static WorldBossTemplate Boss => Data.worldBossTemplates.MinBy(static boss => boss.level.Value)!;

    /// <summary>
    /// Runs through a whole life of a boss: untouched, attacked, dead and respawned. The duration
    /// is checked because the computer players who join must neither kill the boss too fast nor
    /// leave the work to the player.
    /// </summary>
    [Fact]
    public async Task A_world_boss_dies_within_three_to_five_minutes_pays_its_fighters_and_respawns()
    {
        using var player = await PlayHero();
        player.SendTcp(Messages.WorldBosses);
        Assert.Equal(Data.worldBossTemplates.Select(static boss => boss.index.Value),
            player.ReceiveNext(Messages.WorldBosses).WorldBossValues.Select(static boss => boss.Index));
        // Computer players don't attack the boss before a player does.
        PassTime(1, 30);
        Assert.Equal(Boss.maxHp.Value, FetchAliveBoss().CurrentHp);

        var boss = FetchAliveBoss();
        // Another player hits the boss and then deletes the hero, which must not appear in the ranking.
        using var gone = await PlayHero("阿月");
        // The hits only count on a map of the boss, so both heroes are placed there first.
        foreach (var hero in new[] { gone, player })
            hero.RunOnServer(session => Maps.Arrive(session, session.Data.mapNodeTemplates[boss.ChallengeMapIndex[0]]!));
        ReportDamage(gone, boss, 400);
        Assert.Equal((200, ""), await gone.Request(Messages.RoleDeletion));
        var stonesBefore = (await player.Fetch(Messages.WholeRole)).RoleInventoryData.SpriteStones;
        var seconds = 0;
        var ranks = new RoleTempRank();
        for (var healthLeft = boss.MaxHp; healthLeft > 0; seconds++)
        {
            // The player hits every other second, which is 200 damage a second on average. The
            // answer to the hit is read here and the regular report after PassTime, so that no old
            // message is taken for a new one.
            if (seconds % 2 == 0)
            {
                ReportDamage(player, boss, 400);
                healthLeft = player.ReceiveNext(Messages.WorldBossFight).CurrentHp;
                // After the fatal hit there are no further reports of this fight to wait for, so
                // the loop must end before PassTime.
                if (healthLeft == 0)
                    break;
            }
            PassTime(1);
            ranks = player.ReceiveNext(Messages.WorldBossTempRank);
            healthLeft = player.ReceiveNext(Messages.WorldBossFight).CurrentHp;
        }
        Assert.InRange(seconds, 180, 300);
        Assert.Equal(9, ranks.RoleTempRankValues.Count);
        Assert.Equal(boss.Index, player.ReceiveNext(Messages.WorldBossFightEnd).Value);
        var reward = player.ReceiveNext(Messages.BossReward);
        Assert.Contains(reward.BossRewardValues,
            found => found.RoleId == player.RoleId && found.ItemIndex == (int)Money.SoulStones && found.ItemNumber == Boss.dropDetail.spriteStone.Value);
        Assert.Equal(boss.Index, player.ReceiveNext(Messages.WorldBossDeath).Value);
        // The balance must rise by exactly one reward. A second payment would show up here even if
        // its message were overlooked.
        Assert.Equal(stonesBefore + Boss.dropDetail.spriteStone.Value, (await player.Fetch(Messages.WholeRole)).RoleInventoryData.SpriteStones);

        // The ranking stays available. A late hit is answered with the end of the fight and pays nothing.
        player.SendTcp(Messages.WorldBossRanks, new Int32Data { Value = boss.Index });
        Assert.Equal(9, player.ReceiveNext(Messages.WorldBossRanks).DamageRankValues.Count);
        ReportDamage(player, boss, 400);
        Assert.Equal(boss.Index, player.ReceiveNext(Messages.WorldBossFightEnd).Value);
        player.SendTcp(Messages.BossReborn);
        // The list pattern matches only if exactly one boss is waiting. With none or several, the
        // default value makes the comparison fail.
        Assert.Equal((boss.Index, true), player.ReceiveNext(Messages.BossReborn).RebornBossValues is [var waiting]
            ? (waiting.BossIndex, waiting.RebornLeftDuring > 7000)
            : default);

        // Passes the respawn time in steps of 240 seconds. The boss must then have full health
        // again and a version one higher.
        PassTime(240, Boss.rebornTime.Value / 240);
        Assert.Equal(boss.Index, player.ReceiveNext(Messages.WorldBossSpawn).Value);
        Assert.Equal((boss.MaxHp, boss.Version + 1), (FetchAliveBoss().CurrentHp, FetchAliveBoss().Version));

        WorldBossValue FetchAliveBoss()
        {
            player.SendTcp(Messages.WorldBosses);
            return player.ReceiveNext(Messages.WorldBosses).WorldBossValues.First(static boss => boss.Index == Boss.index.Value);
        }
    }

    /// <summary>
    /// The kill pays the fighters at once. A fighter who was offline at that moment still has the
    /// fight open and must be told of its end, without causing a second payment.
    /// </summary>
    [Fact]
    public async Task Killing_a_boss_pays_once_even_if_a_disconnected_fighter_returns_later()
    {
        using var player = await PlayHero();
        using var friend = await PlayHero("阿月");
        var boss = new WorldBossValue { Index = Boss.index.Value, Version = 1 };
        foreach (var hero in new[] { player, friend })
        {
            hero.RunOnServer(session => Maps.Arrive(session, Boss.mapNodeTemplates[0]));
            ReportDamage(hero, boss, 400);
            // Waiting for the answer makes sure that the server has counted this hit before the
            // next step.
            hero.ReceiveNext(Messages.WorldBossFight);
        }
        friend.Dispose();
        // The server notices the closed connection with a delay, so the test waits until the
        // friend counts as offline.
        for (var isPlaying = true; isPlaying; Thread.Sleep(1))
            player.RunOnServer(session => isPlaying = session.For(friend.RoleId).IsPlaying);
        // A hit can't take more than the health that is left.
        ReportDamage(player, boss, long.MaxValue);
        player.ReceiveNext(Messages.BossReward);
        player.SendTcp(Messages.WorldBossRanks, new Int32Data { Value = boss.Index });
        // The friend took 400 and no time has passed for computer players to hit. The rest belongs
        // to the player: 400 from the first hit and the maximum minus 800 from the last, not the
        // reported long.MaxValue.
        Assert.Equal((Boss.maxHp.Value - 400) * WorldBossTemplate.ScorePerDamage, player.ReceiveNext(Messages.WorldBossRanks).DamageRankValues[0].RankValue);
        // The friend only reconnects and doesn't enter the game anew, so the fight was never left.
        using var back = new Player(Server) { AccountId = friend.AccountId, Pass = friend.Pass, RoleId = friend.RoleId };
        back.FetchTcp(Messages.WholeRole);
        PassTime(1, 3);
        Assert.Empty(player.ReceiveAll(Messages.BossReward));
        back.ReceiveNext(Messages.WorldBossFightEnd);
    }

    /// <summary>A faked or late hit doesn't harm a boss, and the server ends the client's fight.</summary>
    [Fact]
    public async Task Only_nearby_players_with_the_required_soul_level_can_hit_a_world_boss()
    {
        using var player = await PlayHero();
        var boss = new WorldBossValue { Index = Boss.index.Value, Version = 1 };
        // The refusals are tested one condition at a time: the wrong place, then the wrong
        // version, an unknown boss and a level that is one too low. The other conditions are met,
        // so each refusal has a single cause.
        player.RunOnServer(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => !Boss.mapNodeTemplates.Contains(place))));
        AssertRefused(boss);
        player.RunOnServer(session => Maps.Arrive(session, Boss.mapNodeTemplates[0]));
        AssertRefused(new WorldBossValue(boss) { Version = 2 });
        AssertRefused(new WorldBossValue(boss) { Index = 99_999 });
        player.RunOnServer(session => session.Role.StateData.UnlockLevel = Boss.level.Value - 1);
        AssertRefused(boss);
        player.RunOnServer(session => session.Role.StateData.UnlockLevel = Boss.level.Value);
        // Negative damage must not heal the boss or raise its health above the maximum. The full
        // health also proves that none of the refused hits of 1,000,000 had an effect.
        ReportDamage(player, boss, -5);
        Assert.Equal(Boss.maxHp.Value, player.ReceiveNext(Messages.WorldBossFight).CurrentHp);

        void AssertRefused(WorldBossValue boss)
        {
            ReportDamage(player, boss, 1_000_000);
            Assert.Equal(boss.Index, player.ReceiveNext(Messages.WorldBossFightEnd).Value);
            player.RunOnServer(static session => Assert.False(Fights.IsInAny(session)));
        }
    }

    [Fact]
    public async Task Summoning_a_boss_costs_an_item_and_its_stay_ends_unless_soul_stones_extend_it()
    {
        using var player = await PlayHero();
        var request = new Int32Array2Data { Values = { Boss.index.Value, 4 } };
        player.SendTcp(Messages.BossSummoning, request);
        Assert.Equal("材料不足", player.ReceiveNextText());
        // Two items: one for the boss that leaves by itself and one for the boss that is killed at
        // the end. The refused second summoning must not use one up.
        player.RunOnServer(static session => session.Give(Boss.summonItemTemplate!, 2));
        player.SendTcp(Messages.BossSummoning, request);
        Assert.Equal(Boss.index.Value, player.ReceiveNext(Messages.SummonNotice).BossIndex);
        var boss = Assert.Single(player.ReceiveNext(Messages.SummonedBosses).SummonWorldBossValues);
        Assert.Equal((Boss.maxHp.Value, 1800), (boss.CurrentHp, boss.LifeTime));
        player.SendTcp(Messages.BossSummoning, request);
        Assert.Equal("你召来的首领还没走", player.ReceiveNextText());
        player.RunOnServer(static session => Assert.Equal(1, session.Count(Boss.summonItemTemplate!)));

        Hit(1000);
        // The stones pay for one extension, which adds 30 seconds to the 1800. What is left isn't
        // enough for a second.
        player.RunOnServer(static session => session.Give(Money.SoulStones, 2500));
        player.SendTcp(Messages.SummonedBossExtension, new Int64Data { Value = boss.Id });
        Assert.Equal(1830, player.ReceiveNext(Messages.SummonedBossFight).LifeTime);
        player.SendTcp(Messages.SummonedBossExtension, new Int64Data { Value = boss.Id });
        Assert.Equal("魂石不足", player.ReceiveNextText());
        PassTime(1, 30);
        // The server reports the fight once a second. These 30 reports must be read, or Hit would
        // return an old one instead of the answer to its own hit.
        for (var i = 0; i < 30; i++)
            player.ReceiveNext(Messages.SummonedBossFight);
        // The player's own hits add up to just 1001, so a loss of more than 10,000 shows that
        // others are fighting too.
        Assert.True(Hit(1).CurrentHp < boss.MaxHp - 10_000);

        // 8 * 240 = 1920 seconds are more than the extended stay of 1830.
        PassTime(240, 8);
        Assert.Equal(Boss.index.Value, player.ReceiveNext(Messages.SummonedBossFightEnd).Value);
        Assert.Empty(player.ReceiveNext(Messages.SummonedBosses).SummonWorldBossValues);

        // The next summoned boss is killed.
        player.SendTcp(Messages.BossSummoning, request);
        boss = Assert.Single(player.ReceiveNext(Messages.SummonedBosses).SummonWorldBossValues);
        Assert.Equal(0, Hit(boss.MaxHp).CurrentHp);
        player.ReceiveNext(Messages.SummonedBossFightEnd);
        Assert.Contains(player.ReceiveNext(Messages.BossReward).BossRewardValues, found => found.RoleId == player.RoleId);
        player.ReceiveNext(Messages.SummonedBossDeath);

        // Unlike a hit on a world boss, this one also carries the id of the summoned boss. It uses
        // the current value of the variable boss, so after the second summoning it hits the new
        // one.
        SummonWorldBossValue Hit(long damage)
        {
            player.SendTcp(Messages.SummonedBossHits, new IntArrayData { Int32Values = { boss.Index, boss.Version }, Int64Values = { boss.Id, damage } });
            return player.ReceiveNext(Messages.SummonedBossFight);
        }
    }

    [Fact]
    public async Task A_hunting_ticket_starts_one_automatic_fight_per_life_of_a_boss()
    {
        using var player = await PlayHero();
        player.RunOnServer(static session => BossHunts.AddChallenges(session));
        Assert.Equal((10, true), player.ReceiveNext(Messages.BossAuto).BossAutoValues.First(static boss => boss.AutoTimes > 0) is var automatic
            ? (automatic.AutoTimes, automatic.IsOpenAuto)
            : default);
        PassTime(1);
        var boss = player.ReceiveNext(Messages.WorldBossStart);
        Assert.Equal(automatic.BossIndex, boss.Index);
        // In an automatic fight the role doesn't have to be near the boss.
        ReportDamage(player, boss, 100);
        player.ReceiveNext(Messages.WorldBossFight);
        player.FetchTcp(Messages.Gems);
        // A role that stops hitting the boss is sent home after a minute, and not back into the same fight.
        PassTime(1, 100);
        player.ReceiveNext(Messages.WorldBossFightEnd);
        player.RunOnServer(static session => Assert.False(Fights.IsInAny(session)));
        // One of the ten hunts is used up by the single fight, and this message switches the
        // automatic hunt off.
        player.SendTcp(Messages.BossAutoSwitch, new Int32Data { Value = boss.Index });
        Assert.Equal((9, false), player.ReceiveNext(Messages.BossAuto).BossAutoValues.First(value => value.BossIndex == boss.Index) is var left
            ? (left.AutoTimes, left.IsOpenAuto)
            : default);
    }

    [Fact]
    public async Task An_interrupted_automatic_fight_is_repeated_the_next_day()
    {
        using var player = await PlayHero();
        player.RunOnServer(static session => BossHunts.AddChallenges(session));
        PassTime(1);
        var boss = player.ReceiveNext(Messages.WorldBossStart);
        await RestartServer();
        Time.Advance(TimeSpan.FromDays(1));
        using var returningPlayer = await Reconnect(player);
        PassTime(1);
        // Compares the whole message, so the version must be unchanged as well: it is the same
        // life of the boss, in spite of the restart and the day in between.
        Assert.Equal(boss, returningPlayer.ReceiveNext(Messages.WorldBossStart));
    }

    /// <summary>
    /// Sets both levels, as the server checks UnlockLevel when a hit arrives. A test that lowers
    /// only this one gets its hits refused.
    /// </summary>
    async Task<Player> PlayHero(string name = "小灯")
    {
        var player = await Play(name);
        player.RunOnServer(static session => session.Role.StateData.Level = session.Role.StateData.UnlockLevel = Boss.level.Value);
        return player;
    }

    static void ReportDamage(Player player, WorldBossValue boss, long damage) =>
        player.SendTcp(Messages.WorldBossHits, new IntArrayData { Int32Values = { boss.Index, boss.Version }, Int64Values = { damage } });
}
