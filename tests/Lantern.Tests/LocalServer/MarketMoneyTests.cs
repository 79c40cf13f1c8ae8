/*
 * Keeps its own books for four traders and compares them with what the server holds. Random
 * requests go straight to Server.World.Serve; ReadMarket takes a snapshot before and after, and
 * UpdateExpected or SkipTime books the difference in stones, gems and items. Check then recounts
 * the traders' belongings with CountOwned. Moves between the traders cancel out, so the books
 * change only through fees, cuts, new supplies and trades with outsiders. Another test sends real
 * parallel requests for the same offers and checks the sums at the end.
 */
using Google.Protobuf;
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Random trades, invalid requests and server crashes must neither create nor destroy soul stones, gems or items.</summary>
public sealed class MarketMoneyTests : ServerTest
{
    /// <summary>
    /// ActionsPerCrash is a multiple of ActionsPerCheck, so each of the 20 crashes is followed by a
    /// check in the same round.
    /// </summary>
    const int Actions = 10_000, ActionsPerCheck = 20, ActionsPerCrash = 500;

    static readonly string[] itemNames = ["附魔石", "重铸石", "招年幡", "回春丹", "青铜剑", "夜行剑", "桂花糕"];
    /// <summary>
    /// Zero, negative numbers and limits. Where a request holds an int, the cast drops the upper
    /// half: 1L &lt;&lt; 32 becomes 0 and (1L &lt;&lt; 32) + 1 becomes 1.
    /// </summary>
    static readonly long[] strangeNumbers = [0, -1, -7, int.MaxValue, int.MinValue, 1L << 32, (1L << 32) + 1, long.MaxValue, long.MinValue];

    /// <summary>
    /// The fixed seed makes the test choose the same way in each run as long as the server answers
    /// alike.
    /// </summary>
    readonly Random random = new(7);
    readonly List<Caller> callers = [];
    /// <summary>
    /// Ids of offers seen on the market. They are kept after an offer is gone, so that requests can
    /// also name sold or withdrawn ones.
    /// </summary>
    readonly HashSet<long> seenIds = [];

    /// <summary>Soul stones and gems that all players together should own.</summary>
    long stones, gems;

    /// <summary>Number of each item that all players together should own.</summary>
    readonly Dictionary<ItemTemplate, long> items = [];

    /// <summary>
    /// Counts the requests and waits that changed something. Without it, the test would also pass
    /// if the server refused everything.
    /// </summary>
    int effectiveActions;

    [Fact]
    public async Task Random_trades_and_crashes_never_create_or_destroy_money_or_items()
    {
        // The opening balance is counted after the traders have received their goods, so these
        // need no booking.
        for (var i = 0; i < 4; i++)
            callers.Add(await CreateTrader($"商人{"甲乙丙丁"[i]}"));
        (stones, gems) = CountOwned(items);
        for (var actionCount = 1; actionCount <= Actions; actionCount++)
        {
            var caller = callers[random.Next(callers.Count)];
            if (random.Next(40) == 0)
                SkipTime();
            else
                SendRandomRequest(caller);
            if (actionCount % ActionsPerCrash == 0)
            {
                // A request that fails at its very end must have no effect, even if the server crashes right afterwards.
                var (message, payload) = RandomRequest(caller);
                // Runs a whole request and then refuses it. The expected totals stay untouched, so
                // the next check fails if any part of the request was kept.
                Assert.NotEqual(200, Server.World.Serve(caller, session =>
                {
                    Server.World.Routes.Find(message.Code)!(session, payload.ToByteString());
                    throw new Refusal(400);
                }).Status);
                await Kill();
                // New goods keep the trade going over the long run. Add books them, as they come
                // from outside the market.
                foreach (var other in callers)
                    Run(other, session => GiveItems(session, Add));
            }
            if (actionCount % ActionsPerCheck == 0)
                Check(actionCount);
        }
        Assert.True(effectiveActions > Actions / 10, $"Only {effectiveActions} of them did anything.");
    }

