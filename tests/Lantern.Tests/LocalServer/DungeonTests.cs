/*
 * Plays dungeon runs, the search for companions and the random shop as a client would, against a
 * server whose clock moves only when a test says so. A run starts with Start and is answered with
 * a DungeonState; the test lowers its MobLeftNum values and sends the same object back as its
 * report, until the server answers with the next turn or the end. Clear does this for a whole
 * turn. Play supplies a role with a known level and purse, and Stones and FetchDetail read the
 * results. Many expected numbers are sums of the seconds passed so far.
 */
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Bosses;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.LocalServer;

public sealed class DungeonTests : ServerTest
{
    /// <summary>
    /// Single throws if a name is missing from the shipped data or occurs twice.
    /// </summary>
    static readonly DungeonTemplate mountain = Named("黑山地牢"), prison = Named("水牢寨");

    [Fact]
    public async Task Clearing_a_dungeon_pays_each_kill_once_and_opens_the_next_difficulty()
    {
        using var player = await Play();
        Start(player, mountain, 1);
        Assert.Equal("先打通前一个难度", player.ReceiveNextText());
        Start(player, prison);
        Assert.Equal("魂力:16", player.ReceiveNextText());

        Start(player, mountain);
        var run = player.ReceiveNext(Messages.Dungeon);
        Assert.Equal((0, 6, 900), (run.TurnIndex, run.MobDamages.Sum(mob => mob.MobLeftNum), run.DungeonLeftDuring));
        // The balance also shows that the two refused starts above were free: only the one run
        // that began is paid for.
        Assert.Equal(10_000 - mountain.soulStoneCost.Value, Stones(player));
        PassTime(44);

        // Reports first two kills and then all of them, each report twice.
        run.MobDamages[0].MobLeftNum = 4;
        player.SendTcp(Messages.DungeonReport, run);
        player.SendTcp(Messages.DungeonReport, run);
        player.ReceiveAll();
        var stonesForTwoKills = Stones(player) - 10_000 + mountain.soulStoneCost.Value;
        // Clear changes run in place, so the report of two kills has to be copied before. It is
        // sent again once the next turn has begun and must neither pay nor set the run back.
        var firstReport = run.Clone();
        run = Clear(player, run);
        player.SendTcp(Messages.DungeonReport, firstReport);
        player.ReceiveAll();
        Assert.Equal(1, run.TurnIndex);
        // Six kills should bring about three times the stones of two. The bounds leave room for
        // rewards that differ from kill to kill.
        Assert.InRange(Stones(player) - 10_000 + mountain.soulStoneCost.Value, stonesForTwoKills * 2, stonesForTwoKills * 4);

        run = Clear(player, run);
        Assert.Equal(2, run.TurnIndex);
        run.MobDamages[0].MobLeftNum = 0;
        // No time has passed since this turn began, and this report does not end the run yet. The
        // same report does so two seconds later.
        player.SendTcp(Messages.DungeonReport, run);
        player.ReceiveAll();
        PassTime(2);
        player.SendTcp(Messages.DungeonReport, run);
        player.ReceiveNext(Messages.DungeonEnd);
        player.RunOnServer(session => Assert.InRange(session.Count(session.Data.itemTemplates.First(item => item.name == "青铜原石")), 6, 10));
        var stones = Stones(player);
        // A report after the end is answered with the end once more, so a client that missed it
        // can go on, but it pays nothing.
        player.SendTcp(Messages.DungeonReport, run);
        player.ReceiveNext(Messages.DungeonEnd);
        Assert.Equal(stones, Stones(player));

        var detail = FetchDetail(player, mountain);
        Assert.Equal((1, 2, 0), (detail.UnlockDifficult, detail.LeftTimes, detail.DungeonLeftDuring));
        player.SendTcp(Messages.DungeonTimeQuestion, new Int32Array2Data { Values = { mountain.index.Value, 0 } });
        // The run took 44 seconds, then 2 in each of the two Clear calls and 2 before the last
        // report: 50 in total.
        Assert.Equal([mountain.index.Value, 50], player.ReceiveNext(Messages.DungeonTime).Values);
        player.SendTcp(Messages.DungeonRankQuestion, new Int32Array2Data { Values = { mountain.index.Value, 0 } });
        var ranks = player.ReceiveNext(Messages.DungeonRanks).DungeonRankValues;
        // OrderBy is stable, so entries with equal times do not disturb the comparison.
        Assert.Equal(ranks.OrderBy(rank => rank.CostTime), ranks);
        Assert.Contains(ranks, rank => rank.RoleId == player.RoleId && rank.CostTime == 50);
        Assert.True(ranks.Count > 10);
    }

