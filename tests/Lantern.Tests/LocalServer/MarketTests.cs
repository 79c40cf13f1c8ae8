/*
 * Exercises the market end to end: players send offers, purchases, bids and withdrawals as
 * requests, while callbacks run on the server set balances, create auction lots and read results.
 * Offers usually start with Give, whose returned stack id goes into Offer, and Own then shows what
 * stands in the stall. Tests move the clock themselves: PassTime takes seconds and a repeat count,
 * whereas Miss makes one jump and runs the tick handlers once. A status of 200 doesn't prove
 * success, because some refusals arrive only as a text, so tests also check texts, balances or
 * goods.
 */
using Lantern.LocalServer;
using Lantern.LocalServer.Features;
using Lantern.Rules.Data;
using Lantern.Rules.Data.Items;
using Lantern.Rules.Data.World;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>Tests the market: offers, purchases, trade with computer players, and auctions.</summary>
public sealed class MarketTests : ServerTest
{
    /// <summary>An empty refusal means that the offer is accepted, null that it is refused without a message.</summary>
    [Theory]
    [InlineData("附魔石", 5, 0, 0, "")]
    [InlineData("附魔石", 5, 1, -10, "")]
    [InlineData("附魔石", 0, 0, 0, "数量不足")]
    [InlineData("附魔石", -3, 0, 0, "数量不足")]
    [InlineData("附魔石", 6, 0, 0, "数量不足")]
    [InlineData("附魔石", int.MaxValue, 0, 0, "数量不足")]
    [InlineData("附魔石", 5, 0, 21, null)]
    [InlineData("附魔石", 5, 0, -11, null)]
    [InlineData("附魔石", 5, 2, 0, null)]
    [InlineData("桂花糕", 5, 1, 0, null)]
    [InlineData("公会币", 5, 0, 0, "不可交易")]
    [InlineData("月卡", 1, 1, 0, "不可交易")]
    [InlineData("附魔石", 5, 0, 0, "不可交易", true)]
    [InlineData("玄铁甲", 1, 0, 0, "魂石不足", false, 0)]
    public async Task Offers_are_validated_and_a_refused_offer_leaves_the_item_in_the_bag(string name, int number, int tradeType, int markup, string? refusal,
        bool isBound = false, long stones = 1000)
    {
        using var seller = await Play("卖家", stones);
        // The stack holds five, so 6 and int.MaxValue ask for more than there is, and 0 and -3 for
        // less than one. The markup cases probe the limits: -10 passes, -11 and 21 don't.
        var id = Give(seller, name, 5, isBound);
        // Taken after the item is given, so that a refused offer must leave the whole role exactly
        // in this state.
        var before = await seller.Fetch(Messages.WholeRole);
        var (status, _) = await Offer(seller, name, id, number, tradeType, markup);
        Assert.Equal(refusal == "" ? 200 : 400, status);
        // A null refusal skips this check but still expects status 400 above, because null is not
        // equal to the empty string.
        if (refusal is { Length: > 0 })
            Assert.Equal(refusal, seller.ReceiveNextText());
        var goods = Own(seller);
        if (refusal == "")
            Assert.Equal((number, tradeType), (goods.Single().ItemData.ItemParam, goods.Single().TradeType));
        else
        {
            Assert.Empty(goods);
            Assert.Equal(before, await seller.Fetch(Messages.WholeRole));
        }
    }

    [Fact]
    public async Task A_player_can_offer_five_items_and_one_more_with_a_stall_deed()
    {
        using var seller = await Play("卖家", 100_000);
        // Slots 0 to 4 are accepted and slot 5 is refused. Each round gives a new armour, so a
        // refusal can't come from a missing item.
        for (var slot = 0; slot < 6; slot++)
            Assert.Equal(slot < 5 ? 200 : 400, (await Offer(seller, "玄铁甲", Give(seller, "玄铁甲"), 1, 0, 20)).Status);
        Assert.Equal("摊位已满", seller.ReceiveNextText());
        Assert.Equal([5, 5], (await seller.Fetch(Messages.TradeSlots)).Values);

        var deed = Give(seller, "小摊契");
        Assert.Equal(200, (await seller.Request(Messages.ItemUse, new Int64Data { Value = deed })).Status);
        // Only the second value rises with the deed; the first stays at 5.
        Assert.Equal([5, 6], (await seller.Fetch(Messages.TradeSlots)).Values);
    }

