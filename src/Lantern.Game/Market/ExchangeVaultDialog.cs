/*
 * Shows the balance of each currency with a button to withdraw it, and below them the latest
 * sales. Opening the dialog requests the vault data, which ExchangeManager stores in its watched
 * vault value. The amounts, the buttons and the sales rows are all bound to that value, so one
 * answer updates them together, and until the first one arrives it is null.
 */
using Lantern.Game.Equipment;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Shows the money from sales that the player hasn't withdrawn yet, and the latest sales.</summary>
public sealed class ExchangeVaultDialog : BaseDialog<ExchangeVaultDialog>
{
    static Watched<ExVaultData?> Vault => ExchangeManager.GetInstance().vault;

    protected override void OnShow() => Request(Messages.ExchangeVault);

    /// <summary>Returns a row with an amount and the button that withdraws it.</summary>
    static StackLayout AmountRow(string icon, Color color, int currency, Func<ExVaultData, long> amount)
    {
        var button = Button("取出", () =>
        {
            AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
            // Sends only the currency, not an amount. The displayed amount stays as it is until
            // the vault value changes.
            Request(Messages.VaultWithdrawal, currency);
        }).Width(200);
        // Missing data and a balance of 0 both disable the button, so a withdrawal can't be
        // requested before the vault is known.
        Vault.Bind(button, data => button.Interactable = data is not null && amount(data) > 0);
        return Row(Icon(icon, 44, color), Text("", 40, color).Bold().OneLine().Shows(Vault, data => $"{(data is null ? 0 : amount(data)):N0}").GrowX(), button)
            .Padding(new Insets(Theme.Margin, 12, 12, 12)).Background(Theme.Card);
    }

    protected override Node Build()
    {
        var records = Rows<ExProductSaleRecordValue, UiExSalesRecordItem>(GoodsRow.Height, "还没有卖出过东西。");
        // Show reads the item data of each record without a null check, so records that lack it
        // must be dropped here.
        Vault.Bind(records, data => records.Show(data?.ExProductSaleRecordValues.Where(static record => record.ItemData is not null) ?? []));
        return Window("金库",
            Column(
                AmountRow(TextIcons.SoulStone, Theme.Jade, TradeMoney.SoulStones, static data => data.SsValue),
                AmountRow(TextIcons.Gem, Theme.Gem, TradeMoney.Gems, static data => data.GemValue)),
            Column(Heading("最近卖出"), Scroll(records).Awaits(Vault)).GrowY());
    }
}

public sealed class UiExSalesRecordItem : ListRow<ExProductSaleRecordValue>
{
    ItemSlot icon = null!;
    Label txName = null!;
    Label txTradeTime = null!;
    Image moneyIcon = null!;
    Label txPrice = null!;

    protected override void Show(ExProductSaleRecordValue record)
    {
        // The record belongs to the stored vault data. Writing the number into a copy keeps that
        // data unchanged when the row is shown again.
        var itemData = record.ItemData.Clone();
        // For items other than equipment, ItemParam holds the number of items, so it gets the
        // number sold. Equipment keeps its own value.
        if (itemData.ItemType != (int)ItemType.Equipment)
            itemData.ItemParam = record.SaleNumber;
        // The id 0 is enough because this row only displays the sale and sends no request.
        var goods = new Goods(0, EncryptionUtils.GetInstance().EncryptionItemData(itemData), record.TradeType, record.Price);
        var (currencyIcon, color, _) = TextIcons.Of(goods.Money);
        icon.ShowIcon(goods.Item ?? ItemSlots.Unknown);
        (txName.Text, txName.Color) = (goods.Name, goods.Color);
        // Items other than equipment have no level; dropping the empty text avoids a separator
        // before the date.
        txTradeTime.Text = string.Join(" · ", new[] { goods.Item is EquipmentTemplate piece ? PieceTexts.Level(piece) : "",
            $"{TimeUtils.GetInstance().GetDateTime(record.TradeTimeTick * 1000):yyyy-M-d}" }.Where(static text => text != ""));
        moneyIcon.Sprite = Icons.Get(currencyIcon);
        moneyIcon.Color = txPrice.Color = color;
        // With a price of 200 and a number of 3, this shows 600.
        txPrice.Text = $"{record.Price * goods.Number:N0}";
    }

    protected override Node Build() => Row(
        icon = ItemSlot(96),
        Column(txName = Text("", 30).Bold().OneLine(), txTradeTime = Muted("", Theme.SmallText).OneLine()).Spacing(4).GrowX(),
        Row(moneyIcon = Icon("", 32), txPrice = Text("", 32).Bold().OneLine()).Spacing(Theme.SmallGap))
        .Padding(new Insets(12, 8, Theme.Margin, 8)).Background(Theme.Card);
}
