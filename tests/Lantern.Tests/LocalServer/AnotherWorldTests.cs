/*
 * Tests the party fights of Another World by sending client messages to a server whose clock the
 * test moves with PassTime. A test usually logs in with Play, fills the party with GatherParty,
 * picks a gate from FetchGates, calls Start and reads the battle from the next message.
 * ReportDamage then stands for the fighting, and Info, FetchStatus and Medals read the outcome.
 * Messages queue up per player, so helpers that need a fresh answer discard the unread ones first.
 * After a fight, the party must pause for up to ten seconds before the next Start.
 */
using Lantern.LocalServer.Features;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests Another World, where parties fight several bosses at once. The clock starts on a Sunday, when all gates are open.</summary>
public sealed class AnotherWorldTests : ServerTest
{
    [Fact]
    public async Task Party_that_beats_the_bosses_gets_the_reward_and_closes_the_gate_until_midnight()
    {
        using var player = await Play("小灯");
        await GatherParty(player);
        var gate = FetchGates(player).First(gate => gate is { Index: 1, DifficultLevel: 4 });
        Start(player, gate);
        var battle = player.ReceiveNext(Messages.AnotherWorldBattle);
        // The difficulty of the gate, the four members, three bosses and 900 seconds, which are 15
        // minutes.
        Assert.Equal((4, 4, 3, 900), (battle.FilterType, battle.TeamMemberValues.Count, battle.BossDamages.Count, battle.LeftDuring));
        Assert.Equal(4, battle.TeamMemberValues.Select(member => member.StateData.Id).Distinct().Count());
        // Status 1 means a running fight, for the gate as well as for the player. A gate has 0
        // while it is open and 2 once it is beaten.
        Assert.Equal((1, 1), (FetchStatus(player, gate), Info(player).Status));

        // Kills two of three bosses. Excess or negative damage and damage to an unknown boss count for nothing.
        ReportDamage(player, (battle.BossDamages[1].Version, long.MaxValue), (battle.BossDamages[2].Version, long.MaxValue), (77, 5),
            (battle.BossDamages[0].Version, -50));
        PassTime(1);
        // The damage of long.MaxValue leaves 0 and not a negative number, and the report of -50
        // doesn't heal the first boss.
        Assert.Equal([battle.BossDamages[0].BossHP, 0, 0], player.ReceiveNext(Messages.AnotherWorldBattle).BossDamages.Select(boss => boss.BossHP));
        ReportDamage(player, (battle.BossDamages[0].Version, battle.BossDamages[0].BossHP));
        // Reports the deadly damage a second time, which must leave the dead boss at 0.
        ReportDamage(player, (battle.BossDamages[0].Version, battle.BossDamages[0].BossHP));
        PassTime(1);
        Assert.All(player.ReceiveNext(Messages.AnotherWorldBattle).BossDamages, boss => Assert.Equal(0, boss.BossHP));
        PassTime(4);
        player.ReceiveNext(Messages.AnotherWorldBattleEnd);
        // The number of medals matches the difficulty, here 4.
        Assert.Equal(4, Medals(player));
        Assert.Equal((2, 0), (FetchStatus(player, gate), Info(player).Status));

        // The victory unlocks the next difficulty for the player and closes the gate for everyone.
        var info = Info(player);
        // One of two rewards and one of five challenges are used up, and beating difficulty 4
        // unlocks 5.
        Assert.Equal((1, 4, 5), (info.MineInfo.RewardTimes, info.MineInfo.ChallengeTimes, info.MineInfo.UnlockLevel));
        Assert.InRange(info.TeamInfo.StartBattleWaitSecond, 1, 10);
        using var other = await Play("阿辰");
        Assert.Equal(2, FetchStatus(other, gate));
        // Waits out the pause, so that the refusal below is about the beaten gate and not about
        // the resting party.
        PassTime(10);
        Start(player, gate);
        Assert.Equal("已被击杀", player.ReceiveNextText());
        Time.Advance(TimeSpan.FromDays(1));
        using var tomorrow = await Reconnect(player);
        // Monday has 18 gates instead of Sunday's 36, all of them open again. The var pattern only
        // gives the fetched value a name, so that one answer serves both checks. It always
        // matches, so default is never used.
        Assert.Equal((18, 0), FetchGates(tomorrow) is var gates ? (gates.Count, gates.Count(gate => gate.Status != 0)) : default);
        Assert.Equal((2, 5), Info(tomorrow).MineInfo is var mine ? (mine.RewardTimes, mine.ChallengeTimes) : default);
    }