    [Fact]
    public async Task Rare_items_cant_be_bought_at_once_and_bought_items_cant_be_resold_at_once()
    {
        using var seller = await Play("卖家", 100_000);
        using var buyer = await Play("买家", 100_000);
        Assert.Equal(200, (await Offer(seller, "流沙剑", Give(seller, "流沙剑"), 1, 0, 20)).Status);
        var goods = Own(seller).Single();
        // The values are the id of the goods, then the number to buy.
        var purchase = new Int64Array2Data { Values = { goods.Id, 1 } };
        Assert.Equal(400, (await buyer.Request(Messages.GoodsBuying, purchase)).Status);
        Assert.Equal("公示中,还不能购买", buyer.ReceiveNextText());

        // 20 steps of 30 seconds are ten minutes, enough to end the display period. With no soul
        // stones left, the next refusal must be about money and no longer about the display.
        PassTime(30, 20);
        buyer.RunOnServer(static session => session.Role.RoleInventoryData.SpriteStones = 0);
        Assert.Equal(400, (await buyer.Request(Messages.GoodsBuying, purchase)).Status);
        Assert.Equal("魂石不足", buyer.ReceiveNextText());
        // Exactly the price, which shows that a buyer needs nothing beyond it.
        buyer.RunOnServer(session => session.Role.RoleInventoryData.SpriteStones = goods.Price);
        Assert.Equal(200, (await buyer.Request(Messages.GoodsBuying, purchase)).Status);
        // Buying sold-out goods also answers 200, so only the text that follows tells this request
        // from the successful one before it.
        Assert.Equal(200, (await buyer.Request(Messages.GoodsBuying, purchase)).Status);
        Assert.Equal("已售罄", buyer.ReceiveNextText());

        var id = 0L;
        buyer.RunOnServer(session =>
        {
            // The bought sword is found by its template index, because the id of the goods is not
            // used for the item in the bag. Single also proves that only one sword arrived.
            id = session.Bag(ItemType.Equipment).Single(item => item.ItemIndex == goods.ItemData.ItemIndex).Id;
            // Offering needs soul stones too, and the purchase was paid from a balance of exactly
            // the price. Without new stones, the offer could be refused for lack of money instead
            // of for the recent purchase.
            session.Role.RoleInventoryData.SpriteStones = 10_000;
        });
        Assert.Equal(400, (await Offer(buyer, "流沙剑", id, 1, 0, 0)).Status);
        Assert.Equal("刚买过这种东西,还不能卖", buyer.ReceiveNextText());
        PassTime(30, 20);
        Assert.Equal(200, (await Offer(buyer, "流沙剑", id, 1, 0, 0)).Status);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(60)]
    public async Task Computer_players_buy_fairly_priced_goods_while_the_seller_is_away(int hours)
    {
        using var seller = await Play("卖家", 100_000);
        // The end of a one-day offer. After an absence of 60 hours, the sale must still be dated
        // within that day and not at the seller's return.
        var offerEnd = Time.Now.AddDays(1).ToUnixTimeSeconds();
        Assert.Equal(200, (await Offer(seller, "桂花糕", Give(seller, "桂花糕", 5), 5, 0, 0)).Status);
        // The handlers run once after the jump, so that single run has to make up for all the
        // missed hours.
        Miss(TimeSpan.FromHours(hours), seller);
        Assert.Empty(Own(seller));
        var vault = await seller.Fetch(Messages.ExchangeVault);
        Assert.True(vault.SsValue > 0);
        Assert.InRange(Assert.Single(vault.ExProductSaleRecordValues).TradeTimeTick, 1, offerEnd);
    }

