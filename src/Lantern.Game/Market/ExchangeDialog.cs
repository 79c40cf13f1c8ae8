using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>
/// The market. The player chooses an item type such as equipment, a category such as rings, an item, and then one of its offers. Until a category is
/// chosen, the dialog shows all offers of the item type.
/// </summary>
public sealed partial class ExchangeDialog : BaseDialog<ExchangeDialog>
{
    ItemType chosenType;

    /// <summary>Null while all offers of the item type are shown.</summary>
    MarketCategory? category;
    MarketPart? part;

    /// <summary>The item whose offers are shown; null while none is chosen.</summary>
    ItemTemplate? item;
    int chosenCurrency;

    /// <summary>
    /// Filters for the chosen item: its offers on public display, which nobody can buy yet, instead of those for sale; all offers of the player, of any item.
    /// </summary>
    bool showsUpcoming, showsAllOwn;

    /// <summary>Whether the dialog may still switch to the other currency by itself, if nobody sells the item for the chosen one.</summary>
    bool maySwitchCurrency;
    int pageIndex;

    /// <summary>The latest request for the number of offers of each item. Its answer has the same version.</summary>
    ProductNumbers numbersRequest = new();

    static ExchangeManager Market => ExchangeManager.GetInstance();

    bool IsChoosingItem => category is not null && item is null;