    /// <summary>All players send their requests in parallel, for the same few offers.</summary>
    [Fact]
    public async Task Parallel_purchases_never_sell_the_same_unit_twice()
    {
        // The price leaves no rounding: 5% of 120 is 6 stones per unit.
        const int Offers = 12, Units = 5, Price = 120, StonesEach = 40_000;
        var wood = DataTemplate.Shipped.itemTemplates.First(static item => item.name == "灵木");
        var players = new List<Player>();
        foreach (var name in new[] { "卖家", "买家甲", "买家乙", "买家丙" })
        {
            players.Add(await (await new Player(Server).SignIn()).Create(name));
            players[^1].RunOnServer(static session =>
            {
                session.Role.RoleInventoryData.SpriteStones = StonesEach;
                Stalls.Expand(session, Offers);
            });
        }
        var seller = players[0];
        var ids = new List<long>();
        for (var i = 0; i < Offers; i++)
        {
            // Each batch is offered in full before the next one is given, so the bag holds a
            // single stack of wood to find.
            seller.RunOnServer(session => session.Give(wood, Units));
            var id = 0L;
            seller.RunOnServer(session => id = session.Bag(ItemType.Item).First(item => item.ItemIndex == wood.index.Value).Id);
            Assert.Equal(200, (await seller.Request(Messages.GoodsOffer, new IntArrayData { Int32Values = { 1, Units, 0, 0 }, Int64Values = { id } })).Status);
        }
        seller.RunOnServer(session => ids.AddRange(Stalls.Own(session).Select(static one => one.Id)));

        // Each player has its own Random, since instances must not be shared between threads. The
        // choices repeat from run to run, but their interleaving doesn't.
        await Task.WhenAll(players.Select((player, number) => Task.Run(async () =>
        {
            var playerRandom = new Random(number);
            for (var i = 0; i < 60; i++)
            {
                var id = ids[playerRandom.Next(ids.Count)];
                // Buyers ask for 1 to 3 units while the seller withdraws or removes the same
                // offers. Statuses are ignored here, because many requests rightly come too late;
                // only the sums count.
                if (player != seller)
                    await player.Request(Messages.GoodsBuying, new Int64Array2Data { Values = { id, playerRandom.Next(1, 4) } });
                else if (i % 10 == 0)
                    await player.Request(Messages.GoodsWithdrawal, new Int64Data { Value = id });
                else
                    await player.Request(Messages.GoodsRemoval, new IntArrayData { Int64Values = { id }, Int32Values = { 1 } });
            }
        })));
        // Withdraws the seller's proceeds after all purchases are done.
        await seller.Request(Messages.VaultWithdrawal, new Int32Data());

        var (bought, left, totalStones) = (0L, 0L, 0L);
        foreach (var player in players)
            player.RunOnServer(session =>
            {
                // Units are either with a buyer or still with the seller, in the bag or in an open
                // offer.
                if (player != seller)
                    bought += session.Count(wood);
                else
                    left = session.Count(wood) + Stalls.Own(session).Sum(static one => one.ItemData.ItemParam);
                totalStones += session.Owned(Money.SoulStones);
                player.Dispose();
            });
        Assert.Equal(Offers * Units, bought + left);
        // Makes sure that the offers were really contested and not just withdrawn.
        Assert.True(bought > Offers);
        // Offering costs 1% of the value, 12 * 5 * 120 / 100 = 72 stones, and each sold unit loses
        // 6 more to the cut. With 40 units sold, 160,000 - 72 - 240 = 159,688 stones are left.
        Assert.Equal(4 * StonesEach - Offers * Units * Price / 100 - bought * Price / 20, totalStones);
    }