    [Fact]
    public async Task Unsold_goods_can_be_taken_back_once()
    {
        using var seller = await Play("卖家", 100_000);
        await Offer(seller, "桂花糕", Give(seller, "桂花糕", 5), 5, 0, 20);
        // Computer players don't pay more than the goods are worth.
        for (var hour = 0; hour < 25; hour++)
            Miss(TimeSpan.FromHours(1), seller);
        // In this list, a price of -1 marks the goods that came back unsold.
        var cakes = (await seller.Fetch(Messages.OldGoods)).ExGoodsValues.Single(static goods => goods.Price == -1);
        Assert.Equal(5, cakes.ItemData.ItemParam);
        Assert.Equal(200, (await seller.Request(Messages.GoodsWithdrawal, new Int64Data { Value = cakes.Id })).Status);
        // The second withdrawal also answers 200, so the count below is what proves that nothing
        // was handed out twice: five cakes, not ten.
        Assert.Equal(200, (await seller.Request(Messages.GoodsWithdrawal, new Int64Data { Value = cakes.Id })).Status);
        seller.RunOnServer(static session => Assert.Equal(5, session.Count(Named("桂花糕"))));
    }

    [Fact]
    public async Task The_market_has_goods_and_auctions_after_a_wrong_clock_is_corrected()
    {
        // Stock made now carries times 9999 days ahead. Once the clock is set back, such goods and
        // auctions would stay out of reach for years unless the server replaces them.
        Time.Now += TimeSpan.FromDays(9999);
        using var player = await Play("买家", 0);
        PassTime(1);
        // Makes sure that stock was created under the wrong clock; otherwise the rest would test
        // only a fresh market.
        player.RunOnServer(static session => Assert.NotEmpty(Exchange.Offers(session)));
        Time.Now -= TimeSpan.FromDays(9999);
        PassTime(1);
        player.RunOnServer(static session =>
        {
            // At least one offer must be past its display period and so open to buyers.
            Assert.Contains(Exchange.Offers(session), goods => !Exchange.IsOnDisplay(session, goods));
            // Lots dated by the wrong clock would end some 9999 days from now and fail this limit
            // of one day.
            Assert.Contains(session.AllReadOnly<Lot>(), lot => lot.EndsAt - session.Now < TimeSpan.FromDays(1).TotalMilliseconds);
        });
    }

    [Fact]
    public async Task Buyers_come_again_after_a_wrong_clock_is_corrected()
    {
        Time.Now += TimeSpan.FromDays(9999);
        using var seller = await Play("卖家", 100_000);
        // The first round sells under the wrong clock and leaves it alone (0 days); the second
        // sets it back by 9999 days. Whatever times the first sale stored then lie far in the
        // future and must not keep buyers away.
        foreach (var daysAhead in new[] { 0, 9999 })
        {
            Time.Now -= TimeSpan.FromDays(daysAhead);
            Assert.Equal(200, (await Offer(seller, "桂花糕", Give(seller, "桂花糕"), 1, 0, 0)).Status);
            Miss(TimeSpan.FromHours(1), seller);
            Assert.Empty(Own(seller));
        }
    }