    [Fact]
    public async Task A_dungeon_run_that_the_player_leaves_can_be_continued_until_its_time_is_over()
    {
        using var oldClient = await Play();
        Start(oldClient, mountain);
        var run = oldClient.ReceiveNext(Messages.Dungeon);
        PassTime(2);
        run.MobDamages[0].MobLeftNum = 1;
        oldClient.SendTcp(Messages.DungeonReport, run);
        oldClient.SendTcp(Messages.Travel, new Int32Data { Value = MapNodeTemplate.StartVillage });
        oldClient.ReceiveNext(Messages.MapChange);
        await RestartServer();

        using var player = await Reconnect(oldClient);
        PassTime(98);
        // Of the 900 seconds 2 + 98 have passed, which leaves 800. The run goes on counting while
        // the player is elsewhere, and it has used one of three attempts. The pattern with var
        // matches any value and only gives the answer a name.
        Assert.Equal((2, 800), FetchDetail(player, mountain) is var detail ? (detail.LeftTimes, detail.DungeonLeftDuring) : default);
        player.SendTcp(Messages.MatchStart, new Int32Array2Data { Values = { 2, mountain.index.Value } });
        PassTime(4);
        Assert.Equal(2, player.ReceiveNext(Messages.MatchUpdate).TeamMemberValues.Count);
        var stones = Stones(player);
        Start(player, mountain);
        Start(player, mountain);
        player.ReceiveNext(Messages.Dungeon);
        // Starting again returns the old run instead of a new one: the same TurnCounter, and the
        // one mob left that was reported before the restart. Neither of the two starts costs
        // stones.
        Assert.Equal((run.TurnCounter, 1), player.ReceiveNext(Messages.Dungeon) is var again ? (again.TurnCounter, again.MobDamages[0].MobLeftNum) : default);
        Assert.Equal(stones, Stones(player));

        // With these 780 seconds 2 + 98 + 4 + 780 = 884 of 900 are over, so the run is still open
        // when the unread messages are discarded. The next 60 seconds end it.
        PassTime(60, 13);
        player.ReceiveAll();
        PassTime(60);
        player.ReceiveNext(Messages.DungeonEnd);
        // Both a late report and a late exit are answered with the end, and the report earns
        // nothing.
        player.SendTcp(Messages.DungeonReport, run);
        player.ReceiveNext(Messages.DungeonEnd);
        player.SendTcp(Messages.DungeonExit);
        player.ReceiveNext(Messages.DungeonEnd);
        Assert.Equal(stones, Stones(player));
    }

    [Fact]
    public async Task Dungeon_attempts_are_limited_can_be_bought_and_are_restored_at_midnight()
    {
        using var player = await Play();
        for (var i = 0; i < 3; i++)
            StartAndLeave();
        Start(player, mountain);
        Assert.Equal("次数不足", player.ReceiveNextText());
        player.RunOnServer(session => session.Give(Money.Gems, 30));
        // The gems are enough for one purchase. The second request is answered with the details
        // too, but they still show one attempt and two of three purchases left.
        for (var i = 0; i < 2; i++)
            player.SendTcp(Messages.DungeonReset, new Int32Data { Value = mountain.index.Value });
        player.ReceiveNext(Messages.DungeonDetail);
        Assert.Equal((1, 2), player.ReceiveNext(Messages.DungeonDetail) is var detail ? (detail.LeftTimes, detail.LeftResetTimes) : default);
        StartAndLeave();
        Assert.Equal(0, FetchDetail(player, mountain).LeftTimes);
        player.RunOnServer(Dungeons.RestoreAttempts);
        // The attempts used are forgotten but the bought one still counts, hence 3 + 1 = 4. On the
        // next day it is gone, and the count is back to three.
        Assert.Equal(4, FetchDetail(player, mountain).LeftTimes);
        Time.Advance(TimeSpan.FromDays(1));
        using var tomorrow = await Reconnect(player);
        Assert.Equal((3, 3), FetchDetail(tomorrow, mountain) is var fresh ? (fresh.LeftTimes, fresh.LeftResetTimes) : default);

        void StartAndLeave()
        {
            Start(player, mountain);
            player.ReceiveNext(Messages.Dungeon);
            player.SendTcp(Messages.DungeonExit);
            player.ReceiveNext(Messages.DungeonEnd);
        }
    }

