namespace Lantern.LocalServer.Features;

/// <summary>Keeps the proceeds of sales until the player collects them, all at once or sale by sale.</summary>
static class Vaults
{
    const int MaxRecords = 50;

    public static void Add(Routes routes)
    {
        routes.On(Messages.ExchangeVault, StateOf);
        routes.On(Messages.VaultWithdrawal, (session, money) =>
        {
            if (money.Value is not (TradeMoney.SoulStones or TradeMoney.Gems))
                throw new Refusal(400);
            Collect(session, sale => sale.TradeType == money.Value);
            session.Send(Messages.ExchangeVault, StateOf(session));
            session.Send(Messages.ExchangeChanged);
        });
        routes.On(Messages.OldGoods, EndedOffers);
        routes.On(Messages.GoodsRemoval, (session, request) => CollectOne(session, request, TradeMoney.SoulStones));
        routes.On(Messages.GemGoodsRemoval, (session, request) => CollectOne(session, request, TradeMoney.Gems));
    }

    /// <summary>Credits a sale to its seller. Does nothing for computer players.</summary>
    public static void Credit(Session session, ExGoodsValue goods, ItemData sold, long soldAt)
    {
        var seller = session.For(goods.RoleId);
        if (ComputerPlayers.IsOne(seller))
            return;
        var number = Exchange.NumberOf(sold);
        var sales = seller.Get<Sales>().All;
        var sale = sales.Find(sale => sale.Id == goods.Id && !sale.IsCollected);
        if (sale is null)
        {
            sales.Insert(0, sale = new Sale { Id = goods.Id, Thing = sold.ToByteArray(), Price = goods.Price, TradeType = goods.TradeType });
            while (sales.Count > MaxRecords && sales.FindLastIndex(static old => old.IsCollected) is >= 0 and var oldest)
                sales.RemoveAt(oldest);
        }
        sale.Number += number;
        sale.Proceeds += TradeRules.Proceeds(goods.Price * number);
        sale.At = soldAt;
        seller.Say($"{NameFor(seller, sold)} x{number} 已售出");
        seller.Send(Messages.ExchangeVault, StateOf(seller));
    }

    /// <summary>Collects everything for a role that is being deleted, so that its gems go to the account.</summary>
    public static void Close(Session role) => Collect(role, static _ => true);

    static string NameFor(Session seller, ItemData item) => Exchange.TemplateOf(seller, item).GetName(seller.Language);

    /// <summary>Returns the uncollected proceeds in each currency, and the recorded sales.</summary>
    static ExVaultData StateOf(Session session)
    {
        var sales = session.Get<Sales>().All;
        return new ExVaultData
        {
            SsValue = Uncollected(TradeMoney.SoulStones),
            GemValue = Uncollected(TradeMoney.Gems),
            ExProductSaleRecordValues =
            {
                sales.Select(static sale => new ExProductSaleRecordValue
                {
                    ItemData = sale.ItemOf(), SaleNumber = sale.Number, Price = sale.Price, TradeType = sale.TradeType, TradeTimeTick = sale.At / 1000,
                }),
            },
        };

        long Uncollected(int tradeType) => sales.Where(sale => !sale.IsCollected && sale.TradeType == tradeType).Sum(static sale => sale.Proceeds);
    }

    /// <summary>Returns the sales whose proceeds aren't collected yet, and the expired offers.</summary>
    static ExGoodsListData EndedOffers(Session session) => new()
    {
        ExGoodsValues =
        {
            session.Get<Sales>().All.Where(static sale => !sale.IsCollected).Select(sale => new ExGoodsValue
                { Id = sale.Id, ItemData = sale.ItemOf(), TradeType = sale.TradeType, Price = sale.Price, RoleId = session.RoleId, ExpireLeftTime = -1 }),
            Stalls.Own(session).Where(goods => Exchange.HasExpired(session, goods)).Select(goods => new ExGoodsValue
                {
                    Id = goods.Id, ItemData = goods.ItemData, TradeType = goods.TradeType, Price = TradeRules.Unsold, RoleId = session.RoleId,
                    ExpireLeftTime = -1,
                }),
        },
    };

    /// <summary>Collects the proceeds of one sale. A repeated request gives nothing more.</summary>
    static void CollectOne(Session session, IntArrayData request, int tradeType)
    {
        Collect(session, sale => sale.TradeType == tradeType && sale.Id == request.Int64Values.ElementAtOrDefault(0));
        session.Send(Messages.ExchangeChanged);
    }

    static void Collect(Session session, Predicate<Sale> condition)
    {
        foreach (var sale in session.Get<Sales>().All.Where(sale => !sale.IsCollected && condition(sale)))
        {
            sale.IsCollected = true;
            session.Give(Exchange.MoneyOf(sale.TradeType), sale.Proceeds);
        }
    }

    sealed class Sales
    {
        /// <summary>The recorded sales, newest first.</summary>
        public List<Sale> All = [];
    }

    /// <summary>Purchases from one offer. Later purchases are added until the seller collects the proceeds.</summary>
    sealed class Sale
    {
        public long Id;
        /// <summary>The sold item as a serialized <see cref="ItemData"/>.</summary>
        public byte[] Thing = [];
        public int Number;
        /// <summary>Price of one item.</summary>
        public long Price;
        public int TradeType;
        public long Proceeds;
        /// <summary>Time of the last purchase, in Unix milliseconds.</summary>
        public long At;
        public bool IsCollected;

        public ItemData ItemOf()
        {
            var item = ItemData.Parser.ParseFrom(Thing);
            if (item.ItemType != (int)ItemType.Equipment)
                item.ItemParam = Number;
            return item;
        }
    }
}
