/*
 * Checks the gacha and the passes, both of which hand out goods that must be neither lost nor
 * given twice. The draw statistics come from calling Gachas.Roll directly with counters that the
 * test owns. The other gacha test goes through a player's messages, from paying for draws to
 * giving up stored prizes and spending the crystals earned. The pass test posts store orders,
 * moves the clock both ways and counts the letters in the mailbox after each call that sends them.
 */
using System.Text.Json.Nodes;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Shops;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the gacha: chances, guaranteed prizes, the prize storage and the exchange of crystals.</summary>
public sealed class GachaTests : ServerTest
{
    /// <summary>Index of the gacha, and the item index of one of its prizes.</summary>
    const int GachaIndex = 2, PrizeIndex = 1594;

    [Fact]
    public void Gacha_draws_follow_the_stated_chances_and_guarantees()
    {
        const int Draws = 100_000;
        var gacha = DataTemplate.Shipped.gachaTemplates[GachaIndex]!;
        var random = new RandomSource(1);
        var (drawsSinceS, drawsSinceA, maxDrawsWithoutS, maxDrawsWithoutA, prizesS, prizesA) = (0, 0, 0, 0, 0, 0);
        for (var i = 0; i < Draws; i++)
        {
            // Roll changes both counters, so their values are taken before the draw. Taken
            // afterwards, a run that has just ended would already be gone.
            maxDrawsWithoutS = Math.Max(maxDrawsWithoutS, drawsSinceS);
            maxDrawsWithoutA = Math.Max(maxDrawsWithoutA, drawsSinceA);
            var prize = Gachas.Roll(random, gacha, ref drawsSinceS, ref drawsSinceA);
            prizesS += gacha.gachaRewardItemsS.Contains(prize) ? 1 : 0;
            prizesA += gacha.gachaRewardItemsA.Contains(prize) ? 1 : 0;
        }
        // The guarantee after 80 draws raises the rate of tier S from 1.5 % to 1.5 % / (1 - 0.985^80), which is about 2.1 %.
        Assert.InRange(prizesS / (double)Draws, 0.0195, 0.0235);
        Assert.InRange(prizesA / (double)Draws, 0.14, 0.16);
        // With a guarantee at 80 draws, the counter reaches 79 at most before the draw that must
        // give the prize. Equality also shows that such a run did occur.
        Assert.Equal((gacha.protectCountS.Value - 1, gacha.protectCountAS.Value - 1), (maxDrawsWithoutS, maxDrawsWithoutA));
    }

    [Fact]
    public async Task Gacha_prizes_can_be_given_up_for_gems_once_and_crystals_cant_be_overspent()
    {
        using var player = await Play("青松");
        var request = new Int32Data { Value = GachaIndex };
        Assert.Equal(400, (await player.Request(Messages.GachaTenDraws, request)).Status);
        player.RunOnServer(static session => session.Give(Money.Gems, 65_000));
        for (var i = 0; i < 10; i++)
            Assert.Equal(200, (await player.Request(Messages.GachaTenDraws, request)).Status);
        long Gems() { long gems = 0; player.RunOnServer(session => gems = session.Account.Gems); return gems; }
        var gemsBefore = Gems();
        // What is left of the gems after ten times ten draws doesn't even pay for a single one.
        Assert.Equal(400, (await player.Request(Messages.GachaDraw, request)).Status);

        var stored = FetchStorage();
        // Equal prizes are stored as one entry with a number, so no pair of index and type may
        // occur twice.
        Assert.Equal(stored.Select(static prize => (prize.ItemIndex, prize.ItemType)).Distinct().Count(), stored.Count);
        var broken = stored.First(static prize => prize.ItemIndex == PrizeIndex);
        Assert.Equal(400, await Request(Messages.GachaTake, broken.RewardId, 1));
        // Refuses nothing, less than nothing and one more than is stored. 1L << 32 would turn into
        // 0 if it were cut to 32 bits.
        foreach (var units in (long[])[0, -1, broken.ItemNumber + 1L, 1L << 32])
            Assert.Equal(400, await Request(Messages.GachaDrop, broken.RewardId, units));
        Assert.Equal(200, await Request(Messages.GachaDrop, broken.RewardId, broken.ItemNumber));
        // The repeat is answered like the first request but must not pay again: the balance grows
        // by 240 gems per unit once.
        Assert.Equal(200, await Request(Messages.GachaDrop, broken.RewardId, broken.ItemNumber));
        Assert.Equal(gemsBefore + 240 * broken.ItemNumber, Gems());
        Assert.DoesNotContain(FetchStorage(), static prize => prize.ItemIndex == PrizeIndex);

        // Each of the hundred draws has earned one crystal.
        var item = DataTemplate.Shipped.itemTemplates[PrizeIndex]!;
        // A unit costs one crystal, so 101 is one too many and 100 uses them up. The largest int
        // must be refused as well and not wrap round to an affordable price.
        Assert.Equal(400, await Exchange(101));
        Assert.Equal(400, await Exchange(int.MaxValue));
        Assert.Equal(200, await Exchange(100));
        Assert.Equal(400, await Exchange(1));
        player.RunOnServer(session => Assert.Equal(100, session.Count(item)));

        async Task<int> Request(MessageKind message, long id, long units) =>
            (await player.Request(message, new Int64Array2Data { Values = { GachaIndex, id, units } })).Status;
        async Task<int> Exchange(int units) =>
            (await player.Request(Messages.GachaExchange, new Int32Array2Data { Values = { GachaIndex, PrizeIndex, (int)item.itemType, 1, units } })).Status;

        // Earlier requests may have left messages unread. Everything up to the reply to Gems is
        // discarded, so that the storage read next is the current one.
        List<GachaRewardItemValue> FetchStorage()
        {
            player.SendTcp(Messages.Gems);
            while (player.ReceiveFirst().DataType != Messages.Gems.Code) { }
            player.SendTcp(Messages.GachaStorage, request);
            return [.. player.ReceiveNext(Messages.GachaStorage).GachaRewardItemValues];
        }
    }
}

