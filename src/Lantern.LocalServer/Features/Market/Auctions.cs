namespace Lantern.LocalServer.Features;

/// <summary>The auction house. Players pay their bids at once, and get the gems back when somebody bids more or buys the items.</summary>
static class Auctions
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.Auctions, ListLots);
        routes.On(Messages.NewAuctions, CountNew);
        routes.On(Messages.AuctionBid, Bid);
        routes.On(Messages.AuctionPurchase, Buy);
    }

    /// <summary>Makes the clients of all players who have seen the lots load them again.</summary>
    public static void SendChanged(Session session)
    {
        foreach (var player in session.Players.Where(static player => player.Get<Visitor>().Prices.Count > 0))
            player.Send(Messages.AuctionsChanged);
    }

    /// <summary>Refunds the leading bidder's gems for a number of items in a lot. Computer players don't pay with real gems, so they get none.</summary>
    public static void Refund(Session session, Lot lot, int number)
    {
        if (lot.BidderId > 0 && session.For(lot.BidderId) is var bidder && !ComputerPlayers.IsOne(bidder))
            Mails.Send(bidder, MailTitle.Outbid, new RoleMailValue
            {
                MailContent = session.Data.FindItem(lot.ItemIndex, lot.ItemType)?.GetName(bidder.Language) ?? "",
                Gem = checked((int)(lot.BiddingPrice * number)),
            });
    }

    /// <summary>Ends an auction. If a player has the highest bid, they get the items by mail.</summary>
    public static void End(Session session, Lot lot)
    {
        if (lot.BidderId > 0 && session.For(lot.BidderId) is var winner && !ComputerPlayers.IsOne(winner))
            MailItems(winner, lot, lot.Number);
        session.Remove(lot.Id);
    }

    static void MailItems(Session winner, Lot lot, int number) => Mails.Send(winner, MailTitle.Won, new RoleMailValue
    {
        RoleMailItemValue = { new RoleMailItemValue { ItemIndex = lot.ItemIndex, ItemType = lot.ItemType, ItemNum = number, IsBinding = lot.IsBound } },
    });

    /// <summary>Withdraws the bids of a role that is being deleted. The gems go back to the account.</summary>
    public static void WithdrawBids(Session role)
    {
        foreach (var lot in role.AllReadOnly<Lot>().Where(lot => lot.BidderId == role.RoleId).Select(lot => role.Get<Lot>(lot.Id)).ToList())
        {
            role.Give(Money.Gems, lot.BiddingPrice * lot.Number);
            lot.BidderId = 0;
        }
    }

    /// <summary>
    /// Returns a page of lots. The request contains the item type, the page, 1 for only lots on which the role has bid, the sort order, and 1 for only
    /// lots from the role's guild.
    /// </summary>
    static ExAuctionGoodsData ListLots(Session session, Int32Array2Data request)
    {
        var (itemType, guildId) = (request.Values.ElementAtOrDefault(0), session.Get<GuildMember>().GuildId);
        var lots = session.AllReadOnly<Lot>().Where(lot => lot.ItemType == itemType && lot.EndsAt > session.Now);
        if (request.Values.ElementAtOrDefault(2) == 1)
            lots = lots.Where(lot => lot.Bidders.Contains(session.RoleId));
        if (request.Values.ElementAtOrDefault(4) == 1)
            lots = lots.Where(lot => guildId > 0 && session.Get<GuildMember>(lot.SellerId).GuildId == guildId);
        var sorted = request.Values.ElementAtOrDefault(3) switch
        {
            1 => lots.OrderBy(static lot => lot.BiddingPrice),
            2 => lots.OrderBy(lot => Math.Abs(LevelOf(session, lot) - session.Role.StateData.Level)),
            _ => lots.OrderBy(static lot => lot.EndsAt),
        };
        var (shown, index, _) = Page.Of(sorted.ThenBy(static lot => lot.Id).ToList(), request.Values.ElementAtOrDefault(1), TradeRules.PageSize);
        var page = new ExAuctionGoodsData { PageIndex = index, ExAuctionShelfDatas = { shown.Select(lot => ForPlayers(session, lot)) } };
        session.Get<Visitor>().Remember(itemType, session.AllReadOnly<Lot>().ToList(), page.ExAuctionShelfDatas);
        return page;
    }

    static int LevelOf(Session session, Lot lot) => session.Data.FindItem(lot.ItemIndex, lot.ItemType) is EquipmentTemplate piece ? piece.level.Value : 0;

    static ExAuctionShelfData ForPlayers(Session session, Lot lot) => new()
    {
        Id = lot.Id,
        ItemIndex = lot.ItemIndex,
        ItemType = lot.ItemType,
        ItemNum = lot.Number,
        IsBound = lot.IsBound,
        LeftTimeSecond = session.SecondsUntil(lot.EndsAt),
        StartPrice = lot.StartPrice,
        BiddingPrice = lot.BiddingPrice,
        OnePrice = lot.OnePrice,
        BiddingRoleId = lot.BidderId,
    };

    /// <summary>Returns, for each item type, the number of lots added since the player last looked at that type.</summary>
    static Int32Array2Data CountNew(Session session)
    {
        var visitor = session.Get<Visitor>();
        return new() { Values = { Enum.GetValues<ItemType>()
            .Select(itemType => session.AllReadOnly<Lot>().Count(lot => lot.ItemType == (int)itemType && lot.Id > visitor.SeenUpTo[(int)itemType])) } };
    }

    /// <summary>
    /// Bids on a number of items in a lot. The request contains that number, the price steps above the current bid, and the lot's id. A bid that
    /// reaches the buy-now price buys the items for that price.
    /// </summary>
    static void Bid(Session session, IntArrayData request)
    {
        if (request is not { Int32Values: [var number, var steps, ..], Int64Values: [var id, ..] } || number < 1 || steps < 0)
            throw new Refusal(400);
        if (Find(session, id, number) is not { } lot)
            return;
        if (lot.BidderId == session.RoleId)
            throw new Refusal("你已领先");
        if (session.Get<Visitor>().Prices.GetValueOrDefault(id) != lot.BiddingPrice)
        {
            Refresh(session, "价格已变,请再看一眼");
            return;
        }
        var price = TradeRules.NextBid(lot.StartPrice, lot.BiddingPrice, steps);
        if (price >= lot.OnePrice)
        {
            BuyNow(session, lot, number);
            return;
        }
        if (price <= lot.BiddingPrice && lot.BidderId > 0)
            throw new Refusal("出价太低");
        session.Pay(Money.Gems, price * number);
        Refund(session, lot, number);
        var part = Split(session, lot, number);
        (part.BidderId, part.BiddingPrice) = (session.RoleId, price);
        if (!part.Bidders.Contains(session.RoleId))
            part.Bidders.Add(session.RoleId);
        SendChanged(session);
    }

    /// <summary>Buys items at the buy-now price. The request contains their number and the lot's id.</summary>
    static void Buy(Session session, IntArrayData request)
    {
        if (request is not { Int32Values: [var number, ..], Int64Values: [var id, ..] } || number < 1)
            throw new Refusal(400);
        if (Find(session, id, number) is { } lot)
            BuyNow(session, lot, number);
    }

    static void BuyNow(Session session, Lot lot, int number)
    {
        session.Pay(Money.Gems, lot.OnePrice * number);
        // A leading bidder who buys the lot wasn't outbid, so the gems are returned without a letter.
        if (lot.BidderId == session.RoleId)
            session.Give(Money.Gems, lot.BiddingPrice * number);
        else
            Refund(session, lot, number);
        // If the bag is full, the items are sent in a letter of their own. In a letter with loot they would be hard to find.
        if (!session.TryGive(session.Data.FindItem(lot.ItemIndex, lot.ItemType) ?? throw new Refusal("道具不存在"), number, lot.IsBound))
        {
            MailItems(session, lot, number);
            session.Say("背包已满");
        }
        lot.Number -= number;
        if (lot.Number == 0)
            session.Remove(lot.Id);
        SendChanged(session);
    }

    /// <summary>Returns the lot. If its auction is over or too few items are left, informs the player and returns null.</summary>
    static Lot? Find(Session session, long id, int number)
    {
        var lot = session.Get<Lot>(id);
        if (lot.Id > 0 && lot.EndsAt > session.Now && lot.Number >= number)
            return lot;
        Refresh(session, "拍卖已结束");
        return null;
    }

    /// <summary>Shows the player the reason, and makes the client load the lots again.</summary>
    static void Refresh(Session session, Phrase reason)
    {
        session.Say(reason);
        session.Send(Messages.AuctionsChanged);
    }

    /// <summary>Returns a lot with this number of items. If the given lot has more, splits them off with the same prices, bidder and end.</summary>
    static Lot Split(Session session, Lot lot, int number)
    {
        if (number == lot.Number)
            return lot;
        lot.Number -= number;
        var id = session.NewId();
        var part = session.Get<Lot>(id);
        part.CopyFrom(lot);
        (part.Id, part.Number) = (id, number);
        return part;
    }

    /// <summary>The lots and prices that a player has seen. A bid on a lot whose price has changed since is rejected.</summary>
    sealed class Visitor
    {
        public Dictionary<long, long> Prices = [];

        /// <summary>Id of the newest lot seen, by item type.</summary>
        public long[] SeenUpTo = new long[Enum.GetValues<ItemType>().Length];

        /// <summary>Remembers the prices of the lots shown, and that the player has seen all lots of this item type.</summary>
        public void Remember(int kind, List<Lot> lots, IEnumerable<ExAuctionShelfData> shown)
        {
            foreach (var gone in Prices.Keys.Except(lots.Select(static lot => lot.Id)).ToList())
                Prices.Remove(gone);
            foreach (var lot in shown)
                Prices[lot.Id] = lot.BiddingPrice;
            if (kind >= 0 && kind < SeenUpTo.Length)
                SeenUpTo[kind] = lots.Where(lot => lot.ItemType == kind).Select(static lot => lot.Id).DefaultIfEmpty(SeenUpTo[kind]).Max();
        }
    }
}

/// <summary>Items that go to the highest bidder. All prices are in gems for one item.</summary>
sealed class Lot
{
    public long Id;
    public long SellerId;
    public int ItemIndex;
    public int ItemType;
    public int Number;
    public bool IsBound;
    public long EndsAt;
    public long StartPrice;
    public long BiddingPrice;
    /// <summary>The buy-now price.</summary>
    public long OnePrice;

    /// <summary>Role id of the leading bidder, or 0 if there is none.</summary>
    public long BidderId;

    /// <summary>Role ids of the players who have bid.</summary>
    public List<long> Bidders = [];

    /// <summary>The time up to which the bids of computer players are simulated.</summary>
    public long PlayedUntil;

    public void CopyFrom(Lot other)
    {
        (SellerId, ItemIndex, ItemType, IsBound, EndsAt) = (other.SellerId, other.ItemIndex, other.ItemType, other.IsBound, other.EndsAt);
        (StartPrice, BiddingPrice, OnePrice, BidderId, PlayedUntil) = (other.StartPrice, other.BiddingPrice, other.OnePrice, other.BidderId, other.PlayedUntil);
        Bidders = [.. other.Bidders];
    }
}
