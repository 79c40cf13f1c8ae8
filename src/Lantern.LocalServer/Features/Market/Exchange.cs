namespace Lantern.LocalServer.Features;

/// <summary>
/// Searching and buying on the market. Each offer is an <see cref="ExGoodsValue"/>, stored with the times at which its public display and its
/// sale end. Clients get the seconds that are left.
/// </summary>
static class Exchange
{
    const int MaxOffersSent = 50;

    /// <summary>Time for which a buyer can't sell the same kind of item, so that nobody earns money by reselling.</summary>
    static readonly TimeSpan resaleDelay = TimeSpan.FromMinutes(10);

    public static void Add(Routes routes)
    {
        routes.On(Messages.GoodsByKind, SearchKind);
        routes.On(Messages.OwnGoodsSearch, (session, page) => SendPage(session, page.Value, Own(session), NewestFirst));
        routes.On(Messages.ExchangeSearch, Search);
        routes.On(Messages.FastBuy, (session, request) =>
            List(session, InCurrency(session, request).Where(goods => !IsOnDisplay(session, goods)).OrderBy(Cheapest).Take(MaxOffersSent), 0));
        routes.On(Messages.SameGoods, (session, request) => List(session, OffersOfItem(session, request).OrderBy(Cheapest).Take(MaxOffersSent), 0));
        routes.On(Messages.PublicGoods, (session, page) =>
            ListPage(session, page.Value, Offers(session).Where(goods => IsOnDisplay(session, goods)), static goods => goods.PublicOverTime));
        routes.On(Messages.OwnGoods, (session, page) => ListPage(session, page.Value, Own(session), NewestFirst));
        routes.On(Messages.ProductNumbers, CountOffers);
        routes.On(Messages.GoodsBuying, Buy);
    }

    /// <summary>Returns all offers that haven't expired.</summary>
    public static IEnumerable<ExGoodsValue> Offers(Session session)
    {
        Traders.RenewOffers(session);
        return session.AllReadOnly<ExGoodsValue>().Where(goods => !HasExpired(session, goods));
    }

    public static bool HasExpired(Session session, ExGoodsValue goods) => !session.IsStillAhead(goods.ExpireLeftTime, Stalls.saleDuration);

    /// <summary>Returns whether an offer is on public display: everyone can see it, but nobody can buy it yet.</summary>
    public static bool IsOnDisplay(Session session, ExGoodsValue goods) => goods.PublicOverTime > session.Now;

    public static int NumberOf(ItemData item) => item.ItemType == (int)ItemType.Equipment ? 1 : item.ItemParam;

    public static ItemTemplate TemplateOf(Session session, ItemData item) => session.Data.FindItem(item.ItemIndex, item.ItemType)
        ?? throw new Refusal("道具不存在");

    public static Money MoneyOf(int tradeType) => tradeType == TradeMoney.Gems ? Money.Gems : Money.SoulStones;

    public static void SendChanged(Session session)
    {
        foreach (var player in session.Players)
            player.Send(Messages.ExchangeChanged);
    }

    public static ExGoodsListData List(Session session, IEnumerable<ExGoodsValue> goods, int page) =>
        new() { PageIndex = page, ExGoodsValues = { goods.Select(one => ForPlayers(session, one)) } };

    /// <summary>Removes a number of items from an offer, and returns them as one stack.</summary>
    public static ItemData TakeOut(Session session, ExGoodsValue goods, int number)
    {
        var item = goods.ItemData.Clone();
        if (number == NumberOf(item))
            session.Remove(goods.Id);
        else
        {
            goods.ItemData.ItemParam -= number;
            item.ItemParam = number;
        }
        return item;
    }

    /// <summary>Puts an item from an offer into the bag. Equipment keeps its forging and enchantments; other items join existing stacks if possible.</summary>
    public static void PutIntoBag(Session session, ItemData item)
    {
        if (item.ItemType == (int)ItemType.Equipment)
            session.Give(item);
        else
            session.Give(TemplateOf(session, item), item.ItemParam);
    }

    /// <summary>Returns the seconds for which the role can't sell an item because it has just bought one like it.</summary>
    public static long SecondsUntilResale(Session session, int index, int type) =>
        session.SecondsUntil(session.Get<TradeProtection>().Until.GetValueOrDefault($"{type} {index}"), resaleDelay);

    /// <summary>Sends a page of the offers of one item type. The request contains the page and the type. Equipment near the role's level comes first.</summary>
    static void SearchKind(Session session, Int32Array2Data request)
    {
        var (type, level) = (request.Values.ElementAtOrDefault(1), session.Role.StateData.Level);
        SendPage(session, request.Values.ElementAtOrDefault(0), Offers(session).Where(goods => goods.ItemData.ItemType == type),
            goods => (session.Data.FindItem(goods.ItemData.ItemIndex, type) is EquipmentTemplate piece ? Math.Abs(piece.level.Value - level) : 0, -goods.Id));
    }