    /// <summary>Leaving a fight loses it. After a lost connection or a server restart, the player can rejoin it until its time is over.</summary>
    [Fact]
    public async Task A_fight_is_lost_on_leaving_or_timeout_and_can_be_rejoined_after_a_restart()
    {
        using var oldClient = await Play("小灯");
        await GatherParty(oldClient);
        var gate = FetchGates(oldClient)[0];
        Start(oldClient, gate);
        var battle = oldClient.ReceiveNext(Messages.AnotherWorldBattle);
        oldClient.SendTcp(Messages.AnotherWorldExit);
        oldClient.ReceiveNext(Messages.AnotherWorldBattleEnd);
        // Leaving opens the gate again, but the challenge stays used, so 4 of 5 are left.
        Assert.Equal((0, 0, 4), (FetchStatus(oldClient, gate), Info(oldClient).Status, Info(oldClient).MineInfo.ChallengeTimes));
        Start(oldClient, gate);
        Assert.Equal("队伍正在休整", oldClient.ReceiveNextText());
        // A report that arrives after the fight is answered with its end, so that a client which
        // missed it can leave too.
        oldClient.SendTcp(Messages.AnotherWorldHits, new UploadMultiBossDamage());
        oldClient.ReceiveNext(Messages.AnotherWorldBattleEnd);

        PassTime(10);
        Start(oldClient, gate);
        battle = oldClient.ReceiveNext(Messages.AnotherWorldBattle);
        // The 5 points are reported just before the restart, so that the check after it shows
        // whether the server has kept the progress.
        ReportDamage(oldClient, (battle.BossDamages[0].Version, 5));
        await RestartServer();

        using var player = await Reconnect(oldClient);
        Assert.Equal(1, Info(player).Status);
        // Without a gate id, the message leads back into the fight that is still running.
        player.SendTcp(Messages.AnotherWorldStart, new Int64Data());
        var found = player.ReceiveNext(Messages.AnotherWorldBattle);
        Assert.Equal((battle.BattleId, battle.BossDamages[0].BossHP - 5), (found.BattleId, found.BossDamages[0].BossHP));
        // 15 x 60 seconds use up the whole 900 of the fight. Reading along each minute keeps old
        // messages from piling up.
        for (var minutes = 0; minutes < 15; minutes++)
        {
            PassTime(60);
            player.ReceiveAll();
        }
        PassTime(5);
        // Both fights cost a challenge, which leaves 5 - 2 = 3. The rewards stay at 2, as only a
        // victory uses one.
        Assert.Equal((0, 3, 2, 0), Info(player) is var info ? (info.Status, info.MineInfo.ChallengeTimes, info.MineInfo.RewardTimes, Medals(player)) : default);
        Assert.Equal(0, FetchStatus(player, gate));
    }