    [Fact]
    public async Task Selling_goods_earns_between_a_sixth_and_a_third_of_the_income_from_hunting()
    {
        const int Hours = 30;
        using var seller = await Play("卖家", 0);
        seller.RunOnServer(static session => session.Role.StateData.Level = 20);
        var (earned, income) = (0L, 0f);
        for (var hour = 0; hour < Hours; hour++)
        {
            // Clearing the stall each hour keeps the four offers below within the five slots, and
            // the fixed balance covers the cost of offering. Earnings collect in the exchange
            // vault, so resetting the balance doesn't lose them.
            seller.RunOnServer(static session =>
            {
                // Copied to a list first, because removing goods could disturb the enumeration
                // they come from.
                foreach (var old in Stalls.Own(session).ToList())
                    session.Remove(old.Id);
                session.Role.RoleInventoryData.SpriteStones = 1000;
            });
            // The sword is offered singly and the other goods in fives, all at a markup of -4, so
            // that they are priced to sell.
            foreach (var name in new[] { "白银剑", "附魔石", "重铸石", "龙鳞" })
                Assert.Equal(200, (await Offer(seller, name, Give(seller, name, 5), name == "白银剑" ? 1 : 5, 0, -4)).Status);
            Miss(TimeSpan.FromHours(1), seller);
        }
        seller.RunOnServer(session =>
        {
            var state = session.Role.StateData;
            income = IncomeEstimate.Of(ComputerPlayers.HuntingGround(session), state.Level, state.AttackPower).SpriteStones;
        });
        earned = (await seller.Fetch(Messages.ExchangeVault)).SsValue;
        // With 30 hours, the earnings must lie between 5 and 11 times the hourly income: 30 / 6 =
        // 5 and (30 + 3) / 3 = 11. The three extra hours leave some room above an exact third,
        // which would be 10.
        Assert.InRange(earned, income * Hours / 6, income * (Hours + 3) / 3);
    }

    /// <summary>Auctions cost gems, so players must be able to earn gems at every level.</summary>
    [Theory]
    [InlineData(25, 500)]
    [InlineData(45, 1400)]
    [InlineData(60, 2100)]
    public async Task A_week_of_gem_sales_pays_a_good_part_of_an_auctioned_piece_of_the_same_level(int level, int hunterValue)
    {
        using var seller = await Play("卖家", 100_000);
        seller.RunOnServer(session => (session.Role.StateData.Level, session.Get<RoleArtifactData>().HunterValue) = (level, hunterValue));
        for (var day = 0; day < 7; day++)
        {
            seller.RunOnServer(static session => Stalls.Own(session).ToList().ForEach(old => session.Remove(old.Id)));
            // Trade type 1 asks for gems, so the proceeds show up in the vault as GemValue and not
            // as SsValue.
            Assert.Equal(200, (await Offer(seller, "附魔石", Give(seller, "附魔石", 99), 99, 1, 0)).Status);
            // One minute short of a day, so that the handlers run before the one-day offer ends.
            Miss(TimeSpan.FromDays(1) - TimeSpan.FromMinutes(1), seller);
        }
        // Averages the starting prices of auctioned pieces from the last ten levels; level 45
        // takes pieces of levels 36 to 45.
        var price = DataTemplate.Shipped.equipmentTemplates.Where(piece => piece.isAuctioned && piece.level.Value > level - 10 && piece.level.Value <= level)
            .Average(static piece => (double)piece.auctionStartPrice.Value);
        // For an average price of 1000, a week must bring between 200 and 1500 gems.
        Assert.InRange((await seller.Fetch(Messages.ExchangeVault)).GemValue, price / 5, price * 3 / 2);
    }

    /// <summary>5% of the price of cotton is less than one soul stone.</summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(1, 0)]
    [InlineData(-3, -3)]
    public async Task Goods_are_only_marked_as_cheaper_or_dearer_if_their_price_differs(int chosenStep, int shownStep)
    {
        using var seller = await Play("卖家", 1000);
        Assert.Equal(200, (await Offer(seller, "棉花", Give(seller, "棉花", 5), 5, 0, chosenStep)).Status);
        // One step of 5% doesn't move so low a price by a whole stone, so the offer is shown with
        // step 0. Three steps do change the price and stay visible as -3.
        Assert.Equal(shownStep, Own(seller).Single().PriceIndex);
    }

