using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>The auction house, where players bid gems on items.</summary>
public sealed class AuctionPanel : BasePanel
{
    /// <summary>The last order is only offered for equipment, because other items have no level.</summary>
    static readonly (string Icon, string Name)[] sortOrders = [("hourglass", "即将结束"), ("gems", "价格最低"), ("upgrade", "适合你的等级")];

    /// <summary>The lots of the page that the server has sent most recently.</summary>
    public readonly WatchedList<AuctionLot> lots = RoleInGame.List<AuctionLot>();

    int pageItemType, pageIndex, sortType, ownBidsOnly, guildItemOnly;
    UiSortButton btSort = null!;
    RowList<AuctionLot, UiExAuctionGoodsItem> lotRows = null!;
    PageField txPageIndex = null!;

    protected override void SetUp()
    {
        ServerMsgManager.GetInstance().On(Messages.Auctions, OnDataRefresh);
        txPageIndex.Show(0, 0);
        // If a later page is empty, hide the list: its text would say that there are no lots at all.
        lots.Bind(this, lots => lotRows.Node.Active = lots.Count > 0 || pageIndex == 0 || !this.lots.IsKnown);
        ExchangeManager.GetInstance().lotChangeCount.AddListener(_ => { if (Node.Active) RequestRefreshData(); });
    }

    protected override void OnShow() => Search();

    void Search()
    {
        lots.Forget();
        RequestRefreshData();
        Request(Messages.NewAuctions);
    }

    void RequestRefreshData() => Request(Messages.Auctions, new Int32Array2Data { Values = { pageItemType, pageIndex, ownBidsOnly, sortType, guildItemOnly } });

    /// <summary>
    /// Shows a page of lots, unless the player has chosen another item type since the request. The type of the lots is looked up in the game data, because some
    /// servers only distinguish equipment from other items.
    /// </summary>
    void OnDataRefresh(ExAuctionGoodsData data)
    {
        if (data.ExAuctionShelfDatas is [var lot, ..] && DataTemplate.Shipped.FindItem(lot.ItemIndex, lot.ItemType) is { } item
            && (int)item.itemType != pageItemType)
            return;
        pageIndex = data.PageIndex;
        txPageIndex.Show(pageIndex, data.ExAuctionShelfDatas.Count);
        lots.Reset(data.ExAuctionShelfDatas.Select(static lot => new AuctionLot(lot)));
    }

    void ChooseType(int type)
    {
        if (pageItemType == type)
            return;
        (pageItemType, pageIndex, sortType) = (type, 0, 0);
        btSort.SetPageItemType(type);
        Search();
    }

    void Sort(int order)
    {
        sortType = order;
        Search();
    }

    void GoTo(int page)
    {
        pageIndex = page;
        Search();
    }

    void Filter(ref int filter, bool isOn)
    {
        filter = isOn ? 1 : 0;
        Search();
    }

    protected override Node Build()
    {
        var newLots = ExchangeManager.GetInstance().newLots;
        Toggle[] toggles =
            [.. ((string[])["装备", "材料", "补给", "特殊"]).Select((name, type) => Tab(name, isOn => { if (isOn) ChooseType(type); }).GrowX().Marked(newLots[type]))];
        btSort = Node.Create<UiSortButton>();
        btSort.sortItems.AddRange(toggles.Select(static (_, type) => type == (int)ItemType.Equipment ? sortOrders : sortOrders[..^1]).Select(static orders =>
            new SortItem
            {
                sprites = [.. orders.Select(static order => Icons.Get(order.Icon))],
                titleStrings = [.. orders.Select(static order => order.Name)],
            }));
        btSort.SetPageItemType(0);
        btSort.AddOnActionListener((_, order) => Sort(order));
        var view = Page("拍卖",
            Column(
                Amount(TextIcons.Gem, Text().Shows(RoleInventoryManager.GetInstance().roleInventoryData, static data => $"{data.Gem:N0}"), Theme.Gem),
                Tabs(toggles).Spacing(Theme.SmallGap)),
            Row(
                btSort.Width(360), Spacer(),
                Toggle(Text("我的出价").OneLine(), isOn => Filter(ref ownBidsOnly, isOn)).Width(270),
                Toggle(Text("公会").OneLine(), isOn => Filter(ref guildItemOnly, isOn)).Width(190)),
            Scroll(lotRows = Rows<AuctionLot, UiExAuctionGoodsItem>(132, "这里没有符合的拍卖,换个种类或条件看看。").Shows(lots)),
            txPageIndex = PageField(GoTo));
        toggles[0].IsOn = true;
        // Return to the market, from which the auction house was opened.
        view.CloseButton.AddListener(Open<ExchangeDialog>);
        return view;
    }
}

