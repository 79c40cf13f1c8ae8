/*
 * Shows the player's ended offers and sends the matching request when one is tapped. Opening the
 * dialog requests the list; ExchangeManager puts the answer into its ended list, to which the rows
 * are bound, so the dialog has no handler for the answer itself. A tap changes nothing locally:
 * the rows change when a later answer refills the list, for instance after the server reports a
 * change of the market.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Lists the player's ended offers. A tap collects the money for a sold item, or takes back an unsold one.</summary>
public sealed class ExchangeOldItemsDialog : BaseDialog<ExchangeOldItemsDialog>
{
    protected override void SetUp() => ServerMsgManager.GetInstance().On(Messages.ExchangeChanged, RefreshData);

    protected override void OnShow()
    {
        // Drops the previous list, so that old entries don't pass for current ones until the
        // answer arrives. RefreshData leaves the list in place instead.
        ExchangeManager.GetInstance().ended.Forget();
        Request(Messages.OldGoods);
    }

    void RefreshData()
    {
        if (Node.Active)
            Request(Messages.OldGoods);
    }

    protected override Node Build() => Window("已结束",
        Scroll(Rows<Goods, UiExOldRecordItem>(GoodsRow.Height, "没有等着你收的东西。").Shows(ExchangeManager.GetInstance().ended))
            .NeverShrinks());
}

/// <summary>Row of one ended offer.</summary>
public sealed class UiExOldRecordItem : ListRow<Goods>
{
    Button button = null!;
    ItemSlot icon = null!;
    Label txName = null!;
    Label txSold = null!;
    StackLayout priceRow = null!;
    Image moneyIcon = null!;
    Label txPrice = null!;
    Label txAction = null!;

    protected override void Show(Goods goods)
    {
        // A price of 2 counts as sold, a price of 1 as expired. Press makes its own choice by
        // TradeRules.Unsold, so both tests must agree, or the label promises something other than
        // the request does.
        var (isSold, (currencyIcon, color, _)) = (goods.Price > 1, TextIcons.Of(goods.Money));
        icon.ShowIcon(goods.Item ?? ItemSlots.Unknown);
        (txName.Text, txName.Color) = (goods.Name, goods.Color);
        (txSold.Text, txSold.Color) = isSold ? (Word("已出售"), color) : (Word("已过期"), Theme.MutedPaper);
        priceRow.Node.Active = isSold;
        moneyIcon.Sprite = Icons.Get(currencyIcon);
        moneyIcon.Color = txPrice.Color = color;
        // The price is for one item: 4 items at 250 show 1,000.
        txPrice.Text = $"{goods.Price * goods.Number:N0}";
        txAction.Text = Word(isSold ? "收款" : "取回");
        // The server has answered the latest press, or the row now shows another offer.
        button.IsWaitingForAnswer = false;
    }

    void Press()
    {
        if (Item.Price == TradeRules.Unsold)
            Request(Messages.GoodsWithdrawal, Item.Id);
        else
        {
            AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
            // Each currency has its own removal request, but both take the offer's id and item
            // type.
            Request(Item.TradeType == TradeMoney.SoulStones ? Messages.GoodsRemoval : Messages.GemGoodsRemoval,
                new IntArrayData { Int64Values = { Item.Id }, Int32Values = { Item.ItemData.ItemType } });
        }
    }

    protected override Node Build() => button = Button(Row(
        icon = ItemSlot(96),
        Column(txName = Text("", 30).Bold().OneLine(), txSold = Text("", Theme.SmallText).OneLine()).Spacing(4).GrowX(),
        Column(
            priceRow = Row(moneyIcon = Icon("", 32), txPrice = Text("", 32).Bold().OneLine()).Spacing(Theme.SmallGap).Aligned(Align.End, Align.Center),
            Row(txAction = Text("", 26, Theme.Gold).Bold().OneLine(), Icon("chevron-right", 22)).Spacing(6).Aligned(Align.End, Align.Center)).Spacing(4))
        .Padding(new Insets(12, 8, Theme.Margin, 8)), Press).PausesAfterTap();
}