    [Fact]
    public async Task Two_players_share_a_fight_that_ends_when_the_last_one_leaves()
    {
        using var leader = await Play("小灯");
        using var friend = await Play("阿辰");
        leader.SendTcp(Messages.AnotherWorldCreation);
        leader.ReceiveAll();
        leader.SendTcp(Messages.AnotherWorldInvitation, new Int64Data { Value = friend.RoleId });
        // The friend isn't looking for a party yet, and is refused as an invitee until the next
        // message changes that.
        Assert.Equal("对方已有队伍", leader.ReceiveNextText());
        friend.SendTcp(Messages.AnotherWorldSeeking);
        // As other players could invite the friend, computer players only join after about 20 seconds.
        PassTime(5, 3);
        friend.ReceiveAll();
        var seekers = FetchSeekers(leader, 0);
        // The friend is first on a page of five. The last page has index 2.
        Assert.Equal((friend.RoleId, 5, 2), (seekers.MemberBaseInfos[0].RoleId, seekers.MemberBaseInfos.Count, seekers.MaxPageIndex));
        // Asking for page 9 gives the last page, which holds a single seeker.
        Assert.Equal((2, 1), FetchSeekers(leader, 9) is var last ? (last.PageIndex, last.MemberBaseInfos.Count) : default);
        // The friend and two computer players fill the three free places, so the next invitation
        // finds the party full.
        foreach (var guest in seekers.MemberBaseInfos.Take(3))
            leader.SendTcp(Messages.AnotherWorldInvitation, new Int64Data { Value = guest.RoleId });
        leader.SendTcp(Messages.AnotherWorldInvitation, new Int64Data { Value = seekers.MemberBaseInfos[4].RoleId });
        Assert.Equal("队伍已满", leader.ReceiveNextText());
        Assert.Equal(Info(leader).TeamInfo, Info(friend).TeamInfo);
        Assert.DoesNotContain(FetchSeekers(leader, 0).MemberBaseInfos, seeker => seeker.RoleId == friend.RoleId);

        var gate = FetchGates(leader)[0];
        Start(leader, gate);
        var battle = leader.ReceiveNext(Messages.AnotherWorldBattle);
        Assert.Equal(battle.BattleId, friend.ReceiveNext(Messages.AnotherWorldBattle).BattleId);
        var boss = battle.BossDamages[0];
        ReportDamage(leader, (boss.Version, 1000));
        ReportDamage(friend, (boss.Version, 1000));
        PassTime(1);
        // Both players have reported 1000, but the state that the leader reads next is expected to
        // be only 1000 lower, not 2000.
        Assert.Equal(boss.BossHP - 1000, leader.ReceiveNext(Messages.AnotherWorldBattle).BossDamages[0].BossHP);
        leader.SendTcp(Messages.AnotherWorldLeave);
        leader.ReceiveNext(Messages.AnotherWorldBattleEnd);
        Assert.Null(Info(leader).TeamInfo);
        // The fight goes on for the friend, who has moved up to the first place of the three
        // remaining members.
        Assert.Equal((1, friend.RoleId, 3), Info(friend) is var info
            ? (info.Status, info.TeamInfo.RoleInfos[0].RoleId, info.TeamInfo.RoleInfos.Count)
            : default);
        // No other player is left in the fight, so it ends although a computer player is still in
        // the party.
        friend.SendTcp(Messages.AnotherWorldExit);
        friend.ReceiveNext(Messages.AnotherWorldBattleEnd);
        Assert.Equal(0, Info(friend).Status);
    }

    /// <summary>The friend has either closed the game or just finished another fight.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_party_member_who_cant_join_the_fight_uses_no_challenge(bool isGone)
    {
        using var player = await Play("小灯");
        using var friend = await GatherPartyWithFriend(player);
        if (isGone)
            Disconnect(friend, player);
        else
            friend.RunOnServer(static session =>
            {
                Fights.Begin(session, Fight.Dungeon);
                Fights.End(session, Fight.Dungeon);
            });
        Start(player, FetchGates(player)[0]);
        player.ReceiveNext(Messages.AnotherWorldBattle);
        // The friend is in the fourth place and keeps all 5 challenges, while the three who fight
        // have 4 left.
        Assert.Equal([4, 4, 4, 5], Info(player).TeamInfo.RoleInfos.Select(static role => role.ChallengeTimes));
    }

    [Fact]
    public async Task A_fighter_who_disconnects_before_the_victory_still_gets_the_reward()
    {
        using var player = await Play("小灯");
        using var friend = await GatherPartyWithFriend(player);
        Start(player, FetchGates(player)[0]);
        var battle = player.ReceiveNext(Messages.AnotherWorldBattle);
        Disconnect(friend, player);
        // Takes from each boss exactly the health it has, which wins the fight while the friend is
        // offline.
        ReportDamage(player, [.. battle.BossDamages.Select(static boss => (boss.Version, boss.BossHP))]);
        using var back = await Reconnect(friend);
        Assert.Equal(1, Medals(back));
    }

