using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Shops;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class TreasureTests : ServerTest
{
    [Fact]
    public async Task Ten_turns_where_treasure_lies_fill_a_box_that_opens_once_and_not_at_once()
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
    public async Task Ten_boxes_are_all_that_fit_and_open_by_themselves_for_who_has_the_service()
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
    public async Task A_robbery_takes_its_share_once_and_is_lost_when_no_result_comes()
    {
        using var player = await Play();
        var place = DataTemplate.Shipped.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null);
        player.Act(session => Maps.Arrive(session, place));
        // The map tells of every place, and only what is near can be robbed.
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
        // It pays more than the three turns that one could have beaten meanwhile where he hunts.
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

    /// <summary>It fills all boxes anew.</summary>
    [Fact]
    public async Task A_new_day_leaves_him_the_box_that_he_fights_for()
    {
        using var player = await Play();
        player.Act(session => Maps.Arrive(session, session.Data.mapNodeTemplates.First(place => place.mapTreasureTemplate is not null)));
        Time.Now += TimeSpan.FromMinutes(12 * 60 - 1);
        player.Tell(Messages.OtherMapBoxes, new Int32Data());
        var box = player.HearNext(Messages.OtherMapBoxes).MapCompleteBoxLists[0].MapCompleteBoxValues[0];
        player.Tell(Messages.BoxBattle, new IntArrayData { Int64Values = { box.BoxId }, Int32Values = { 25 } });
        var fight = player.HearNext(Messages.BoxBattle);
        Live(30, 4);
        // Whoever looks at them sees those of today.
        Assert.NotEqual(box, player.HearNext(Messages.OtherMapBoxes).MapCompleteBoxLists[1].MapCompleteBoxValues[0]);
        player.Tell(Messages.BoxBattleResult, new ArenaSameJobBattleResult { Version = fight.Version, Result = true });
        Assert.Equal((BoxRewardType.Robbed, 25), player.HearNext(Messages.BoxReward) is var reward ? (reward.RewardsType, reward.RewardsPercent) : default);
    }

    /// <summary>His last monsters have fallen just before, and without challenge points he can't stay.</summary>
    [Fact]
    public async Task Nobody_is_led_away_from_a_fight_that_has_just_begun()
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
    public async Task No_box_is_empty_however_small_the_share()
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
    public async Task Rivals_come_along_where_treasure_lies_and_whoever_beats_them_is_paid_once()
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

        // Who gives up loses, and rivals who can't win go away.
        player.Act(RivalParties.Meet);
        player.HearNext(Messages.MapBattle);
        player.Tell(Messages.MapBattleExit);
        Assert.Equal((1, false), player.HearNext(Messages.MapBattle) is var lost ? (lost.Status, lost.Result) : default);
        player.Act(RivalParties.Meet);
        player.HearNext(Messages.MapBattle);
        Assert.Equal(Messages.MapBattleEnd.Code, Wait(6)?.DataType);
        Assert.Equal((2, false), (Tokens(), IsFought()));

        // Until the server says something of such a fight.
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
    public async Task Rivals_dont_wait_for_who_is_away()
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
