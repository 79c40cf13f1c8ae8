using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>What is known of the market. Whoever shows some of it asks for it, and again when the server says that it has changed.</summary>
public sealed class ExchangeManager : Singleton<ExchangeManager>, IStartsWithGame
{
    /// <summary>What the player is looking through, and the lists with a window of their own.</summary>
    public readonly MarketPage found = new(), own = new(), shown = new();
    public readonly WatchedList<Goods> ended = RoleInGame.List<Goods>();

    /// <summary>How much of that waits for the player.</summary>
    public readonly Watched<int> endedCount = RoleInGame.Value(0);
    public readonly Watched<ExVaultData?> vault = RoleInGame.Value<ExVaultData?>(null);

    /// <summary>Taken and all.</summary>
    public readonly Watched<(int Used, int All)> places = RoleInGame.Value((0, 0));

    /// <summary>Whether there are lots that the player hasn't seen, of each kind of thing and at all.</summary>
    public readonly Watched<bool>[] newLots = [.. Enum.GetValues<ItemType>().Select(static _ => RoleInGame.Value(false))];
    public readonly Watched<bool> hasNewLots = RoleInGame.Value(false);

    /// <summary>Counts how often the server has said that lots have changed.</summary>
    public readonly Watched<int> lotChanges = new(0);

    public static void TakeOff(long id)
    {
        View<FastBuyItemDialog>().Hide();
        Request(Messages.GoodsWithdrawal, id);
    }

    public static void Buy(Goods goods, int number)
    {
        View<FastBuyItemDialog>().Hide();
        Request(Messages.GoodsBuying, new Int64Array2Data { Values = { goods.Id, number } });
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.ExchangeSearch, found.Hear);
        messages.On(Messages.OwnGoods, own.Hear);
        messages.On(Messages.PublicGoods, shown.Hear);
        messages.On(Messages.OldGoods, list =>
        {
            ended.Reset(Goods.Of(list.ExGoodsValues));
            endedCount.Value = ended.Count;
        });
        messages.On(Messages.ExchangeVault, data => vault.Value = data);
        messages.On(Messages.TradeSlots, data =>
        {
            if (data.Values is [var used, var all])
                places.Value = (used, all);
        });
        messages.On(Messages.NewAuctions, HearOfLots);
        messages.On(Messages.AuctionsChanged, () => lotChanges.Value++);
    }

    void HearOfLots(Int32Array2Data counts)
    {
        hasNewLots.Value = counts.Values.Sum() > 0;
        if (counts.Values.Count == newLots.Length)
            foreach (var (kind, count) in counts.Values.Index())
                newLots[kind].Value = count > 0;
    }

    /// <summary>The one page that is known of a list. The server counts from 0, and says which page it is.</summary>
    public sealed class MarketPage
    {
        public readonly WatchedList<Goods> goods = RoleInGame.List<Goods>();
        public readonly Watched<int> page = new(0);

        /// <summary>There is nothing there, which doesn't mean that nothing is on sale.</summary>
        public bool IsBehindLast => goods is { IsKnown: true, Count: 0 } && page.Value > 0;

        /// <summary>What the player looks for now: an answer to what he looked for before may still be on its way.</summary>
        public Func<ExGoodsValue, bool> IsWanted { get; set; } = static _ => true;

        /// <summary>For a view that opens anew: neither the page of last time nor what was on it.</summary>
        public void Restart()
        {
            page.Value = 0;
            goods.Forget();
        }

        internal void Hear(ExGoodsListData data)
        {
            if (!data.ExGoodsValues.All(listing => listing.ItemData is null || IsWanted(listing)))
                return;
            page.Value = data.PageIndex;
            goods.Reset(Goods.Of(data.ExGoodsValues));
        }
    }
}