    [Fact]
    public async Task Each_day_allows_five_challenges_and_two_rewards_plus_three_bought_ones()
    {
        using var player = await Play("小灯");
        await GatherParty(player);
        // Gives the difference, so that the player owns exactly 300 gems whatever the start amount
        // was.
        player.RunOnServer(session => session.Give(Money.Gems, 300 - session.Owned(Money.Gems)));
        for (var i = 0; i < 3; i++)
            player.SendTcp(Messages.AnotherWorldRewardTimes);
        player.ReceiveAll();
        player.SendTcp(Messages.AnotherWorldRewardTimes);
        Assert.Equal("次数不足", player.ReceiveNextText());
        // The three purchases cost 180 gems together. As this comes after the refused fourth one,
        // it also shows that the refusal costs nothing.
        player.RunOnServer(session => Assert.Equal(120, session.Owned(Money.Gems)));
        // Five fights use up the five challenges and the 2 + 3 rewards at the same time.
        foreach (var gate in FetchGates(player).Where(gate => gate is { Index: 1, DifficultLevel: < 4 }).Take(5))
        {
            Start(player, gate);
            var battle = player.ReceiveNext(Messages.AnotherWorldBattle);
            ReportDamage(player, [.. battle.BossDamages.Select(boss => (boss.Version, boss.BossHP))]);
            // The first 5 seconds let the victory end the fight, the 10 after it are the pause
            // before the next Start.
            PassTime(5);
            player.ReceiveAll();
            PassTime(10);
        }
        // The difficulties of the five gates, as each victory gives as many medals as its
        // difficulty.
        Assert.Equal(1 + 1 + 2 + 2 + 3, Medals(player));
        Assert.Equal((0, 0), Info(player).MineInfo is var mine ? (mine.RewardTimes, mine.ChallengeTimes) : default);
        Start(player, FetchGates(player).First(gate => gate.Status == 0));
        Assert.Equal("次数不足", player.ReceiveNextText());
        // The companions have no challenges left either, so the list offers other computer players.
        Assert.Equal(5, FetchSeekers(player, 0).MemberBaseInfos.Count);
    }

    [Fact]
    public async Task Another_World_requires_soul_level_50_a_full_party_and_an_accepted_difficulty()
    {
        // One level below the requirement, so the list of gates is empty and each request is
        // refused.
        using var player = await Play("小灯", soulLevel: 49);
        Assert.Empty(FetchGates(player));
        foreach (var message in new[] { Messages.AnotherWorldCreation, Messages.AnotherWorldSeeking, Messages.AnotherWorldParty,
            Messages.AnotherWorldRewardTimes })
        {
            player.SendTcp(message);
            Assert.Equal("魂力:50", player.ReceiveNextText());
        }
        player.RunOnServer(session => session.Role.StateData.UnlockLevel = 50);
        Assert.Equal(36, FetchGates(player).Count);
        player.SendTcp(Messages.AnotherWorldCreation);
        Start(player, FetchGates(player)[0]);
        Assert.Equal("人数不足", player.ReceiveNextText());
        // The player must leave the party of one, because GatherParty starts by looking for a
        // party.
        player.SendTcp(Messages.AnotherWorldLeave);
        await GatherParty(player);
        Start(player, FetchGates(player).First(gate => gate.DifficultLevel == 5));
        Assert.Equal("小灯不接受这个难度", player.ReceiveNextText());
        player.SendTcp(Messages.AnotherWorldDifficulty, new Google.Protobuf.WellKnownTypes.Int32Value { Value = 9 });
        // The wish for 9 is lowered to 4, the highest difficulty unlocked so far. From then on,
        // difficulty 3 is refused as too low.
        Assert.Equal(4, Info(player).MineInfo.MinChallengeLevel);
        Start(player, FetchGates(player).First(gate => gate.DifficultLevel == 3));
        Assert.Equal("小灯不接受这个难度", player.ReceiveNextText());
        // The first place belongs to the player, so index 1 is a computer player, who refuses to
        // lead but can be removed.
        var mate = Info(player).TeamInfo.RoleInfos[1].RoleId;
        player.SendTcp(Messages.AnotherWorldLeader, new Int64Data { Value = mate });
        Assert.Equal("对方不想当队长", player.ReceiveNextText());
        player.SendTcp(Messages.AnotherWorldRemoval, new Int64Data { Value = mate });
        Assert.DoesNotContain(Info(player).TeamInfo.RoleInfos, role => role.RoleId == mate);
    }

    [Fact]
    public async Task Companions_keep_up_with_the_players_level()
    {
        using var player = await Play("小灯");
        await GatherParty(player);
        // Raised only after the party is complete, so the companions must take over the level when
        // the fight starts, not when they join.
        player.RunOnServer(static session => session.Role.StateData.Level = 60);
        Start(player, FetchGates(player)[0]);
        Assert.All(player.ReceiveNext(Messages.AnotherWorldBattle).TeamMemberValues, static member => Assert.Equal(60, member.StateData.Level));
    }

    /// <summary>
    /// Looks for a party and lets 16 seconds pass in four steps, in which three computer players
    /// join. The player must be free and without a party. Afterwards the player is in the first
    /// place and no longer listed as seeking.
    /// </summary>
    async Task GatherParty(Player player)
    {
        player.SendTcp(Messages.AnotherWorldSeeking);
        player.ReceiveAll();
        for (var i = 0; i < 4; i++)
        {
            PassTime(4);
            await player.Fetch(Messages.Guild);
        }
        Assert.Equal((4, false), Info(player) is var info ? (info.TeamInfo.RoleInfos.Count, info.MineInfo.IsLFG) : default);
        Assert.Equal(player.RoleId, Info(player).TeamInfo.RoleInfos[0].RoleId);
    }

