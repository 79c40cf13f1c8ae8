/*
 * Lets the player pick a number of pieces and a price step for one auction lot, then sends a bid
 * or an immediate purchase to the server. Show stores the lot, which the other methods read
 * through Data until hiding clears it. Changes of the number, the step, the player's gems or the
 * lot list end in RefreshNumber, which recomputes the prices and what can be pressed.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Bids on a lot of the auction house, or buys it at once for its buy-now price.</summary>
public sealed class AuctionBiddingDialog : BaseDialog<AuctionBiddingDialog>
{
    /// <summary>
    /// Null while the dialog is hidden, so code that can run then must check it before reading
    /// Data.
    /// </summary>
    AuctionLot? lot;

    /// <summary>Number of steps by which the player's bid is above the current price.</summary>
    int priceSteps;
    ItemSlot icon = null!;
    Label txName = null!;
    StackLayout countRow = null!;
    CountField count = null!;
    Button btSubBiddingPrice = null!;
    Label txBiddingPrice = null!;
    Button btAddBiddingPrice = null!;
    CostRow bidRow = null!;
    CostRow purchaseRow = null!;

    ExAuctionShelfData Data => lot!.Data;
    int MaxPriceSteps => TradeRules.MaxSteps(Data.StartPrice, Data.OnePrice);
    long UnitBid => TradeRules.NextBid(Data.StartPrice, Data.BiddingPrice, priceSteps);

    /// <summary>Opens the dialog for a lot. Does nothing if its item isn't in the game's data.</summary>
    public void Show(AuctionLot lot)
    {
        // Refresh and Buy use the item without a null check, so such a lot must be turned away
        // here.
        if (lot.Goods.Item is null)
            return;
        (this.lot, priceSteps) = (lot, 1);
        count.Show(1, Data.ItemNum);
        Show();
    }

    protected override void SetUp()
    {
        count.NumberIfEmpty = 1;
        View<AuctionPanel>().lots.Bind(this, OnLotsChanged);
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => { if (lot is not null) RefreshNumber(); });
    }

    protected override void OnHide() => lot = null;

    /// <summary>Updates the lot after a change such as another player's bid. A lot that isn't in the list stays as it is: it may be on another page.</summary>
    void OnLotsChanged(IReadOnlyList<AuctionLot> lots)
    {
        // While the dialog is hidden, the Id on the right is null and matches no lot.
        if (lots.FirstOrDefault(other => other.Data.Id == lot?.Data.Id) is not { } currentLot)
            return;
        lot = currentLot;
        // Keeps the chosen number under the new maximum. The price steps are kept too, so the bid
        // follows the new price.
        count.Show(count.Number, Data.ItemNum);
        Refresh();
    }

    protected override void Refresh()
    {
        var item = lot!.Goods.Item!;
        icon.Show(item);
        txName.Text = Data.IsBound ? $"{item.GetName()}{Space}[{Word("绑定")}]" : item.GetName();
        txName.Color = lot.Goods.Color;
        countRow.Node.Active = Data.ItemNum > 1;
        RefreshNumber();
    }

    void AddPriceSteps(int steps)
    {
        priceSteps += steps;
        RefreshNumber();
    }

    void RefreshNumber()
    {
        // Math.Clamp throws if the minimum exceeds the maximum, so the minimum drops to 0 when
        // MaxPriceSteps is 0. Both step buttons are then disabled.
        priceSteps = Math.Clamp(priceSteps, Math.Min(1, MaxPriceSteps), MaxPriceSteps);
        btSubBiddingPrice.Interactable = priceSteps > 1;
        btAddBiddingPrice.Interactable = priceSteps < MaxPriceSteps;
        txBiddingPrice.Text = $"<color=#A7A08E>{Data.BiddingPrice:N0} →</color> <sprite=23>{UnitBid:N0}";
        var gems = RoleInventoryManager.GetInstance().roleInventoryData.Value.Gem;
        var (totalBid, buyNowPrice) = (UnitBid * count.Number, Data.OnePrice * count.Number);
        // While nobody has bid, a bid may equal the current price; after that it must exceed it.
        var isValidBid = UnitBid > Data.BiddingPrice || Data.BiddingRoleId == 0;
        // With 300 gems, a unit bid of 120 for 3 pieces totals 360, so the cost turns red and the
        // condition fails. It also fails for a leading player, who can still buy at once.
        bidRow.Show($"{Word("总价")}{Colon}{Cost(totalBid)}", Word(lot!.IsPlayerLeading ? "你领先" : "被超过就退回"), gems >= totalBid && isValidBid && !lot.IsPlayerLeading);
        purchaseRow.Show($"{Word("一口价")}{Colon}{Cost(buyNowPrice)}", "", gems >= buyNowPrice);

        string Cost(long price) => $"<color=#{(gems < price ? "f33" : "849BE4")}><sprite=23>{price:N0}</color>";
    }

    void Bid()
    {
        // Built before hiding, because OnHide clears the lot that Data reads.
        var request = new IntArrayData { Int32Values = { count.Number, priceSteps }, Int64Values = { Data.Id } };
        HideAfterPayment();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
        Request(Messages.AuctionBid, request);
    }

    void Buy()
    {
        // Copied now, because the lambda runs later and its Hide clears the lot before the request
        // is built.
        var (id, number, price) = (Data.Id, count.Number, Data.OnePrice * count.Number);
        ExchangePopups.AskToBuy(lot!.Goods.Item!, number, new(ObtainType.Gem, price), () =>
        {
            Hide();
            Request(Messages.AuctionPurchase, new IntArrayData { Int32Values = { number }, Int64Values = { id } });
        });
    }

    protected override Node Build() => Window("竞拍",
        Row(
            icon = ItemSlot(128),
            Column(txName = Text("", 36).Bold().OneLine(),
                Row(Icon("hourglass", 26, Theme.MutedPaper),
                    Muted().OneLine().CountsDown(() => lot?.Ends ?? default, TimeUtils.GetInstance().GetCountdownTimeStringFull))
                    .Spacing(Theme.SmallGap)).Spacing(6).GrowX(),
            Button("详情", () => ItemUtil.GetInstance().ShowItemTemplate(lot!.Goods.Item!)).Width(170)).Spacing(Theme.Margin),
        countRow = Row(Muted("数量").OneLine().Width(140), (count = CountField(_ => RefreshNumber())).GrowX()),
        Row(Muted("加价").OneLine().Width(140), Row(
            btSubBiddingPrice = IconButton("minus", () => AddPriceSteps(-1)).Repeating(),
            Row(txBiddingPrice = Text("", 34, Theme.Gem).Bold().Centered().OneLine().GrowX()).Height(72).Background(Theme.Well).GrowX(),
            btAddBiddingPrice = IconButton("plus", () => AddPriceSteps(1)).Repeating()).Padding(new Insets(-IconButtonInset, 0)).GrowX()),
        Column(bidRow = CostRow(PrimaryButton("出价", Bid)), purchaseRow = CostRow(Button("购买", Buy))));
}
