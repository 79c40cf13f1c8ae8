namespace Lantern.LocalServer.Features;

/// <summary>
/// People on the market. Each offers some things that he has found, and players' goods find buyers too, the cheaper the sooner. Nobody pays
/// more than a thing is worth, or asks for much less: what the market keeps of a sale is more than that, so there is nothing to be earned
/// by buying and selling again. Together they never spend more on a player than a share of what he earns by hunting, so no trade beats the hunt.
/// </summary>
static class Traders
{
    const int OffersEach = 3;

    /// <summary>One offer in so many is something that people eat, read or open.</summary>
    const int OutOfTheBag = 4;
    const int DearPrice = 100;

    /// <summary>From its worth, in steps of the price.</summary>
    const int LeastAsked = -1, MostAsked = 3, MostPaid = 0;

    /// <summary>Of the places where a person hunts, or did.</summary>
    const int LevelRange = 10;

    const float ShareOfIncome = 1 / 3f;

    /// <summary>They have so much of that in gems besides: in a week or so, what a named piece of the player's level is worth.</summary>
    const float ShareOfGems = 0.006f;
    const int LeastGemsADay = 20;

    /// <summary>The longest that people save for nothing in particular, and what they have when somebody first sells something, in hours.</summary>
    const double MostSavings = 24, FirstSavings = 2;

    /// <summary>Each step below its worth makes a thing wait so much shorter for a buyer.</summary>
    const double Patience = 1.3;

    static readonly TimeSpan betweenLooks = TimeSpan.FromMinutes(1), longestAbsence = TimeSpan.FromHours(5), shortestOffer = TimeSpan.FromHours(6),
        longestOffer = TimeSpan.FromHours(24);

    public static void Add(Routes routes) => routes.EverySecond(static session =>
    {
        if (session.Get<Customers>() is { NextAt: > 0 } customers && session.Now >= customers.NextAt)
            Visit(session, customers);
    });

    /// <summary>People look after their stalls, as far as somebody sees them.</summary>
    public static void Tend(Session session)
    {
        var fair = session.Get<Fair>(0);
        var away = Math.Abs(session.Now - fair.TendedAt);
        if (away < betweenLooks.TotalMilliseconds)
            return;
        fair.TendedAt = session.Now;
        var chance = new RandomSource((int)(session.Now / (long)betweenLooks.TotalMilliseconds));
        var offers = session.Look<ExGoodsValue>().ToLookup(static goods => goods.RoleId);
        foreach (var person in People.All(session))
        {
            var own = offers[person].ToList();
            foreach (var old in own.Where(goods => !IsOn(goods)))
                session.Remove(old.Id);
            for (var number = own.Count(IsOn); number < OffersEach; number++)
                Offer(session.For(person), chance, session.Now - (long)(chance.Value * Math.Min(away, longestAbsence.TotalMilliseconds)));
        }

        bool IsOn(ExGoodsValue goods) => session.Lasts(goods.ExpireLeftTime, longestOffer);
    }

    /// <summary>A player has something new: it will be seen.</summary>
    public static void Notice(Session seller, ExGoodsValue goods)
    {
        var customers = seller.Get<Customers>();
        customers.NextAt = customers.NextAt == 0 ? WantedAt(goods) : Math.Min(customers.NextAt, WantedAt(goods));
    }

    /// <summary>Mostly what is found where he hunts, now and then something out of his own bag.</summary>
    static void Offer(Session person, RandomSource random, long at)
    {
        var (item, number) = random.Range(0, OutOfTheBag) == 0 ? ChooseSupply(person, random) : ChooseFind(person, random);
        var thing = person.Make(item, Math.Min(number, Math.Max(1, item.maxStack.Value)));
        if (item is EquipmentTemplate piece)
            thing.ItemExtraValue = thing.ItemExtraValue2 = Math.Min(random.Range(0, 4), ItemUtil.safeForgeLevels[(int)piece.equipmentType]);
        var money = item.soulStoneTradeBand || !item.gemTradeBand && random.Range(0, 3) == 0 ? TradeMoney.Gems : TradeMoney.SoulStones;
        Stalls.Open(person, item, thing, money, random.Range(LeastAsked, MostAsked + 1), at, shortestOffer + random.Value * (longestOffer - shortestOffer));
    }

