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
        player.Act(session => Maps.Arrive(session, place));
        var wave = player.HearNext(Messages.MapChange);
        for (var turn = 0; turn < 10; turn++)
        {
            foreach (var mob in wave.MobDamages)
                mob.MobLeftNum = 0;
            Live(2);
            player.Tell(Messages.MapReport, wave);
            player.Tell(Messages.MapReport, wave);
            wave = player.HearNext(Messages.NextWave);
        }
        var here = await player.Fetch(Messages.MapBoxDisplay);
        Assert.Equal((place.index.Value, 0, 10, 1), (here.MapIndex, here.Progress, here.MaxProgress, here.MineBoxNumber));
        Assert.Equal(1, Assert.Single((await player.Fetch(Messages.OwnMapBox)).MapCompleteBoxInfos).Number);

        var box = Assert.Single((await player.Fetch(Messages.FinishedMapBoxes)).MapCompleteBoxValues);
        Assert.Equal(300 * (box.Rarity + 1), box.CloseLeftDuring);
        var claim = new Int64Data { Value = box.BoxId };
        player.Tell(Messages.BoxClaim, claim);
        Assert.Single(player.HearNext(Messages.FinishedMapBoxes).MapCompleteBoxValues);
        Live(300, 6);
        player.Tell(Messages.BoxClaim, claim);
        var reward = player.HearNext(Messages.BoxReward);
        Assert.Equal((0, box.Value / 100), (reward.RewardsType, reward.RewardsPercent));
        Assert.Contains(reward.RewardItemValues, static found => found.ItemIndex == (int)Money.SoulStones && found.ItemNum > 10);
        Assert.Empty(player.HearNext(Messages.FinishedMapBoxes).MapCompleteBoxValues);
        var role = await player.Fetch(Messages.WholeRole);
        player.Tell(Messages.BoxClaim, claim);
        Assert.Empty(player.HearNext(Messages.FinishedMapBoxes).MapCompleteBoxValues);
        Assert.Equal(role, await player.Fetch(Messages.WholeRole));
    }

    [Fact]
    public async Task A_player_can_keep_ten_treasure_boxes_and_a_service_opens_them_automatically()
    {
        using var player = await Play();
        player.Act(session =>
        {
            for (var turn = 0; turn < 130; turn++)
                TreasureBoxes.EndTurn(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null));
        });
        Assert.Equal(10, await Boxes());
        Live(300, 7);
        Assert.Equal(10, await Boxes());
        player.Act(session => Vip.Extend(session, VipTypes.VIPBoxExpert, 1));
        Live(1);
        Assert.Equal(0, await Boxes());

        async Task<int> Boxes() => (await player.Fetch(Messages.FinishedMapBoxes)).MapCompleteBoxValues.Count;
    }

    [Fact]
    public async Task Robbing_a_treasure_box_takes_its_share_once_and_fails_without_a_result()
    {
        using var player = await Play();
        var place = DataTemplate.Shipped.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null);
        player.Act(session => Maps.Arrive(session, place));
        // The map shows the boxes of all places, but only those of the current place can be robbed.
        Assert.Equal(DataTemplate.Shipped.mapNodeTemplates.Count(static place => place.mapTreasureTemplate is not null),
            (await player.Fetch(Messages.OwnMapBox)).OtherPlayerMapCompleteBoxInfos.Count);
        Assert.Equal(8, (await player.Fetch(Messages.MapBoxDisplay)).OtherBoxNumber);
        var box = Page(1).MapCompleteBoxLists[0].MapCompleteBoxValues[0];
        var fight = Begin();
        Assert.Equal(fight, Begin());
        Assert.Equal((4, 1, 1), (Page(0).Tickets, fight.MineTeamMemberValues.Count, fight.EnemyTeamMemberValues.Count));
        Live(60);
        var won = new ArenaSameJobBattleResult { Version = fight.Version, Result = true };
        player.Tell(Messages.BoxBattleResult, won);
        player.Tell(Messages.BoxBattleResult, won);
        Assert.Equal((1, 25), player.HearNext(Messages.BoxReward) is var reward ? (reward.RewardsType, reward.RewardsPercent) : default);
        // A robbery pays more than the three turns that the player could have fought meanwhile.
        var turn = DataTemplate.Shipped.mapNodeTemplates.Single(static place => place.name == "青石桥").spawnDetail.SoulStonesOfTurn;
        Assert.InRange(reward.RewardItemValues.Single(static found => found.ItemIndex == (int)Money.SoulStones).ItemNum, 6 * turn, 8 * turn);
        Assert.Equal(box.Value - 2500, Page(1).MapCompleteBoxLists[0].MapCompleteBoxValues[0].Value);

        fight = Begin();
        Live(300);
        player.Tell(Messages.BoxBattleResult, new ArenaSameJobBattleResult { Version = fight.Version, Result = true });
        Assert.Equal((3, box.Value - 2500), Page(1) is var page ? (page.Tickets, page.MapCompleteBoxLists[0].MapCompleteBoxValues[0].Value) : default);
        player.Act(static session => session.Give(Money.Gems, TreasureRules.RobberyPrice));
        player.Tell(Messages.BoxTicket);
        Assert.Equal((4, 1), player.HearNext(Messages.OtherMapBoxes) is var same ? (same.Tickets, same.PageIndex) : default);

        BoxBattleInfo Begin()
        {
            player.Tell(Messages.BoxBattle, new IntArrayData { Int64Values = { box.BoxId }, Int32Values = { 25 } });
            return player.HearNext(Messages.BoxBattle);
        }

        MapRoleCompleteBoxList Page(int page)
        {
            player.Tell(Messages.OtherMapBoxes, new Int32Data { Value = page });
            return player.HearNext(Messages.OtherMapBoxes);
        }
    }

    /// <summary>At midnight all other boxes are replaced.</summary>
    [Fact]
    public async Task A_robbery_that_started_before_midnight_still_pays_after_it()
    {
        using var player = await Play();
        player.Act(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null)));
        Time.Now += TimeSpan.FromMinutes(12 * 60 - 1);
        player.Tell(Messages.OtherMapBoxes, new Int32Data());
        var box = player.HearNext(Messages.OtherMapBoxes).MapCompleteBoxLists[0].MapCompleteBoxValues[0];
        player.Tell(Messages.BoxBattle, new IntArrayData { Int64Values = { box.BoxId }, Int32Values = { 25 } });
        var fight = player.HearNext(Messages.BoxBattle);
        Live(30, 4);
        // The list shows the new boxes of today.
        Assert.NotEqual(box, player.HearNext(Messages.OtherMapBoxes).MapCompleteBoxLists[1].MapCompleteBoxValues[0]);
        player.Tell(Messages.BoxBattleResult, new ArenaSameJobBattleResult { Version = fight.Version, Result = true });
        Assert.Equal((BoxRewardType.Robbed, 25), player.HearNext(Messages.BoxReward) is var reward ? (reward.RewardsType, reward.RewardsPercent) : default);
    }

    /// <summary>The player's last kills are reported after the fight has begun. Without challenge points the role has to leave the place.</summary>
    [Fact]
    public async Task Running_out_of_challenge_points_doesnt_end_a_fight_that_has_just_begun()
    {
        using var player = await Play();
        var place = DataTemplate.Shipped.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null);
        player.Act(session => Maps.Arrive(session, place));
        var wave = player.HearNext(Messages.MapChange);
        foreach (var mob in wave.MobDamages)
            mob.MobLeftNum = 0;
        Live(2);
        player.Act(static session =>
        {
            session.Get<RoleJoinGameData>().ChallengeValue = 0;
            Fights.Begin(session, Fight.Robbery);
        });
        player.Tell(Messages.MapReport, wave);
        Live(1, 9);
        player.Act(static session => Assert.True(Fights.IsIn(session, Fight.Robbery)));
        player.Tell(Messages.Travel, new Int32Data { Value = place.index.Value });
        Live(1, 5);
        player.Act(session => Assert.NotEqual(place, Maps.Place(session)));
    }

    [Fact]
    public async Task Even_the_smallest_share_of_a_treasure_box_contains_a_reward()
    {
        using var player = await Play();
        var place = DataTemplate.Shipped.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null);
        foreach (var share in new[] { 2, 25, 100 })
            for (var i = 0; i < 9; i++)
                player.Act(session => TreasureBoxes.Open(session, place.index.Value, 100 * share));
        var rewards = player.HearAll(Messages.BoxReward);
        Assert.Equal(27, rewards.Count);
        Assert.All(rewards, static reward => Assert.NotEmpty(reward.RewardItemValues));
    }

    [Fact]
    public async Task Computer_parties_challenge_players_at_treasure_places_and_victories_pay_once()
    {
        using var player = await Play();
        Assert.Null(Wait(30));
        player.Act(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null)));
        Assert.Null(Wait(9));
        var fight = MapBattleStatus.Parser.ParseFrom(Wait(12)!.Data);
        Assert.Equal((player.RoleId, 1, 1, 0), (fight.ChallengerRoleId, fight.ChallengerTeamMembers.Count, fight.EnemiesTeamMembers.Count, fight.Status));
        player.Tell(Messages.MapBattleFighter, new Int64Data { Value = fight.TargetRoleId });
        Assert.Equal(fight.TargetRoleId, player.HearNext(Messages.MapBattleFighter).StateData.Id);

        (fight.ChallengerTeamMembers[0].CurrentHp, fight.EnemiesTeamMembers[0].CurrentHp) = (40, 1);
        player.Tell(Messages.MapBattleReport, fight);
        fight.EnemiesTeamMembers[0].CurrentHp = 0;
        player.Tell(Messages.MapBattleReport, fight);
        player.Tell(Messages.MapBattleReport, fight);
        Assert.Equal((1, true), player.HearNext(Messages.MapBattle) is var won ? (won.Status, won.Result) : default);
        player.HearNext(Messages.MapBattleEnd);
        Assert.Equal((2, false), (Tokens(), IsFought()));

        // Giving up loses the fight. Rivals who haven't won after five minutes retreat.
        player.Act(RivalParties.Meet);
        player.HearNext(Messages.MapBattle);
        player.Tell(Messages.MapBattleExit);
        Assert.Equal((1, false), player.HearNext(Messages.MapBattle) is var lost ? (lost.Status, lost.Result) : default);
        player.Act(RivalParties.Meet);
        player.HearNext(Messages.MapBattle);
        Assert.Equal(Messages.MapBattleEnd.Code, Wait(6)?.DataType);
        Assert.Equal((2, false), (Tokens(), IsFought()));

        // Waits for the next message about a fight with a rival party. Returns null if none comes within that many minutes.
        CommonData? Wait(int minutes)
        {
            CommonData? news = null;
            for (var minute = 0; minute < minutes && news is null; minute++)
            {
                Live(60);
                news = player.HearAll().FirstOrDefault(static news => news.DataType == Messages.MapBattle.Code || news.DataType == Messages.MapBattleEnd.Code);
            }
            return news;
        }

        bool IsFought()
        {
            var isFought = false;
            player.Act(session => isFought = Fights.IsInAny(session));
            return isFought;
        }

        int Tokens()
        {
            var tokens = 0;
            player.Act(session => tokens = session.Count(session.Data.itemTemplates[1316]!));
            return tokens;
        }
    }

    [Fact]
    public async Task Computer_parties_dont_challenge_a_player_right_after_an_absence()
    {
        var player = await Play();
        player.Act(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null)));
        Live(2);
        player.Dispose();
        for (var isHere = true; isHere; Thread.Sleep(1))
            player.Act(session => isHere = session.IsPlaying);
        Time.Advance(TimeSpan.FromHours(1));
        using var back = await ComeBack(player);
        Live(5);
        back.Act(static session => Assert.False(Fights.IsInAny(session)));
    }
}
