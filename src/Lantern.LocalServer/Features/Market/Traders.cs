namespace Lantern.LocalServer.Features;

/// <summary>
/// Computer players on the market. Each offers some of its loot, and they buy what players offer, cheap items sooner. They never pay more
/// than an item is worth, and never ask much less. The market's fees are higher than this difference, so reselling earns nothing. What they spend
/// on a player is limited to a share of what hunting earns, so that trading never pays better than hunting.
/// </summary>
static class Traders
{
    const int OffersPerPerson = 3;

    /// <summary>One in this many offers is food, a book or a box.</summary>
    const int OffersPerSupply = 4;
    /// <summary>Food, books and boxes with a higher price in soul stones are offered one at a time.</summary>
    const int ExpensivePrice = 100;

    /// <summary>Price steps relative to an item's worth: the lowest and highest that computer players ask, and the highest that they pay.</summary>
    const int MinAsked = -1, MaxAsked = 3, MaxPaid = 0;

    /// <summary>Maximum difference between a computer player's level and that of the places whose loot it offers.</summary>
    const int LevelRange = 10;

    /// <summary>Soul stones that the buyers can spend on a player, as a share of what the player earns by hunting.</summary>
    const float ShareOfIncome = 1 / 3f;

    /// <summary>Gems that the buyers spend in addition, as a share of the worth of these soul stones.</summary>
    const float GemShare = 0.006f;
    const int MinGemsPerDay = 20;

    /// <summary>The buyers' maximum savings, unless an offer costs more, and their initial savings, both in hours of their income.</summary>
    const double MaxSavedHours = 24, InitialSavedHours = 2;

    /// <summary>Each price step below an item's worth makes a buyer come this many times sooner.</summary>
    const double WaitFactor = 1.3;

    /// <summary>Time between renewals, maximum time by which new offers are backdated, and minimum and maximum duration of offers.</summary>
    static readonly TimeSpan updateInterval = TimeSpan.FromMinutes(1), maxInitialAge = TimeSpan.FromHours(5), minDuration = TimeSpan.FromHours(6),
        maxDuration = TimeSpan.FromHours(24);

    public static void Add(Routes routes) => routes.EverySecond(static session =>
    {
        if (session.Get<Customers>() is { NextAt: > 0 } customers && session.Now >= customers.NextAt)
            Visit(session, customers);
    });

    /// <summary>Renews the offers of the computer players, at most once a minute. Called whenever offers are read.</summary>
    public static void RenewOffers(Session session)
    {
        var fair = session.Get<Fair>(0);
        var away = Math.Abs(session.Now - fair.TendedAt);
        if (away < updateInterval.TotalMilliseconds)
            return;
        fair.TendedAt = session.Now;
        var random = new RandomSource((int)(session.Now / (long)updateInterval.TotalMilliseconds));
        var offers = session.AllReadOnly<ExGoodsValue>().ToLookup(static goods => goods.RoleId);
        foreach (var person in ComputerPlayers.All(session))
        {
            var own = offers[person].ToList();
            foreach (var old in own.Where(goods => !IsCurrent(goods)))
                session.Remove(old.Id);
            for (var number = own.Count(IsCurrent); number < OffersPerPerson; number++)
                AddOffer(session.For(person), random, session.Now - (long)(random.Value * Math.Min(away, maxInitialAge.TotalMilliseconds)));
        }

        bool IsCurrent(ExGoodsValue goods) => !Exchange.HasExpired(session, goods);
    }

    /// <summary>Plans a visit of the buyers for a player's new offer, unless they come earlier anyway.</summary>
    public static void PlanVisit(Session seller, ExGoodsValue goods)
    {
        var customers = seller.Get<Customers>();
        customers.NextAt = customers.NextAt == 0 ? BuyerComesAt(goods) : Math.Min(customers.NextAt, BuyerComesAt(goods));
    }

    /// <summary>Puts up an offer of a computer player: usually loot from places near its level, sometimes food, a book or a box.</summary>
    static void AddOffer(Session person, RandomSource random, long start)
    {
        var (item, number) = random.Range(0, OffersPerSupply) == 0 ? ChooseSupply(person, random) : ChooseLoot(person, random);
        var itemData = person.Make(item, Math.Min(number, Math.Max(1, item.maxStack.Value)));
        if (item is EquipmentTemplate piece)
            itemData.ItemExtraValue = itemData.ItemExtraValue2 = Math.Min(random.Range(0, 4), ItemUtil.safeForgeLevels[(int)piece.equipmentType]);
        var tradeType = item.soulStoneTradeBand || !item.gemTradeBand && random.Range(0, 3) == 0 ? TradeMoney.Gems : TradeMoney.SoulStones;
        Stalls.Offer(person, item, itemData, tradeType, random.Range(MinAsked, MaxAsked + 1), start, minDuration + random.Value * (maxDuration - minDuration));
    }

