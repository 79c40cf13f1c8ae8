/*
 * Shows the market offers for one item in one currency, and asks the server again when either
 * changes. Show picks the currency and opens the dialog, RequestRefreshData forgets the old offers
 * and sends the request, and OnOffers stores a matching answer in the watched list. That list is
 * bound to Refresh, which shows other ways to get the item once an answer turns out empty.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Lists the offers of one item in the market. If there are none, shows where else to get the item.</summary>
public sealed class FastBuyItemDialog : BaseDialog<FastBuyItemDialog>
{
    readonly WatchedList<Goods> offers = RoleInGame.List<Goods>();
    ItemTemplate itemTemplate = new();
    int chosenCurrency;
    ItemHead head = null!;
    StackLayout currencyTabs = null!;
    Toggle[] currencies = null!;
    Label txSources = null!;
    ActionButtons otherSources = null!;

    public void Show(ItemTemplate itemTemplate)
    {
        this.itemTemplate = itemTemplate;
        // If one currency is banned for the item, the tab of the other is switched on. If neither
        // is banned, chosenCurrency stays as it was.
        if (itemTemplate.soulStoneTradeBand)
            currencies[TradeMoney.Gems].IsOn = true;
        else if (itemTemplate.gemTradeBand)
            currencies[TradeMoney.SoulStones].IsOn = true;
        currencyTabs.Node.Active = !itemTemplate.soulStoneTradeBand && !itemTemplate.gemTradeBand;
        Show();
    }

    protected override void SetUp()
    {
        ServerMsgManager.GetInstance().On(Messages.FastBuy, OnOffers);
        offers.Bind(this, _ => Refresh());
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).Bind(this, _ => Refresh());
        StorageBoxManager.GetInstance().storage.Bind(this, _ => Refresh());
    }

    protected override void OnShow() => RequestRefreshData();

    protected override void Refresh()
    {
        head.Show(itemTemplate, traits: $"{Word("已有")}{Colon}{RoleInventoryManager.GetInstance().GetTargetItemNum(itemTemplate, true):N0}");
        // Until an answer arrives the list isn't known and counts as possibly filled, so the other
        // sources don't appear too early.
        var mayHaveOffers = !offers.IsKnown || offers.Count > 0;
        txSources.Text = mayHaveOffers ? "" : ItemSources.WhereToFind(itemTemplate);
        txSources.Node.Active = txSources.Text != "";
        // The lambda captures the unchanged action, so Run closes this dialog and then calls the
        // first Do instead of itself.
        otherSources.Show(mayHaveOffers ? []
            : ItemSources.ActionsToGet(itemTemplate, withMarket: false).Select(action => action with { Do = () => Run(action) }));
    }

    void Run(ButtonInfo action)
    {
        Hide();
        action.Do();
    }

    /// <summary>Shows the offers, unless they answer an earlier request for another item or currency.</summary>
    void OnOffers(ExGoodsListData list)
    {
        // All is true for an empty list, so an answer without offers is accepted. Offers without
        // an item pass here and are dropped by Goods.Of.
        if (list.ExGoodsValues.All(offer => offer.ItemData is not { } item
            || (item.ItemIndex, item.ItemType, offer.TradeType) == (itemTemplate.index.Value, (int)itemTemplate.itemType, chosenCurrency)))
            offers.Reset(Goods.Of(list.ExGoodsValues));
    }

    void RequestRefreshData()
    {
        offers.Forget();
        Request(Messages.FastBuy, new Int32Array2Data { Values = { itemTemplate.index.Value, (int)itemTemplate.itemType, chosenCurrency, 0, 0 } });
    }

    void Choose(int currency)
    {
        // Build switches on the tab of the current currency, and this check keeps that from
        // sending a request.
        if (chosenCurrency == currency)
            return;
        chosenCurrency = currency;
        RequestRefreshData();
    }

    protected override Node Build()
    {
        // Tabs must stand at the index that equals their TradeMoney value, because the array is
        // indexed by currency.
        currencies = [Tab("魂石", isOn => { if (isOn) Choose(TradeMoney.SoulStones); }).GrowX(), Tab("宝石", isOn => { if (isOn) Choose(TradeMoney.Gems); }).GrowX()];
        currencyTabs = Tabs(currencies);
        currencies[chosenCurrency].IsOn = true;
        return Window("快速购买",
            head = Node.Create<ItemHead>(),
            currencyTabs,
            Scroll(Rows<Goods, GoodsRow>(GoodsRow.Height, "现在没有人卖,晚点再来看看。").Shows(offers)),
            txSources = Text().Centered(),
            otherSources = Node.Create<ActionButtons>());
    }
}