    [Fact]
    public async Task Computer_players_keep_the_market_stocked_even_after_a_long_absence()
    {
        using var player = await Play("看客", 0);
        // The absences add up on one player: 1 minute, then 181 more, then 6001 more. Each is a
        // single jump followed by one run of the handlers, which must restock everything that has
        // run out meanwhile.
        foreach (var hoursAway in new[] { 0, 3, 100 })
        {
            Miss(TimeSpan.FromMinutes(60 * hoursAway + 1), player);
            var shown = GetFromServer(player, static session => Exchange.Offers(session).ToList());
            Assert.True(shown.Count >= 60);
            Assert.All(shown, static goods => Assert.True(goods.Price > 1 && goods.PriceIndex is >= -1 and <= 3));
            // Only lots that haven't ended count, so ended ones must have been replaced to reach
            // twelve.
            Assert.Equal(12, GetFromServer(player, static session => session.AllReadOnly<Lot>().Count(lot => lot.EndsAt > session.Now)));
        }
    }

    [Fact]
    public async Task Outbid_players_get_their_gems_back_and_the_highest_bidder_gets_the_item()
    {
        using var first = await Play("甲方", 0);
        using var second = await Play("乙方", 0);
        var id = 0L;
        first.RunOnServer(session =>
        {
            session.Give(Money.Gems, 10_000);
            // Three pieces at a starting price of 100 each, ending in an hour. The lot is written
            // straight into the server's data so that its price and end are known exactly.
            var lot = session.Get<Lot>(id = session.NewId());
            (lot.Id, lot.ItemIndex, lot.ItemType, lot.Number, lot.StartPrice, lot.BiddingPrice, lot.OnePrice) =
                (id, Named("龙鳞").index.Value, 1, 3, 100, 100, 300);
            (lot.EndsAt, lot.PlayedUntil) = (session.Now + 3_600_000, session.Now + 3_600_000);
        });
        // Both roles draw on the gems of one account, which is why the second can bid without
        // having been given any.
        var gems = GetFromServer(first, static session => session.Owned(Money.Gems));

        // A bid is refused if the price has changed since the player last loaded the auctions.
        Assert.Equal("价格已变,请再看一眼", await Bid(first));
        // Both see the price of 100. The first bid raises it, so the second player's view is out
        // of date until the auctions are loaded again.
        LoadAuctions(first);
        LoadAuctions(second);
        Assert.Equal("", await Bid(first));
        Assert.Equal("你已领先", await Bid(first));
        Assert.Equal("价格已变,请再看一眼", await Bid(second));
        LoadAuctions(second);
        // The bid is 5% above the starting price and is paid per piece at once: 3 * 105 = 315.
        Assert.Equal(gems - 3 * 105, GetFromServer(first, static session => session.Owned(Money.Gems)));
        // Bidding for one of three pieces splits the lot. The other two stay with the first player
        // under the old id, which the later bid for two uses.
        Assert.Equal("", await Bid(second, number: 1));
        // Only the piece that was outbid is refunded, so the letter holds 105 gems and not 315.
        var letter = GetFromServer(first, static session => session.Get<RoleMail>().RoleMailValues.Single());
        Assert.Equal(("龙鳞", 105), (letter.MailContent, letter.Gem));

        // 118 * 30 + 59 = 3599 seconds, which leaves one second of the hour. A bid is still taken
        // then, and one second later the auction is over.
        PassTime(30, 118);
        PassTime(59);
        LoadAuctions(second);
        Assert.Equal("", await Bid(second, number: 2));
        PassTime(1);
        Assert.Equal("拍卖已结束", await Bid(first));
        // The two winning bids are delivered as separate gifts; sorting makes the check
        // independent of their order.
        Assert.Equal([1, 2],
            GetFromServer(second, static session => session.Get<RoleMail>().RoleMailValues.SelectMany(static mail => mail.RoleMailItemValue)
                .Select(static gift => gift.ItemNum).Order().ToList()));
        // The first role's 315 gems all wait in its letters (105 + 210), while the second's bids
        // cost the shared account 110 + 220 = 330. That leaves the starting sum less 3 * 110.
        Assert.Equal(gems - 3 * 110,
            GetFromServer(first, static session => session.Owned(Money.Gems) + session.Get<RoleMail>().RoleMailValues.Sum(static mail => mail.Gem)));

        // Waits for the reply, so that the server has recorded the current prices as seen by this
        // player before the next bid.
        void LoadAuctions(Player player)
        {
            player.SendTcp(Messages.Auctions, new Int32Array2Data { Values = { 1, 0, 0, 0, 0 } });
            player.ReceiveNext(Messages.Auctions);
        }

        // Returns the refusal text, or an empty string if the bid holds. Old messages are dropped
        // first, so that the text belongs to this bid. As a status of 200 can still hide a
        // refusal, success means that the player now leads a lot of exactly the chosen number.
        async Task<string> Bid(Player player, int number = 3)
        {
            player.ReceiveAll();
            var (status, _) = await player.Request(Messages.AuctionBid, new IntArrayData { Int32Values = { number, 1 }, Int64Values = { id } });
            player.SendTcp(Messages.AuctionsChanged);
            return status == 400
                ? player.ReceiveNextText()
                : GetFromServer(player, session => session.AllReadOnly<Lot>().Any(lot => lot.BidderId == session.RoleId && lot.Number == number)) ? ""
                : player.ReceiveNextText();
        }
    }