    /// <summary>
    /// Compares a fresh count with the books. Going through the keys of both sides also finds items
    /// that only one of them knows.
    /// </summary>
    void Check(int actionCount)
    {
        var found = new Dictionary<ItemTemplate, long>();
        var (foundStones, foundGems) = CountOwned(found);
        Assert.True((stones, gems) == (foundStones, foundGems), $"After {actionCount}: {foundStones - stones} stones and {foundGems - gems} gems too many.");
        foreach (var item in items.Keys.Union(found.Keys))
            Assert.True(items.GetValueOrDefault(item) == found.GetValueOrDefault(item),
                $"After {actionCount}: {found.GetValueOrDefault(item) - items.GetValueOrDefault(item)} {item.name} too many.");
    }

    /// <summary>Sends a random request. One in five is sent twice, as if the first answer had been lost.</summary>
    void SendRandomRequest(Caller caller)
    {
        var (message, payload) = RandomRequest(caller);
        for (var times = random.Next(5) == 0 ? 2 : 1; times > 0; times--)
        {
            // The snapshot is taken anew for each sending, so the second one is booked only if it
            // has an effect of its own.
            var before = ReadMarket(caller);
            var status = Server.World.Serve(caller, session => Server.World.Routes.Find(message.Code)!(session, payload.ToByteString())).Status;
            // A request may be refused or find nothing, but no input may lead to another status.
            Assert.True(status is 200 or 400 or 404, $"{message} {payload}: {status}");
            UpdateExpected(caller, message, payload, before, ReadMarket(caller));
        }
    }

    (MessageKind, IMessage) RandomRequest(Caller caller)
    {
        var (market, lots) = ReadMarket(caller);
        var own = market.Values.Where(one => one.RoleId == caller.RoleId).ToList();
        // Includes the traders' offers, even the caller's own, and about one in eight of the
        // others. This way, the traders mostly buy from each other.
        var others = market.Values.Where(one => callers.Exists(other => other.RoleId == one.RoleId) || random.Next(8) == 0).ToList();
        seenIds.UnionWith(market.Keys);
        // Offers and purchases each have three of the twelve chances, as the other requests need
        // them to have something to act on.
        return random.Next(12) switch
        {
            0 or 1 or 2 => (Messages.GoodsOffer, RandomOffer(caller)),
            3 or 4 or 5 => (Messages.GoodsBuying, new Int64Array2Data { Values = { Id(others.Select(static one => one.Id)), RandomNumber(3) } }),
            6 => (Messages.GoodsWithdrawal, new Int64Data { Value = Id(own.Select(static one => one.Id)) }),
            7 => (Messages.VaultWithdrawal, new Int32Data { Value = (int)RandomNumber(2) - 1 }),
            8 => (random.Next(2) == 0 ? Messages.GoodsRemoval : Messages.GemGoodsRemoval,
                new IntArrayData { Int64Values = { Id(seenIds) }, Int32Values = { 1 } }),
            9 => (Messages.AuctionBid, new IntArrayData { Int64Values = { Id(lots.Keys) }, Int32Values = { (int)RandomNumber(2), (int)RandomNumber(4) } }),
            10 => (Messages.AuctionPurchase, new IntArrayData { Int64Values = { Id(lots.Keys) }, Int32Values = { (int)RandomNumber(2) } }),
            _ =>
                (Messages.MailClaim, new Int64Data { Value = Run(caller, static session => session.Get<RoleMail>().RoleMailValues.FirstOrDefault()?.Id ?? 1) }),
        };
    }

    IntArrayData RandomOffer(Caller caller)
    {
        var bag = Run(caller,
            static session => Enum.GetValues<ItemType>().SelectMany(session.Bag).Select(static item => (item.Id, item.ItemType)).ToList());
        // Needs a bag that isn't empty; the supplies from GiveItems see to that.
        var (id, type) = bag[random.Next(bag.Count)];
        // The values are item type, number, currency and price step. Type and currency are random
        // in one case out of nine, so mostly valid offers are mixed with some that don't fit the
        // item.
        return new()
        {
            Int64Values = { id }, Int32Values = { random.Next(9) == 0 ? random.Next(5) : type, (int)RandomNumber(6),
                random.Next(9) == 0 ? (int)RandomNumber(5) : random.Next(2), random.Next(-12, 22) }
        };
    }

