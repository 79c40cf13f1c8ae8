using Lantern.Game.Items;

namespace Lantern.Game.Market;

/// <summary>
/// Row of an offer. A tap opens the dialog to buy the goods, or shows their details as long as nobody can buy them yet. A tap on the player's own goods asks
/// whether to withdraw them, and a tap on their icon shows the details.
/// </summary>
public class GoodsRow : ListRow<Goods>
{
    public const float Height = 112;

    ItemSlot slot = null!;
    Label txName = null!;
    Label txDetails = null!;
    Image moneyIcon = null!;
    Label txPrice = null!;
    Label txDiscount = null!;
    StackLayout discount = null!;
    Image clock = null!;
    Label txTime = null!;
    Label txTotal = null!;

    protected override void Show(Goods goods)
    {
        slot.ShowIcon(goods.Item ?? ItemSlots.Unknown);
        slot.Tapped = goods.IsMine ? goods.ShowDetails : null;
        txName.Text = goods.Name;
        txName.Color = goods.Color;
        ShowPrice(goods);
        ShowTime(goods);
        // Beside the time there isn't enough space for the total.
        var total = goods.Number > 1 ? $"{Word("共")} {goods.Price * goods.Number:N0}" : "";
        txDetails.Text = string.Join(" · ", new[] { goods.LevelAndGain(), SellerText(goods), txTime.Node.Active ? total : "" }
            .Where(static text => text != ""));
        discount.Node.Active = goods.PriceStep < 0;
        txDiscount.Text = $"{goods.PriceStep * TradeRules.StepPercent}%";
        txTotal.Text = total;
        txTotal.Node.Active = total != "" && !txTime.Node.Active;
    }

    protected virtual void Press()
    {
        var goods = Item;
        if (goods.IsMine)
            Ask("确定下架吗?", () => ExchangeManager.Withdraw(goods.Id));
        else
            ExchangePopups.ShowGoods(goods);
    }

    static string SellerText(Goods goods) => goods.IsMine ? $"<color=#E7C27D>{Word("我的")}</color>" : goods.IsOnDisplay ? "" : Tags.Escape(goods.SellerName);

    void ShowPrice(Goods goods)
    {
        var (icon, color, _) = TextIcons.Of(goods.Money);
        moneyIcon.Sprite = Icons.Get(icon);
        moneyIcon.Color = txPrice.Color = color;
        txPrice.Text = $"{goods.Price:N0}";
    }

    /// <summary>Shows the time until the goods can be bought, in red. After that, only the seller sees how long they stay on sale.</summary>
    void ShowTime(Goods goods)
    {
        var end = goods.IsOnDisplay ? goods.DisplayEnds : goods.IsMine ? goods.SaleEnds ?? default : default;
        clock.Node.Active = !end.IsOver;
        txTime.Node.Active = clock.Node.Active || goods.HasEnded;
        if (!clock.Node.Active)
        {
            (txTime.Text, txTime.Color) = (Word("已过期"), Theme.MutedPaper);
            return;
        }
        clock.Color = txTime.Color = goods.IsOnDisplay ? Theme.Cinnabar : Theme.MutedPaper;
        TimeUtils.GetInstance().AddTimeCountdown(txTime, end, () => Show(Item));
    }

    protected override Node Build()
    {
        txDiscount = Tag(out discount);
        return Button(Row(
            slot = ItemSlot(96),
            Column(txName = Text("", 30).Bold().OneLine(), txDetails = Muted("", Theme.SmallText).OneLine()).Spacing(4).GrowX(),
            Column(
                Row(moneyIcon = Icon("", 32), txPrice = Text("", 32).Bold().OneLine()).Spacing(Theme.SmallGap).Aligned(Align.End, Align.Center),
                Row(
                    discount, clock = Icon("hourglass", 22), txTime = Muted("", Theme.SmallText).OneLine(), txTotal = Muted("", Theme.SmallText).OneLine())
                    .Spacing(6).Aligned(Align.End, Align.Center)).Spacing(4))
            .Padding(new Insets(12, 8, Theme.Margin, 8)), Press);
    }
}