    [Fact]
    public async Task A_journey_pauses_while_the_role_is_in_a_dungeon()
    {
        using var player = await Play();
        player.SendTcp(Messages.Travel, new Int32Data { Value = DataTemplate.Shipped.mapNodeTemplates.First(place => place.name == "青石桥").index.Value });
        var step = player.ReceiveNext(Messages.MapChange);
        Start(player, mountain);
        player.ReceiveNext(Messages.Dungeon);
        PassTime(20);
        // The role still stands where the first step of the journey took it, although 20 seconds
        // have passed.
        player.RunOnServer(session => Assert.Equal(step.MapIndex, session.Role.MapData.MapIndex));
        player.SendTcp(Messages.DungeonExit);
        player.ReceiveNext(Messages.DungeonEnd);
        // The client still has to return to the map. If the journey went on before that, the return would cancel it.
        PassTime(1);
        // The client returns to the map on which the role already stands. This must not replace
        // the journey, which takes its next step one second later.
        player.SendTcp(Messages.Travel, new Int32Data { Value = step.MapIndex });
        Assert.Equal(step.MapIndex, player.ReceiveNext(Messages.MapChange).MapIndex);
        PassTime(1);
        Assert.Empty(player.ReceiveNext(Messages.MapChange).ChangeMapIndexes);
    }

    [Fact]
    public async Task Matching_adds_companions_one_by_one_and_includes_a_tank_and_a_healer()
    {
        using var player = await Play();
        player.SendTcp(Messages.MatchStart, new Int32Array2Data { Values = { 2, mountain.index.Value } });
        Assert.Equal(player.RoleId, Assert.Single(player.ReceiveNext(Messages.Match).TeamMemberValues).StateData.Id);
        // The list shows how many others are searching.
        player.SendTcp(Messages.Dungeons);
        Assert.All(player.ReceiveNext(Messages.Dungeons).RoleDungeonValues, dungeon => Assert.Equal(0, dungeon.MatchRoleNumber));
        // Four seconds are enough for one more companion, up to a team of four.
        for (var members = 2; members <= 4; members++)
        {
            PassTime(4);
            Assert.Equal(members, player.ReceiveNext(Messages.MatchUpdate).TeamMemberValues.Count);
        }
        var match = FetchDetail(player, mountain).MatchingData;
        Assert.Equal(4, match.TeamMemberValues.Select(member => member.StateData.Id).Distinct().Count());
        var jobs = match.TeamMemberValues.Select(member => member.StateData.JobId).ToList();
        // Single allows exactly one member from each pair of jobs, and the player is counted along
        // with the companions.
        Assert.Single(jobs, job => job is 14 or 4);
        Assert.Single(jobs, job => job is 3 or 9);
        Assert.All(match.TeamMemberValues, member => Assert.InRange(member.StateData.Level, 10, 11));

        Start(player, mountain);
        player.ReceiveNext(Messages.Dungeon);
        Assert.Equal(match, FetchDetail(player, mountain).MatchingData);
        // The first request for the whole role on a connection also returns the search for companions, as the client may have missed messages.
        player.SendTcp(Messages.WholeRole);
        Assert.Equal(match, player.ReceiveNext(Messages.MatchUpdate));
        player.ReceiveNext(Messages.WholeRole);
        // Later requests on the same connection only return the role.
        player.SendTcp(Messages.WholeRole);
        player.ReceiveFirst(Messages.WholeRole);
        player.SendTcp(Messages.MatchEnd, new Int32Data { Value = mountain.index.Value });
        Assert.Null(player.ReceiveNext(Messages.DungeonDetail).MatchingData);
        // The run in this dungeon is still going on, which is why a new search for the same
        // dungeon is refused.
        player.SendTcp(Messages.MatchStart, new Int32Array2Data { Values = { 2, mountain.index.Value } });
        Assert.Equal("无法操作", player.ReceiveNextText());

        // Companions for another dungeon come even during the run.
        player.RunOnServer(session => session.Role.StateData.UnlockLevel = prison.unlockLevel.Value);
        player.SendTcp(Messages.MatchStart, new Int32Array2Data { Values = { 2, prison.index.Value } });
        PassTime(4);
        Assert.Equal(2, player.ReceiveNext(Messages.MatchUpdate).TeamMemberValues.Count);
    }

