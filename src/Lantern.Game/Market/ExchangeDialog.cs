using Lantern.Game.Equipment;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>
/// The market. A tap on a kind shows its things, a tap on a thing what players ask for it, and a tap on an offer buys it. Until then it
/// shows whatever has come in last.
/// </summary>
public sealed partial class ExchangeDialog : BaseDialog<ExchangeDialog>
{
    ItemType searchType;

    /// <summary>Nothing while everything of the type is shown.</summary>
    MarketKind? kind;
    MarketPart? part;

    /// <summary>Nothing while the player still chooses.</summary>
    ItemTemplate? thing;
    int tradeType;
    bool showsPublic, showsOwn;

    /// <summary>As long as the player hasn't chosen the money himself.</summary>
    bool mayChangeMoney;
    int pageIndex;

    /// <summary>The last question about how many there are of each thing.</summary>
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
        Market.found.goods.Bind(this, _ => ShowPage());
    }

    /// <summary>It opens with everything of the first type.</summary>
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

    /// <summary>Weapons like his own, and books that teach his job.</summary>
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

    /// <summary>Other things are read from the first on.</summary>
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

    /// <summary>Back from one thing to where it was chosen.</summary>
    void Leave()
    {
        thing = null;
        Search();
    }

    void Search()
    {
        Market.found.IsWanted = IsWanted;
        Market.found.goods.Forget();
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

    /// <summary>What is shown, as it is now.</summary>
    void RefreshProductList()
    {
        if (IsChoosing)
            Count(part!.Items);
        else if (thing is null)
            RDPUtils.GetInstance().Ask(new Int32Array2Data { Values = { pageIndex, (int)searchType } }, Messages.GoodsByKind, Messages.ExchangeSearch);
        else if (showsOwn)
            RDPUtils.GetInstance().Ask(new Int32Data { Value = pageIndex }, Messages.OwnGoodsSearch, Messages.ExchangeSearch);
        else
            Request(Messages.ExchangeSearch,
                new Int32Array2Data { Values = { thing.index.Value, (int)thing.itemType, tradeType, showsPublic ? 1 : 0, pageIndex } });
    }

    /// <summary>The things are there at once, their numbers when the answer comes.</summary>
    void Count(IReadOnlyList<ItemTemplate> items)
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
        pageIndex = Market.found.goods.IsKnown ? Market.found.page.Value : pageIndex;
        txPageIndex.Show(pageIndex, Market.found.goods.Count);
        txPageIndex.Node.Active &= !IsChoosing;
        if (thing is null || !mayChangeMoney || !Market.found.goods.IsKnown || RDPUtils.GetInstance().Awaits(Messages.ExchangeSearch))
            return;

        // Where nobody wants the one money, somebody may want the other.
        mayChangeMoney = false;
        if (Market.found.goods.Count == 0 && !showsPublic && !showsOwn)
            money[1 - tradeType].IsOn = true;
    }
}
