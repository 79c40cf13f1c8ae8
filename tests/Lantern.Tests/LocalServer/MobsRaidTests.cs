using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the mobs raid. When a test starts, the sign-up is open for another four minutes.</summary>
public sealed class MobsRaidTests : ServerTest
{
    [Fact]
    public async Task A_player_who_has_signed_up_joins_the_mobs_raid_at_its_start_and_can_return()
    {
        using var player = await Play(15);
        var lobby = Ask(player);
        Assert.Equal((1, 240, 2, 500), (lobby.ActiveMobsRaidData.Status, lobby.ActiveMobsRaidData.StateOverSecond, lobby.ChallengeTimes, lobby.ProgressMax));
        player.Tell(Messages.MobsRaidSignUp);
        player.Tell(Messages.MobsRaidSignUp);
        player.HearNext(Messages.MobsRaid);
        Assert.True(player.HearNext(Messages.MobsRaid).IsApplied);
        Live(10, 24);
        var battle = player.HearNext(Messages.MobsRaidState);
        Assert.Equal((2, 12),
            (battle.ActiveMobsRaidValue.ActiveMobsRaidData.Status, battle.MobsRaidMobValues.Select(static mob => mob.MobVersion).Distinct().Count()));

        Assert.Equal((1, true), Ask(player) is var inside ? (inside.ChallengeTimes, inside.IsInBattle) : default);
        player.Tell(Messages.Travel, new Int32Data { Value = MapNodeTemplate.StartVillage });
        player.HearNext(Messages.MapChange);
        player.Act(static session => Assert.False(Fights.IsInAny(session)));
        player.Tell(Messages.MobsRaidEntry);
        player.HearNext(Messages.MobsRaidState);
        Assert.Equal(1, Ask(player).ChallengeTimes);
    }

    /// <summary>
    /// After a fight, the client shows the result for some seconds and then travels home. That would also end a raid that has started meanwhile.
    /// </summary>
    [Fact]
    public async Task A_player_in_another_fight_joins_the_mobs_raid_only_after_returning_from_it()
    {
        using var player = await Play(15);
        player.Tell(Messages.MobsRaidSignUp);
        player.Act(static session => Fights.Begin(session, Fight.Dungeon));
        Live(60, 3);
        Live(58);
        player.Act(static session => Fights.End(session, Fight.Dungeon));
        Live(1, 5);
        player.Tell(Messages.Travel, new Int32Data { Value = MapNodeTemplate.StartVillage });
        Live(1, 2);
        player.Act(static session => Assert.True(Fights.IsIn(session, Fight.MobsRaid)));
    }

    [Fact]
    public async Task A_player_who_has_levelled_up_joins_a_harder_mobs_raid_and_stays_in_it()
    {
        using var player = await Play(15);
        Live(60, 5);
        player.Tell(Messages.MobsRaidEntry);
        Live(60, 15);
        player.Act(static session => session.Role.StateData.UnlockLevel = 45);
        Live(60, 5);
        player.HearAll();
        player.Tell(Messages.MobsRaidEntry);
        Live(1, 3);
        var battle = player.HearNext(Messages.MobsRaidState);
        Assert.Equal(2, battle.ActiveMobsRaidValue.ActiveMobsRaidData.ActiveIndex);
        player.Tell(Messages.MobsRaidReport, new Int64Array2Data { Values = { battle.MobsRaidMobValues.Select(static mob => mob.MobVersion) } });
        Assert.Equal(12, player.HearAll(Messages.MobsRaidState)[^1].RoleDamageValue.KillMobCounter);
    }

