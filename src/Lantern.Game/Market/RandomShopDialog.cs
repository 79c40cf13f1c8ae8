/*
 * Lets the player view, buy and replace the random offers of RandomShopManager, which owns the
 * data. Opening the dialog only sends a request. The answer changes the manager's watched values,
 * and the bindings made in SetUp then redraw the dialog, as they also do when the role's inventory
 * changes.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Market;

/// <summary>The shop at the dungeon gate, with random offers. Each cleared dungeon lets the player replace the offers once more, up to a limit.</summary>
public sealed class RandomShopDialog : BaseDialog<RandomShopDialog>
{
    RowList<UnitPrice, CurrencyView> currencies = null!;
    RowList<ShopOffer, UiShopItem> offerRows = null!;
    Button btRenew = null!;
    Label txRenew = null!;

    static RandomShopManager Shop => RandomShopManager.GetInstance();

    protected override void SetUp()
    {
        Shop.offers.Bind(this, _ =>
        {
            // The button pauses after a tap, so the arrival of the offers has to end that wait.
            btRenew.StopWaitingForAnswer();
            Refresh();
        });
        Shop.refreshCount.Bind(this, _ => Refresh());
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => Refresh());
    }

    protected override void OnShow() => Shop.RequestOffers();

    protected override void Refresh()
    {
        offerRows.Refresh();
        // Prices with the same icon share one view: three offers in gems and one in souls give two
        // views.
        currencies.Show(Shop.offers.Select(static offer => UnitPrice.Of(offer.Detail.Cost)).DistinctBy(static price => price.Icon));
        txRenew.Text = $"{Word("换一批")} {Shop.refreshCount.Value}/{ShopTemplate.MaxRenewals}";
        btRenew.Interactable = Shop.refreshCount.Value > 0;
    }

    protected override Node Build() => Window("地牢商店",
        currencies = Rows<UnitPrice, CurrencyView>(Row()).Height(56),
        Scroll(offerRows = Rows<ShopOffer, UiShopItem>(112, "货架空着。每走完一个地牢,就能换一批货。").Shows(Shop.offers)).NeverShrinks(),
        btRenew = Button(txRenew = Text(), Shop.Renew).PausesAfterTap());
}