    /// <summary>Sends the offers of one item. The request contains the item, its type, the currency, 1 for offers on public display, and the page.</summary>
    static void Search(Session session, Int32Array2Data request)
    {
        var goods = InCurrency(session, request).Where(goods => IsOnDisplay(session, goods) == (request.Values.ElementAtOrDefault(3) == 1));
        SendPage(session, request.Values.ElementAtOrDefault(4), goods, Cheapest);
    }

    static IEnumerable<ExGoodsValue> OffersOfItem(Session session, Int32Array2Data request) =>
        Offers(session).Where(goods => goods.ItemData.ItemIndex == request.Values.ElementAtOrDefault(0)
            && goods.ItemData.ItemType == request.Values.ElementAtOrDefault(1));

    /// <summary>Returns the offers of the requested item in the requested currency.</summary>
    static IEnumerable<ExGoodsValue> InCurrency(Session session, Int32Array2Data request) =>
        OffersOfItem(session, request).Where(goods => goods.TradeType == request.Values.ElementAtOrDefault(2));

    /// <summary>Returns the role's own offers that haven't expired.</summary>
    static IEnumerable<ExGoodsValue> Own(Session session) => Offers(session).Where(goods => goods.RoleId == session.RoleId);

    static long NewestFirst(ExGoodsValue goods) => -goods.Id;

    static (long, long) Cheapest(ExGoodsValue goods) => (goods.Price, goods.Id);

    /// <summary>Sends a page of offers, always as <see cref="Messages.ExchangeSearch"/>, whatever the request was.</summary>
    static void SendPage<T>(Session session, int page, IEnumerable<ExGoodsValue> goods, Func<ExGoodsValue, T> order) =>
        session.Send(Messages.ExchangeSearch, ListPage(session, page, goods, order));

    /// <summary>Returns a page of offers. OrderBy with Skip and Take only sorts as far as needed, which matters with thousands of offers.</summary>
    static ExGoodsListData ListPage<T>(Session session, int page, IEnumerable<ExGoodsValue> goods, Func<ExGoodsValue, T> order)
    {
        var all = goods.ToList();
        var index = Math.Clamp(page, 0, Math.Max(0, (all.Count - 1) / TradeRules.PageSize));
        return List(session, all.OrderBy(order).Skip(index * TradeRules.PageSize).Take(TradeRules.PageSize), index);
    }

    /// <summary>Returns an offer as players see it. The seller stays anonymous during the public display.</summary>
    static ExGoodsValue ForPlayers(Session session, ExGoodsValue goods)
    {
        var shown = goods.Clone();
        shown.PublicOverTime = session.SecondsUntil(goods.PublicOverTime);
        shown.ExpireLeftTime = HasExpired(session, goods) ? -1 : session.SecondsUntil(goods.ExpireLeftTime);
        if (shown.PublicOverTime > 0)
            shown.RoleName = "";
        return shown;
    }

    /// <summary>Fills in how many offers of each requested item can be bought, and their lowest price step. Step 0 is the item's worth.</summary>
    static ProductNumbers CountOffers(Session session, ProductNumbers request)
    {
        var onSale = new Dictionary<(int, int), (int Number, long Step)>();
        foreach (var goods in Offers(session))
            if (!IsOnDisplay(session, goods))
            {
                var key = (goods.ItemData.ItemIndex, goods.ItemData.ItemType);
                var (number, step) = onSale.GetValueOrDefault(key, (0, long.MaxValue));
                onSale[key] = (number + 1, Math.Min(step, goods.PriceIndex));
            }
        foreach (var product in request.ProductNumberValues)
            (product.Number, product.MinPriceIndex) = onSale.TryGetValue((product.ItemIndex, product.ItemType), out var found)
                ? (found.Number, (int)found.Step)
                : (0, 0);
        return request;
    }

    /// <summary>Buys the whole number requested or nothing. The offer may have been sold in the meantime.</summary>
    static void Buy(Session session, Int64Array2Data request)
    {
        if (request.Values is not [var id, var number, ..] || number < 1)
            throw new Refusal(400);
        var goods = session.Get<ExGoodsValue>(id);
        var isGone = goods.Id == 0 || HasExpired(session, goods);
        if (isGone || number > NumberOf(goods.ItemData))
        {
            session.Say(isGone ? "已售罄" : "数量不足");
            session.Send(Messages.ExchangeChanged);
            return;
        }
        if (goods.RoleId == session.RoleId)
            throw new Refusal(400);
        if (IsOnDisplay(session, goods))
            throw new Refusal("公示中,还不能购买");
        session.Pay(MoneyOf(goods.TradeType), goods.Price * number);
        var item = TakeOut(session, goods, (int)number);
        session.Get<TradeProtection>().Add(session.Now, item, resaleDelay);
        Vaults.Credit(session, goods, item, session.Now);
        PutIntoBag(session, item);
        SendChanged(session);
    }

    /// <summary>Items that a role has bought recently, with the times until which it can't sell them.</summary>
    sealed class TradeProtection
    {
        public Dictionary<string, long> Until = [];

        public void Add(long now, ItemData item, TimeSpan duration)
        {
            foreach (var (old, until) in Until)
                if (until <= now)
                    Until.Remove(old);
            Until[$"{item.ItemType} {item.ItemIndex}"] = now + (long)duration.TotalMilliseconds;
        }
    }
}