    [Fact]
    public async Task Kills_in_a_mobs_raid_count_once_and_summon_a_boss_whose_death_is_rewarded()
    {
        using var player = await Play(15);
        Live(10, 30);
        player.Tell(Messages.MobsRaidEntry);
        var battle = player.HearNext(Messages.MobsRaidState);
        var before = battle.ActiveMobsRaidValue.ProgressValue;
        Assert.InRange(before, 55, 65);
        var fallen = new Int64Array2Data { Values = { battle.MobsRaidMobValues.Select(static mob => mob.MobVersion) } };
        player.Tell(Messages.MobsRaidReport, fallen);
        player.Tell(Messages.MobsRaidReport, fallen);
        battle = player.HearNext(Messages.MobsRaidState);
        Assert.Equal((12, 12, before + 12),
            (battle.RoleDamageValue.KillMobCounter, battle.RoleDamageValue.KillMobProgress, battle.ActiveMobsRaidValue.ProgressValue));
        Assert.DoesNotContain(battle.MobsRaidMobValues, mob => fallen.Values.Contains(mob.MobVersion));
        while (battle.ActiveMobsRaidValue.BossDamages.Count == 0)
        {
            player.Tell(Messages.MobsRaidReport, new Int64Array2Data { Values = { battle.MobsRaidMobValues.Select(static mob => mob.MobVersion) } });
            battle = player.HearNext(Messages.MobsRaidState);
        }
        Assert.Equal((500, 0), (battle.ActiveMobsRaidValue.ProgressValue, battle.MobsRaidMobValues.Count));

        Live(3);
        player.HearAll();
        var boss = Assert.Single(battle.ActiveMobsRaidValue.BossDamages);
        player.Tell(Messages.MobsRaidHits,
            new UploadMultiBossDamage { UploadVersionDamages = { new UploadVersionDamage { Version = boss.Version, Damage = boss.BossHP } } });
        Assert.Equal(0, player.HearNext(Messages.MobsRaidState).ActiveMobsRaidValue.BossDamages[0].BossHP);
        Live(4);
        player.HearNext(Messages.MobsRaidEnd);
        player.Act(static session => Assert.True(session.Role.StateData.Exp > 0));
        Assert.True(Count(player, "猎魂徽章") == 5 && Count(player, "猎魂宝箱") >= 1 && Count(player, "木箱") >= 2 && Count(player, "锦盒") >= 2);
        Assert.Equal(3, Ask(player).ActiveMobsRaidData.Status);
        player.Tell(Messages.MobsRaidRanks);
        var ranks = player.HearNext(Messages.MobsRaidRanks).DamageRankValues;
        Assert.Equal((player.RoleId, 7), (ranks[0].RoleId, ranks.Count));
    }

    /// <summary>Computer players alone fill the progress bar too late.</summary>
    [Fact]
    public async Task Computer_players_alone_dont_kill_the_mobs_raid_boss_in_time()
    {
        using var player = await Play(15);
        Live(10, 25);
        player.Tell(Messages.MobsRaidEntry);
        player.HearNext(Messages.MobsRaidState);
        Live(10, 58);
        var last = LastState(player);
        Assert.True(last.ActiveMobsRaidValue.BossDamages[0].BossHP > 0);
        Live(5, 3);
        player.HearNext(Messages.MobsRaidEnd);
        Assert.Equal((0, 0), (Count(player, "猎魂徽章"), Count(player, "锦盒")));
        Assert.Equal((0, 0), Ask(player) is var lobby ? (lobby.ActiveMobsRaidData.Status, lobby.ProgressValue - 500) : default);
        player.Tell(Messages.MobsRaidReport, new Int64Array2Data());
        player.HearNext(Messages.MobsRaidEnd);
    }

    [Fact]
    public async Task A_player_who_closes_the_game_during_a_mobs_raid_is_paid_for_the_kills()
    {
        using var before = await Play(15);
        Live(10, 25);
        before.Tell(Messages.MobsRaidEntry);
        for (var i = 0; i < 3; i++)
            before.Tell(Messages.MobsRaidReport,
                new Int64Array2Data { Values = { before.HearNext(Messages.MobsRaidState).MobsRaidMobValues.Select(static mob => mob.MobVersion) } });
        before.HearNext(Messages.MobsRaidState);
        await Reopen();
        Time.Advance(TimeSpan.FromHours(5));
        using var player = await ComeBack(before);
        Live(2);
        Assert.True(Count(player, "木箱") >= 2);
    }

    RoleMobsRaidState LastState(Player player)
    {
        player.Tell(Messages.MobsRaidReport, new Int64Array2Data());
        player.Tell(Messages.MobsRaidRanks);
        RoleMobsRaidState? last = null;
        while (player.Hear() is var envelope && envelope.DataType != Messages.MobsRaidRanks.Code)
            if (envelope.DataType == Messages.MobsRaidState.Code)
                last = RoleMobsRaidState.Parser.ParseFrom(envelope.Data);
        return last!;
    }

    static ActiveMobsRaidInfo Ask(Player player)
    {
        player.Tell(Messages.MobsRaid);
        return player.HearNext(Messages.MobsRaid);
    }

    static int Count(Player player, string item)
    {
        var number = 0;
        player.Act(session => number = session.Count(DataTemplate.Shipped.itemTemplates.First(template => template.name == item)));
        return number;
    }

    async Task<Player> Play(int level)
    {
        var player = await Play("小灯", 5);
        player.Act(session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (level, level));
        return player;
    }
}
