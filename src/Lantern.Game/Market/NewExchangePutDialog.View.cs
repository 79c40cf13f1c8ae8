/*
 * Builds the window for putting an item up for sale and keeps its texts and buttons in step with
 * the dialog's state. Refresh writes what depends on the item alone, then calls RefreshButtonState
 * for what depends on price, count, currency, sale slots and the player's soul stones. The tabs,
 * price buttons and count field change that state and lead back to RefreshButtonState. Until
 * exProductInfo arrives, amounts show as unknown and the buttons for price and sale are locked.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Items;

namespace Lantern.Game.Market;

public sealed partial class NewExchangePutDialog
{
    const string Unknown = "--";

    ItemDataSlot imgIcon = null!;
    Label txItemName = null!;
    Label txKind = null!;
    StackLayout currencyTabs = null!;
    Toggle[] currencies = null!;
    Button btSubPrice = null!;
    Image moneyIcon = null!;
    Label txPrice = null!;
    Label txDifference = null!;
    StackLayout differenceTag = null!;
    Button btAddPrice = null!;
    StackLayout countRow = null!;
    CountField count = null!;
    Label txTotalPrice = null!;
    Label txSaleFee = null!;
    Image proceedsIcon = null!;
    Label txProceeds = null!;
    Label txListingFee = null!;
    StackLayout saleDelayRow = null!;
    Label txSaleDelay = null!;
    Button btPut = null!;
    Label txPutButton = null!;

    protected override void Refresh()
    {
        imgIcon.Show(localItemData);
        txItemName.Text = item is EquipmentTemplate piece
            ? $"{item.GetName()} {ItemUtil.GetInstance().GetForgeTitleText(piece, localItemData)}"
            : item.GetName();
        txItemName.Color = ItemUtil.GetInstance().GetRarityColor(item);
        txKind.Text = IsPiece ? ItemHead.KindOf(item) : $"{ItemHead.KindOf(item)} · {Word("持有")} {localItemData.ItemParam:N0}";
        // A piece of equipment has no count to choose. Show has set the field to 1, so the totals
        // below still hold while the row is hidden.
        countRow.Node.Active = !IsPiece;
        RefreshButtonState();
    }

    void RefreshButtonState()
    {
        var (info, slots) = (exProductInfo, ExchangeManager.GetInstance().saleSlots);
        var (currencyIcon, color, _) = TextIcons.Of(Goods.MoneyOf(chosenCurrency));
        // The total is in the chosen currency, but the listing fee is worked out from StonePrice
        // and paid in soul stones even if the item sells for gems.
        var (total, listingFee) = (UnitPrice * count.Number, TradeRules.ListingFee(StonePrice, count.Number));
        // The choice appears only if the item has a price in both currencies and neither is
        // banned. While info is null the pattern fails, and the tabs stay hidden.
        currencyTabs.Node.Active = info is { FinalPrice: > 0, CurrentGemPrice: > 0, SsTradeBan: false, GemTradeBan: false };
        moneyIcon.Sprite = proceedsIcon.Sprite = Icons.Get(currencyIcon);
        moneyIcon.Color = proceedsIcon.Color = txPrice.Color = txTotalPrice.Color = txProceeds.Color = color;
        txPrice.Text = AmountText(UnitPrice);
        differenceTag.Node.Active = info is not null && priceStep != 0;
        // The number carries its own minus sign: a priceStep of -2 gives minus twice StepPercent,
        // followed by ↓. At 0 the tag is hidden, so the ↑ isn't seen.
        txDifference.Text = $"{priceStep * TradeRules.StepPercent}%{(priceStep < 0 ? "↓" : "↑")}";
        txDifference.Color = priceStep < 0 ? Theme.Jade : Theme.Cinnabar;
        // Takes its tint from the text colour, so it must come after the line that sets it.
        differenceTag.Background(Theme.Tag with { Fill = txDifference.Color.WithAlpha(0.2f) });
        txTotalPrice.Text = AmountText(total);
        // The fee is what Proceeds leaves of the total, so fee and proceeds add up to the total
        // however Proceeds rounds.
        txSaleFee.Text = info is null ? Unknown : $"-{total - TradeRules.Proceeds(total):N0}";
        txProceeds.Text = AmountText(TradeRules.Proceeds(total));
        txListingFee.Text = info is null ? Unknown : $"{(listingFee > 0 ? "-" : "")}{listingFee:N0}<sprite=20>";
        // Too few soul stones change only this colour and don't lock the sale button.
        txListingFee.Color = listingFee <= RoleInventoryManager.GetInstance().GetSpriteStoneNum() ? Theme.MutedPaper : Theme.Cinnabar;
        // The comparisons are strict, so a button locks once its limit is reached: with limits of
        // -3 and 3, a step of 3 locks plus. Both must stay locked while info is null, because
        // ChangePrice reads the limits without a check.
        btSubPrice.Interactable = info is not null && info.LowestPriceIndex < priceStep;
        btAddPrice.Interactable = info is not null && priceStep < info.HighestPriceIndex;
        // When the waiting time ends, the countdown calls this method again, which hides the row
        // and lets the sale button unlock.
        saleDelayRow.Node.Active = !saleAllowedFrom.IsOver;
        // An empty count field yields 0, set as NumberIfEmpty in SetUp, and so locks the button.
        btPut.Interactable = info is not null && saleAllowedFrom.IsOver && count.Number > 0 && UnitPrice > 0;
        txPutButton.Text = $"{Word("上架")}{Space}({(slots.IsKnown ? SlotsText(slots.Value) : Unknown)})";

        string AmountText(long sum) => info is null ? Unknown : $"{sum:N0}";

        // Used slots are coloured once none is free: 3/5 stays plain, while the first number of
        // 5/5 is coloured.
        static string SlotsText((int Used, int All) slots) =>
            $"{(slots.Used < slots.All ? $"{slots.Used}" : $"<color=#A32A1C>{slots.Used}</color>")}/{slots.All}";
    }

    protected override Node Build()
    {
        // Show indexes this array with chosenCurrency, so the order of the tabs must follow the
        // TradeMoney values. The handlers ignore a tab being switched off, so a change of tab sets
        // the currency once.
        currencies =
        [
            Tab("收魂石", isOn => { if (isOn) ChangeCurrency(TradeMoney.SoulStones); }).GrowX(),
            Tab("收宝石", isOn => { if (isOn) ChangeCurrency(TradeMoney.Gems); }).GrowX(),
        ];
        // Must run before the window is built, because differenceTag is placed inside the price
        // row.
        txDifference = Tag(out differenceTag);
        // The assignments inside this tree fill the fields that the refresh methods write to, so a
        // widget removed here must also be removed there.
        var window = Window("上架",
            Row((imgIcon = Node.Create<ItemDataSlot>()).Size(128, 128),
                Column(txItemName = Text("", 36).Bold().OneLine(), txKind = Muted().OneLine()).Spacing(6).GrowX()).Spacing(Theme.Margin),
            currencyTabs = Tabs(currencies),
            Column(
                Row(Muted("单价").OneLine().Width(140), Row(
                    btSubPrice = IconButton("minus", () => ChangePrice(-1)).Repeating(),
                    Row(moneyIcon = Icon("", 34), txPrice = Text("", 34).Bold().OneLine(), differenceTag).Spacing(12).Aligned(Align.Center, Align.Center)
                        .Height(72).Background(Theme.Well).GrowX(),
                    btAddPrice = IconButton("plus", () => ChangePrice(1)).Repeating()).Padding(new Insets(-IconButtonInset, 0)).GrowX()),
                countRow = Row(Muted("数量").OneLine().Width(140), (count = CountField(_ => RefreshButtonState())).GrowX())),
            Card(
                Labeled("总价", txTotalPrice = Text()),
                Labeled("成交手续费", Muted($"{TradeRules.SaleFeePercent}%"), txSaleFee = Muted()),
                Divider(),
                Row(Text("卖出后得到", 30).Bold().OneLine().GrowX(), proceedsIcon = Icon("", 42), txProceeds = Text("", 42).Bold().OneLine()),
                Labeled("上架手续费,现在付", txListingFee = Muted())),
            Heading("别人的价格"),
            Scroll(Rows<Goods, SameGoodsRow>(GoodsRow.Height, "还没有别人在卖,价格由你定。").Shows(otherOffers)),
            saleDelayRow = Row(Text("刚买过这种东西,还不能卖", Theme.SmallText, Theme.Cinnabar).GrowX(), Icon("hourglass", 24, Theme.Cinnabar),
                txSaleDelay = Text("", Theme.SmallText, Theme.Cinnabar)),
            btPut = PrimaryButton(txPutButton = Text(), PutOnSale));
        return window;
    }

    /// <summary>Row of an offer to compare prices with. A tap only shows its details.</summary>
    sealed class SameGoodsRow : GoodsRow
    {
        /// <summary>
        /// Replaces the buying and withdrawing of GoodsRow, so comparing prices can't lead away
        /// from the sale.
        /// </summary>
        protected override void Press() => Item.ShowDetails();
    }
}
