using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Puts an item of the player up for sale. Shows the expected proceeds, the listing fee and the prices of other players.</summary>
public sealed partial class NewExchangePutDialog : BaseDialog<NewExchangePutDialog>
{
    readonly WatchedList<Goods> otherOffers = RoleInGame.List<Goods>();
    EncryptionItemData localItemData = new();
    ItemTemplate item = new();
    int chosenCurrency;

    /// <summary>Difference between the price and the item's worth, in steps of <see cref="TradeRules.StepPercent"/> percent.</summary>
    int priceStep;

    /// <summary>Worth and price limits of the item; null until the server has sent them.</summary>
    ExProductInfo? exProductInfo;

    /// <summary>Time from which the player can sell the item. After buying an item of this kind, the player has to wait.</summary>
    Deadline saleAllowedFrom;

    bool IsPiece => localItemData.ItemType == (int)ItemType.Equipment;
    long StonePrice => TradeRules.UnitPrice(exProductInfo?.FinalPrice ?? 0, priceStep);
    long UnitPrice => chosenCurrency == TradeMoney.Gems ? TradeRules.UnitPrice(exProductInfo?.CurrentGemPrice ?? 0, priceStep) : StonePrice;
    Int32Array2Data ItemKey => new() { Values = { localItemData.ItemIndex, localItemData.ItemType } };

    /// <summary>Opens the dialog for an item. Does nothing if the item can't be traded.</summary>
    public void Show(EncryptionItemData itemData)
    {
        if (ItemUtil.GetInstance().FindTemplate(itemData) is not { } template || !TradeRules.IsTradable(template))
            return;
        (localItemData, item, exProductInfo, saleAllowedFrom, priceStep) = (itemData, template, null, default, 0);
        chosenCurrency = template.soulStoneTradeBand ? TradeMoney.Gems : TradeMoney.SoulStones;
        currencies[chosenCurrency].IsOn = true;
        var max = IsPiece ? 1 : itemData.ItemParam;
        count.Show(max, max);
        Show();
    }

    protected override void SetUp()
    {
        count.NumberIfEmpty = 0;
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.ProductPrice, Refresh);
        messages.On(Messages.SameGoods, RefreshProductSellInfo);
        ExchangeManager.GetInstance().saleSlots.Bind(this, _ => RefreshButtonState());
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => RefreshButtonState());
    }

    protected override void OnShow()
    {
        var request = ItemKey;
        request.Values.Add(IsPiece ? localItemData.ItemExtraValue2 : 0);
        Request(Messages.ProductPrice, request);
        Request(Messages.TradeSlots);
        otherOffers.Forget();
        Request(Messages.SameGoods, ItemKey);
    }

    /// <summary>Updates the item's prices. Ignores answers about other items, but accepts those without an index, because some servers leave it out.</summary>
    void Refresh(ExProductInfo info)
    {
        if (info.ItemIndex > 0 && info.ItemIndex != localItemData.ItemIndex)
            return;
        (exProductInfo, saleAllowedFrom) = (info, Deadline.In(info.TradeLimitDuringSecond));
        if (!saleAllowedFrom.IsOver)
            TimeUtils.GetInstance().AddTimeCountdown(txSaleDelay, saleAllowedFrom, RefreshButtonState);
        RefreshButtonState();
    }

    void RefreshProductSellInfo(ExGoodsListData list)
    {
        var offers = Goods.Of(list.ExGoodsValues).OrderByDescending(static goods => goods.Price).ToList();
        if (offers is not [{ ItemData: var first }, ..] || first.ItemIndex == localItemData.ItemIndex && first.ItemType == localItemData.ItemType)
            otherOffers.Reset(offers.Where(static goods => !goods.IsMine));
    }

    void ChangePrice(int steps)
    {
        priceStep = Math.Clamp(priceStep + steps, exProductInfo!.LowestPriceIndex, exProductInfo.HighestPriceIndex);
        RefreshButtonState();
    }

    void ChangeCurrency(int tradeType)
    {
        chosenCurrency = tradeType;
        RefreshButtonState();
    }

    void PutOnSale()
    {
        Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
        Request(Messages.GoodsOffer, new IntArrayData
        {
            Int32Values = { localItemData.ItemType, count.Number, chosenCurrency, priceStep },
            Int64Values = { localItemData.Id },
        });
    }
}
