namespace Lantern.LocalServer.Features;

/// <summary>
/// Computer players at the auction house. They put up the lots and bid on them, even while nobody plays.
/// </summary>
static class Bidders
{
    const int LotCount = 12;
    const int MaxItemsPerLot = 5;
    const int MaxLevelsAbovePlayer = 15;

    /// <summary>Average minutes until another computer player considers a bid on a lot.</summary>
    const int MinutesBetweenBids = 12;

    /// <summary>Each computer player bids up to a limit between these shares of the buy-now price.</summary>
    const double LowestLimit = 0.5, HighestLimit = 0.9;

    static readonly TimeSpan minute = TimeSpan.FromMinutes(1), minDuration = TimeSpan.FromHours(2), maxDuration = TimeSpan.FromHours(6);

    public static void Add(Routes routes) => routes.EverySecond(static session =>
    {
        var house = session.Get<House>(0);
        if (session.IsStillAhead(house.NextAt, minute))
            return;
        var lots = session.AllReadOnly<Lot>().Select(static lot => lot.Id).ToList().ConvertAll(session.Get<Lot>);
        var hasChanged = false;
        foreach (var lot in lots)
            hasChanged |= SimulateBids(session, lot, session.Now);
        foreach (var ended in lots.FindAll(lot => !session.IsStillAhead(lot.EndsAt, maxDuration)))
        {
            lots.Remove(ended);
            Auctions.End(session, ended);
            hasChanged = true;
        }
        for (; lots.Count < LotCount; hasChanged = true)
            lots.Add(CreateLot(session, session.Now - house.NextAt));
        house.NextAt = Math.Min(session.Now + (long)minute.TotalMilliseconds, lots.Min(static lot => lot.EndsAt));
        if (hasChanged)
            Auctions.SendChanged(session);
    });

    /// <summary>Simulates the bids on a lot and returns whether there were any. In the last minute there are none, so that a player's late bid wins.</summary>
    static bool SimulateBids(Session session, Lot lot, long until)
    {
        var hasBids = false;
        var step = (long)minute.TotalMilliseconds;
        until = Math.Min(until, lot.EndsAt - step);
        if (lot.PlayedUntil + step > until)
            return false;
        var random = new RandomSource((int)(lot.Id * 7919 + lot.PlayedUntil / step));
        for (; lot.PlayedUntil + step <= until; lot.PlayedUntil += step)
            hasBids |= random.Range(0, MinutesBetweenBids) == 0 && TryBid(session, lot, random);
        return hasBids;
    }

    static bool TryBid(Session session, Lot lot, RandomSource random)
    {
        var people = ComputerPlayers.All(session);
        var person = people[random.Range(0, people.Count)];
        var price = lot.BidderId == 0 ? lot.BiddingPrice : Math.Max(lot.BiddingPrice + 1, TradeRules.NextBid(lot.StartPrice, lot.BiddingPrice, 1));
        var limit = double.Lerp(LowestLimit, HighestLimit, new Random((int)(lot.Id * 31 + person)).NextDouble());
        if (person == lot.BidderId || person == lot.SellerId || price > lot.OnePrice * limit)
            return false;
        Auctions.Refund(session, lot, lot.Number);
        (lot.BidderId, lot.BiddingPrice) = (person, price);
        return true;
    }

    /// <summary>Puts up a new lot. If nobody has played for <paramref name="away"/> milliseconds, its auction can have begun in that time.</summary>
    static Lot CreateLot(Session session, long away)
    {
        var people = ComputerPlayers.All(session);
        var id = session.NewId();
        // Squared, because random sources with neighbouring seeds would choose the same row of items twice.
        var random = new RandomSource((int)(id * id + session.Now / (long)minute.TotalMilliseconds));
        var item = ChooseItem(session, random);
        var lot = session.Get<Lot>(id);
        (lot.Id, lot.SellerId, lot.ItemIndex, lot.ItemType) = (id, people[random.Range(0, people.Count)], item.index.Value, (int)item.itemType);
        lot.Number = item.maxStack.Value > 1 ? random.Range(1, Math.Min(MaxItemsPerLot, item.maxStack.Value) + 1) : 1;
        (lot.StartPrice, lot.BiddingPrice, lot.OnePrice) = (item.auctionStartPrice.Value, item.auctionStartPrice.Value, item.auctionONePrice.Value);
        var duration = double.Lerp(minDuration.TotalMilliseconds, maxDuration.TotalMilliseconds, random.Value);
        lot.PlayedUntil = session.Now - (long)Math.Clamp(away, 0, duration * 0.9 * random.Value);
        lot.EndsAt = lot.PlayedUntil + (long)duration;
        SimulateBids(session, lot, session.Now);
        return lot;
    }

    /// <summary>Chooses an item. Two in three are equipment, and half of that is at the player's level or up to 15 levels above.</summary>
    static ItemTemplate ChooseItem(Session session, RandomSource random)
    {
        var level = session.Role.StateData.Level;
        var pieces = session.Data.equipmentTemplates.Where(static piece => piece.auctionONePrice.Value > 0).ToList();
        if (random.Range(0, 3) == 0)
            return Pick(session.Data.itemTemplates.Where(static item => item.auctionONePrice.Value > 0).ToList());
        return Pick(random.Range(0, 2) == 0
            ? pieces.FindAll(piece => piece.level.Value >= level && piece.level.Value <= level + MaxLevelsAbovePlayer) is { Count: > 0 } near ? near : pieces
            : pieces);

        ItemTemplate Pick<T>(List<T> items) where T : ItemTemplate => items[random.Range(0, items.Count)];
    }

    sealed class House
    {
        /// <summary>Time of the next simulation of bids, in Unix milliseconds.</summary>
        public long NextAt;
    }
}