/// <summary>Tests the passes that players can buy. For 30 days they send a daily letter with gifts, even while the player is away.</summary>
public sealed class PassTests : ServerTest
{
    [Fact]
    public async Task A_pass_sends_one_letter_for_each_day_of_its_duration()
    {
        using var player = await (await new Player(Server).SignIn()).Create("青松");
        // The role exists but hasn't entered the game yet, and so the order is refused.
        Assert.Equal(401, await SendOrder("none", player.RoleId));
        await player.Enter();
        // The clock is wrong for a while before the purchase. This must not cause or delay letters.
        foreach (var days in (int[])[9999, -9999])
        {
            Time.Now += TimeSpan.FromDays(days);
            SendLetters();
        }
        Assert.Equal(200, await SendOrder("one", player.RoleId));
        // The same order again gets 200 without extending the pass, which is why 30 days are left
        // below and not 60.
        Assert.Equal(200, await SendOrder("one", player.RoleId));
        Assert.Equal(404, await SendOrder("two", player.RoleId + 1));
        // Faked orders can't buy more than the local store sells, which is one order a day.
        Assert.Equal(200, await SendOrder("three", player.RoleId, "gems_1"));
        Assert.Equal(429, await SendOrder("four", player.RoleId, "gems_1"));
        player.RunOnServer(static session => Assert.Equal(30, Vip.DaysLeft(session, VipTypes.VIPPass3)));
        // The day of the purchase brings no letter. The count then follows the days that have
        // passed, five after five.
        Assert.Equal(0, await CountLetters());
        Time.Advance(TimeSpan.FromDays(5));
        SendLetters();
        Assert.Equal(5, await CountLetters());
        // Going back two days and forward again revisits days whose letters were already sent, so
        // the count stays at 5.
        foreach (var days in (int[])[-2, 2])
        {
            Time.Now += TimeSpan.FromDays(days);
            SendLetters();
            Assert.Equal(5, await CountLetters());
        }
        Time.Advance(TimeSpan.FromDays(60));
        SendLetters();
        // The pass has ended long ago, and its first letters may have expired.
        Assert.InRange(await CountLetters(), 25, 30);

        async Task<int> SendOrder(string order, long role, string product = "vip_3") => (await player.Post("/ApiGemCheckOderGoogle", new JsonObject
        {
            ["productId"] = product, ["token"] = "any", ["orderID"] = order, ["accountId"] = player.AccountId, ["roleId"] = role
        })).Code;
        // Sends what is due at the current time, so a test must call it after moving the clock and
        // before counting.
        void SendLetters() => player.RunOnServer(Purchases.SendPassLetters);
        async Task<int> CountLetters() => (await player.Fetch(Messages.Mailbox)).RoleMailValues.Count;
    }
}