    protected override void SetUp()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.ExchangeChanged, () =>
        {
            if (!Node.Active)
                return;
            RefreshProductList();
            Request(Messages.OldGoods);
        });
        messages.On(Messages.ProductNumbers, ShowNumbers);
        Market.searched.goods.Bind(this, _ => ShowPageNumber());
    }

    /// <summary>Opens with all offers of equipment.</summary>
    protected override void OnShow()
    {
        chosenType = ItemType.Equipment;
        typeTabs[0].IsOn = true;
        ChooseType(chosenType);
        Request(Messages.OldGoods);
    }

    protected override void Refresh()
    {
        categoryTabs.Show(MarketCategories.Of(chosenType).Select(option => new Choice(option.Icon, option.Name, option == category, () => Choose(option)))
            .Prepend(new("scales", static () => Word("全部"), category is null, () => ChooseType(chosenType))));
        var choices = IsChoosingItem && category!.Parts.Count > 1 ? category.Parts : [];
        partTabs.Show(choices.Select(option => new Choice("", option.Name, option == part, () => Choose(option))));
        partTabs.Node.Active = choices.Count > 0;
        partGrid.Columns = choices.Count > MaxColumns ? (choices.Count + 2) / 3 : Math.Max(1, choices.Count);
        itemHead.Node.Active = filters.Node.Active = item is not null;
        productList.Node.Active = IsChoosingItem;
        offerList.Node.Active = !IsChoosingItem;
        // The player's own offers are those of all items.
        slot.Node.Active = txItem.Node.Active = !showsAllOwn;
        if (item is not null)
        {
            slot.Show(item);
            (txItem.Text, txItem.Color) = (item.GetName(), ItemUtil.GetInstance().GetRarityColor(item));
        }
    }

    void ChooseType(ItemType type)
    {
        (chosenType, category, part) = (type, null, null);
        ShowFromTop();
    }

    void Choose(MarketCategory category)
    {
        (this.category, part) = (category, category.Parts.FirstOrDefault(static part => IsForHero(part.Items[0])) ?? category.Parts[0]);
        ShowFromTop();
    }

    /// <summary>Returns whether an item suits the hero: a weapon of the type that the hero wears, or a book for the hero's job.</summary>
    static bool IsForHero(ItemTemplate item) => item switch
    {
        EquipmentTemplate piece => RoleEquipmentManager.GetInstance().Find(piece.equipmentType) is { } worn
            && (ItemUtil.GetInstance().FindTemplate(worn) as EquipmentTemplate)?.weaponType == piece.weaponType,
        { suppliesDetail.skillUnlockDetails: [var book, ..] } =>
            book.skillTemplate.JobTemplates.Exists(static job => job.index.Value == RoleManager.GetInstance().GetCurrentLocalRoleState()?.job.Value),
        _ => false,
    };

    void Choose(MarketPart part)
    {
        this.part = part;
        ShowFromTop();
    }

    /// <summary>Shows the list of the new selection from the top.</summary>
    void ShowFromTop()
    {
        BackToList();
        productList.VerticalPosition = 1;
    }

    void Choose(ItemTemplate item)
    {
        this.item = item;
        (showsUpcoming, showsAllOwn) = (false, false);
        tgShowOnDisplay.SetIsOnWithoutNotify(false);
        tgShowOwn.SetIsOnWithoutNotify(false);
        chosenCurrency = item.soulStoneTradeBand ? TradeMoney.Gems : item.gemTradeBand ? TradeMoney.SoulStones : chosenCurrency;
        currencies[chosenCurrency].IsOn = true;
        currencyTabs.Node.Active = maySwitchCurrency = !item.soulStoneTradeBand && !item.gemTradeBand;
        Search();
    }

    /// <summary>Returns from the offers of one item to the list in which it was chosen.</summary>
    void BackToList()
    {
        item = null;
        Search();
    }

    void Search()
    {
        Market.searched.MatchesSearch = MatchesSearch;
        Market.searched.goods.Forget();
        GoTo(0);
        Refresh();
        ShowPageNumber();
    }

    bool MatchesSearch(ExGoodsValue goods) => item is null ? goods.ItemData.ItemType == (int)chosenType
        : showsAllOwn || (goods.ItemData.ItemIndex, goods.ItemData.ItemType, goods.TradeType) == (item.index.Value, (int)item.itemType, chosenCurrency);

    void GoTo(int page)
    {
        pageIndex = page;
        RefreshProductList();
    }

    /// <summary>Requests the current offers, or the number of offers of each item while the player chooses an item.</summary>
    void RefreshProductList()
    {
        if (IsChoosingItem)
            RequestOfferNumbers(part!.Items);
        else if (item is null)
            RDPUtils.GetInstance().SendQuestion(new Int32Array2Data { Values = { pageIndex, (int)chosenType } }, Messages.GoodsByKind, Messages.ExchangeSearch);
        else if (showsAllOwn)
            RDPUtils.GetInstance().SendQuestion(new Int32Data { Value = pageIndex }, Messages.OwnGoodsSearch, Messages.ExchangeSearch);
        else
            Request(Messages.ExchangeSearch,
                new Int32Array2Data { Values = { item.index.Value, (int)item.itemType, chosenCurrency, showsUpcoming ? 1 : 0, pageIndex } });
    }

    /// <summary>Requests the number of offers of each item. If these are other items than before, lists them at once, without numbers.</summary>
    void RequestOfferNumbers(IReadOnlyList<ItemTemplate> items)
    {
        if (!numbersRequest.ProductNumberValues.Select(static one => one.ItemIndex).SequenceEqual(items.Select(static item => item.index.Value)))
            productRows.Show(items.Select(item => new Product(item, null, () => Choose(item))));
        numbersRequest = new()
        {
            Version = Math.Max(numbersRequest.Version + 1, TimeUtils.GetInstance().TrickTime()),
            ProductNumberValues = { items.Select(static item => new ProductNumberValue { ItemIndex = item.index.Value, ItemType = (int)item.itemType }) }
        };
        Request(Messages.ProductNumbers, numbersRequest);
    }

    void ShowNumbers(ProductNumbers answer)
    {
        if (IsChoosingItem && answer.Version == numbersRequest.Version)
            productRows.Show(part!.Items.Select(item =>
                new Product(item, answer.ProductNumberValues.FirstOrDefault(one => one.ItemIndex == item.index.Value), () => Choose(item))));
    }

    /// <summary>Shows the page number. If nobody sells the item for the chosen currency, switches to the other one, but only once.</summary>
    void ShowPageNumber()
    {
        pageIndex = Market.searched.goods.IsKnown ? Market.searched.page.Value : pageIndex;
        txPageIndex.Show(pageIndex, Market.searched.goods.Count);
        txPageIndex.Node.Active &= !IsChoosingItem;
        if (item is null || !maySwitchCurrency || !Market.searched.goods.IsKnown || RDPUtils.GetInstance().Awaits(Messages.ExchangeSearch))
            return;

        // If nobody sells the item for this currency, somebody may sell it for the other one.
        maySwitchCurrency = false;
        if (Market.searched.goods.Count == 0 && !showsUpcoming && !showsAllOwn)
            currencies[1 - chosenCurrency].IsOn = true;
    }
}
