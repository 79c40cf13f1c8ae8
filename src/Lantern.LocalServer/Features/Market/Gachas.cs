namespace Lantern.LocalServer.Features;

/// <summary>
/// Gachas: lotteries whose draws cost gems. A draw first decides the tier, then the prize by weight. After a number of draws without a prize of a
/// high tier, one is certain. Prizes stay in a storage until the player takes them or gives them up for other items. Each draw also earns a crystal
/// for the gacha's shop.
/// </summary>
static class Gachas
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.Gacha, (session, index) => State(session, GetGacha(session, index.Value)));
        routes.On(Messages.GachaDraw, (session, index) => Draw(session, GetGacha(session, index.Value), 1));
        routes.On(Messages.GachaTenDraws, (session, index) => Draw(session, GetGacha(session, index.Value), 10));
        routes.On(Messages.GachaStorage, (session, index) => Storage(session, GetGacha(session, index.Value)));
        routes.On(Messages.GachaTake, (session, request) => TakePrize(session, request, isGivenUp: false));
        routes.On(Messages.GachaDrop, (session, request) => TakePrize(session, request, isGivenUp: true));
        routes.On(Messages.GachaShop, (session, index) => ShopState(session, GetGacha(session, index.Value)));
        routes.On(Messages.GachaExchange, Exchange);
    }

    /// <summary>Makes a random draw. The last two parameters count the draws since the last prize of tier S and of tier A or better.</summary>
    internal static EditorGachaRewardItem Roll(RandomSource random, GachaTemplate gacha, ref int sinceS, ref int sinceA)
    {
        var roll = random.Value;
        var isS = roll < gacha.chanceS || sinceS + 1 >= gacha.protectCountS.Value;
        var isA = roll < gacha.chanceS + gacha.chanceA || sinceA + 1 >= gacha.protectCountAS.Value;
        (sinceS, sinceA) = (isS ? 0 : sinceS + 1, isS || isA ? 0 : sinceA + 1);
        var prizes = isS ? gacha.gachaRewardItemsS : isA ? gacha.gachaRewardItemsA : gacha.gachaRewardItemsB;
        var left = random.Range(0, prizes.Sum(static prize => prize.weight.Value));
        return prizes.First(prize => (left -= prize.weight.Value) < 0);
    }

    static GachaTemplate GetGacha(Session session, int index) => session.Data.gachaTemplates[index] ?? throw new Refusal(404);

    static Draws DrawsOf(Session session, GachaTemplate gacha)
    {
        var all = session.Get<Drawn>().Gachas;
        return all.TryGetValue(gacha.index.Value, out var draws) ? draws : all[gacha.index.Value] = new Draws();
    }

    static Int32Array2Data State(Session session, GachaTemplate gacha)
    {
        var draws = DrawsOf(session, gacha);
        return new Int32Array2Data { Values = { gacha.index.Value, draws.SinceS, draws.Stored.Count } };
    }

    static GachaRewardList Storage(Session session, GachaTemplate gacha) => new()
    {
        GachaIndex = gacha.index.Value,
        GachaRewardItemValues = { DrawsOf(session, gacha).Stored.Select(prize => CreateReward(prize.Item(session), prize.Number, prize.IsBound, prize.Id)) },
    };

    static Int32Array2Data ShopState(Session session, GachaTemplate gacha) => new() { Values = { gacha.index.Value, DrawsOf(session, gacha).Crystals } };

    static GachaRewardItemValue CreateReward(ItemTemplate item, int number, bool isBound, long id = 0) =>
        new() { RewardId = id, ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNumber = number, IsBound = isBound };

    static GachaRewardList Draw(Session session, GachaTemplate gacha, int count)
    {
        session.Pay(Money.Gems, (long)gacha.drawUnitPrice.Value * count);
        var draws = DrawsOf(session, gacha);
        var result = new GachaRewardList { GachaIndex = gacha.index.Value };
        for (var i = 0; i < count; i++)
        {
            var prize = Roll(session.Random, gacha, ref draws.SinceS, ref draws.SinceA);
            StorePrize(session, draws, prize);
            result.GachaRewardItemValues.Add(CreateReward(prize.itemTemplate, prize.number.Value, prize.isBound));
            if (prize.notice)
                Notices.SendToAll(session, Messages.GachaNotice, new GachaNotice
                {
                    GachaIndex = gacha.index.Value, RoleName = session.Role.StateData.Name,
                    ItemIndex = prize.itemTemplate.index.Value, ItemType = (int)prize.itemTemplate.itemType, ItemNumber = prize.number.Value,
                });
        }
        draws.Crystals += count;
        session.Send(Messages.Gacha, State(session, gacha));
        return result;
    }

    /// <summary>Adds a prize to the storage, where equal prizes share an entry.</summary>
    static void StorePrize(Session session, Draws draws, EditorGachaRewardItem prize)
    {
        var (index, type) = (prize.itemTemplate.index.Value, (int)prize.itemTemplate.itemType);
        if (draws.Stored.Find(entry => (entry.Index, entry.Type, entry.IsBound) == (index, type, prize.isBound)) is { } stored)
            stored.Number += prize.number.Value;
        else
            draws.Stored.Add(new Prize { Id = session.NewId(), Index = index, Type = type, Number = prize.number.Value, IsBound = prize.isBound });
    }

    /// <summary>Moves equal prizes into the bag, or exchanges them for other items if the player gives them up. Broken glass can only be given up.</summary>
    static void TakePrize(Session session, Int64Array2Data request, bool isGivenUp)
    {
        if (request.Values is not [var index, var id, var units])
            throw new Refusal(400);
        var gacha = GetGacha(session, (int)Math.Clamp(index, 0, int.MaxValue));
        var draws = DrawsOf(session, gacha);
        if (draws.Stored.Find(entry => entry.Id == id) is { } prize)
        {
            if (units < 1 || units > prize.Number)
                throw new Refusal("材料不足");
            var (item, number) = (prize.Item(session), (int)units);
            if (isGivenUp)
                GiveUp(session, gacha, item, number);
            else if (prize is { Index: GachaTemplate.BrokenGlass, Type: (int)ItemType.Item })
                throw new Refusal(400);
            else
                session.Give(item, number, prize.IsBound);
            prize.Number -= number;
            if (prize.Number == 0)
                draws.Stored.Remove(prize);
        }
        session.Send(Messages.GachaStorage, Storage(session, gacha));
        session.Send(Messages.Gacha, State(session, gacha));
    }

    static void GiveUp(Session session, GachaTemplate gacha, ItemTemplate item, int number)
    {
        var refund = gacha.gachaGiveUpItems.Find(entry => entry.giveUpItemTemplate == item) ?? throw new Refusal(400);
        session.Give(refund.returnItemTemplate, checked(number * refund.returnItemNumber.Value), refund.returnItemIsBound);
    }

    static void Exchange(Session session, Int32Array2Data request)
    {
        if (request.Values is not [var index, var item, var type, var unitSize, var units] || units < 1)
            throw new Refusal(400);
        var gacha = GetGacha(session, index);
        var offer = gacha.gachaExchangeItems.Find(entry =>
            (entry.targetItemTemplate.index.Value, (int)entry.targetItemTemplate.itemType, entry.targetItemNumber.Value) == (item, type, unitSize))
            ?? throw new Refusal(404);
        var draws = DrawsOf(session, gacha);
        var price = (long)offer.moneyValue.Value * units;
        if (price < 1 || price > draws.Crystals)
            throw new Refusal("材料不足");
        draws.Crystals -= (int)price;
        session.Give(offer.targetItemTemplate, checked(units * unitSize), offer.isBound);
        session.Send(Messages.GachaShop, ShopState(session, gacha));
    }

    sealed class Drawn
    {
        public Dictionary<int, Draws> Gachas = [];
    }

    sealed class Draws
    {
        /// <summary>Number of draws since the last prize of tier S.</summary>
        public int SinceS;
        /// <summary>Number of draws since the last prize of tier A or S.</summary>
        public int SinceA;
        public int Crystals;
        public List<Prize> Stored = [];
    }

    sealed class Prize
    {
        public long Id;
        public int Index;
        public int Type;
        public int Number;
        public bool IsBound;

        public ItemTemplate Item(Session session) => session.Data.FindItem(Index, Type)!;
    }
}