/// <summary>A lot of the auction house, as the server has sent it.</summary>
public sealed record AuctionLot(ExAuctionShelfData Data)
{
    public Deadline Ends { get; } = Deadline.In(Data.LeftTimeSecond);

    /// <summary>The item of the lot, with its name and colour.</summary>
    public Goods Goods { get; } = new(Data.Id, new EncryptionItemData
    {
        ItemIndex = Data.ItemIndex, ItemType = Data.ItemType, ItemParam = Data.ItemType == (int)ItemType.Equipment ? -1 : Data.ItemNum
    }, TradeMoney.Gems, Data.BiddingPrice);

    /// <summary>The name of the item, and how many the lot contains. Unlike other offers, a lot can contain several pieces of equipment.</summary>
    public string Name => Goods.Item is EquipmentTemplate piece ? $"{piece.GetName()} x{Data.ItemNum}" : Goods.Name;

    public bool IsPlayerLeading => Data.BiddingRoleId > 0 && Data.BiddingRoleId == RoleManager.GetInstance().GetCurrentLocalRoleState()?.id.Value;
}

/// <summary>Row of one lot, in gold while the player is the highest bidder.</summary>
public sealed class UiExAuctionGoodsItem : ListRow<AuctionLot>
{
    /// <summary>The countdown is red when fewer seconds than this are left.</summary>
    const int SoonSeconds = 300;

    StackLayout background = null!;
    ItemSlot icon = null!;
    Label txName = null!;
    Label txDetails = null!;
    Image clock = null!;
    Label txCountDownTime = null!;
    Label txPrice = null!;
    Label txOnePrice = null!;

    protected override void Show(AuctionLot lot)
    {
        icon.ShowIcon(lot.Goods.Item ?? ItemSlots.Unknown);
        (txName.Text, txName.Color) = (lot.Name, lot.Goods.Color);
        txDetails.Text = string.Join(" · ",
            new[] { lot.Goods.LevelAndGain(), lot.IsPlayerLeading ? $"<color=#E7C27D>{Word("你领先")}</color>" : "" }.Where(static text => text != ""));
        txDetails.Node.Active = txDetails.Text != "";
        txPrice.Text = $"{lot.Data.BiddingPrice:N0}";
        txOnePrice.Text = $"{lot.Data.OnePrice:N0}";
        background.Background(lot.IsPlayerLeading ? Theme.LeadingLot : Theme.Button);
        TimeUtils.GetInstance().AddTimeCountdown(txCountDownTime, lot.Ends.SecondsLeft, "", "",
            left => clock.Color = txCountDownTime.Color = left < SoonSeconds ? Theme.Cinnabar : Theme.MutedPaper);
    }

    static StackLayout PriceColumn(string name, out Label price) => Column(
        Muted(name, Theme.SmallText).Centered().OneLine(14),
        Row(Icon(TextIcons.Gem, 28, Theme.Gem), price = Text("", 30, Theme.Gem).Bold().OneLine()).Spacing(6)
            .Aligned(Align.Center, Align.Center)).Spacing(4).Width(166);

    protected override Node Build()
    {
        var (bid, buyNow) = (PriceColumn("当前价", out txPrice), PriceColumn("一口价", out txOnePrice));
        background = Row(
            icon = ItemSlot(112),
            Column(
                txName = Text("", 30).Bold().OneLine(),
                txDetails = Muted("", Theme.SmallText).OneLine(),
                Row(clock = Icon("hourglass", 22), txCountDownTime = Text("", Theme.SmallText).Bold().OneLine()).Spacing(6)).Spacing(2).GrowX(),
            bid, buyNow).Spacing(12).Padding(new Insets(10, 8));
        return Pressable(background, () => View<AuctionBiddingDialog>().Show(Item));
    }
}
