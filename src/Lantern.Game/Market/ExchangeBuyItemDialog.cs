using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;

namespace Lantern.Game.Market;

/// <summary>
/// Buys all or some of the items that another player offers. Shows the total price and how much money remains after the purchase. The button buys at once,
/// without asking for confirmation.
/// </summary>
public sealed class ExchangeBuyItemDialog : BaseDialog<ExchangeBuyItemDialog>
{
    Goods goods = null!;
    ItemHead head = null!;
    ItemDetails details = null!;
    CountField count = null!;
    Image moneyIcon = null!;
    Image moneyLeftIcon = null!;
    Label txTotalPrice = null!;
    Label txMoneyLeft = null!;

    /// <summary>Opens the dialog for an offer, with all of its items selected.</summary>
    public void Show(Goods goods)
    {
        this.goods = goods;
        count.Show(goods.Number, goods.Number);
        Show();
    }

    protected override void SetUp() => RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => { if (goods is not null) ShowPrice(); });

    protected override void Refresh()
    {
        head.Show(goods.Item!);
        details.Show(goods.Item!);
        ShowPrice();
    }

    void ShowPrice()
    {
        var (icon, color, _) = TextIcons.Of(goods.Money);
        var total = goods.Price * count.Number;
        var moneyLeft = RoleInventoryManager.GetInstance().GetMoney(goods.Money) - total;
        moneyIcon.Sprite = moneyLeftIcon.Sprite = Icons.Get(icon);
        moneyIcon.Color = moneyLeftIcon.Color = txTotalPrice.Color = color;
        txTotalPrice.Text = $"{total:N0}";
        txMoneyLeft.Text = $"{moneyLeft:N0}";
        txMoneyLeft.Color = moneyLeft < 0 ? Theme.Cinnabar : Theme.MutedPaper;
    }

    void Buy()
    {
        HideAfterPayment();
        if (new Price(goods.Money, goods.Price * count.Number).CanPay)
            AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
        ExchangeManager.Buy(goods, count.Number);
    }

    protected override Node Build() => Window("购买",
        head = Node.Create<ItemHead>(),
        details = Node.Create<ItemDetails>(),
        count = CountField(_ => ShowPrice()),
        Card(
            Labeled("总价", moneyIcon = Icon("", 36), txTotalPrice = Text("", 34).Bold()),
            Labeled("购买后剩余", moneyLeftIcon = Icon("", 30), txMoneyLeft = Muted())),
        PrimaryButton("购买", Buy));
}