    [Fact]
    public async Task A_refresh_of_the_random_shop_must_be_earned_and_its_products_are_sold_once()
    {
        using var player = await Play();
        var shop = new Int32Data { Value = 33 };
        player.SendTcp(Messages.RandomShopRenewal, shop);
        Assert.Equal("次数不足", player.ReceiveNextText());
        player.RunOnServer(RandomShops.AddRenewal);
        // The server announces an earned refresh unasked. It only raises the count; the shop has
        // no products until the refresh is used.
        Assert.Equal(1, player.ReceiveNext(Messages.RandomShopProducts).RefreshCount);
        player.SendTcp(Messages.RandomShop, shop);
        Assert.Equal((0, 1), player.ReceiveNext(Messages.RandomShop) is var info ? (info.ProductNumber, info.RefreshCount) : default);
        player.SendTcp(Messages.RandomShopRenewal, shop);
        var product = player.ReceiveNext(Messages.RandomShopProducts).RoleRandomShopProducts[0];
        var stones = Stones(player);
        // Buying all that is left removes the product from the list. The same request again is
        // refused, and the balance below shows that the price was taken once.
        var request = new RoleBuyRandomShopItem { ShopIndex = 33, ProductId = product.ProductId, Num = product.ItemLeftNum };
        player.SendTcp(Messages.RandomShopPurchase, request);
        Assert.DoesNotContain(player.ReceiveNext(Messages.RandomShopProducts).RoleRandomShopProducts, other => other.ProductId == product.ProductId);
        player.SendTcp(Messages.RandomShopPurchase, request);
        Assert.Equal("已售罄", player.ReceiveNextText());
        Assert.Equal(stones - product.CostItemUnitPrice * product.ItemLeftNum, Stones(player));
    }

    static DungeonTemplate Named(string name) => DataTemplate.Shipped.dungeonTemplates.Single(dungeon => dungeon.name == name);

    static void Start(Player player, DungeonTemplate dungeon, int difficulty = 0) =>
        player.SendTcp(Messages.DungeonStart, new Int32Array2Data { Values = { dungeon.index.Value, difficulty } });

    /// <summary>
    /// Changes the given run and waits for the next turn, so it cannot be used for the last turn,
    /// which is answered with DungeonEnd instead.
    /// </summary>
    DungeonState Clear(Player player, DungeonState run)
    {
        PassTime(2);
        foreach (var mob in run.MobDamages)
            mob.MobLeftNum = 0;
        player.SendTcp(Messages.DungeonReport, run);
        return player.ReceiveNext(Messages.Dungeon);
    }

    /// <summary>Requests the details of a dungeon. Discards unread messages first, as the server also sends this one without a request.</summary>
    static RoleDungeonDetailInfo FetchDetail(Player player, DungeonTemplate dungeon)
    {
        player.ReceiveAll();
        player.SendTcp(Messages.DungeonDetail, new Int32Data { Value = dungeon.index.Value });
        return player.ReceiveNext(Messages.DungeonDetail);
    }

    /// <summary>
    /// The balance is read on the server and carried out through the captured variable, which
    /// relies on RunOnServer returning only after the action has run.
    /// </summary>
    static long Stones(Player player)
    {
        long stones = 0;
        player.RunOnServer(session => stones = session.Owned(Money.SoulStones));
        return stones;
    }

    /// <summary>
    /// Calls without arguments find this method before any in the base class. The messages caused
    /// by the setup are discarded, so that the tests read only answers to their own requests.
    /// </summary>
    async Task<Player> Play()
    {
        var player = await Play("小灯", 5);
        player.RunOnServer(session =>
        {
            (session.Role.StateData.Level, session.Role.StateData.UnlockLevel) = (10, 10);
            session.Give(Money.SoulStones, 10_000);
        });
        player.ReceiveAll();
        return player;
    }
}