    /// <summary>
    /// One number in seven is a strange one; the others run from 1 up to and including max.
    /// </summary>
    long RandomNumber(int max) => random.Next(7) == 0 ? strangeNumbers[random.Next(strangeNumbers.Length)] : random.Next(1, max + 1);

    /// <summary>
    /// Picks one of the given ids, with 12345 added so that the list is never empty. In one case
    /// out of nine it picks from the ids seen so far and -1 instead. The pattern always matches, so
    /// the final 0 is never returned.
    /// </summary>
    long Id(IEnumerable<long> ids) => random.Next(9) == 0 ? Id(seenIds.Append(-1)) : ids.Append(12345).ToList() is var all ? all[random.Next(all.Count)] : 0;

    /// <summary>Updates the expected totals if the request has changed the market.</summary>
    void UpdateExpected(Caller caller, MessageKind message, IMessage payload, MarketState before, MarketState after)
    {
        // An offer was accepted if exactly one new id is on the market. Its items stay in the
        // books, since CountOwned includes open offers; only the fee is lost.
        if (message == Messages.GoodsOffer && after.Market.Keys.Except(before.Market.Keys).ToList() is [var added])
        {
            var (offer, request) = (after.Market[added], (IntArrayData)payload);
            var item = ItemOf(offer.ItemData);
            // Each point of ItemExtraValue2 adds a tenth of the base price, and each price step 5%
            // of the worth. With a base price of 200, 3 points and step -12, the worth is 260 and
            // the unit price 104. The fee for 5 units is 1% of 520, rounded down to 5, and never
            // more than 10,000.
            var worth = item.soulStoneTradeBand ? 0 : item.basePrice.Value + item.basePrice.Value * offer.ItemData.ItemExtraValue2 / 10;
            var unit = worth + worth * request.Int32Values[3] / 20;
            stones -= Math.Min(10_000, unit * request.Int32Values[1] / 100);
            effectiveActions++;
        }
        // A smaller number in an offer means a sale. The buyer pays the full price; if a trader
        // sold, the proceeds come back into the books and the items stay in them. From an
        // outsider, the items are new.
        if (message == Messages.GoodsBuying)
            foreach (var (id, offer) in before.Market)
                if (NumberOf(offer) - (after.Market.TryGetValue(id, out var left) ? NumberOf(left) : 0) is > 0 and var sold)
                {
                    // The sale must match the request in both id and number, and nobody may buy
                    // from themselves.
                    var request = (Int64Array2Data)payload;
                    Assert.Equal((request.Values[0], request.Values[1]), (id, sold));
                    Assert.NotEqual(caller.RoleId, offer.RoleId);
                    Spend(offer.TradeType, offer.Price * sold);
                    if (callers.Exists(other => other.RoleId == offer.RoleId))
                        Spend(offer.TradeType, -ProceedsOf(offer.Price * sold));
                    else
                        Add(ItemOf(offer.ItemData), sold);
                    effectiveActions++;
                }
        // Compares the lots by item, type and price instead of id, so units that merely move
        // between equal lots cancel out. A drop means an outright purchase: 5 units at 30 gems
        // take 150 gems and add 5 items.
        foreach (var kind in before.Lots.Values.GroupBy(static lot => (lot.ItemIndex, lot.ItemType, lot.OnePrice)))
            if (kind.Sum(static lot => lot.Number) - after.Lots.Values.Where(lot => (lot.ItemIndex, lot.ItemType, lot.OnePrice) == kind.Key)
                .Sum(static lot => lot.Number) is > 0 and var bought)
            {
                gems -= kind.Key.OnePrice * bought;
                Add(DataTemplate.Shipped.FindItem(kind.Key.ItemIndex, kind.Key.ItemType)!, bought);
                effectiveActions++;
            }
        // A bid needs no booking, because CountOwned counts the gems bound in a leading bid as the
        // bidder's. It only counts as an action that did something.
        if (message == Messages.AuctionBid
            && after.Lots.Values.Count(lot => lot.BidderId == caller.RoleId) > before.Lots.Values.Count(lot => lot.BidderId == caller.RoleId))
            effectiveActions++;
    }