    [Fact]
    public async Task The_highest_bidder_pays_only_the_difference_for_an_instant_purchase()
    {
        using var player = await Play("甲方", 0);
        var id = 0L;
        player.RunOnServer(session =>
        {
            session.Give(Money.Gems, 1_000);
            // The player already leads at 105 per piece, and the lot can't end during the test.
            var lot = session.Get<Lot>(id = session.NewId());
            (lot.Id, lot.ItemIndex, lot.ItemType, lot.Number, lot.OnePrice) = (id, Named("龙鳞").index.Value, 1, 3, 300);
            (lot.BidderId, lot.BiddingPrice, lot.EndsAt, lot.PlayedUntil) = (session.RoleId, 105, long.MaxValue, long.MaxValue);
        });
        var gems = GetFromServer(player, static session => session.Owned(Money.Gems));
        await player.Request(Messages.AuctionPurchase, new IntArrayData { Int32Values = { 2 }, Int64Values = { id } });
        // Buying two pieces at 300 costs 2 * 195 = 390, because the 105 already bid for each is
        // credited directly. A refund by letter would instead show up in the next check.
        Assert.Equal(gems - 2 * (300 - 105), GetFromServer(player, static session => session.Owned(Money.Gems)));
        Assert.Empty(GetFromServer(player, static session => session.Get<RoleMail>().RoleMailValues));
    }

    [Fact]
    public async Task An_instant_purchase_with_a_full_bag_arrives_in_a_letter_of_its_own()
    {
        using var player = await Play("甲方", 0);
        var (id, sword) = (0L, (ItemTemplate?)null);
        player.RunOnServer(session =>
        {
            session.Give(Money.Gems, 1_000);
            // Fills every free equipment slot, so that the next sword has to go by letter. That
            // letter must exist before the purchase, to show that the purchase isn't added to it.
            session.Give(sword = session.Data.equipmentTemplates.First(), session.FreeSlots(ItemType.Equipment));
            session.GiveOrMail(sword);
            var lot = session.Get<Lot>(id = session.NewId());
            (lot.Id, lot.ItemIndex, lot.Number, lot.OnePrice) = (id, sword.index.Value, 1, 300);
            (lot.EndsAt, lot.PlayedUntil) = (long.MaxValue, long.MaxValue);
        });
        await player.Request(Messages.AuctionPurchase, new IntArrayData { Int32Values = { 1 }, Int64Values = { id } });
        Assert.Equal("背包已满", player.ReceiveNextText());
        // The newest letter comes first.
        Assert.Equal([MailTitle.Won, MailTitle.BagWasFull],
            GetFromServer(player, static session => session.Get<RoleMail>().RoleMailValues.Select(static letter => letter.MailTitle).ToList()));
    }

