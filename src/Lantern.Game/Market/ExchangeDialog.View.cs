/*
 * Builds the controls of the trade page and passes the player's input on to the search. The tabs
 * for type, category and part choose what to look at; the currency tabs and the two filters change
 * a field and then call Search. Offers appear through a binding to Market.searched.goods, so
 * nothing here copies results into the list. Category, part and product rows get small records
 * that carry their own Choose action, which keeps the rows free of any knowledge of the dialog.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Market;

public sealed partial class ExchangeDialog
{
    const float CategoryTabWidth = 150, TileHeight = 112;

    /// <summary>Maximum number of tabs in one row for the parts of a category. More tabs are divided into three rows.</summary>
    const int MaxColumns = 6;

    /// <summary>
    /// The position of a tab equals the numeric value of its ItemType.
    /// </summary>
    Toggle[] typeTabs = null!;
    RowList<Choice, CategoryTab> categoryTabs = null!;
    RowList<Choice, PartTab> partTabs = null!;
    GridLayout partGrid = null!;
    StackLayout itemHead = null!;
    ItemSlot slot = null!;
    Label txItem = null!;
    StackLayout filters = null!;
    StackLayout currencyTabs = null!;
    /// <summary>
    /// Soul stones come first, gems second.
    /// </summary>
    Toggle[] currencies = null!;
    Toggle tgShowOnDisplay = null!;
    Toggle tgShowOwn = null!;
    ScrollView productList = null!;
    RowList<Product, ProductRow> productRows = null!;
    ScrollView offerList = null!;
    PageField txPageIndex = null!;

    protected override Node Build()
    {
        // The position of each name is cast to ItemType, so the names must stay in the order of
        // that enum's values. The comparison with chosenType ignores a tab that is switched on for
        // the type already chosen, which would otherwise choose it again.
        typeTabs = [.. ((string[])["装备", "材料", "补给", "特殊"]).Select((name, type) =>
            Tab(name, isOn => { if (isOn && (int)chosenType != type) ChooseType((ItemType)type); }).GrowX())];
        currencies = [Tab("魂石", isOn => ChooseCurrency(isOn, TradeMoney.SoulStones)).GrowX(), Tab("宝石", isOn => ChooseCurrency(isOn, TradeMoney.Gems)).GrowX()];
        // The product list and the offer list share one column. The text for an empty offer list
        // is tied to IsPastEnd, so a page beyond the last one doesn't claim that there are no such
        // goods.
        return Page("交易",
            Column(MoneyDisplay(), Tabs(typeTabs).Spacing(Theme.SmallGap)),
            Row(
                Scroll(categoryTabs = Rows<Choice, CategoryTab>(Column().Spacing(Theme.SmallGap))).Width(CategoryTabWidth),
                Column(
                    partTabs = Rows<Choice, PartTab>(partGrid = Grid(MaxColumns, 56)),
                    itemHead = Row(IconButton("chevron-left", BackToList), slot = ItemSlot(72), txItem = Text("", 32).Bold().OneLine().GrowX())
                        .Padding(new Insets(-IconButtonInset, 0, 0, 0)),
                    filters = Row(
                        currencyTabs = Tabs(currencies).Spacing(Theme.SmallGap).GrowX(2),
                        tgShowOnDisplay = Toggle(Text("公示").OneLine(), isOn => Filter(ref showsUpcoming, isOn)).GrowX(),
                        tgShowOwn = Toggle(Text("我的").OneLine(), isOn => Filter(ref showsAllOwn, isOn)).GrowX()),
                    productList = Scroll(productRows = Rows<Product, ProductRow>(ProductRow.Height, "")),
                    offerList = Scroll(Rows<Goods, GoodsRow>(GoodsRow.Height, "没有这样的货。换个种类或条件看看,或者晚点再来。").Shows(Market.searched.goods)
                        .ShownWhile(Market.searched.goods, static _ => !Market.searched.IsPastEnd)),
                    txPageIndex = PageField(GoTo)).GrowX()).Aligned(Align.Start, Align.Stretch).GrowY(),
            Row(
                Tile("gavel", "拍卖", OpenAuctions).Marked(Market.hasNewLots),
                Tile("market-stall", "在售", Open<ExchangeOwnerDialog>),
                Tile("hourglass", "公示", Open<ExchangePublicDialog>),
                Tile("scroll-quill", "已结束", Open<ExchangeOldItemsDialog>).Marked(Market.endedCount),
                Tile("locked-chest", "金库", Open<ExchangeVaultDialog>)).Spacing(Theme.SmallGap).Height(TileHeight));
    }

    /// <summary>Returns the display of the player's soul stones and gems.</summary>
    internal static StackLayout MoneyDisplay()
    {
        // Both amounts are bound to this data and follow each change of the purse without a call
        // from the page.
        var data = RoleInventoryManager.GetInstance().roleInventoryData;
        return Row(
            Amount(TextIcons.SoulStone, Text().Shows(data, static data => $"{data.SpriteStones:N0}"), Theme.Jade).GrowX(),
            Amount(TextIcons.Gem, Text().Shows(data, static data => $"{data.Gem:N0}"), Theme.Gem).GrowX());
    }

    /// <summary>
    /// Called for the tab that goes off as well as for the one that goes on; only the latter
    /// counts, and only if it changes the currency. One tap therefore starts one search, not two.
    /// </summary>
    void ChooseCurrency(bool isOn, int currency)
    {
        if (!isOn || chosenCurrency == currency)
            return;
        (chosenCurrency, maySwitchCurrency) = (currency, false);
        // Comes after both fields are set, so that the search sees the new currency and the
        // cleared maySwitchCurrency together.
        Search();
    }

    /// <summary>
    /// Takes the field by reference, so that one method serves both filters. The field is written
    /// before Search, which would otherwise still find the old setting.
    /// </summary>
    void Filter(ref bool filter, bool isOn)
    {
        filter = isOn;
        Search();
    }

    void OpenAuctions()
    {
        Hide();
        Open<AuctionPanel>();
    }

    /// <summary>A tab for a category, or for a part of the chosen category.</summary>
    sealed record Choice(string Icon, Func<string> Name, bool IsChosen, Action Choose);

    /// <summary>
    /// Keeps no state of its own: whether it looks chosen comes from the record. After another
    /// choice, the list has to be shown again with new records, or the old tab stays highlighted.
    /// </summary>
    sealed class CategoryTab : ListRow<Choice>
    {
        StackLayout background = null!;
        Image icon = null!;
        Label txName = null!;

        protected override void Show(Choice choice)
        {
            icon.Sprite = Icons.Get(choice.Icon);
            txName.Text = choice.Name();
            icon.Color = choice.IsChosen ? Theme.Ink : Theme.Gold;
            txName.Color = choice.IsChosen ? Theme.Ink : Theme.MutedPaper;
            background.Background(choice.IsChosen ? Theme.ChosenSideTab : Theme.SideTab);
        }

        protected override Node Build() => Pressable(
            background = Column(icon = Icon("", 44), txName = Text("", Theme.SmallText).Bold().Centered().OneLine(14)).Spacing(0)
                .Aligned(Align.Center, Align.Center).Padding(new Insets(6, 4)).Height(92),
            () => Item.Choose());
    }

    /// <summary>
    /// Works like CategoryTab, but has no icon and uses the look of a horizontal tab.
    /// </summary>
    sealed class PartTab : ListRow<Choice>
    {
        StackLayout background = null!;
        Label txName = null!;

        protected override void Show(Choice choice)
        {
            txName.Text = choice.Name();
            txName.Color = choice.IsChosen ? Theme.Ink : Theme.MutedPaper;
            background.Background(choice.IsChosen ? Theme.ChosenTab : Theme.Tab);
        }

        protected override Node Build() =>
            Pressable(background = Row(txName = Text("", 26).Bold().Centered().OneLine(14).GrowX()).Padding(new Insets(12, 0)), () => Item.Choose());
    }

    /// <summary>An item. <paramref name="Stock"/> is the number and the lowest price of its offers; null until the server has sent them.</summary>
    sealed record Product(ItemTemplate Item, ProductNumberValue? Stock, Action Choose);

    /// <summary>
    /// Shows an item with its stock. It can appear before the stock is known, so each part that
    /// reads Stock has to cope with null.
    /// </summary>
    sealed class ProductRow : ListRow<Product>
    {
        public const float Height = 96;

        ItemSlot slot = null!;
        Label txName = null!;
        Label txLevel = null!;
        StackLayout discount = null!;
        Label txDiscount = null!;
        Label txNumber = null!;

        protected override void Show(Product product)
        {
            var (item, color) = (product.Item, ItemUtil.GetInstance().GetRarityColor(product.Item));
            slot.ShowIcon(item);
            (txName.Text, txName.Color) = (item.GetName(), color);
            // Only equipment has a level and a comparison arrow; for other items the text is
            // empty.
            txLevel.Text = item is EquipmentTemplate piece ? $"{PieceTexts.Level(piece)} {PieceComparison.Arrow(piece, new())}" : "";
            // An empty label is switched off so that it doesn't take up a line below the name.
            txLevel.Node.Active = txLevel.Text != "";
            // Needs at least one offer and a lowest price below the base step of 0. The pattern
            // fails for null too, so the tag stays hidden until the stock is known.
            discount.Node.Active = product.Stock is { Number: > 0, MinPriceIndex: < 0 };
            // The index counts price steps: if a step were 5 percent, an index of -2 would read
            // -10%. Without a stock only the percent sign is left, but the tag is hidden then.
            txDiscount.Text = $"{product.Stock?.MinPriceIndex * TradeRules.StepPercent}%";
            // Unknown and sold out look different: null gives the ellipsis, while a known stock of
            // zero gives a 0. Both are muted by the next statement.
            txNumber.Text = product.Stock is { } stock ? Word($"{stock.Number} 件") : "…";
            txNumber.Color = product.Stock is { Number: > 0 } ? Theme.Paper : Theme.MutedPaper;
        }

        protected override Node Build()
        {
            // Has to run before the row is put together, because it also assigns discount, the
            // container that the row takes in and that Show switches on and off.
            txDiscount = Tag(out discount);
            return Button(Row(
                slot = ItemSlot(76),
                Column(txName = Text().Bold().OneLine(), txLevel = Muted("", Theme.SmallText).OneLine()).Spacing(2).GrowX(),
                discount, txNumber = Text().Bold().OneLine(), Icon("chevron-right", 24, Theme.MutedPaper)).Spacing(12).Padding(new Insets(10, 6, Theme.Gap, 6)),
                () => Item.Choose());
        }
    }
}