    /// <summary>
    /// Lets time pass and updates the expected totals. Computer players buy the players' offers but don't bid in the last minute of an auction, so
    /// the highest bidder before the wait wins.
    /// </summary>
    void SkipTime()
    {
        var before = ReadMarket(callers[0]);
        PassTime(random.Next(1, 50));
        // Runs the periodic handlers for each trader right away, so that their results are part of
        // the second snapshot. The 0 is there only because Run needs a value.
        foreach (var caller in callers)
            foreach (var handler in Server.World.Routes.TickHandlers)
                Run(caller, session =>
                {
                    handler(session);
                    return 0;
                });
        var after = ReadMarket(callers[0]);
        // Here the buyers are outsiders, so the items leave the books and the proceeds enter them:
        // 4 units at 50 bring 200 - 10 = 190.
        foreach (var (id, offer) in before.Market)
            if (callers.Exists(caller => caller.RoleId == offer.RoleId)
                && NumberOf(offer) - (after.Market.TryGetValue(id, out var left) ? NumberOf(left) : 0) is > 0 and var sold)
            {
                Spend(offer.TradeType, -ProceedsOf(offer.Price * sold));
                Add(ItemOf(offer.ItemData), -sold);
                effectiveActions++;
            }
        // A lot that has gone was won by its last bidder. The gems bound in the bid are now spent,
        // and the items take their place.
        foreach (var (id, lot) in before.Lots)
            if (!after.Lots.ContainsKey(id) && callers.Exists(caller => caller.RoleId == lot.BidderId))
            {
                gems -= lot.BiddingPrice * lot.Number;
                Add(DataTemplate.Shipped.FindItem(lot.ItemIndex, lot.ItemType)!, lot.Number);
                effectiveActions++;
            }
        // Requests the auction lists of kinds 0 to 3 for each trader. This comes after the
        // comparison, so it can't affect the wins booked above.
        foreach (var caller in callers)
            for (var kind = 0; kind < 4; kind++)
                Server.World.Serve(caller, session =>
                    Server.World.Routes.Find(Messages.Auctions.Code)!(session, new Int32Array2Data { Values = { kind, 0, 0, 0, 0 } }.ToByteString()));
    }

    /// <summary>
    /// A negative amount books income. Type 1 stands for gems, any other for soul stones.
    /// </summary>
    void Spend(int tradeType, long amount)
    {
        if (tradeType == 1)
            gems -= amount;
        else
            stones -= amount;
    }

    /// <summary>
    /// The market keeps 5%, rounded down in the seller's favour: 119 yields 114, and totals below
    /// 20 are paid in full.
    /// </summary>
    static long ProceedsOf(long total) => total - total / 20;

    void Add(ItemTemplate item, long number) => items[item] = items.GetValueOrDefault(item) + number;

    /// <summary>
    /// Items of type 0 are single pieces, so their ItemParam isn't a number of units.
    /// </summary>
    static long NumberOf(ExGoodsValue offer) => offer.ItemData.ItemType == 0 ? 1 : offer.ItemData.ItemParam;

    static ItemTemplate ItemOf(ItemData item) => DataTemplate.Shipped.FindItem(item.ItemIndex, item.ItemType)!;