    /// <summary>
    /// Replaces the computer player in the fourth place by a real one. The place must be freed
    /// first, and the friend must be seeking before the invitation. The caller has to dispose the
    /// returned player.
    /// </summary>
    async Task<Player> GatherPartyWithFriend(Player player)
    {
        await GatherParty(player);
        var friend = await Play("阿辰");
        player.SendTcp(Messages.AnotherWorldRemoval, new Int64Data { Value = Info(player).TeamInfo.RoleInfos[3].RoleId });
        friend.SendTcp(Messages.AnotherWorldSeeking);
        friend.ReceiveAll();
        player.SendTcp(Messages.AnotherWorldInvitation, new Int64Data { Value = friend.RoleId });
        Assert.Equal(friend.RoleId, Info(player).TeamInfo.RoleInfos[3].RoleId);
        return friend;
    }

    /// <summary>
    /// The server notices a closed connection only after a while, so this asks through the witness
    /// until the friend counts as gone. The witness must stay connected.
    /// </summary>
    static void Disconnect(Player friend, Player witness)
    {
        friend.Dispose();
        for (var isPlaying = true; isPlaying; Thread.Sleep(1))
            witness.RunOnServer(session => isPlaying = session.For(friend.RoleId).IsPlaying);
    }

    /// <summary>
    /// Doesn't read the answer, so the caller can expect either a battle or a text that explains
    /// the refusal.
    /// </summary>
    static void Start(Player player, AnotherWorldChallenge gate) =>
        player.SendTcp(Messages.AnotherWorldStart, new Int64Data { Value = gate.AnotherWorldChallengeId });

    /// <summary>
    /// Discards what has arrived so far, so the next battle state that the test reads is a later
    /// one.
    /// </summary>
    static void ReportDamage(Player player, params (long Version, long Damage)[] hits)
    {
        player.SendTcp(Messages.AnotherWorldHits,
            new UploadMultiBossDamage { UploadVersionDamages = { hits.Select(hit =>
                new UploadVersionDamage { Version = hit.Version, Damage = hit.Damage }) } });
        player.ReceiveAll();
    }

    /// <summary>Requests the state of Another World. Discards unread messages first, as the server also sends this one without a request.</summary>
    static AnotherWorldInfo Info(Player player)
    {
        player.ReceiveAll();
        player.SendTcp(Messages.AnotherWorld);
        return player.ReceiveNext(Messages.AnotherWorld);
    }

    static IList<AnotherWorldChallenge> FetchGates(Player player)
    {
        player.ReceiveAll();
        player.SendTcp(Messages.AnotherWorldChallenges);
        return player.ReceiveNext(Messages.AnotherWorldChallenges).AnotherWorldChallengeValues;
    }

    /// <summary>
    /// Fetches the list anew, because the given gate keeps the status from the time when it was
    /// fetched. The gate must still be in the list exactly once.
    /// </summary>
    static int FetchStatus(Player player, AnotherWorldChallenge gate) =>
        FetchGates(player).Single(other => other.AnotherWorldChallengeId == gate.AnotherWorldChallengeId).Status;

    static TeamLFGRoles FetchSeekers(Player player, int page)
    {
        player.SendTcp(Messages.AnotherWorldSeekers, new Int32Data { Value = page });
        return player.ReceiveNext(Messages.AnotherWorldSeekers);
    }

    /// <summary>
    /// Counts on the server, not in the client's messages. The result is set within the callback,
    /// so RunOnServer must have run it before returning.
    /// </summary>
    static int Medals(Player player)
    {
        var medals = 0;
        player.RunOnServer(session => medals = session.Count(session.Data.itemTemplates.Single(item => item.name == "猎魂徽章")));
        return medals;
    }

    /// <summary>
    /// Hides the inherited Play to add the levels that these tests need. A soul level of 50 is just
    /// enough for Another World. The messages of the login are discarded, so a test starts with an
    /// empty queue.
    /// </summary>
    async Task<Player> Play(string name, int soulLevel = 50)
    {
        var player = await base.Play(name);
        player.RunOnServer(session => (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (50, soulLevel));
        player.ReceiveAll();
        return player;
    }
}
