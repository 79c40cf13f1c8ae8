namespace Lantern.LocalServer.Features;

/// <summary>The auction house: bids in gems, paid at once and given back to whoever is outbid.</summary>
static class Auctions
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.Auctions, Turn);
        routes.On(Messages.NewAuctions, CountNew);
        routes.On(Messages.AuctionBid, Bid);
        routes.On(Messages.AuctionPurchase, Buy);
    }

    /// <summary>Whoever has looked at the lots looks again.</summary>
    public static void TellAll(Session session)
    {
        foreach (var player in session.Players.Where(static player => player.Get<Visitor>().Prices.Count > 0))
            player.Send(Messages.AuctionsChanged);
    }

    /// <summary>Whoever led gets his gems back for so many of the lot. People pay out of their own pockets.</summary>
    public static void GiveBack(Session session, Lot lot, int number)
    {
        if (lot.BidderId > 0 && session.For(lot.BidderId) is var bidder && !People.IsOne(bidder))
            Mails.Send(bidder, MailTitle.Outbid, new RoleMailValue
            {
                MailContent = session.Data.FindItem(lot.ItemIndex, lot.ItemType)?.GetName(bidder.Language) ?? "",
                Gem = checked((int)(lot.BiddingPrice * number)),
            });
    }

    /// <summary>The hammer falls.</summary>
    public static void End(Session session, Lot lot)
    {
        if (lot.BidderId > 0 && session.For(lot.BidderId) is var winner && !People.IsOne(winner))
            Mail(winner, lot, lot.Number);
        session.Remove(lot.Id);
    }

    static void Mail(Session winner, Lot lot, int number) => Mails.Send(winner, MailTitle.Won, new RoleMailValue
    {
        RoleMailItemValue = { new RoleMailItemValue { ItemIndex = lot.ItemIndex, ItemType = lot.ItemType, ItemNum = number, IsBinding = lot.IsBound } },
    });

    /// <summary>A role that leaves the world bids no more; its gems go back to the account.</summary>
    public static void Leave(Session role)
    {
        foreach (var lot in role.Look<Lot>().Where(lot => lot.BidderId == role.RoleId).Select(lot => role.Get<Lot>(lot.Id)).ToList())
        {
            role.Give(Money.Gems, lot.BiddingPrice * lot.Number);
            lot.BidderId = 0;
        }
    }

    /// <summary>The kind of thing, the page, whether only lots on which the role has bid, the order, and whether only those of its guild.</summary>
    static ExAuctionGoodsData Turn(Session session, Int32Array2Data wish)
    {
        var (kind, guild) = (wish.Values.ElementAtOrDefault(0), session.Get<GuildMember>().GuildId);
        var lots = session.Look<Lot>().Where(lot => lot.ItemType == kind && lot.EndsAt > session.Now);
        if (wish.Values.ElementAtOrDefault(2) == 1)
            lots = lots.Where(lot => lot.Bidders.Contains(session.RoleId));
        if (wish.Values.ElementAtOrDefault(4) == 1)
            lots = lots.Where(lot => guild > 0 && session.Get<GuildMember>(lot.SellerId).GuildId == guild);
        var sorted = wish.Values.ElementAtOrDefault(3) switch
        {
            1 => lots.OrderBy(static lot => lot.BiddingPrice),
            2 => lots.OrderBy(lot => Math.Abs(LevelOf(session, lot) - session.Role.StateData.Level)),
            _ => lots.OrderBy(static lot => lot.EndsAt),
        };
        var (shown, index, _) = Page.Of(sorted.ThenBy(static lot => lot.Id).ToList(), wish.Values.ElementAtOrDefault(1), TradeRules.PageSize);
        var page = new ExAuctionGoodsData { PageIndex = index, ExAuctionShelfDatas = { shown.Select(lot => ForPlayers(session, lot)) } };
        session.Get<Visitor>().Look(kind, session.Look<Lot>().ToList(), page.ExAuctionShelfDatas);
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

    /// <summary>Of each kind, how many lots the player hasn't seen yet.</summary>
    static Int32Array2Data CountNew(Session session)
    {
        var visitor = session.Get<Visitor>();
        return new() { Values = { Enum.GetValues<ItemType>()
            .Select(kind => session.Look<Lot>().Count(lot => lot.ItemType == (int)kind && lot.Id > visitor.SeenUpTo[(int)kind])) } };
    }

    /// <summary>How many and how many steps above the last bid; the lot. Who would pay more than its buy-now price has it at once for that.</summary>
    static void Bid(Session session, IntArrayData wish)
    {
        if (wish is not { Int32Values: [var number, var steps, ..], Int64Values: [var id, ..] } || number < 1 || steps < 0)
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
        var price = TradeRules.Bid(lot.StartPrice, lot.BiddingPrice, steps);
        if (price >= lot.OnePrice)
        {
            Take(session, lot, number);
            return;
        }
        if (price <= lot.BiddingPrice && lot.BidderId > 0)
            throw new Refusal("出价太低");
        session.Pay(Money.Gems, price * number);
        GiveBack(session, lot, number);
        var part = Split(session, lot, number);
        (part.BidderId, part.BiddingPrice) = (session.RoleId, price);
        if (!part.Bidders.Contains(session.RoleId))
            part.Bidders.Add(session.RoleId);
        TellAll(session);
    }

    /// <summary>How many; the lot.</summary>
    static void Buy(Session session, IntArrayData wish)
    {
        if (wish is not { Int32Values: [var number, ..], Int64Values: [var id, ..] } || number < 1)
            throw new Refusal(400);
        if (Find(session, id, number) is { } lot)
            Take(session, lot, number);
    }

    static void Take(Session session, Lot lot, int number)
    {
        session.Pay(Money.Gems, lot.OnePrice * number);
        // Nobody has outbid whoever leads himself.
        if (lot.BidderId == session.RoleId)
            session.Give(Money.Gems, lot.BiddingPrice * number);
        else
            GiveBack(session, lot, number);
        // Among all that fights have left in the mail nobody would look for what he has just paid.
        if (!session.TryGive(session.Data.FindItem(lot.ItemIndex, lot.ItemType) ?? throw new Refusal("道具不存在"), number, lot.IsBound))
            Mail(session, lot, number);
        lot.Number -= number;
        if (lot.Number == 0)
            session.Remove(lot.Id);
        TellAll(session);
    }

    /// <summary>Nothing, and the player is told, when it has ended or somebody has taken some of it.</summary>
    static Lot? Find(Session session, long id, int number)
    {
        var lot = session.Get<Lot>(id);
        if (lot.Id > 0 && lot.EndsAt > session.Now && lot.Number >= number)
            return lot;
        Refresh(session, "拍卖已结束");
        return null;
    }

    static void Refresh(Session session, Phrase reason)
    {
        session.Say(reason);
        session.Send(Messages.AuctionsChanged);
    }

    /// <summary>So many go their own way; the others keep price, bidder and end.</summary>
    static Lot Split(Session session, Lot lot, int number)
    {
        if (number == lot.Number)
            return lot;
        lot.Number -= number;
        var id = session.NewId();
        var part = session.Get<Lot>(id);
        part.TakeAfter(lot);
        (part.Id, part.Number) = (id, number);
        return part;
    }

    /// <summary>What a player has been shown: he pays no price that he hasn't read.</summary>
    sealed class Visitor
    {
        public Dictionary<long, long> Prices = [];

        /// <summary>The newest lot of each kind of thing.</summary>
        public long[] SeenUpTo = new long[Enum.GetValues<ItemType>().Length];

        public void Look(int kind, List<Lot> lots, IEnumerable<ExAuctionShelfData> shown)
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

/// <summary>Something that goes to whoever bids most. Prices are gems for one.</summary>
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
    public long OnePrice;

    /// <summary>Who leads, 0 before the first bid.</summary>
    public long BidderId;

    /// <summary>The players who have bid on it.</summary>
    public List<long> Bidders = [];

    /// <summary>Up to when people have had their chance to bid.</summary>
    public long PlayedUntil;

    public void TakeAfter(Lot other)
    {
        (SellerId, ItemIndex, ItemType, IsBound, EndsAt) = (other.SellerId, other.ItemIndex, other.ItemType, other.IsBound, other.EndsAt);
        (StartPrice, BiddingPrice, OnePrice, BidderId, PlayedUntil) = (other.StartPrice, other.BiddingPrice, other.OnePrice, other.BidderId, other.PlayedUntil);
        Bidders = [.. other.Bidders];
    }
}