    [Fact]
    public async Task Gems_in_bids_and_letters_of_a_deleted_role_return_to_the_account()
    {
        using var leaver = await Play("去者", 0);
        using var other = await Play("来者", 0);
        leaver.RunOnServer(session =>
        {
            session.Give(Money.Gems, 700);
            var id = session.NewId();
            var lot = session.Get<Lot>(id);
            (lot.Id, lot.ItemIndex, lot.ItemType, lot.Number, lot.BidderId, lot.BiddingPrice) = (id, Named("龙鳞").index.Value, 1, 2, session.RoleId, 100);
            (lot.EndsAt, lot.PlayedUntil) = (long.MaxValue, long.MaxValue);
            // Stands for the bid written above: two pieces at 100 each. With the 50 gems in the
            // letter, the deletion has to return 250.
            session.Pay(Money.Gems, 200);
            Mails.Send(session, "[0]", new RoleMailValue { Gem = 50 });
        });
        // Read through the other role, which shares the account and can still be asked after the
        // deletion.
        var gems = GetFromServer(other, static session => session.Owned(Money.Gems));
        await Offer(leaver, "附魔石", Give(leaver, "附魔石", 5), 5, 1, 0);
        Assert.Equal(200, (await leaver.Request(Messages.RoleDeletion)).Status);
        Assert.Equal(gems + 250, GetFromServer(other, static session => session.Owned(Money.Gems)));
        // Goods of the deleted role must not stay on the market either.
        Assert.DoesNotContain(GetFromServer(other, static session => session.AllReadOnly<ExGoodsValue>().ToList()), goods => goods.RoleId == leaver.RoleId);
    }

    /// <summary>
    /// Ordinary items are searched before equipment, and an unknown name throws.
    /// </summary>
    static ItemTemplate Named(string name) => DataTemplate.Shipped.itemTemplates.Concat(DataTemplate.Shipped.equipmentTemplates)
        .First(item => item.name == name);

    /// <summary>
    /// Relies on RunOnServer having finished the callback when it returns, as the value is read
    /// right after it.
    /// </summary>
    static T GetFromServer<T>(Player player, Func<Session, T> getValue)
    {
        T value = default!;
        player.RunOnServer(session => value = getValue(session));
        return value;
    }

    /// <summary>Gives the player items in a new stack and returns the id of the stack.</summary>
    static long Give(Player player, string name, int number = 1, bool isBound = false)
    {
        var id = 0L;
        player.RunOnServer(session =>
        {
            var item = session.Make(Named(name), number, isBound);
            session.Give(item);
            id = item.Id;
        });
        return id;
    }

    /// <summary>
    /// The server expects the four numbers in this order. Trade type 0 asks for soul stones and 1
    /// for gems, and the markup counts steps of 5%.
    /// </summary>
    static Task<(int Status, string Reason)> Offer(Player seller, string name, long id, int number, int tradeType,
        int markup) => seller.Request(Messages.GoodsOffer, new IntArrayData
    {
        Int32Values = { (int)Named(name).itemType, number, tradeType, markup },
        Int64Values = { id },
    });

    /// <summary>
    /// Cloned on the server, so that the copies keep their values when the server changes or
    /// removes the goods later.
    /// </summary>
    static List<ExGoodsValue> Own(Player player) => GetFromServer(player, static session => Stalls.Own(session).Select(static goods => goods.Clone()).ToList());

    /// <summary>Advances the clock as if the player had been away, then runs the server's periodic actions once for the player.</summary>
    void Miss(TimeSpan away, Player player)
    {
        // The clock moves before the handlers run, so they see the whole absence as one gap.
        Time.Advance(away);
        foreach (var handler in Server.World.Routes.TickHandlers)
            player.RunOnServer(handler);
    }

    /// <summary>
    /// Replaces whatever balance the new role starts with, so that tests can count on the exact
    /// sum.
    /// </summary>
    async Task<Player> Play(string name, long stones)
    {
        var player = await Play(name);
        player.RunOnServer(session => session.Role.RoleInventoryData.SpriteStones = stones);
        return player;
    }
}
