/*
 * Plays the arenas and duels through client connections and checks the server's replies, the
 * inventory and the state inside the server. A test gets its hero from Play, which sets the level
 * and adapts the computer players to it, then sends messages, passes simulated time and reads the
 * answers. Arena fights are identified by a version that the result must repeat, duels by their
 * PkId. Request drops unread messages before it asks, so a message which the server sends unasked
 * must be read before the next Request. RunOnServer reaches session state that the messages don't
 * show.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the job arena, the team arena and duels: opponents, ranks, scores and rewards.</summary>
public sealed class ArenaTests : ServerTest
{
    /// <summary>
    /// Three start messages and two results must add up to a single fight: one attempt used, one
    /// log entry and one reward. The hero starts at rank 51 and must end at the rank of the beaten
    /// opponent.
    /// </summary>
    [Fact]
    public async Task Beating_a_higher_ranked_opponent_takes_its_rank_and_each_fight_counts_once()
    {
        using var player = await Play();
        var lobby = Request(player, Messages.JobArena);
        Assert.Equal((51, 0, 5, 5), (lobby.CurrentRank, lobby.TodayMaxRank, lobby.LeftChallengeTimes, lobby.MaxChallengeTimes));
        // The opponents are listed from the highest rank number to the lowest, so index 0 holds
        // the weakest position and [^1] the best one.
        var ranks = lobby.ArenaSameJobTargetInfos.Select(static target => target.TargetRoleRank).ToList();
        Assert.Equal(5, ranks.Distinct().Count());
        Assert.Equal(ranks.OrderDescending(), ranks);
        Assert.All(lobby.ArenaSameJobTargetInfos, static target => Assert.Equal((5, 0), (target.TargetRoleJobId, target.Status)));

        var best = lobby.ArenaSameJobTargetInfos[^1];
        // Starting a fight while one is open returns the open fight, even if another opponent is
        // tapped. The three replies must therefore have the same version and the first target.
        foreach (var tapped in new[] { best, best, lobby.ArenaSameJobTargetInfos[0] })
            player.SendTcp(Messages.JobArenaBattle, new Int64Data { Value = tapped.TargetRoleId });
        var fight = player.ReceiveNext(Messages.JobArenaBattle);
        Assert.Equal(fight.Version, player.ReceiveNext(Messages.JobArenaBattle).Version);
        Assert.Equal(fight.Version, player.ReceiveNext(Messages.JobArenaBattle).Version);
        Assert.Equal((player.RoleId, best.TargetRoleId, 180),
            (fight.OwnTeamMemberValues.Single().StateData.Id, fight.TargetTeamMemberValues.Single().StateData.Id, fight.BattleLeftDuring));
        // A duel can't be started during the fight.
        player.SendTcp(Messages.Pk, new Int32Data { Value = DuelKind.Alone });
        Assert.Equal("无法操作", player.ReceiveNextText());
        // These 40 seconds come back as BattleDuring in the log. They are below the limit of 180,
        // so the result still arrives in time.
        PassTime(40);
        // The second result has the same version as the first but contradicts it. If it were
        // accepted too, the log would have two entries and the number of tokens would be wrong.
        foreach (var isWon in (bool[])[true, false])
            player.SendTcp(Messages.JobArenaResult,
                new ArenaSameJobBattleResult { Version = fight.Version, Result = isWon, DamageTotal = 900, DamageTake = 700 });

        // The server sends the lobby after the fight: the player may have it open, with opponents who can't be challenged any more.
        lobby = player.ReceiveNext(Messages.JobArena);
        // The lobby sent after the fight had to be read first, as Request discards what is unread.
        // Both must be equal, which shows that the unrequested one is already up to date.
        Assert.Equal(lobby, Request(player, Messages.JobArena));
        Assert.Equal((best.TargetRoleRank, best.TargetRoleRank, 4), (lobby.CurrentRank, lobby.TodayMaxRank, lobby.LeftChallengeTimes));
        // A victory is worth 4 tokens, while the next test finds 1 for a defeat.
        Assert.Equal(4, Tokens(player));
        var entry = Assert.Single(Request(player, Messages.JobArenaLog).ArenaSameJobBattleLogValues);
        Assert.Equal((true, 51, best.TargetRoleRank, 40, 900, 700),
            (entry.IsWin, entry.StartRank, entry.EndRank, entry.BattleDuring, entry.TotalDamage, entry.TotalTakeDamage));
        // The value selects the ranking of a job. The hero has a place in that of job 5, the job
        // of the opponents above. In that of job 14 the hero has none, so OwnRankArtifactValue
        // stays null.
        player.SendTcp(Messages.JobArenaRanks, new Int32Data { Value = 5 });
        var ranking = player.ReceiveNext(Messages.JobArenaRanks);
        Assert.Equal((50, best.TargetRoleRank), (ranking.RankArtifactValues.Count, (int)ranking.OwnRankArtifactValue.Rank));
        player.SendTcp(Messages.JobArenaRanks, new Int32Data { Value = 14 });
        Assert.Null(player.ReceiveNext(Messages.JobArenaRanks).OwnRankArtifactValue);

        // New opponents appear after each fight, and on request once in 30 seconds.
        player.SendTcp(Messages.JobArenaRivals);
        Assert.Equal(30, player.ReceiveNext(Messages.JobArena).RefreshWaitDuring);
        player.SendTcp(Messages.JobArenaRivals);
        Assert.Equal("次数不足", player.ReceiveNextText());
    }

    /// <summary>
    /// A fight must survive a restart of the server, and fights without a victory must still be
    /// settled. The day then ends with three defeats, whose effect on tokens, log and mail is
    /// checked.
    /// </summary>
    [Fact]
    public async Task An_interrupted_arena_fight_is_offered_again_and_midnight_pays_the_best_rank()
    {
        using var oldClient = await Play();
        var target = Request(oldClient, Messages.JobArena).ArenaSameJobTargetInfos[0].TargetRoleId;
        oldClient.SendTcp(Messages.JobArenaBattle, new Int64Data { Value = target });
        var fight = oldClient.ReceiveNext(Messages.JobArenaBattle);
        await RestartServer();

        using var player = await Reconnect(oldClient);
        PassTime(10);
        // 170 is the limit of 180 seconds minus the 10 that have passed since the start; the
        // restart takes no simulated time. The pattern with var matches whatever arrives and just
        // names the message, so that two of its fields can be compared in one expression.
        Assert.Equal((fight.Version, 170), player.ReceiveNext(Messages.UnfinishedJobArenaBattle) is var open ? (open.Version, open.BattleLeftDuring) : default);
        // Requesting the whole role repeats the offer to continue the fight, but doesn't start it.
        player.SendTcp(Messages.WholeRole);
        Assert.Equal(fight.Version, player.ReceiveNext(Messages.UnfinishedJobArenaBattle).Version);
        // Refusing to continue counts as a defeat: the rank stays 51, an attempt is used and one
        // token is paid. TodayMaxRank is 0 until the first fight of the day is settled and becomes
        // 51 here.
        player.SendTcp(Messages.JobArenaRefusal);
        Assert.Equal((51, 51, 4),
            Request(player, Messages.JobArena) is var lobby ? (lobby.CurrentRank, lobby.TodayMaxRank, lobby.LeftChallengeTimes) : default);
        Assert.Equal(1, Tokens(player));

        // Two fights without a result: the first is lost when the player starts the second, the second after its time limit.
        var timeLimits = new List<long>();
        // Both waits are longer than the 180 seconds of a fight: 20 steps of 10 seconds, then 30.
        // The first fight has thus run out when the second pass of the loop starts the next one.
        foreach (var seconds in new[] { 200, 300 })
        {
            var rivals = Request(player, Messages.JobArena).ArenaSameJobTargetInfos;
            player.SendTcp(Messages.JobArenaBattle, new Int64Data { Value = rivals[0].TargetRoleId });
            // Inserted at the front because the log lists the newest fight first. A lost fight
            // must be logged with its own time limit, not with the later moment at which another
            // fight starts or the log is read.
            timeLimits.Insert(0, player.ReceiveNext(Messages.JobArenaBattle).BattleEndTime);
            PassTime(10, seconds / 10);
        }
        Assert.Equal(timeLimits, Request(player, Messages.JobArenaLog).ArenaSameJobBattleLogValues.Take(2).Select(static lost => lost.BattleOverTime));
        // One token for the refused fight and one for each of the two that ran out.
        Assert.Equal(3, Tokens(player));
        // Three of the five attempts are used by now. The new day must bring back all five and
        // reset the best rank to 0.
        Time.Advance(TimeSpan.FromDays(1));
        using var tomorrow = await Reconnect(player);
        PassTime(1);
        Assert.Equal((0, 5), Request(tomorrow, Messages.JobArena) is var next ? (next.TodayMaxRank, next.LeftChallengeTimes) : default);
        tomorrow.RunOnServer(static session =>
        {
            // Single fails if there is no letter or more than one, so a reward that is paid twice
            // at the change of day would be noticed.
            var letter = Assert.Single(session.Get<RoleMail>().RoleMailValues);
            Assert.Equal(("[6]", 5), (letter.MailTitle, letter.RoleMailItemValue.Single().ItemNum));
        });
    }

    /// <summary>
    /// Takes snapshots of the rankings, leaves the hero offline for three days and compares. The
    /// outcome of the computer players' fights isn't fixed, so many checks use ranges or relations
    /// between log, rank and score instead of exact values.
    /// </summary>
    [Fact]
    public async Task Computer_players_also_compete_and_an_absent_player_finds_the_defeats_in_the_log()
    {
        using var absent = await Play(55);
        // Uses up the five attempts of the day. The last opponent in the list has the best rank,
        // so the hero climbs with each victory and has places to lose during the absence.
        for (var fought = 0; fought < 5; fought++)
        {
            absent.SendTcp(Messages.JobArenaBattle, new Int64Data { Value = Request(absent, Messages.JobArena).ArenaSameJobTargetInfos[^1].TargetRoleId });
            absent.SendTcp(Messages.JobArenaResult,
                new ArenaSameJobBattleResult { Version = absent.ReceiveNext(Messages.JobArenaBattle).Version, Result = true });
        }
        var (rank, ladder, duels, parties) =
            (Request(absent, Messages.JobArena).CurrentRank, FetchLadder(absent), FetchDuelRanking(absent), Request(absent, Messages.TeamArenaRanks));
        // The party must exist before the hero leaves, as the team log read below consists of
        // attacks on it.
        absent.SendTcp(Messages.TeamArenaCreation);
        Assert.NotNull(Request(absent, Messages.TeamArena).TeamArenaPartyInfo);
        PassTime(1);
        absent.Dispose();
        Time.Advance(TimeSpan.FromDays(3));
        await RestartServer();

        using var player = await Reconnect(absent);
        // The three days passed in one jump. These 300 steps of one second let the server work off
        // the absence before the log is read.
        PassTime(1, 300);
        var log = Request(player, Messages.JobArenaLog).ArenaSameJobBattleLogValues;
        // These entries are written from the attacker's side: the hero is the target, and IsWin
        // means that the attacker has won.
        var lost = log.Where(fight => fight.TargetRoleId == player.RoleId && fight.IsWin).ToList();
        // After two defeats a player isn't challenged any more until the next visit to the arena.
        Assert.InRange(lost.Count, 1, 2);
        // The newest defeat comes first, and the loser gets the rank from which the winner
        // attacked. A hero at rank 20 who is beaten from rank 25 is then at 25, the StartRank of
        // that entry.
        Assert.Equal(lost[0].StartRank, Request(player, Messages.JobArena).CurrentRank);
        Assert.InRange(lost[0].StartRank, rank + 1, rank + 10);
        Assert.Equal(log.OrderByDescending(static fight => fight.BattleOverTime), log);
        var newLadder = FetchLadder(player);
        // Counts the places that are now held by another role. FetchLadder returns the role ids in
        // the order of the ranking, so equal positions can be compared directly.
        Assert.InRange(ladder.Zip(newLadder).Count(static pair => pair.First != pair.Second), 20, 50);
        // The former top five still rank high.
        Assert.All(ladder.Take(5), best => Assert.InRange(newLadder.IndexOf(best), 0, 25));

        var teams = Request(player, Messages.TeamArenaLog).ArenaTeamLogValues;
        // The hero's party was attacked in these fights and is therefore team 2. It must have
        // health left exactly when it has won.
        Assert.All(teams, fight => Assert.Equal((2, player.RoleId, fight.WinTeamNo == 2), (fight.TeamNo, fight.Team2Leader.RoleId, fight.Team2LeftHp > 0)));
        var defeats = teams.Count(static fight => fight.WinTeamNo == 1);
        Assert.InRange(defeats, 1, 2);
        // The number of fights includes the defeats, so subtracting them twice gives victories
        // minus defeats. With 5 fights and 2 defeats, the 3 victories leave 1000 + 20 * (5 - 4) =
        // 1020 points.
        Assert.Equal(1000 + 20 * (teams.Count - 2 * defeats), Request(player, Messages.TeamArena).TeamArenaPartyInfo.PartyScore);
        Assert.NotEqual(duels.Score, FetchDuelRanking(player).Score);
        Assert.NotEqual(parties.TeamArenaRankValues.Select(static party => party.Score),
            Request(player, Messages.TeamArenaRanks).TeamArenaRankValues.Select(static party => party.Score));

        static PkRankData FetchDuelRanking(Player player)
        {
            player.SendTcp(Messages.PkRanks, new Int32Data { Value = 3 });
            return player.ReceiveNext(Messages.PkRanks);
        }

        static List<long> FetchLadder(Player player)
        {
            player.SendTcp(Messages.JobArenaRanks, new Int32Data { Value = 5 });
            return [.. player.ReceiveNext(Messages.JobArenaRanks).RankArtifactValues.Select(static entry => entry.RoleId)];
        }
    }

    /// <summary>
    /// The fight starts directly after a day of absence, before any further time passes. Whatever
    /// happens in the ranking during the fight, the winner must get the rank that was promised at
    /// its start.
    /// </summary>
    [Fact]
    public async Task Winner_gets_the_rank_shown_at_the_start_even_right_after_an_absence()
    {
        using var absent = await Play(55);
        Request(absent, Messages.JobArena);
        PassTime(1);
        absent.Dispose();
        Time.Advance(TimeSpan.FromDays(1));

        using var player = await Reconnect(absent);
        using var other = await Play(55, "阿月");
        player.SendTcp(Messages.JobArenaBattle, new Int64Data { Value = Request(player, Messages.JobArena).ArenaSameJobTargetInfos[^1].TargetRoleId });
        var fight = player.ReceiveNext(Messages.JobArenaBattle);
        PassTime(1, 60);
        player.SendTcp(Messages.JobArenaResult, new ArenaSameJobBattleResult { Version = fight.Version, Result = true });
        // Several lobbies can have arrived since the fight began. Only the last one shows the
        // state after the result.
        Assert.Equal(fight.TargetRoleRank, player.ReceiveAll(Messages.JobArena)[^1].CurrentRank);
    }

    /// <summary>
    /// Follows one party from its formation through five fights to its end. A victory adds 20
    /// points and a defeat takes 20, while only a limited number of victories a day is rewarded.
    /// </summary>
    [Fact]
    public async Task Parties_fight_parties_of_their_size_and_the_first_three_victories_a_day_pay()
    {
        using var player = await Play();
        Assert.Null(Request(player, Messages.TeamArena).TeamArenaPartyInfo);
        player.SendTcp(Messages.TeamArenaSeeking);
        Assert.True(player.ReceiveNext(Messages.TeamArena).IsInLFGList);
        // After 20 seconds on the list the hero must have been given a full party of four. The
        // hero is its first member, and the score starts at 1000.
        PassTime(4, 5);
        var party = Request(player, Messages.TeamArena).TeamArenaPartyInfo;
        Assert.Equal((4, player.RoleId, 3, 1000),
            (party.TeamArenaPartyMembers.Count, party.TeamArenaPartyMembers[0].MemberBaseInfo.RoleId, party.LeftRewardsTimes, party.PartyScore));

        // Replaces a member by a player from the list.
        player.SendTcp(Messages.TeamArenaRemoval, new Int64Data { Value = party.TeamArenaPartyMembers[3].MemberBaseInfo.RoleId });
        player.SendTcp(Messages.TeamArenaSeekers, new Int32Data { Value = 1 });
        var seekers = player.ReceiveNext(Messages.TeamArenaSeekers);
        Assert.Equal((1, 1, 5), (seekers.PageIndex, seekers.MaxPageIndex, seekers.MemberBaseInfos.Count));
        player.SendTcp(Messages.TeamArenaInvitation, new Int64Data { Value = seekers.MemberBaseInfos[0].RoleId });
        Assert.Contains(Request(player, Messages.TeamArena).TeamArenaPartyInfo.TeamArenaPartyMembers,
            member => member.MemberBaseInfo.RoleId == seekers.MemberBaseInfos[0].RoleId);

        for (var fought = 1; fought <= 5; fought++)
        {
            var fight = Request(player, Messages.TeamArenaBattle);
            Assert.Equal((4, 4, 180), (fight.MinTeamMemberValues.Count, fight.EnemyTeamMemberValues.Count, fight.LeftDuring));
            // Eight different ids show that nobody fights twice or on both sides.
            Assert.Equal(8, fight.MinTeamMemberValues.Concat(fight.EnemyTeamMemberValues).Select(static fighter => fighter.StateData.Id).Distinct().Count());
            // Only the second fight is lost; team 1 is the hero's party. Four victories and a
            // defeat give 1000 + 20 * (4 - 1) = 1060 points, but LeftRewardsTimes falls from 3 to
            // 0, so the fourth victory is unpaid.
            var isWon = fought != 2;
            var result = new ArenaTeamBattleResult
            {
                Version = fight.Version, WinTeamNo = isWon ? 1 : 2,
                ArenaTeamMemberInfos1 = { fight.MinTeamMemberValues.Select(static fighter =>
                    new ArenaTeamMemberInfo { RoleId = fighter.StateData.Id, LeftHp = 50, MakeDamage = 10 }) },
            };
            player.SendTcp(Messages.TeamArenaResult, result);
            // The same report again must change nothing. Otherwise the score would move by 40 per
            // fight and the log would have more than five entries.
            player.SendTcp(Messages.TeamArenaResult, result);
            player.SendTcp(Messages.TeamArenaBattle);
            Assert.Equal("休战", player.ReceiveNextText());
            Assert.Equal((2, 30), Request(player, Messages.TeamArena) is var lobby ? (lobby.ChallengeStaus, lobby.TruceLeftDuring) : default);
            // One second more than the truce of 30, as the next pass of the loop couldn't start
            // its fight before.
            PassTime(31);
        }
        Assert.Equal(15, Tokens(player));
        party = Request(player, Messages.TeamArena).TeamArenaPartyInfo;
        Assert.Equal((0, 1060), (party.LeftRewardsTimes, party.PartyScore));
        var ranking = Request(player, Messages.TeamArenaRanks).TeamArenaRankValues;
        Assert.Equal(13, ranking.Count);
        Assert.Equal(ranking.OrderByDescending(static entry => entry.Score).Select(static entry => entry.Rank), ranking.Select(static entry => entry.Rank));
        // PartyRank counts from 1, the list from 0.
        Assert.Equal(player.RoleId, ranking[party.PartyRank - 1].RoleBaseInfos[0].RoleId);
        var log = Request(player, Messages.TeamArenaLog).ArenaTeamLogValues;
        // The newest fight comes first, so the defeat in fight 2 of 5 is the fourth entry.
        Assert.Equal([1, 1, 1, 2, 1], log.Select(static entry => entry.WinTeamNo));
        Assert.All(log, entry => Assert.Contains(ranking, party => party.RoleBaseInfos[0].RoleId == entry.Team2Leader.RoleId));
        player.SendTcp(Messages.TeamArenaLogDetail, new Int64Data { Value = log[0].BattleLogId });
        var detail = player.ReceiveNext(Messages.TeamArenaLogDetail);
        // The four members were reported with 50 health each. The log shows 50 and not 200, so
        // Team1LeftHp isn't a sum.
        Assert.Equal((4, 4, 10, 50),
            (detail.Team1LogMembers.Count, detail.Team2LogMembers.Count, detail.Team1LogMembers[0].LogInfo.MakeDamage, log[0].Team1LeftHp));

        player.SendTcp(Messages.TeamArenaLeave);
        player.SendTcp(Messages.TeamArenaCreation);
        // Leaving and founding a new party costs 20 points, from 1060 to 1040. The score neither
        // returns to 1000 nor stays untouched.
        Assert.Equal(1040, Request(player, Messages.TeamArena).TeamArenaPartyInfo.PartyScore);

        // A member who joins during a fight isn't in its report.
        var soloFight = Request(player, Messages.TeamArenaBattle);
        player.SendTcp(Messages.TeamArenaInvitation, new Int64Data { Value = seekers.MemberBaseInfos[1].RoleId });
        player.SendTcp(Messages.TeamArenaResult, new ArenaTeamBattleResult
        {
            Version = soloFight.Version, WinTeamNo = 2, ArenaTeamMemberInfos1 = { new ArenaTeamMemberInfo { RoleId = player.RoleId, LeftHp = 80 } },
        });
        Assert.Equal(2, Request(player, Messages.TeamArena).TeamArenaPartyInfo.TeamArenaPartyMembers.Count);
        // The party has two members by now, but the log still shows the hero's own 80. The
        // newcomer, for whom no health was reported, doesn't lower the value.
        Assert.Equal(80, Request(player, Messages.TeamArenaLog).ArenaTeamLogValues[0].Team1LeftHp);
    }

    [Fact]
    public async Task All_parties_in_the_ranking_keep_up_with_the_players_level()
    {
        using var player = await Play();
        player.SendTcp(Messages.TeamArenaSeeking);
        PassTime(4, 5);
        // Only the level is set here, without the call of AdaptToLevel that Play makes. The
        // parties must catch up without this help.
        player.RunOnServer(static session => session.Role.StateData.Level = 60);
        // ToDictionary throws on a repeated key, so this also checks that no role belongs to two
        // parties of the ranking. The levels are kept to compare them with those of the enemies in
        // a real fight.
        var levels = Request(player, Messages.TeamArenaRanks).TeamArenaRankValues.SelectMany(static party => party.RoleBaseInfos)
            .ToDictionary(static member => member.RoleId, static member => member.RoleLevel);
        Assert.Equal([57, 58, 59, 60], levels.Values.Distinct().Order());
        Assert.All(Request(player, Messages.TeamArenaBattle).EnemyTeamMemberValues,
            foe => Assert.Equal(levels[foe.StateData.Id], foe.StateData.Level));

        // They are too strong for another hero of the player.
        player.RunOnServer(static session =>
        {
            // The ranking now has parties with levels up to 60. For a hero of level 50 the league
            // must choose foes of 50 to 53 instead of taking those parties.
            session.Role.StateData.Level = 50;
            TeamArenaLeague.ChooseFoes(session, TeamArenaParties.Of(session));
            Assert.All(TeamArenaParties.Of(session).Foes, foe => Assert.InRange(session.For(foe).Role.StateData.Level, 50, 53));
        });
    }

    /// <summary>
    /// A member who is busy in another fight blocks the party, but one who is offline doesn't, even
    /// if that other fight was never finished.
    /// </summary>
    [Fact]
    public async Task A_party_can_fight_without_a_member_who_has_disconnected_during_another_fight()
    {
        using var player = await Play();
        using var mate = await Play(name: "阿月");
        player.SendTcp(Messages.TeamArenaCreation);
        mate.SendTcp(Messages.TeamArenaSeeking);
        // The two clients have separate connections, so the server could handle the invitation
        // before the mate's request. Reading the lobby first makes sure that the mate is on the
        // list; reading it again after the invitation makes sure that the mate has joined.
        mate.ReceiveNext(Messages.TeamArena);
        player.SendTcp(Messages.TeamArenaInvitation, new Int64Data { Value = mate.RoleId });
        mate.ReceiveNext(Messages.TeamArena);
        mate.RunOnServer(static session => Fights.Begin(session, Fight.Dungeon));
        player.SendTcp(Messages.TeamArenaBattle);
        Assert.Equal("成员不能匹配", player.ReceiveNextText());
        mate.Dispose();
        // Closing the connection doesn't make the role offline at once. The test asks the server
        // until it has noticed, since the mate would still block the fight before that.
        for (var isPlaying = true; isPlaying; Thread.Sleep(1))
            player.RunOnServer(session => isPlaying = session.For(mate.RoleId).IsPlaying);
        var fight = Request(player, Messages.TeamArenaBattle);
        // The absent mate remains a member and is still counted as a fighter.
        Assert.Equal(2, fight.MinTeamMemberValues.Count);
        // The fight never gets a result. After its time limit, another fight can be started.
        PassTime(10, 20);
        Assert.NotEqual(fight.Version, Request(player, Messages.TeamArenaBattle).Version);
    }

    [Fact]
    public async Task Low_level_companions_meet_opponents_of_their_own_level()
    {
        using var player = await Play(30);
        player.RunOnServer(static session =>
        {
            var companions = Rivals.CreateCompetitors(session, session.Data.jobTemplates.Take(3).Select(static job => (job, 12)));
            // Creates opponents of the player's level, which must not be matched with the companions.
            Rivals.GetEqualRivals(session, 4);
            // The opponents come back in the order of the roles passed in: index 0 belongs to the
            // hero of level 30, the others to the companions of level 12.
            var levels = Rivals.GetOpponents(session, [session.RoleId, .. companions]).Select(rival => session.For(rival).Role.StateData.Level).ToList();
            Assert.InRange(levels[0], 30, 31);
            Assert.All(levels.Skip(1), static level => Assert.InRange(level, 12, 13));
        });
    }

    /// <summary>
    /// Five duels use up the five attempts. The score goes from 1000 to 1060 with three victories
    /// and then falls by 20 with each of three defeats, two of which come from duels without a
    /// result.
    /// </summary>
    [Fact]
    public async Task Duels_use_attempts_that_regenerate_and_change_the_score()
    {
        using var player = await Play(25);
        player.SendTcp(Messages.PkRanks, new Int32Data { Value = 1 });
        var ranks = player.ReceiveNext(Messages.PkRanks);
        Assert.Equal((1, 1000, 0), (ranks.PkRoleStatus.Tier, ranks.PkRoleStatus.Score, ranks.PkRoleStatus.ChallengeTime));
        Assert.Equal(ranks.Score.OrderDescending(), ranks.Score);
        Assert.All(ranks.SoulPower, static power => Assert.InRange(power, 20, 29));
        // The hero must be inside the list, with at least one entry before and one after.
        Assert.InRange(ranks.Name.IndexOf("小灯"), 1, ranks.Name.Count - 2);
        // No simulated time passes in this loop, so no attempt can come back before the sixth duel
        // is refused.
        for (var fought = 1; fought <= 6; fought++)
        {
            // Travelling home leaves the fifth duel without a result. No attempt is left for a sixth.
            if (fought == 6)
                player.SendTcp(Messages.Travel, new Int32Data { Value = MapNodeTemplate.StartVillage });
            player.SendTcp(Messages.Pk, new Int32Data { Value = 1 });
            if (fought == 6)
                break;
            var duel = player.ReceiveNext(Messages.Pk);
            // Asking again while the duel is open returns the same duel and uses no further
            // attempt; otherwise the five duels couldn't all start.
            player.SendTcp(Messages.Pk, new Int32Data { Value = 1 });
            Assert.Equal(duel.PkId, player.ReceiveNext(Messages.Pk).PkId);
            Assert.InRange(duel.EnemyTeamMemberValues.Single().StateData.Level, 25, 26);
            if (fought == 5)
                continue;
            player.SendTcp(Messages.PkResult, new Int64Array2Data { Values = { duel.PkId, fought < 4 ? 1 : 0 } });
            Assert.Equal(fought < 4 ? $"积分:{1000 + 20 * fought}(+20)" : "积分:1040(-20)", player.ReceiveNext(Messages.ServerText).MsgString);
            Assert.Equal(fought < 4 ? 1000 + 20 * fought : 1040, player.ReceiveNext(Messages.PkRanks).PkRoleStatus.Score);
        }
        Assert.Equal("次数不足", player.ReceiveNextText());
        Assert.Equal(3, Tokens(player));
        // 300 seconds give back one attempt, which is just enough for the next duel.
        PassTime(60, 5);
        player.SendTcp(Messages.Pk, new Int32Data { Value = 2 });
        player.ReceiveNext(Messages.Pk);
        player.SendTcp(Messages.PkRanks, new Int32Data { Value = 9 });
        // Three duels are won, one is lost, and one is lost because another was started.
        Assert.Equal(1020, player.ReceiveNext(Messages.PkRanks).PkRoleStatus.Score);
        // Ten minutes without a result turn the last duel into a defeat as well: 1020 - 20 = 1000.
        PassTime(60, 10);
        player.SendTcp(Messages.PkRanks, new Int32Data { Value = 1 });
        Assert.Equal(1000, player.ReceiveNext(Messages.PkRanks).PkRoleStatus.Score);
    }

    /// <summary>
    /// The attempts follow from the time since a stored moment. 299 seconds aren't enough for one,
    /// and 2000 seconds give the maximum of five, although 2000 / 300 would allow six. A moment 900
    /// seconds in the future must give 0 and not a negative number.
    /// </summary>
    [Theory]
    [InlineData(2000, 5)]
    [InlineData(299, 0)]
    [InlineData(-900, 0)]
    public void Duel_attempts_regenerate_over_time_and_are_never_negative(int secondsAgo, int left) =>
        Assert.Equal(left, ArenaRules.DuelsLeft(1_000_000 - secondsAgo, 1_000_000));

    [Fact]
    public async Task Arenas_require_a_soul_level_but_friendly_duels_are_open_to_everyone()
    {
        using var player = await Play(19);
        // The two messages have different payload types, so the array holds their codes, and the
        // loop maps each code back to its message.
        foreach (var (message, level) in new[] { (Messages.JobArena.Code, 50), (Messages.TeamArena.Code, 50) })
        {
            player.SendTcp(message == Messages.JobArena.Code ? Messages.JobArena : Messages.TeamArena);
            Assert.Equal($"魂力要求:{level}", player.ReceiveNextText());
        }
        player.SendTcp(Messages.Pk, new Int32Data { Value = 1 });
        Assert.Equal("魂力要求:20", player.ReceiveNextText());
        long other = 0;
        player.RunOnServer(session => other = ComputerPlayers.All(session)[3]);
        player.SendTcp(Messages.FriendPk, new Int64Data { Value = other });
        var duel = player.ReceiveNext(Messages.FriendPk);
        Assert.Equal([player.RoleId, other], duel.OwnTeam.Concat(duel.FriendTeam));
        // Challenging oneself must leave the open duel with the computer player as it is.
        player.SendTcp(Messages.FriendPk, new Int64Data { Value = player.RoleId });
        player.RunOnServer(static session => Assert.True(Fights.IsIn(session, Fight.Duel)));
        // Travelling ends the friendly duel without a result. The map change is read first, so
        // that the server has handled the journey when the state is checked.
        player.SendTcp(Messages.Travel, new Int32Data { Value = MapNodeTemplate.StartVillage });
        player.ReceiveNext(Messages.MapChange);
        player.RunOnServer(static session => Assert.False(Fights.IsInAny(session)));
    }

    /// <summary>
    /// Sends a message without content and returns the next answer of the same type. Don't call it
    /// while an earlier message is still to be checked, as it would be lost.
    /// </summary>
    static T Request<T>(Player player, Message<T> message) where T : Google.Protobuf.IMessage<T>, new()
    {
        // Discards unread messages first, as the server also sends this message without a request.
        player.ReceiveAll();
        player.SendTcp(message);
        return player.ReceiveNext(message);
    }

    /// <summary>
    /// Counts the item directly in the session. Single throws unless exactly one template has this
    /// name, so a renamed item fails here and isn't counted as 0.
    /// </summary>
    static int Tokens(Player player)
    {
        var number = 0;
        player.RunOnServer(session => number = session.Count(session.Data.itemTemplates.Single(static item => item.name == "挑战令")));
        return number;
    }


    /// <summary>
    /// The order of the arguments selects the method: a name followed by a number calls the
    /// inherited Play, not this one again. The computer players are adapted after the level is set,
    /// because they are matched to it.
    /// </summary>
    async Task<Player> Play(int level = 50, string name = "小灯")
    {
        var player = await Play(name, 5);
        player.RunOnServer(session =>
        {
            session.Role.StateData.Level = level;
            ComputerPlayers.AdaptToLevel(session);
        });
        return player;
    }
}