    /// <summary>Counts everything that the players own: in bags, on the market, in auctions, in letters, and uncollected proceeds.</summary>
    (long Stones, long Gems) CountOwned(Dictionary<ItemTemplate, long> all)
    {
        var (allStones, allGems) = (0L, 0L);
        foreach (var caller in callers)
            Run(caller, session =>
            {
                // Calls the handler directly to learn the proceeds that wait in the vault.
                var vault = (ExVaultData)Server.World.Routes.Find(Messages.ExchangeVault.Code)!(session, ByteString.Empty)!;
                allStones += session.Owned(Money.SoulStones) + vault.SsValue;
                // The gems of a leading bid have left the account but aren't spent until the
                // auction ends.
                allGems += vault.GemValue + session.AllReadOnly<Lot>()
                    .Where(lot => lot.BidderId == session.RoleId).Sum(static lot => lot.BiddingPrice * lot.Number);
                foreach (var item in Enum.GetValues<ItemType>().SelectMany(session.Bag)
                    .Concat(session.AllReadOnly<ExGoodsValue>().Where(one => one.RoleId == session.RoleId).Select(static one => one.ItemData)))
                    Put(ItemOf(item), item.ItemType == 0 ? 1 : item.ItemParam);
                // Letters can hold gems and items that a trader hasn't claimed yet; without them,
                // these would seem lost.
                foreach (var letter in session.Get<RoleMail>().RoleMailValues)
                {
                    allGems += letter.Gem;
                    foreach (var gift in letter.RoleMailItemValue)
                        Put(session.Data.FindItem(gift.ItemIndex, gift.ItemType)!, gift.ItemNum);
                }
                return 0;
            });
        // Gems belong to the account, which all roles share.
        return (allStones, allGems + Run(callers[0], static session => session.Owned(Money.Gems)));

        void Put(ItemTemplate item, long number) => all[item] = all.GetValueOrDefault(item) + number;
    }

    /// <summary>
    /// Copies offers and lots, so that a snapshot taken before a request keeps its values when the
    /// server changes its own objects.
    /// </summary>
    MarketState ReadMarket(Caller caller) => Run(caller, static session => new MarketState(
        session.AllReadOnly<ExGoodsValue>().ToDictionary(static one => one.Id, static one => one.Clone()),
        session.AllReadOnly<Lot>().ToDictionary(static lot => lot.Id, static lot =>
        {
            var copy = new Lot { Id = lot.Id, Number = lot.Number };
            copy.CopyFrom(lot);
            return copy;
        })));

    /// <summary>
    /// Runs code in a session of the caller and returns its value. It is meant for steps that must
    /// succeed: any status but 200 fails the test.
    /// </summary>
    T Run<T>(Caller caller, Func<Session, T> getValue)
    {
        var reply = Server.World.Serve(caller, session => getValue(session));
        Assert.Equal(200, reply.Status);
        return (T)reply.Content!;
    }

    /// <summary>
    /// The connection is needed only to create the role. Afterwards, the returned Caller identifies
    /// the trader to Serve, which also works after the server has been killed and started again.
    /// </summary>
    async Task<Caller> CreateTrader(string name)
    {
        using var player = await (await new Player(Server).SignIn()).Create(name);
        player.RunOnServer(static session =>
        {
            session.Give(Money.SoulStones, 1_000_000);
            session.Give(Money.Gems, 100_000);
            Stalls.Expand(session, 25);
            GiveItems(session, static (_, _) => { });
        });
        return new Caller(player.AccountId, player.Pass, player.RoleId);
    }

    /// <summary>Gives a role new items to sell and passes each of them to <paramref name="onItem"/>.</summary>
    static int GiveItems(Session session, Action<ItemTemplate, long> onItem)
    {
        // More than 5 slots must be free, because 5 pieces of equipment take one slot each. Items
        // without that room are skipped and not reported, so the books hold only what was given.
        foreach (var item in itemNames.Select(name => session.Data.itemTemplates.Concat(session.Data.equipmentTemplates).First(item => item.name == name)))
            if (session.FreeSlots(item.itemType) > 5)
            {
                session.Give(item, 5);
                onItem(item, 5);
            }
        return 0;
    }

    /// <summary>
    /// A snapshot of the offers and lots by id, so that two of them can be compared entry by entry.
    /// </summary>
    sealed record MarketState(Dictionary<long, ExGoodsValue> Market, Dictionary<long, Lot> Lots);
}
