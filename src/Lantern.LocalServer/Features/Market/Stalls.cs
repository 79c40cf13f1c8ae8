namespace Lantern.LocalServer.Features;

/// <summary>Putting up items for sale on the market, and taking them back.</summary>
static class Stalls
{
    const int InitialSlots = 5;

    /// <summary>Items of at least this rarity, but below <see cref="Rarity.Special"/>, are on public display for a while before they can be bought.</summary>
    const Rarity MinDisplayRarity = Rarity.Legend;

    /// <summary>Percentage by which each forge level increases the worth of a piece.</summary>
    const int WorthPerForgeLevel = 10;

    /// <summary>Lowest price of an offer. Clients show a past offer with a price of 1 or less as unsold.</summary>
    const int LowestPrice = 2;

    /// <summary>Duration of a player's offers. Those of computer players end earlier.</summary>
    public static readonly TimeSpan saleDuration = TimeSpan.FromDays(1);

    static readonly TimeSpan displayDuration = TimeSpan.FromMinutes(10);

    public static void Add(Routes routes)
    {
        routes.On(Messages.ProductPrice, (session, request) => request.Values is [var index, var type, ..] && session.Data.FindItem(index, type) is { } item
            ? PriceOf(session, item, Math.Max(0, request.Values.ElementAtOrDefault(2))) : throw new Refusal(404));
        routes.On(Messages.TradeSlots, static session => new Int32Array2Data { Values = { Own(session).Count(), SlotsOf(session) } });
        routes.On(Messages.GoodsOffer, PutUp);
        routes.On(Messages.GoodsWithdrawal, Withdraw);
    }

    public static void Expand(Session session, int slots) => session.Get<Stall>().MorePlaces += slots;

    /// <summary>Removes the offers of a role that is being deleted. Its earnings in gems go to the account.</summary>
    public static void Close(Session role)
    {
        Vaults.Close(role);
        foreach (var goods in Own(role).ToList())
            role.Remove(goods.Id);
    }

    /// <summary>Returns the role's offers. Expired ones are included: they occupy a slot until the player takes them back.</summary>
    public static IEnumerable<ExGoodsValue> Own(Session session) => session.AllReadOnly<ExGoodsValue>().Where(goods => goods.RoleId == session.RoleId);

    /// <summary>Returns the worth of an item on the market, and the range of prices that its seller can ask.</summary>
    public static ExProductInfo PriceOf(Session session, ItemTemplate item, int forgeLevel)
    {
        var isTradable = TradeRules.IsTradable(item);
        var price = new ExProductInfo
        {
            ItemIndex = item.index.Value,
            ItemType = (int)item.itemType,
            SsTradeBan = !isTradable || item.soulStoneTradeBand,
            GemTradeBan = !isTradable || item.gemTradeBand,
            MinPrice = item.minPrice.Value,
            MaxPrice = item.maxPrice.Value,
            TradeLimitDuringSecond = Exchange.SecondsUntilResale(session, item.index.Value, (int)item.itemType),
        };
        price.CurrentPrice = price.FinalPrice = price.SsTradeBan ? 0 : ForgedWorth(item.basePrice.Value);
        price.CurrentGemPrice = price.FinalGemPrice = price.GemTradeBan ? 0 : ForgedWorth(item.worthGEM.Value);
        if (item.fixedPrice || !isTradable)
            return price;
        price.LowestPriceIndex = PriceStepOf(item.minPrice.Value);
        price.HighestPriceIndex = PriceStepOf(item.maxPrice.Value);
        foreach (var basePrice in (ReadOnlySpan<long>)[price.FinalPrice, price.FinalGemPrice])
            while (basePrice > 0 && price.LowestPriceIndex < 0 && TradeRules.UnitPrice(basePrice, price.LowestPriceIndex) < LowestPrice)
                price.LowestPriceIndex++;
        return price;

        long ForgedWorth(long worth) => worth + worth * forgeLevel * WorthPerForgeLevel / 100;

        int PriceStepOf(long limit) => (int)((limit - item.basePrice.Value) * 100 / TradeRules.StepPercent / item.basePrice.Value);
    }