    static (ItemTemplate Item, int Number) ChooseLoot(Session person, RandomSource random)
    {
        var level = person.Role.StateData.Level;
        var groups = person.Data.mapNodeTemplates.Where(place => !place.IsPeaceful && Math.Abs(place.unlockLevel.Value - level) <= LevelRange)
            .SelectMany(static place => place.spawnDetail.turnValues).SelectMany(static turn => turn.dropDetail.dropInfoValues)
            .Select(static group => group.dropInfoWeightValues.Where(static drop => !drop.isBound && TradeRules.IsTradable(drop.itemTemplate)).ToArray())
            .Where(static group => group.Length > 0).ToList();
        var (item, number, _) = Drops.Pick(random, groups[random.Range(0, groups.Count)]);
        return (item, item is EquipmentTemplate ? 1 : number * random.Range(1, 20));
    }

    /// <summary>Chooses food, a book or a box. Expensive ones are offered singly, and those with special effects never.</summary>
    static (ItemTemplate Item, int Number) ChooseSupply(Session person, RandomSource random)
    {
        var supplies = person.Data.itemTemplates.Where(static item =>
            item is { itemType: ItemType.Supplies, rarity: < Rarity.Gem, soulStoneTradeBand: false, suppliesDetail.specialEffects.Length: 0 }
                && TradeRules.IsTradable(item)).ToList();
        var item = supplies[random.Range(0, supplies.Count)];
        return (item, item.price.Value > ExpensivePrice ? 1 : random.Range(1, 20));
    }

    /// <summary>
    /// Sells the offers for which a buyer has come, cheapest first. This includes offers that have expired since the last visit. Those that cost
    /// more than the buyers' savings remain.
    /// </summary>
    static void Visit(Session seller, Customers customers)
    {
        var lastVisit = Math.Min(customers.SavedAt, seller.Now);
        var wanted = Stalls.Own(seller).Where(goods => goods.ExpireLeftTime > lastVisit && BuyerComesAt(goods) < goods.ExpireLeftTime)
            .OrderBy(static goods => goods.Price).Select(static goods => goods.Id).ToList().ConvertAll(seller.Get<ExGoodsValue>);
        AddSavings(seller, customers, wanted);
        var hasSold = false;
        foreach (var goods in wanted.Where(goods => BuyerComesAt(goods) <= seller.Now))
        {
            ref var savings = ref goods.TradeType == TradeMoney.Gems ? ref customers.Gems : ref customers.SoulStones;
            var number = (int)Math.Min(Exchange.NumberOf(goods.ItemData), (long)savings / goods.Price);
            if (number == 0)
                continue;
            savings -= goods.Price * number;
            Vaults.Credit(seller, goods, Exchange.TakeOut(seller, goods, number), Math.Min(seller.Now, goods.ExpireLeftTime));
            hasSold = true;
        }
        var left = wanted.Where(goods => seller.Get<ExGoodsValue>(goods.Id).Id > 0).ToList();
        customers.NextAt = left.Count == 0 ? 0 : Math.Max(seller.Now + (long)updateInterval.TotalMilliseconds, left.Min(goods => BuyerComesAt(goods)));
        if (hasSold)
            Exchange.SendChanged(seller);
    }

    /// <summary>Adds the income since the last visit to the buyers' savings. For an expensive offer they save up to its price.</summary>
    static void AddSavings(Session seller, Customers customers, List<ExGoodsValue> wanted)
    {
        var hours = customers.SavedAt == 0 ? InitialSavedHours : Math.Max(0, seller.Now - customers.SavedAt) / TimeSpan.FromHours(1).TotalMilliseconds;
        customers.SavedAt = seller.Now;
        var state = seller.Role.StateData;
        var place = ComputerPlayers.HuntingGround(seller);
        var income = IncomeEstimate.Of(place, state.Level, state.AttackPower).Kills * place.spawnDetail.AverageSoulStonesPerTurn * ShareOfIncome;
        Add(ref customers.SoulStones, income, TradeMoney.SoulStones);
        Add(ref customers.Gems, Math.Max(MinGemsPerDay / 24.0, income * GemShare / TradeRules.StonesPerGem), TradeMoney.Gems);

        void Add(ref double savings, double perHour, int tradeType)
        {
            var highestPrice = wanted.Where(goods => goods.TradeType == tradeType).Select(static goods => goods.Price).DefaultIfEmpty().Max();
            savings = Math.Min(savings + perHour * hours, Math.Max(savings, Math.Max(perHour * MaxSavedHours, highestPrice)));
        }
    }

    /// <summary>Returns the time at which a buyer accepts the price, in Unix milliseconds, or <see cref="long.MaxValue"/> if the price is too high.</summary>
    static long BuyerComesAt(ExGoodsValue goods)
    {
        if (goods.PriceIndex > MaxPaid)
            return long.MaxValue;
        var minutes = (2 + 4 * new Random((int)goods.Id).NextDouble()) * Math.Pow(WaitFactor, goods.PriceIndex);
        return goods.PublicOverTime + (long)TimeSpan.FromMinutes(minutes).TotalMilliseconds;
    }

    sealed class Fair
    {
        /// <summary>Time at which the computer players last renewed their offers.</summary>
        public long TendedAt;
    }

    /// <summary>The buyers of a player's offers: the times of their next and last visits, and their savings.</summary>
    sealed class Customers
    {
        public long NextAt;
        public long SavedAt;
        public double SoulStones;
        public double Gems;
    }
}
