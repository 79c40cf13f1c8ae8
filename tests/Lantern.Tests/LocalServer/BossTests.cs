using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class BossTests : ServerTest
{
    static DataTemplate Data => DataTemplate.Shipped;

    static WorldBossTemplate Boss => Data.worldBossTemplates.MinBy(static boss => boss.level.Value)!;

    [Fact]
    public async Task A_world_boss_dies_within_three_to_five_minutes_pays_its_fighters_and_respawns()
    {
        using var player = await Hero();
        player.Tell(Messages.WorldBosses);
        Assert.Equal(Data.worldBossTemplates.Select(static boss => boss.index.Value),
            player.HearNext(Messages.WorldBosses).WorldBossValues.Select(static boss => boss.Index));
        // Computer players don't attack the boss before a player does.
        Live(1, 30);
        Assert.Equal(Boss.maxHp.Value, Alive().CurrentHp);

        var boss = Alive();
        // Another player hits the boss and then deletes the hero, which must not appear in the ranks.
        using var gone = await Hero("阿月");
        foreach (var hero in new[] { gone, player })
            hero.Act(session => Maps.Arrive(session, session.Data.mapNodeTemplates[boss.ChallengeMapIndex[0]]!));
        Strike(gone, boss, 400);
        Assert.Equal((200, ""), await gone.Ask(Messages.RoleDeletion));
        var before = (await player.Fetch(Messages.WholeRole)).RoleInventoryData.SpriteStones;
        var seconds = 0;
        var ranks = new RoleTempRank();
        for (var left = boss.MaxHp; left > 0; seconds++)
        {
            if (seconds % 2 == 0)
            {
                Strike(player, boss, 400);
                left = player.HearNext(Messages.WorldBossFight).CurrentHp;
                if (left == 0)
                    break;
            }
            Live(1);
            ranks = player.HearNext(Messages.WorldBossTempRank);
            left = player.HearNext(Messages.WorldBossFight).CurrentHp;
        }
        Assert.InRange(seconds, 180, 300);
        Assert.Equal(9, ranks.RoleTempRankValues.Count);
        Assert.Equal(boss.Index, player.HearNext(Messages.WorldBossFightEnd).Value);
        var reward = player.HearNext(Messages.BossReward);
        Assert.Contains(reward.BossRewardValues,
            found => found.RoleId == player.RoleId && found.ItemIndex == (int)Money.SoulStones && found.ItemNumber == Boss.dropDetail.spriteStone.Value);
        Assert.Equal(boss.Index, player.HearNext(Messages.WorldBossDeath).Value);
        Assert.Equal(before + Boss.dropDetail.spriteStone.Value, (await player.Fetch(Messages.WholeRole)).RoleInventoryData.SpriteStones);

        // The ranks stay available. A late hit is answered with the end of the fight and pays nothing.
        player.Tell(Messages.WorldBossRanks, new Int32Data { Value = boss.Index });
        Assert.Equal(9, player.HearNext(Messages.WorldBossRanks).DamageRankValues.Count);
        Strike(player, boss, 400);
        Assert.Equal(boss.Index, player.HearNext(Messages.WorldBossFightEnd).Value);
        player.Tell(Messages.BossReborn);
        Assert.Equal((boss.Index, true), player.HearNext(Messages.BossReborn).RebornBossValues is [var waiting]
            ? (waiting.BossIndex, waiting.RebornLeftDuring > 7000)
            : default);

        Live(240, Boss.rebornTime.Value / 240);
        Assert.Equal(boss.Index, player.HearNext(Messages.WorldBossSpawn).Value);
        Assert.Equal((boss.MaxHp, boss.Version + 1), (Alive().CurrentHp, Alive().Version));

        WorldBossValue Alive()
        {
            player.Tell(Messages.WorldBosses);
            return player.HearNext(Messages.WorldBosses).WorldBossValues.First(static boss => boss.Index == Boss.index.Value);
        }
    }

    [Fact]
    public async Task Killing_a_boss_pays_once_even_if_a_disconnected_fighter_returns_later()
    {
        using var player = await Hero();
        using var friend = await Hero("阿月");
        var boss = new WorldBossValue { Index = Boss.index.Value, Version = 1 };
        foreach (var hero in new[] { player, friend })
        {
            hero.Act(session => Maps.Arrive(session, Boss.mapNodeTemplates[0]));
            Strike(hero, boss, 400);
            hero.HearNext(Messages.WorldBossFight);
        }
        friend.Dispose();
        for (var isHere = true; isHere; Thread.Sleep(1))
            player.Act(session => isHere = session.For(friend.RoleId).IsPlaying);
        Strike(player, boss, Boss.maxHp.Value);
        player.HearNext(Messages.BossReward);
        // The friend only reconnects and doesn't enter the game anew, so the fight was never left.
        using var back = new Player(Server) { AccountId = friend.AccountId, Pass = friend.Pass, RoleId = friend.RoleId };
        back.AskFor(Messages.WholeRole);
        Live(1, 3);
        Assert.Empty(player.HearAll(Messages.BossReward));
        back.HearNext(Messages.WorldBossFightEnd);
    }

    /// <summary>A forged or late hit doesn't harm a boss, and the server ends the client's fight.</summary>
    [Fact]
    public async Task Only_nearby_players_with_the_required_soul_level_can_hit_a_world_boss()
    {
        using var player = await Hero();
        var boss = new WorldBossValue { Index = Boss.index.Value, Version = 1 };
        player.Act(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => !Boss.mapNodeTemplates.Contains(place))));
        Refused(boss);
        player.Act(session => Maps.Arrive(session, Boss.mapNodeTemplates[0]));
        Refused(new WorldBossValue(boss) { Version = 2 });
        Refused(new WorldBossValue(boss) { Index = 99_999 });
        player.Act(session => session.Role.StateData.UnlockLevel = Boss.level.Value - 1);
        Refused(boss);
        player.Act(session => session.Role.StateData.UnlockLevel = Boss.level.Value);
        Strike(player, boss, -5);
        Assert.Equal(Boss.maxHp.Value, player.HearNext(Messages.WorldBossFight).CurrentHp);

        void Refused(WorldBossValue boss)
        {
            Strike(player, boss, 1_000_000);
            Assert.Equal(boss.Index, player.HearNext(Messages.WorldBossFightEnd).Value);
            player.Act(static session => Assert.False(Fights.IsInAny(session)));
        }
    }

    [Fact]
    public async Task Summoning_a_boss_costs_an_item_and_its_stay_ends_unless_soul_stones_extend_it()
    {
        using var player = await Hero();
        var wish = new Int32Array2Data { Values = { Boss.index.Value, 4 } };
        player.Tell(Messages.BossSummoning, wish);
        Assert.Equal("材料不足", player.HearNextRefusal());
        player.Act(static session => session.Give(Boss.summonItemTemplate!, 2));
        player.Tell(Messages.BossSummoning, wish);
        Assert.Equal(Boss.index.Value, player.HearNext(Messages.SummonNotice).BossIndex);
        var boss = Assert.Single(player.HearNext(Messages.SummonedBosses).SummonWorldBossValues);
        Assert.Equal((Boss.maxHp.Value, 1800), (boss.CurrentHp, boss.LifeTime));
        player.Tell(Messages.BossSummoning, wish);
        Assert.Equal("你召来的首领还没走", player.HearNextRefusal());
        player.Act(static session => Assert.Equal(1, session.Count(Boss.summonItemTemplate!)));

        Hit(1000);
        player.Act(static session => session.Give(Money.SoulStones, 2500));
        player.Tell(Messages.SummonedBossExtension, new Int64Data { Value = boss.Id });
        Assert.Equal(1830, player.HearNext(Messages.SummonedBossFight).LifeTime);
        player.Tell(Messages.SummonedBossExtension, new Int64Data { Value = boss.Id });
        Assert.Equal("魂石不足", player.HearNextRefusal());
        Live(1, 30);
        for (var i = 0; i < 30; i++)
            player.HearNext(Messages.SummonedBossFight);
        Assert.True(Hit(1).CurrentHp < boss.MaxHp - 10_000);

        Live(240, 8);
        Assert.Equal(Boss.index.Value, player.HearNext(Messages.SummonedBossFightEnd).Value);
        Assert.Empty(player.HearNext(Messages.SummonedBosses).SummonWorldBossValues);

        // The next summoned boss is killed.
        player.Tell(Messages.BossSummoning, wish);
        boss = Assert.Single(player.HearNext(Messages.SummonedBosses).SummonWorldBossValues);
        Assert.Equal(0, Hit(boss.MaxHp).CurrentHp);
        player.HearNext(Messages.SummonedBossFightEnd);
        Assert.Contains(player.HearNext(Messages.BossReward).BossRewardValues, found => found.RoleId == player.RoleId);
        player.HearNext(Messages.SummonedBossDeath);

        SummonWorldBossValue Hit(long damage)
        {
            player.Tell(Messages.SummonedBossHits, new IntArrayData { Int32Values = { boss.Index, boss.Version }, Int64Values = { boss.Id, damage } });
            return player.HearNext(Messages.SummonedBossFight);
        }
    }

    [Fact]
    public async Task A_hunting_ticket_starts_one_automatic_fight_per_life_of_a_boss()
    {
        using var player = await Hero();
        player.Act(static session => BossHunts.Hire(session));
        Assert.Equal((10, true), player.HearNext(Messages.BossAuto).BossAutoValues.First(static boss => boss.AutoTimes > 0) is var hired
            ? (hired.AutoTimes, hired.IsOpenAuto)
            : default);
        Live(1);
        var boss = player.HearNext(Messages.WorldBossStart);
        Assert.Equal(hired.BossIndex, boss.Index);
        // In an automatic fight the role doesn't have to be near the boss.
        Strike(player, boss, 100);
        player.HearNext(Messages.WorldBossFight);
        player.AskFor(Messages.Gems);
        // A role that stops hitting the boss is sent home after a minute, and not back into the same fight.
        Live(1, 100);
        player.HearNext(Messages.WorldBossFightEnd);
        player.Act(static session => Assert.False(Fights.IsInAny(session)));
        player.Tell(Messages.BossAutoSwitch, new Int32Data { Value = boss.Index });
        Assert.Equal((9, false), player.HearNext(Messages.BossAuto).BossAutoValues.First(value => value.BossIndex == boss.Index) is var left
            ? (left.AutoTimes, left.IsOpenAuto)
            : default);
    }

    async Task<Player> Hero(string name = "小灯")
    {
        var player = await Play(name);
        player.Act(static session => session.Role.StateData.Level = session.Role.StateData.UnlockLevel = Boss.level.Value);
        return player;
    }

    static void Strike(Player player, WorldBossValue boss, long damage) =>
        player.Tell(Messages.WorldBossHits, new IntArrayData { Int32Values = { boss.Index, boss.Version }, Int64Values = { damage } });
}
