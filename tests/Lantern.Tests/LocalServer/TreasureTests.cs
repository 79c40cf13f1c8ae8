/*
 * Drives the treasure box features through a test client: SendTcp and Fetch send messages,
 * ReceiveNext reads the answers of one kind, and RunOnServer changes or inspects the session
 * directly. Apart from the test that opens boxes by value, the tests work at the first map node
 * that has a treasure template, because turns there fill boxes, and robberies and rival fights
 * depend on the place. Waiting periods are crossed by moving the test clock, mostly in several
 * steps. Many tests send the same message twice and then check that it had an effect only once.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Shops;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class TreasureTests : ServerTest
{
    [Fact]
    public async Task Ten_cleared_turns_fill_a_treasure_box_that_opens_once_after_a_waiting_time()
    {
        using var player = await Play();
        var place = DataTemplate.Shipped.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null);
        player.RunOnServer(session => Maps.Arrive(session, place));
        var map = player.ReceiveNext(Messages.MapChange);
        // Each round reports a map without remaining mobs and takes the next wave as the map of
        // the following round, so the loop can't run ahead of the server.
        for (var turn = 0; turn < 10; turn++)
        {
            foreach (var mob in map.MobDamages)
                mob.MobLeftNum = 0;
            PassTime(2);
            player.SendTcp(Messages.MapReport, map);
            // The repeated report must not count as another turn. Counted twice, ten rounds would
            // give 20 turns and two boxes instead of the single one asserted below.
            player.SendTcp(Messages.MapReport, map);
            map = player.ReceiveNext(Messages.NextWave);
        }
        var display = await player.Fetch(Messages.MapBoxDisplay);
        // The tenth turn converts the full progress into a box, so progress is back at 0 of 10 and
        // one box is owned.
        Assert.Equal((place.index.Value, 0, 10, 1), (display.MapIndex, display.Progress, display.MaxProgress, display.MineBoxNumber));
        Assert.Equal(1, Assert.Single((await player.Fetch(Messages.OwnMapBox)).MapCompleteBoxInfos).Number);

        var box = Assert.Single((await player.Fetch(Messages.FinishedMapBoxes)).MapCompleteBoxValues);
        // The waiting time grows with the rarity: 300 for rarity 0, 900 for rarity 2.
        Assert.Equal(300 * (box.Rarity + 1), box.CloseLeftDuring);
        var claim = new Int64Data { Value = box.BoxId };
        // This claim comes before the waiting time is over. The server answers with the list,
        // which still holds the box, and not with a reward.
        player.SendTcp(Messages.BoxClaim, claim);
        Assert.Single(player.ReceiveNext(Messages.FinishedMapBoxes).MapCompleteBoxValues);
        // Six steps of 300 seconds make 1800, which is enough for a rarity of up to 5 (300 * 6).
        PassTime(300, 6);
        player.SendTcp(Messages.BoxClaim, claim);
        var reward = player.ReceiveNext(Messages.BoxReward);
        // Type 0 stands for opening an own box. The percentage is the value divided by 100, so a
        // box with a value of 10000 pays 100 percent.
        Assert.Equal((0, box.Value / 100), (reward.RewardsType, reward.RewardsPercent));
        Assert.Contains(reward.RewardItemValues, static found => found.ItemIndex == (int)Money.SoulStones && found.ItemNum > 10);
        Assert.Empty(player.ReceiveNext(Messages.FinishedMapBoxes).MapCompleteBoxValues);
        // The whole role is compared before and after the repeated claim, so a second payment of
        // any kind in it would be noticed.
        var role = await player.Fetch(Messages.WholeRole);
        player.SendTcp(Messages.BoxClaim, claim);
        Assert.Empty(player.ReceiveNext(Messages.FinishedMapBoxes).MapCompleteBoxValues);
        Assert.Equal(role, await player.Fetch(Messages.WholeRole));
    }

    [Fact]
    public async Task A_player_can_keep_ten_treasure_boxes_and_a_VIP_service_opens_them_automatically()
    {
        using var player = await Play();
        player.RunOnServer(session =>
        {
            // At ten turns for a box, 130 turns would fill 13 boxes, three more than a player can
            // keep.
            for (var turn = 0; turn < 130; turn++)
                TreasureBoxes.OnTurnEnd(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null));
        });
        Assert.Equal(10, await CountBoxes());
        // Without the VIP service nothing opens by itself, even though 2100 seconds are enough for
        // every box with a rarity of up to 6.
        PassTime(300, 7);
        Assert.Equal(10, await CountBoxes());
        player.RunOnServer(session => Vip.Extend(session, VipTypes.VIPBoxExpert, 1));
        // The boxes are already due when the service starts, so a single second is enough to empty
        // the list.
        PassTime(1);
        Assert.Equal(0, await CountBoxes());

        async Task<int> CountBoxes() => (await player.Fetch(Messages.FinishedMapBoxes)).MapCompleteBoxValues.Count;
    }

    [Fact]
    public async Task A_robbery_takes_the_chosen_share_once_and_fails_if_its_result_comes_too_late()
    {
        using var player = await Play();
        var place = DataTemplate.Shipped.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null);
        player.RunOnServer(session => Maps.Arrive(session, place));
        // The map shows the boxes of all places, but only those of the current place can be robbed.
        Assert.Equal(DataTemplate.Shipped.mapNodeTemplates.Count(static place => place.mapTreasureTemplate is not null),
            (await player.Fetch(Messages.OwnMapBox)).OtherPlayerMapCompleteBoxInfos.Count);
        Assert.Equal(8, (await player.Fetch(Messages.MapBoxDisplay)).OtherBoxNumber);
        // The box is taken from page 1 rather than page 0, so that the ticket purchase at the end
        // can show that the server answers with the page viewed last.
        var box = FetchPage(1).MapCompleteBoxLists[0].MapCompleteBoxValues[0];
        var fight = Begin();
        // Beginning again for the same box returns the running fight. A second fight would also
        // cost a second ticket, but the count below is 4 after both requests and drops to 3 only
        // with the later fight.
        Assert.Equal(fight, Begin());
        Assert.Equal((4, 1, 1), (FetchPage(0).Tickets, fight.MineTeamMemberValues.Count, fight.EnemyTeamMemberValues.Count));
        PassTime(60);
        var won = new ArenaSameJobBattleResult { Version = fight.Version, Result = true };
        player.SendTcp(Messages.BoxBattleResult, won);
        // The victory is reported twice. The value checked below has dropped by 2500 once, not by
        // 5000.
        player.SendTcp(Messages.BoxBattleResult, won);
        // Type 1 marks a robbery, in contrast to type 0 for an own box. The pattern keeps the
        // reward in a variable for the next assertion.
        Assert.Equal((1, 25), player.ReceiveNext(Messages.BoxReward) is var reward ? (reward.RewardsType, reward.RewardsPercent) : default);
        // A robbery pays more than the three turns that the player could have fought meanwhile.
        var turn = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "青石桥").spawnDetail.AverageSoulStonesPerTurn;
        Assert.InRange(reward.RewardItemValues.Single(static found => found.ItemIndex == (int)Money.SoulStones).ItemNum, 6 * turn, 8 * turn);
        // A share of 25 percent takes 25 * 100 = 2500 from the value of the box, and the rest
        // stays there for further robberies.
        Assert.Equal(box.Value - 2500, FetchPage(1).MapCompleteBoxLists[0].MapCompleteBoxValues[0].Value);

        fight = Begin();
        // After five minutes the victory comes too late: the box keeps its value, but the ticket
        // is spent, so 4 becomes 3.
        PassTime(300);
        player.SendTcp(Messages.BoxBattleResult, new ArenaSameJobBattleResult { Version = fight.Version, Result = true });
        Assert.Equal((3, box.Value - 2500), FetchPage(1) is var page ? (page.Tickets, page.MapCompleteBoxLists[0].MapCompleteBoxValues[0].Value) : default);
        // The role gets the price of one ticket, which the purchase then turns into the fourth
        // ticket again.
        player.RunOnServer(static session => session.Give(Money.Gems, TreasureRules.RobberyPrice));
        player.SendTcp(Messages.BoxTicket);
        Assert.Equal((4, 1), player.ReceiveNext(Messages.OtherMapBoxes) is var updatedPage ? (updatedPage.Tickets, updatedPage.PageIndex) : default);

        // Asks to rob 25 percent of the chosen box. The answer carries the version that the battle
        // result has to repeat.
        BoxBattleInfo Begin()
        {
            player.SendTcp(Messages.BoxBattle, new IntArrayData { Int64Values = { box.BoxId }, Int32Values = { 25 } });
            return player.ReceiveNext(Messages.BoxBattle);
        }

        MapRoleCompleteBoxList FetchPage(int page)
        {
            player.SendTcp(Messages.OtherMapBoxes, new Int32Data { Value = page });
            return player.ReceiveNext(Messages.OtherMapBoxes);
        }
    }

    [Fact]
    public async Task The_party_cant_rob_its_own_companion()
    {
        using var player = await Play();
        player.RunOnServer(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null)));
        var companion = FirstOwner();
        // The owner of the first listed boxes joins the party, so the list must now begin with
        // somebody else.
        player.RunOnServer(session => PartyInvitations.AddCompanion(session.For(companion), session));
        Assert.NotEqual(companion, FirstOwner());

        long FirstOwner()
        {
            // A message without a value asks for page 0, because unset protobuf numbers are zero.
            player.SendTcp(Messages.OtherMapBoxes, new Int32Data());
            return player.ReceiveNext(Messages.OtherMapBoxes).MapCompleteBoxLists[0].RoleId;
        }
    }

    /// <summary>At midnight all boxes except the one that the player is fighting for are replaced.</summary>
    [Fact]
    public async Task A_robbery_that_started_before_midnight_still_pays_after_it()
    {
        using var player = await Play();
        player.RunOnServer(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null)));
        // Moves the clock to a minute before midnight. The 719 minutes here and the two minutes
        // during the fight add up to just over twelve hours.
        Time.Now += TimeSpan.FromMinutes(12 * 60 - 1);
        player.SendTcp(Messages.OtherMapBoxes, new Int32Data());
        var box = player.ReceiveNext(Messages.OtherMapBoxes).MapCompleteBoxLists[0].MapCompleteBoxValues[0];
        player.SendTcp(Messages.BoxBattle, new IntArrayData { Int64Values = { box.BoxId }, Int32Values = { 25 } });
        var fight = player.ReceiveNext(Messages.BoxBattle);
        // Four steps of 30 seconds cross midnight but stay well below the five minutes after which
        // a robbery fails. The server then sends the new list without being asked.
        PassTime(30, 4);
        // The box that is being fought for comes first, then the new ones of today.
        Assert.NotEqual(box, player.ReceiveNext(Messages.OtherMapBoxes).MapCompleteBoxLists[1].MapCompleteBoxValues[0]);
        player.SendTcp(Messages.BoxBattleResult, new ArenaSameJobBattleResult { Version = fight.Version, Result = true });
        Assert.Equal((BoxRewardType.Robbed, 25), player.ReceiveNext(Messages.BoxReward) is var reward ? (reward.RewardsType, reward.RewardsPercent) : default);
    }

    /// <summary>The kills from before the fight are reported after its start. Without challenge points the role then has to leave the place.</summary>
    [Fact]
    public async Task Running_out_of_challenge_points_doesnt_end_a_fight_that_has_just_begun()
    {
        using var player = await Play();
        var place = DataTemplate.Shipped.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null);
        player.RunOnServer(session => Maps.Arrive(session, place));
        var map = player.ReceiveNext(Messages.MapChange);
        // The kills are prepared here but reported only after the fight has begun, which is the
        // order that this test is about.
        foreach (var mob in map.MobDamages)
            mob.MobLeftNum = 0;
        PassTime(2);
        player.RunOnServer(static session =>
        {
            // Taking the points and beginning the fight in one call leaves no time in between in
            // which the role could be sent away.
            session.Get<RoleJoinGameData>().ChallengeValue = 0;
            Fights.Begin(session, Fight.Robbery);
        });
        player.SendTcp(Messages.MapReport, map);
        PassTime(1, 9);
        player.RunOnServer(static session => Assert.True(Fights.IsIn(session, Fight.Robbery)));
        // The role asks to travel to the place where it already is. That ends its stay there, as
        // it has no challenge points left, and it must turn up elsewhere.
        player.SendTcp(Messages.Travel, new Int32Data { Value = place.index.Value });
        PassTime(1, 5);
        player.RunOnServer(session => Assert.NotEqual(place, Maps.PlaceOf(session)));
    }

    [Fact]
    public async Task Even_the_smallest_share_of_a_treasure_box_contains_a_reward()
    {
        using var player = await Play();
        var place = DataTemplate.Shipped.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null);
        // The value is the share times 100, so 2 percent is passed as 200. Three shares with nine
        // openings each give the 27 rewards counted below.
        foreach (var share in new[] { 2, 25, 100 })
            for (var i = 0; i < 9; i++)
                player.RunOnServer(session => TreasureBoxes.Open(session, place.index.Value, 100 * share));
        var rewards = player.ReceiveAll(Messages.BoxReward);
        Assert.Equal(27, rewards.Count);
        Assert.All(rewards, static reward => Assert.NotEmpty(reward.RewardItemValues));
    }

    [Fact]
    public async Task Computer_parties_challenge_players_at_treasure_places_and_victories_pay_once()
    {
        using var player = await Play();
        // Half an hour away from treasure places passes without a challenge.
        Assert.Null(ReceiveNext(30));
        player.RunOnServer(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null)));
        // After arriving, the player is left alone for at least nine minutes and is challenged
        // within the next twelve.
        Assert.Null(ReceiveNext(9));
        var fight = MapBattleStatus.Parser.ParseFrom(ReceiveNext(12)!.Data);
        Assert.Equal((player.RoleId, 1, 1, 0), (fight.ChallengerRoleId, fight.ChallengerTeamMembers.Count, fight.EnemiesTeamMembers.Count, fight.Status));
        player.SendTcp(Messages.MapBattleFighter, new Int64Data { Value = fight.TargetRoleId });
        Assert.Equal(fight.TargetRoleId, player.ReceiveNext(Messages.MapBattleFighter).StateData.Id);

        (fight.ChallengerTeamMembers[0].CurrentHp, fight.EnemiesTeamMembers[0].CurrentHp) = (40, 1);
        // The rival still has one hit point in the first report, so the fight goes on. The second
        // report ends it, and the third must not pay again.
        player.SendTcp(Messages.MapBattleReport, fight);
        fight.EnemiesTeamMembers[0].CurrentHp = 0;
        player.SendTcp(Messages.MapBattleReport, fight);
        player.SendTcp(Messages.MapBattleReport, fight);
        Assert.Equal((1, true), player.ReceiveNext(Messages.MapBattle) is var won ? (won.Status, won.Result) : default);
        player.ReceiveNext(Messages.MapBattleEnd);
        Assert.Equal((2, false), (Tokens(), IsInFight()));

        // Giving up loses the fight. Rivals who haven't won after five minutes retreat.
        player.RunOnServer(RivalParties.BeginFight);
        player.ReceiveNext(Messages.MapBattle);
        // Status 0 is a running fight and 1 a finished one, so giving up is answered with status 1
        // and a negative result.
        player.SendTcp(Messages.MapBattleExit);
        Assert.Equal((1, false), player.ReceiveNext(Messages.MapBattle) is var lost ? (lost.Status, lost.Result) : default);
        player.RunOnServer(RivalParties.BeginFight);
        player.ReceiveNext(Messages.MapBattle);
        // Nobody reports anything in this fight. The next message about it must be its end, and
        // the tokens stay at 2.
        Assert.Equal(Messages.MapBattleEnd.Code, ReceiveNext(6)?.DataType);
        Assert.Equal((2, false), (Tokens(), IsInFight()));

        // Waits for the next message about a fight with a rival party. Returns null if none comes within that many minutes.
        CommonData? ReceiveNext(int minutes)
        {
            CommonData? next = null;
            for (var minute = 0; minute < minutes && next is null; minute++)
            {
                PassTime(60);
                // Reading all messages also discards those about other things, so callers can't
                // ask for them afterwards.
                next = player.ReceiveAll().FirstOrDefault(static next =>
                    next.DataType == Messages.MapBattle.Code || next.DataType == Messages.MapBattleEnd.Code);
            }
            return next;
        }

        bool IsInFight()
        {
            var isInFight = false;
            // RunOnServer returns no value, so the result leaves the callback through a captured
            // variable.
            player.RunOnServer(session => isInFight = Fights.IsInAny(session));
            return isInFight;
        }

        int Tokens()
        {
            var tokens = 0;
            player.RunOnServer(session => tokens = session.Count(session.Data.itemTemplates[1316]!));
            return tokens;
        }
    }

    [Fact]
    public async Task Computer_parties_dont_challenge_a_player_right_after_an_absence()
    {
        // There is no using here because the client is disposed in the middle of the test.
        var player = await Play();
        player.RunOnServer(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null)));
        PassTime(2);
        player.Dispose();
        // The server notices the closed connection a little later. The clock may only move on once
        // the session has stopped playing, or the hour would count as time spent at the place.
        for (var isPlaying = true; isPlaying; Thread.Sleep(1))
            player.RunOnServer(session => isPlaying = session.IsPlaying);
        Time.Advance(TimeSpan.FromHours(1));
        using var back = await Reconnect(player);
        // An hour is much longer than the wait for a challenge, so a countdown that had continued
        // during the absence would have started a fight by now.
        PassTime(5);
        back.RunOnServer(static session => Assert.False(Fights.IsInAny(session)));
    }
}
