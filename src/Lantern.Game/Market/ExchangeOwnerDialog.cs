namespace Lantern.Game.Market;

/// <summary>Lists what the player has on sale. A tap on an offer asks whether to withdraw it.</summary>
public sealed class ExchangeOwnerDialog : BaseDialog<ExchangeOwnerDialog>
{
    PageField txPageIndex = null!;

    static ExchangeManager.MarketPage Own => ExchangeManager.GetInstance().own;

    protected override void SetUp()
    {
        ServerMsgManager.GetInstance().On(Messages.ExchangeChanged, () => { if (Node.Active) GoTo(Own.page.Value); });
        Own.goods.Bind(this, _ => txPageIndex.Show(Own.page.Value, Own.goods.Count));
    }

    protected override void OnShow()
    {
        Own.Restart();
        GoTo(0);
    }

    /// <summary>Requests a page. Saves its index at once, so that a change of the market before the answer requests the same page again.</summary>
    static void GoTo(int page)
    {
        Own.page.Value = page;
        Request(Messages.OwnGoods, page);
    }

    protected override Node Build() => Window("在售",
        Scroll(Rows<Goods, GoodsRow>(GoodsRow.Height, "你还没有东西在卖。在背包里点开没有绑定的东西,就能交易。").Shows(Own.goods)
            .ShownWhile(Own.goods, static _ => !Own.IsPastEnd)).NeverShrinks(),
        txPageIndex = PageField(GoTo));
}

/// <summary>Lists the offers on public display, which everyone can see but nobody can buy yet.</summary>
public sealed class ExchangePublicDialog : BaseDialog<ExchangePublicDialog>
{
    PageField txPageIndex = null!;

    static ExchangeManager.MarketPage OnDisplay => ExchangeManager.GetInstance().onDisplay;

    protected override void SetUp() => OnDisplay.goods.Bind(this, _ => txPageIndex.Show(OnDisplay.page.Value, OnDisplay.goods.Count));

    protected override void OnShow()
    {
        OnDisplay.Restart();
        GoTo(0);
    }

    static void GoTo(int page) => Request(Messages.PublicGoods, page);

    protected override Node Build() => Window("公示",
        Muted("稀罕的东西先给大家看一会儿,时间到了才能买。", Theme.SmallText).Centered(),
        Scroll(Rows<Goods, PublicRow>(GoodsRow.Height, "现在没有公示的东西。").Shows(OnDisplay.goods)
            .ShownWhile(OnDisplay.goods, static _ => !OnDisplay.IsPastEnd)).NeverShrinks(),
        txPageIndex = PageField(GoTo));

    /// <summary>Row that closes the dialog when the player withdraws an offer, because this list isn't updated after a change.</summary>
    sealed class PublicRow : GoodsRow
    {
        protected override void Press()
        {
            var goods = Item;
            if (!goods.IsMine)
                goods.ShowDetails();
            else
                Ask("确定下架吗?", () =>
                {
                    View<ExchangePublicDialog>().Hide();
                    ExchangeManager.Withdraw(goods.Id);
                });
        }
    }
}
