namespace Lantern.LocalServer.Features;

/// <summary>
/// Gacha draws for gems. A draw first decides the tier, then the prize by weight. After a number of draws without a prize of a high tier, one is
/// certain. Prizes stay in a storage until the player takes or exchanges them. Each draw also earns a crystal for the gacha's shop.
/// </summary>
static class Gachas
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.Gacha, (session, index) => State(session, Find(session, index.Value)));
        routes.On(Messages.GachaDraw, (session, index) => Draw(session, Find(session, index.Value), 1));
        routes.On(Messages.GachaTenDraws, (session, index) => Draw(session, Find(session, index.Value), 10));
        routes.On(Messages.GachaStorage, (session, index) => Storage(session, Find(session, index.Value)));
        routes.On(Messages.GachaTake, (session, wish) => Take(session, wish, isGivenUp: false));
        routes.On(Messages.GachaDrop, (session, wish) => Take(session, wish, isGivenUp: true));
        routes.On(Messages.GachaShop, (session, index) => Shop(session, Find(session, index.Value)));
        routes.On(Messages.GachaExchange, Exchange);
    }

    /// <summary>Makes a random draw. The last two parameters count the draws since the last prize of tier S and of tier A or better.</summary>
    internal static EditorGachaRewardItem Roll(RandomSource random, GachaTemplate gacha, ref int sinceS, ref int sinceA)
    {
        var chance = random.Value;
        var isS = chance < gacha.chanceS || sinceS + 1 >= gacha.protectCountS.Value;
        var isA = chance < gacha.chanceS + gacha.chanceA || sinceA + 1 >= gacha.protectCountAS.Value;
        (sinceS, sinceA) = (isS ? 0 : sinceS + 1, isS || isA ? 0 : sinceA + 1);
        var tier = isS ? gacha.gachaRewardItemsS : isA ? gacha.gachaRewardItemsA : gacha.gachaRewardItemsB;
        var left = random.Range(0, tier.Sum(static prize => prize.weight.Value));
        return tier.First(prize => (left -= prize.weight.Value) < 0);
    }

    static GachaTemplate Find(Session session, int index) => session.Data.gachaTemplates[index] ?? throw new Refusal(404);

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
        GachaRewardItemValues = { DrawsOf(session, gacha).Stored.Select(prize => Shown(prize.Item(session), prize.Number, prize.IsBound, prize.Id)) },
    };

    static Int32Array2Data Shop(Session session, GachaTemplate gacha) => new() { Values = { gacha.index.Value, DrawsOf(session, gacha).Crystals } };

    static GachaRewardItemValue Shown(ItemTemplate item, int number, bool isBound, long id = 0) =>
        new() { RewardId = id, ItemIndex = item.index.Value, ItemType = (int)item.itemType, ItemNumber = number, IsBound = isBound };

    static GachaRewardList Draw(Session session, GachaTemplate gacha, int count)
    {
        session.Pay(Money.Gems, (long)gacha.drawUnitPrice.Value * count);
        var draws = DrawsOf(session, gacha);
        var result = new GachaRewardList { GachaIndex = gacha.index.Value };
        for (var i = 0; i < count; i++)
        {
            var prize = Roll(session.Random, gacha, ref draws.SinceS, ref draws.SinceA);
            Keep(session, draws, prize);
            result.GachaRewardItemValues.Add(Shown(prize.itemTemplate, prize.number.Value, prize.isBound));
            if (prize.notice)
                Notices.TellAll(session, Messages.GachaNotice, new GachaNotice
                {
                    GachaIndex = gacha.index.Value, RoleName = session.Role.StateData.Name,
                    ItemIndex = prize.itemTemplate.index.Value, ItemType = (int)prize.itemTemplate.itemType, ItemNumber = prize.number.Value,
                });
        }
        draws.Crystals += count;
        session.Send(Messages.Gacha, State(session, gacha));
        return result;
    }

    /// <summary>Stores a prize, together with equal ones.</summary>
    static void Keep(Session session, Draws draws, EditorGachaRewardItem prize)
    {
        var (index, type) = (prize.itemTemplate.index.Value, (int)prize.itemTemplate.itemType);
        if (draws.Stored.Find(known => (known.Index, known.Type, known.IsBound) == (index, type, prize.isBound)) is { } stored)
            stored.Number += prize.number.Value;
        else
            draws.Stored.Add(new Prize { Id = session.NewId(), Index = index, Type = type, Number = prize.number.Value, IsBound = prize.isBound });
    }

    /// <summary>Moves a prize into the bag, or exchanges it for what the gacha returns for it. A repeated request does nothing.</summary>
    static void Take(Session session, Int64Array2Data wish, bool isGivenUp)
    {
        if (wish.Values is not [var index, var id, var units])
            throw new Refusal(400);
        var gacha = Find(session, (int)Math.Clamp(index, 0, int.MaxValue));
        var draws = DrawsOf(session, gacha);
        if (draws.Stored.Find(known => known.Id == id) is { } prize)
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
        var worth = gacha.gachaGiveUpItems.Find(known => known.giveUpItemTemplate == item) ?? throw new Refusal(400);
        session.Give(worth.returnItemTemplate, checked(number * worth.returnItemNumber.Value), worth.returnItemIsBound);
    }

    static void Exchange(Session session, Int32Array2Data wish)
    {
        if (wish.Values is not [var index, var item, var type, var each, var units] || units < 1)
            throw new Refusal(400);
        var gacha = Find(session, index);
        var offer = gacha.gachaExchangeItems.Find(known =>
            (known.targetItemTemplate.index.Value, (int)known.targetItemTemplate.itemType, known.targetItemNumber.Value) == (item, type, each))
            ?? throw new Refusal(404);
        var draws = DrawsOf(session, gacha);
        var price = (long)offer.moneyValue.Value * units;
        if (price < 1 || price > draws.Crystals)
            throw new Refusal("材料不足");
        draws.Crystals -= (int)price;
        session.Give(offer.targetItemTemplate, checked(units * each), offer.isBound);
        session.Send(Messages.GachaShop, Shop(session, gacha));
    }

    sealed class Drawn
    {
        public Dictionary<int, Draws> Gachas = [];
    }

    sealed class Draws
    {
        public int SinceS;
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