    static (ItemTemplate Item, int Number) ChooseFind(Session person, RandomSource random)
    {
        var level = person.Role.StateData.Level;
        var finds = person.Data.mapNodeTemplates.Where(place => !place.IsPeaceful && Math.Abs(place.unlockLevel.Value - level) <= LevelRange)
            .SelectMany(static place => place.spawnDetail.turnValues).SelectMany(static turn => turn.dropDetail.dropInfoValues)
            .Select(static group => group.dropInfoWeightValues.Where(static find => !find.isBound && TradeRules.IsTraded(find.itemTemplate)).ToArray())
            .Where(static group => group.Length > 0).ToList();
        var (item, number, _) = Drops.Pick(random, finds[random.Range(0, finds.Count)]);
        return (item, item is EquipmentTemplate ? 1 : number * random.Range(1, 20));
    }

    /// <summary>Food, books and boxes. Of what is dear nobody has many, and nobody has experience to spare.</summary>
    static (ItemTemplate Item, int Number) ChooseSupply(Session person, RandomSource random)
    {
        var supplies = person.Data.itemTemplates.Where(static item =>
            item is { itemType: ItemType.Supplies, rarity: < Rarity.Gem, soulStoneTradeBand: false, suppliesDetail.specialEffects.Length: 0 }
                && TradeRules.IsTraded(item)).ToList();
        var item = supplies[random.Range(0, supplies.Count)];
        return (item, item.price.Value > DearPrice ? 1 : random.Range(1, 20));
    }

    /// <summary>
    /// Whatever has found a buyer by now, the cheapest first, also what was on sale only while the seller was away. What is too dear for today's
    /// savings waits.
    /// </summary>
    static void Visit(Session seller, Customers customers)
    {
        var wanted = Stalls.Own(seller).Where(goods => goods.ExpireLeftTime > customers.SavedAt && WantedAt(goods) < goods.ExpireLeftTime)
            .OrderBy(static goods => goods.Price).Select(static goods => goods.Id).ToList().ConvertAll(seller.Get<ExGoodsValue>);
        Save(seller, customers, wanted);
        var hasSold = false;
        foreach (var goods in wanted.Where(goods => WantedAt(goods) <= seller.Now))
        {
            ref var savings = ref goods.TradeType == TradeMoney.Gems ? ref customers.Gems : ref customers.SoulStones;
            var number = (int)Math.Min(Exchange.NumberOf(goods.ItemData), (long)savings / goods.Price);
            if (number == 0)
                continue;
            savings -= goods.Price * number;
            Vaults.Earn(seller, goods, Exchange.TakeOut(seller, goods, number), seller.Now);
            hasSold = true;
        }
        var left = wanted.Where(goods => seller.Get<ExGoodsValue>(goods.Id).Id > 0).ToList();
        customers.NextAt = left.Count == 0 ? 0 : Math.Max(seller.Now + (long)betweenLooks.TotalMilliseconds, left.Min(goods => WantedAt(goods)));
        if (hasSold)
            Exchange.TellAll(seller);
    }

    /// <summary>For something dear they save longer.</summary>
    static void Save(Session seller, Customers customers, List<ExGoodsValue> wanted)
    {
        var hours = customers.SavedAt == 0 ? FirstSavings : Math.Max(0, seller.Now - customers.SavedAt) / TimeSpan.FromHours(1).TotalMilliseconds;
        customers.SavedAt = seller.Now;
        var state = seller.Role.StateData;
        var place = People.HuntingGround(seller);
        var income = IncomeEstimate.Of(place, state.Level, state.AttackPower).Kills * place.spawnDetail.SoulStonesOfTurn * ShareOfIncome;
        Add(ref customers.SoulStones, income, TradeMoney.SoulStones);
        Add(ref customers.Gems, Math.Max(LeastGemsADay / 24.0, income * ShareOfGems / TradeRules.StonesAGem), TradeMoney.Gems);

        void Add(ref double savings, double anHour, int money)
        {
            var dearest = wanted.Where(goods => goods.TradeType == money).Select(static goods => goods.Price).DefaultIfEmpty().Max();
            savings = Math.Min(savings + anHour * hours, Math.Max(savings, Math.Max(anHour * MostSavings, dearest)));
        }
    }

    /// <summary>When somebody comes who would take it at that price.</summary>
    static long WantedAt(ExGoodsValue goods)
    {
        if (goods.PriceIndex > MostPaid)
            return long.MaxValue;
        var minutes = (2 + 4 * new Random((int)goods.Id).NextDouble()) * Math.Pow(Patience, goods.PriceIndex);
        return goods.PublicOverTime + (long)TimeSpan.FromMinutes(minutes).TotalMilliseconds;
    }

    sealed class Fair
    {
        public long TendedAt;
    }

    /// <summary>Who may buy from a player: when the next one comes, and what they have left for him.</summary>
    sealed class Customers
    {
        public long NextAt;
        public long SavedAt;
        public double SoulStones;
        public double Gems;
    }
}
