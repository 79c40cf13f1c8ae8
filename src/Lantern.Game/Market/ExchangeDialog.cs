using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>
/// The market. The player chooses a kind of items, then an item, then one of its offers to buy it. Until a kind is chosen, the dialog shows
/// all offers of the item type.
/// </summary>
public sealed partial class ExchangeDialog : BaseDialog<ExchangeDialog>
{
    ItemType searchType;

    /// <summary>The chosen kind of items; null while all offers of the item type are shown.</summary>
    MarketKind? kind;
    MarketPart? part;

    /// <summary>The item whose offers are shown; null while none is chosen.</summary>
    ItemTemplate? thing;
    int tradeType;
    bool showsPublic, showsOwn;

    /// <summary>Whether the dialog may still switch to the other currency by itself, if there are no offers for this one.</summary>
    bool mayChangeMoney;
    int pageIndex;

    /// <summary>The last request for the numbers of offers. The answer has the same version.</summary>
    ProductNumbers numbers = new();

    static ExchangeManager Market => ExchangeManager.GetInstance();

    bool IsChoosing => kind is not null && thing is null;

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
        Market.searched.goods.Bind(this, _ => ShowPage());
    }

    /// <summary>Opens with all offers of equipment.</summary>
    protected override void OnShow()
    {
        searchType = ItemType.Equipment;
        tabs[0].IsOn = true;
        Open(searchType);
        Request(Messages.OldGoods);
    }

    protected override void Refresh()
    {
        kinds.Show(MarketKinds.Of(searchType).Select(one => new Choice(one.Icon, one.Name, one == kind, () => Choose(one)))
            .Prepend(new("scales", static () => Word("全部"), kind is null, () => Open(searchType))));
        var choices = IsChoosing && kind!.Parts.Count > 1 ? kind.Parts : [];
        parts.Show(choices.Select(one => new Choice("", one.Name, one == part, () => Choose(one))));
        parts.Node.Active = choices.Count > 0;
        partGrid.Columns = choices.Count > MostColumns ? (choices.Count + 1) / 2 : Math.Max(1, choices.Count);
        thingHead.Node.Active = filters.Node.Active = thing is not null;
        products.Node.Active = IsChoosing;
        goods.Node.Active = !IsChoosing;
        if (thing is not null)
        {
            slot.Show(thing);
            (txThing.Text, txThing.Color) = (thing.GetName(), ItemUtil.GetInstance().GetRarityColor(thing));
        }
    }

    void Open(ItemType type)
    {
        (searchType, kind, part) = (type, null, null);
        Begin();
    }

    void Choose(MarketKind kind)
    {
        (this.kind, part) = (kind, kind.Parts.FirstOrDefault(static part => IsForHero(part.Items[0])) ?? kind.Parts[0]);
        Begin();
    }

    /// <summary>Returns whether an item suits the hero: a weapon of the type that the hero wears, or a book for the hero's job.</summary>
    static bool IsForHero(ItemTemplate item) => item switch
    {
        EquipmentTemplate piece => RoleEquipmentManager.GetInstance().Find(piece.equipmentType) is { } worn
            && (ItemUtil.GetInstance().Find(worn) as EquipmentTemplate)?.weaponType == piece.weaponType,
        { suppliesDetail.skillUnlockDetails: [var book, ..] } =>
            book.skillTemplate.JobTemplates.Exists(static job => job.index.Value == RoleManager.GetInstance().GetCurrentLocalRoleState()?.job.Value),
        _ => false,
    };

    void Choose(MarketPart part)
    {
        this.part = part;
        Begin();
    }

    /// <summary>Shows the list of the new selection from the top.</summary>
    void Begin()
    {
        Leave();
        products.VerticalPosition = 1;
    }

    void Choose(ItemTemplate thing)
    {
        this.thing = thing;
        (showsPublic, showsOwn) = (false, false);
        tgShowPublic.SetIsOnWithoutNotify(false);
        tgShowOwn.SetIsOnWithoutNotify(false);
        money[TradeMoney.SoulStones].Node.Active = !thing.soulStoneTradeBand;
        money[TradeMoney.Gems].Node.Active = !thing.gemTradeBand;
        tradeType = thing.soulStoneTradeBand ? TradeMoney.Gems : thing.gemTradeBand ? TradeMoney.SoulStones : tradeType;
        money[tradeType].IsOn = true;
        mayChangeMoney = !thing.soulStoneTradeBand && !thing.gemTradeBand;
        Search();
    }

    /// <summary>Returns from the offers of one item to the list in which it was chosen.</summary>
    void Leave()
    {
        thing = null;
        Search();
    }

    void Search()
    {
        Market.searched.IsWanted = IsWanted;
        Market.searched.goods.Forget();
        Turn(0);
        Refresh();
        ShowPage();
    }

    bool IsWanted(ExGoodsValue goods) => thing is null ? goods.ItemData.ItemType == (int)searchType
        : showsOwn || (goods.ItemData.ItemIndex, goods.ItemData.ItemType, goods.TradeType) == (thing.index.Value, (int)thing.itemType, tradeType);

    void Turn(int page)
    {
        pageIndex = page;
        RefreshProductList();
    }

    /// <summary>Requests the current content of what is shown.</summary>
    void RefreshProductList()
    {
        if (IsChoosing)
            RequestOfferNumbers(part!.Items);
        else if (thing is null)
            RDPUtils.GetInstance().SendQuestion(new Int32Array2Data { Values = { pageIndex, (int)searchType } }, Messages.GoodsByKind, Messages.ExchangeSearch);
        else if (showsOwn)
            RDPUtils.GetInstance().SendQuestion(new Int32Data { Value = pageIndex }, Messages.OwnGoodsSearch, Messages.ExchangeSearch);
        else
            Request(Messages.ExchangeSearch,
                new Int32Array2Data { Values = { thing.index.Value, (int)thing.itemType, tradeType, showsPublic ? 1 : 0, pageIndex } });
    }

    /// <summary>Shows the items at once, and requests the number of offers of each.</summary>
    void RequestOfferNumbers(IReadOnlyList<ItemTemplate> items)
    {
        if (!numbers.ProductNumberValues.Select(static one => one.ItemIndex).SequenceEqual(items.Select(static item => item.index.Value)))
            things.Show(items.Select(item => new Product(item, null, () => Choose(item))));
        numbers = new()
        {
            Version = Math.Max(numbers.Version + 1, TimeUtils.GetInstance().TrickTime()),
            ProductNumberValues = { items.Select(static item => new ProductNumberValue { ItemIndex = item.index.Value, ItemType = (int)item.itemType }) }
        };
        Request(Messages.ProductNumbers, numbers);
    }

    void ShowNumbers(ProductNumbers answer)
    {
        if (IsChoosing && answer.Version == numbers.Version)
            things.Show(part!.Items.Select(item =>
                new Product(item, answer.ProductNumberValues.FirstOrDefault(one => one.ItemIndex == item.index.Value), () => Choose(item))));
    }

    void ShowPage()
    {
        pageIndex = Market.searched.goods.IsKnown ? Market.searched.page.Value : pageIndex;
        txPageIndex.Show(pageIndex, Market.searched.goods.Count);
        txPageIndex.Node.Active &= !IsChoosing;
        if (thing is null || !mayChangeMoney || !Market.searched.goods.IsKnown || RDPUtils.GetInstance().Awaits(Messages.ExchangeSearch))
            return;

        // If there are no offers in this currency, there may be some in the other.
        mayChangeMoney = false;
        if (Market.searched.goods.Count == 0 && !showsPublic && !showsOwn)
            money[1 - tradeType].IsOn = true;
    }
}