    /// <summary>Creates an offer. With price step 0, it costs what the item is worth. <paramref name="startsAt"/> can lie in the past.</summary>
    public static ExGoodsValue Offer(Session seller, ItemTemplate item, ItemData itemData, int tradeType, int step, long startsAt, TimeSpan duration)
    {
        var price = PriceOf(seller, item, ForgeLevelOf(itemData));
        var id = seller.NewId();
        var goods = seller.Get<ExGoodsValue>(id);
        (goods.Id, goods.ItemData, goods.TradeType) = (id, itemData, tradeType);
        var worth = tradeType == TradeMoney.Gems ? price.FinalGemPrice : price.FinalPrice;
        goods.Price = TradeRules.UnitPrice(worth, step);
        // A small step doesn't change the price of a cheap item.
        goods.PriceIndex = goods.Price == worth ? 0 : step;
        (goods.RoleId, goods.RoleName) = (seller.RoleId, seller.Role.StateData.Name);
        goods.PublicOverTime = item.rarity is >= MinDisplayRarity and < Rarity.Special ? startsAt + (long)displayDuration.TotalMilliseconds : startsAt;
        goods.ExpireLeftTime = startsAt + (long)duration.TotalMilliseconds;
        return goods;
    }

    static int ForgeLevelOf(ItemData itemData) => itemData.ItemType == (int)ItemType.Equipment ? itemData.ItemExtraValue2 : 0;

    static int SlotsOf(Session session) => InitialSlots + session.Get<Stall>().MorePlaces;

    /// <summary>Puts up an item for sale. The request contains its type, number, currency and price step, and its id.</summary>
    static void PutUp(Session session, IntArrayData request)
    {
        if (request is not { Int32Values: [var type, var number, (TradeMoney.SoulStones or TradeMoney.Gems) and var tradeType, var step, ..],
            Int64Values: [var id, ..] })
            throw new Refusal(400);
        var carried = session.GetItem(id, (ItemType)type);
        var item = Exchange.TemplateOf(session, carried);
        if (number < 1 || number > Exchange.NumberOf(carried))
            throw new Refusal("数量不足");
        if (!TradeRules.CanSell(item, carried.IsBinding, carried.IsBroken, carried.IsLocked))
            throw new Refusal("不可交易");
        if (Own(session).Count() >= SlotsOf(session))
            throw new Refusal("摊位已满");
        var price = PriceOf(session, item, ForgeLevelOf(carried));
        if (price.TradeLimitDuringSecond > 0)
            throw new Refusal("刚买过这种东西,还不能卖");
        if (step < price.LowestPriceIndex || step > price.HighestPriceIndex || (tradeType == TradeMoney.Gems ? price.FinalGemPrice : price.FinalPrice) == 0)
            throw new Refusal(400);
        session.Pay(Money.SoulStones, TradeRules.ListingFee(TradeRules.UnitPrice(price.FinalPrice, step), number));
        var offered = carried.Clone();
        Stack.Of(session.Bag(item.itemType), carried).Remove(number);
        StorageBoxes.OnItemRemoved(session, item);
        if (item.itemType != ItemType.Equipment)
            (offered.Id, offered.ItemParam) = (session.NewId(), number);
        Traders.PlanVisit(session, Offer(session, item, offered, tradeType, step, session.Now, saleDuration));
        Exchange.SendChanged(session);
    }

    /// <summary>Takes back an offer, whether it has expired or not.</summary>
    static void Withdraw(Session session, Int64Data id)
    {
        var goods = session.Get<ExGoodsValue>(id.Value);
        if (goods.Id == 0 || goods.RoleId != session.RoleId)
        {
            session.Say("已出售");
            session.Send(Messages.ExchangeChanged);
            return;
        }
        Exchange.PutIntoBag(session, Exchange.TakeOut(session, goods, Exchange.NumberOf(goods.ItemData)));
        Exchange.SendChanged(session);
    }

    sealed class Stall
    {
        /// <summary>Number of slots beyond the initial ones.</summary>
        public int MorePlaces;
    }
}
