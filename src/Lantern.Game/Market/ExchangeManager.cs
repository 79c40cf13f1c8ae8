using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Holds what the server has sent about the market. Views request the data when they open, and most also when the server reports a change.</summary>
public sealed class ExchangeManager : Singleton<ExchangeManager>, IStartsWithGame
{
    /// <summary>Pages of three lists: the search results, the player's own offers, and the offers on public display, which nobody can buy yet.</summary>
    public readonly MarketPage searched = new(), own = new(), onDisplay = new();
    public readonly WatchedList<Goods> ended = RoleInGame.List<Goods>();

    /// <summary>Number of ended offers from which the player still has to collect the money or the unsold item.</summary>
    public readonly Watched<int> endedCount = RoleInGame.Value(0);
    public readonly Watched<ExVaultData?> vault = RoleInGame.Value<ExVaultData?>(null);

    /// <summary>Number of occupied sales slots, and of all sales slots.</summary>
    public readonly Watched<(int Used, int All)> saleSlots = RoleInGame.Value((0, 0));

    /// <summary>Whether there are lots that the player hasn't seen, by <see cref="ItemType"/> and overall.</summary>
    public readonly Watched<bool>[] newLots = [.. Enum.GetValues<ItemType>().Select(static _ => RoleInGame.Value(false))];
    public readonly Watched<bool> hasNewLots = RoleInGame.Value(false);

    /// <summary>Number of times that the server has reported a change of the lots.</summary>
    public readonly Watched<int> lotChangeCount = new(0);

    /// <summary>Takes an offer of the player off the market.</summary>
    public static void Withdraw(long id)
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
        messages.On(Messages.ExchangeSearch, searched.OnPage);
        messages.On(Messages.OwnGoods, own.OnPage);
        messages.On(Messages.PublicGoods, onDisplay.OnPage);
        messages.On(Messages.OldGoods, list =>
        {
            ended.Reset(Goods.Of(list.ExGoodsValues));
            endedCount.Value = ended.Count;
        });
        messages.On(Messages.ExchangeVault, data => vault.Value = data);
        messages.On(Messages.TradeSlots, data =>
        {
            if (data.Values is [var used, var all])
                saleSlots.Value = (used, all);
        });
        messages.On(Messages.NewAuctions, OnNewLotCounts);
        messages.On(Messages.AuctionsChanged, () => lotChangeCount.Value++);
    }

    void OnNewLotCounts(Int32Array2Data counts)
    {
        hasNewLots.Value = counts.Values.Sum() > 0;
        if (counts.Values.Count == newLots.Length)
            foreach (var (type, count) in counts.Values.Index())
                newLots[type].Value = count > 0;
    }

    /// <summary>The current page of a list of offers. Page numbers start at 0.</summary>
    public sealed class MarketPage
    {
        public readonly WatchedList<Goods> goods = RoleInGame.List<Goods>();
        public readonly Watched<int> page = new(0);

        /// <summary>Whether the page is empty, but isn't the first one. Earlier pages may still have offers.</summary>
        public bool IsPastEnd => goods is { IsKnown: true, Count: 0 } && page.Value > 0;

        /// <summary>Whether an offer matches the current search. Pages with other offers are ignored: they answer an earlier search.</summary>
        public Func<ExGoodsValue, bool> MatchesSearch { get; set; } = static _ => true;

        /// <summary>Returns to the first page and clears the list, for a view that has just opened.</summary>
        public void Restart()
        {
            page.Value = 0;
            goods.Forget();
        }

        internal void OnPage(ExGoodsListData data)
        {
            if (!data.ExGoodsValues.All(listing => listing.ItemData is null || MatchesSearch(listing)))
                return;
            page.Value = data.PageIndex;
            goods.Reset(Goods.Of(data.ExGoodsValues));
        }
    }
}
