/*
 * Plays the mobs raid through its messages, from sign-up and entry to kills, the boss and the
 * rewards. The 240 seconds of sign-up at the start are the base for the PassTime calls, which take
 * seconds and a repeat count; the battle then lasts about ten minutes. Kills are reported by the
 * mob versions in the last state message, so a test must read a new state before it can report the
 * next wave. Messages wait in a queue, and tests empty it or read up to a known reply where an old
 * state could be mistaken for a new one.
 */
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
        var lobby = RequestInfo(player);
        Assert.Equal((1, 240, 2, 500), (lobby.ActiveMobsRaidData.Status, lobby.ActiveMobsRaidData.StateOverSecond, lobby.ChallengeTimes, lobby.ProgressMax));
        player.SendTcp(Messages.MobsRaidSignUp);
        // Signing up again must not cancel the sign-up, so the second reply is the one checked.
        player.SendTcp(Messages.MobsRaidSignUp);
        player.ReceiveNext(Messages.MobsRaid);
        Assert.True(player.ReceiveNext(Messages.MobsRaid).IsApplied);
        // 24 * 10 = 240 seconds, exactly the rest of the sign-up.
        PassTime(10, 24);
        var battle = player.ReceiveNext(Messages.MobsRaidState);
        Assert.Equal((2, 12),
            (battle.ActiveMobsRaidValue.ActiveMobsRaidData.Status, battle.MobsRaidMobValues.Select(static mob => mob.MobVersion).Distinct().Count()));

        // Joining has used one of the two attempts. The pattern only names the reply, so that both
        // values come from one request.
        Assert.Equal((1, true), RequestInfo(player) is var inside ? (inside.ChallengeTimes, inside.IsInBattle) : default);
        // Travelling home leaves the fight, but coming back to the same raid must not cost the
        // second attempt.
        player.SendTcp(Messages.Travel, new Int32Data { Value = MapNodeTemplate.StartVillage });
        player.ReceiveNext(Messages.MapChange);
        player.RunOnServer(static session => Assert.False(Fights.IsInAny(session)));
        player.SendTcp(Messages.MobsRaidEntry);
        player.ReceiveNext(Messages.MobsRaidState);
        Assert.Equal(1, RequestInfo(player).ChallengeTimes);
    }

    /// <summary>
    /// After a fight, the client shows the result for some seconds and then travels home. That would also end a raid that has started meanwhile.
    /// </summary>
    [Fact]
    public async Task A_player_in_another_fight_joins_the_mobs_raid_only_after_returning_from_it()
    {
        using var player = await Play(15);
        player.SendTcp(Messages.MobsRaidSignUp);
        player.RunOnServer(static session => Fights.Begin(session, Fight.Dungeon));
        // 180 + 58 = 238 seconds, so the dungeon ends two seconds before the raid starts. The next
        // five seconds cross the start while the player hasn't travelled home yet.
        PassTime(60, 3);
        PassTime(58);
        player.RunOnServer(static session => Fights.End(session, Fight.Dungeon));
        PassTime(1, 5);
        player.SendTcp(Messages.Travel, new Int32Data { Value = MapNodeTemplate.StartVillage });
        PassTime(1, 2);
        player.RunOnServer(static session => Assert.True(Fights.IsIn(session, Fight.MobsRaid)));
    }

    [Fact]
    public async Task A_player_who_has_levelled_up_joins_a_harder_mobs_raid_and_stays_in_it()
    {
        using var player = await Play(15);
        PassTime(60, 5);
        player.SendTcp(Messages.MobsRaidEntry);
        // The player entered a minute into the battle. Another 15 minutes outlast it, so the new
        // level applies to a later raid and not to the running one.
        PassTime(60, 15);
        player.RunOnServer(static session => session.Role.StateData.UnlockLevel = 45);
        PassTime(60, 5);
        player.ReceiveAll();
        player.SendTcp(Messages.MobsRaidEntry);
        // Lets the server run a few times after the entry, as the player must not be dropped from
        // the harder raid.
        PassTime(1, 3);
        var battle = player.ReceiveNext(Messages.MobsRaidState);
        Assert.Equal(2, battle.ActiveMobsRaidValue.ActiveMobsRaidData.ActiveIndex);
        player.SendTcp(Messages.MobsRaidReport, new Int64Array2Data { Values = { battle.MobsRaidMobValues.Select(static mob => mob.MobVersion) } });
        // Only the last state counts: all twelve kills are credited if the player is still in the
        // raid.
        Assert.Equal(12, player.ReceiveAll(Messages.MobsRaidState)[^1].RoleDamageValue.KillMobCounter);
    }

    [Fact]
    public async Task Kills_in_a_mobs_raid_count_once_and_summon_a_boss_whose_death_is_rewarded()
    {
        using var player = await Play(15);
        // 300 seconds, a minute into the battle. By then the computer players have made about one
        // point of progress per second.
        PassTime(10, 30);
        player.SendTcp(Messages.MobsRaidEntry);
        var battle = player.ReceiveNext(Messages.MobsRaidState);
        var before = battle.ActiveMobsRaidValue.ProgressValue;
        Assert.InRange(before, 55, 65);
        var kills = new Int64Array2Data { Values = { battle.MobsRaidMobValues.Select(static mob => mob.MobVersion) } };
        player.SendTcp(Messages.MobsRaidReport, kills);
        // The same versions again: the counters below must show 12 and not 24.
        player.SendTcp(Messages.MobsRaidReport, kills);
        battle = player.ReceiveNext(Messages.MobsRaidState);
        Assert.Equal((12, 12, before + 12),
            (battle.RoleDamageValue.KillMobCounter, battle.RoleDamageValue.KillMobProgress, battle.ActiveMobsRaidValue.ProgressValue));
        Assert.DoesNotContain(battle.MobsRaidMobValues, mob => kills.Values.Contains(mob.MobVersion));
        // Each round reports all the mobs shown until the boss appears. Starting at 60, the first
        // wave makes 72, and 36 more waves of twelve would reach 504, yet the progress must stop
        // at 500.
        while (battle.ActiveMobsRaidValue.BossDamages.Count == 0)
        {
            player.SendTcp(Messages.MobsRaidReport, new Int64Array2Data { Values = { battle.MobsRaidMobValues.Select(static mob => mob.MobVersion) } });
            battle = player.ReceiveNext(Messages.MobsRaidState);
        }
        Assert.Equal((500, 0), (battle.ActiveMobsRaidValue.ProgressValue, battle.MobsRaidMobValues.Count));

        PassTime(3);
        // Drops older states, so that the next one read shows the effect of the hit.
        player.ReceiveAll();
        var boss = Assert.Single(battle.ActiveMobsRaidValue.BossDamages);
        player.SendTcp(Messages.MobsRaidHits,
            new UploadMultiBossDamage { UploadVersionDamages = { new UploadVersionDamage { Version = boss.Version, Damage = boss.BossHP } } });
        Assert.Equal(0, player.ReceiveNext(Messages.MobsRaidState).ActiveMobsRaidValue.BossDamages[0].BossHP);
        // The rewards are checked only after the end message, since they come with the end of the
        // raid and not with the last hit.
        PassTime(4);
        player.ReceiveNext(Messages.MobsRaidEnd);
        player.RunOnServer(static session => Assert.True(session.Role.StateData.Exp > 0));
        Assert.True(Count(player, "猎魂徽章") == 5 && Count(player, "猎魂宝箱") >= 1 && Count(player, "木箱") >= 2 && Count(player, "锦盒") >= 2);
        // Status 3 follows a victory; a raid that runs out of time goes to 0.
        Assert.Equal(3, RequestInfo(player).ActiveMobsRaidData.Status);
        player.SendTcp(Messages.MobsRaidRanks);
        var ranks = player.ReceiveNext(Messages.MobsRaidRanks).DamageRankValues;
        Assert.Equal((player.RoleId, 7), (ranks[0].RoleId, ranks.Count));
    }

    /// <summary>Computer players alone fill the progress bar too late.</summary>
    [Fact]
    public async Task Computer_players_alone_dont_kill_the_mobs_raid_boss_in_time()
    {
        using var player = await Play(15);
        PassTime(10, 25);
        player.SendTcp(Messages.MobsRaidEntry);
        player.ReceiveNext(Messages.MobsRaidState);
        // 250 + 580 = 830 seconds, about ten before the end. The boss must be out but alive, and
        // the next 15 seconds finish the raid.
        PassTime(10, 58);
        var last = FetchState(player);
        Assert.True(last.ActiveMobsRaidValue.BossDamages[0].BossHP > 0);
        PassTime(5, 3);
        player.ReceiveNext(Messages.MobsRaidEnd);
        Assert.Equal((0, 0), (Count(player, "猎魂徽章"), Count(player, "锦盒")));
        // Subtracting 500 checks for a full progress bar, so the raid was lost to the boss and not
        // to missing progress.
        Assert.Equal((0, 0), RequestInfo(player) is var lobby ? (lobby.ActiveMobsRaidData.Status, lobby.ProgressValue - 500) : default);
        // A report after the end is answered with the end message again.
        player.SendTcp(Messages.MobsRaidReport, new Int64Array2Data());
        player.ReceiveNext(Messages.MobsRaidEnd);
    }

    [Fact]
    public async Task A_player_who_closes_the_game_during_a_mobs_raid_is_paid_for_the_kills()
    {
        using var oldClient = await Play(15);
        PassTime(10, 25);
        oldClient.SendTcp(Messages.MobsRaidEntry);
        // Each round reads the state caused by the previous message, so three different waves are
        // reported.
        for (var i = 0; i < 3; i++)
            oldClient.SendTcp(Messages.MobsRaidReport,
                new Int64Array2Data { Values = { oldClient.ReceiveNext(Messages.MobsRaidState).MobsRaidMobValues.Select(static mob => mob.MobVersion) } });
        // Waits until the last report has been handled, as the restart could otherwise come before
        // it.
        oldClient.ReceiveNext(Messages.MobsRaidState);
        await RestartServer();
        // The raid ends while nobody is connected, so the reward has to come from what was saved
        // before the restart.
        Time.Advance(TimeSpan.FromHours(5));
        using var player = await Reconnect(oldClient);
        PassTime(2);
        Assert.True(Count(player, "木箱") >= 2);
    }

    /// <summary>
    /// An empty report asks for a state without adding kills. The reply to the ranks request that
    /// follows marks the end of the queue, so the last state before it is the current one.
    /// </summary>
    RoleMobsRaidState FetchState(Player player)
    {
        player.SendTcp(Messages.MobsRaidReport, new Int64Array2Data());
        player.SendTcp(Messages.MobsRaidRanks);
        RoleMobsRaidState? last = null;
        while (player.ReceiveFirst() is var envelope && envelope.DataType != Messages.MobsRaidRanks.Code)
            if (envelope.DataType == Messages.MobsRaidState.Code)
                last = RoleMobsRaidState.Parser.ParseFrom(envelope.Data);
        return last!;
    }

    /// <summary>
    /// Returns the next info message in the queue, so earlier ones must have been read before.
    /// </summary>
    static ActiveMobsRaidInfo RequestInfo(Player player)
    {
        player.SendTcp(Messages.MobsRaid);
        return player.ReceiveNext(Messages.MobsRaid);
    }

    static int Count(Player player, string item)
    {
        var number = 0;
        player.RunOnServer(session => number = session.Count(DataTemplate.Shipped.itemTemplates.First(template => template.name == item)));
        return number;
    }

    async Task<Player> Play(int level)
    {
        var player = await Play("小灯", 5);
        // Both levels are set, because the choice of raid follows UnlockLevel.
        player.RunOnServer(session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (level, level));
        return player;
    }
}
