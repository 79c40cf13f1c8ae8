/*
 * Lets the player exchange crystals for items. Opening the shop requests the crystal count, which
 * GachaManager stores in a watched value that both dialogs here read. A tap on a row hands its
 * offer to GachaShopBuyDialog, where the player picks how many times to take it. There the price
 * is worked out anew whenever the offer, the chosen number or the crystals change.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Sells items for crystals. The player gets a crystal with every draw.</summary>
public sealed class GachaShopDialog : BaseDialog<GachaShopDialog>
{
    RowList<EditorGachaExchangeItem, UiGachaShopItem> offers = null!;

    public int GetCrystalNumber() => GachaManager.GetInstance().crystals.Value;

    protected override void OnShow() => Request(Messages.GachaShop, GachaManager.ActiveGacha);

    /// <summary>Shows the offers. Skins are left out if the player has already unlocked them for every job that can wear them.</summary>
    protected override void Refresh() =>
        offers.Show(ScriptObjectManager.GetInstance().GetGachaTemplate(GachaManager.ActiveGacha)!.gachaExchangeItems.Where(static offer =>
        offer.targetItemTemplate.suppliesDetail.jobSkins is not { Count: > 0 } skins
            || skins.Exists(static skin => !SkinManager.GetInstance().IsUnlock(skin.key.index.Value, skin.value.Value))));

    protected override Node Build() => Window("晶石商店",
        Row(Amount("crystal-cluster", Text("").Shows(GachaManager.GetInstance().crystals, static number => $"{number:N0}"), Theme.Violet).Width(260))
            .Aligned(Align.Center, Align.Center),
        Scroll(offers = Rows<EditorGachaExchangeItem, UiGachaShopItem>(112, "晶石商店现在没有货。")));
}

/// <summary>
/// Shows one offer with its price for a single exchange. The tap handler passes on the offer that
/// the row holds at that moment.
/// </summary>
sealed class UiGachaShopItem : ListRow<EditorGachaExchangeItem>
{
    ItemSlot slot = null!;
    Label txName = null!;
    Label txMoney = null!;

    protected override void Show(EditorGachaExchangeItem offer)
    {
        var item = offer.targetItemTemplate;
        slot.ShowIcon(item);
        txName.Text = ItemUtil.GetInstance().GetRarityColorString(item, $"{item.GetName()} x{offer.targetItemNumber}");
        txMoney.Text = $"{offer.moneyValue}";
    }

    protected override Node Build() => Button(
        Row(slot = ItemSlot(92), (txName = Text("", 30)).Bold().OneLine().GrowX(), Icon("crystal-cluster", 36, Theme.Violet),
            (txMoney = Text("", 32, Theme.Violet)).Bold()).Padding(new Insets(10, 0, Theme.Margin, 0)).Height(112),
        () => View<GachaShopBuyDialog>().Show(Item));
}

/// <summary>Exchanges crystals for one offer, as many times as the player chooses.</summary>
public sealed class GachaShopBuyDialog : BaseDialog<GachaShopBuyDialog>
{
    /// <summary>
    /// Starts as an empty offer instead of null, because the crystals binding can run ShowPrice
    /// before any offer has been shown.
    /// </summary>
    EditorGachaExchangeItem offer = new() { targetItemTemplate = new() };
    ItemHead head = null!;
    ItemDetails details = null!;
    CountField number = null!;
    CostRow exchangeRow = null!;

    static int Crystals => GachaManager.GetInstance().crystals.Value;

    /// <summary>
    /// Whole exchanges that the crystals cover: 25 crystals at a price of 10 allow 2. A price of
    /// zero or less gives 0, which avoids a division by zero and also marks the exchange as not
    /// possible.
    /// </summary>
    int MaxAffordable => offer.moneyValue.Value > 0 ? Crystals / offer.moneyValue.Value : 0;

    public void Show(EditorGachaExchangeItem offer)
    {
        // Must come before number.Show, since MaxAffordable is computed from this field and would
        // otherwise use the previous offer.
        this.offer = offer;
        number.Show(1, MaxAffordable);
        Show(() =>
        {
            var item = offer.targetItemTemplate;
            head.Show(item, offer.targetItemNumber.Value, isCounted: true);
            // Shows one note at most: an item that can't be traded at all gets that note even if
            // the offer is also bound.
            details.Show(item, item.cantTrade ? Note("不可交易") : offer.isBound ? Note("兑换后绑定") : "");
            ShowPrice();
        });

        static string Note(string text) => $"<color=#ccc>[{Word(text)}]</color>";
    }

    /// <summary>Updates the dialog when the number of crystals changes. The server may send this number only after the dialog has opened.</summary>
    protected override void SetUp() => GachaManager.GetInstance().crystals.Bind(this, _ =>
    {
        // Keeps the number that the player has chosen, but at least 1, and moves the upper limit
        // along with the crystals.
        number.Show(Math.Max(1, number.Number), MaxAffordable);
        ShowPrice();
    });

    void ShowPrice()
    {
        // Counts at least one exchange, so that the price can be read even if the player can't
        // afford it. At a price of 10 with 4 crystals, the row shows 10 with a red 4 beside it,
        // and the exchange is not possible.
        var price = (long)offer.moneyValue.Value * Math.Max(1, number.Number);
        exchangeRow.Show($"{offer.targetItemTemplate.GetName()} x{offer.targetItemNumber.Value * Math.Max(1, number.Number)}",
            $"{Word("晶石")} {price:N0}({(price > Crystals ? $"<color=#f33>{Crystals:N0}</color>" : $"{Crystals:N0}")})", MaxAffordable > 0);
    }

    void Exchange()
    {
        HideAfterPayment();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
        var item = offer.targetItemTemplate;
        // The values are told apart by position alone. The number of items per exchange and the
        // number of exchanges go separately, not multiplied: 5 items taken 3 times end in 5, 3.
        Request(Messages.GachaExchange,
            new Int32Array2Data { Values = { GachaManager.ActiveGacha, item.index.Value, (int)item.itemType, offer.targetItemNumber.Value, number.Number } });
    }

    protected override Node Build() => Window("道具详情",
        head = Node.Create<ItemHead>(),
        details = Node.Create<ItemDetails>(),
        number = CountField(_ => ShowPrice()),
        exchangeRow = CostRow(PrimaryButton("兑换", Exchange)));
}
