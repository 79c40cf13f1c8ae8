using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Market;

/// <summary>
/// Buys an offer of a shop. Shows the item, the number, the total price and how much money remains after the purchase. The button buys at once, without asking
/// for confirmation.
/// </summary>
public sealed partial class BuyItemDialog : BaseDialog<BuyItemDialog>
{
    ShopOffer offer = new(0, new() { itemTemplate = new() });
    int buyNumber;
    int purchasesLeft;

    /// <summary>Seconds until the server resets the purchase limit.</summary>
    int secondsUntilReset;

    /// <summary>Whether the level of the player's guild is too low for the offer. False without a guild: then the server refuses the purchase.</summary>
    bool IsGuildTooLow => GuildManager.GetInstance().guild.Value?.GuildLevel < shopItemDetail.GuildLevelRequire.Value;

    bool IsPiece => shopItemDetail.itemTemplate is EquipmentTemplate;

    ShopItemDetail shopItemDetail => offer.Detail;

    Int32Array2Data OfferKey => new() { Values = { offer.ShopIndex, shopItemDetail.itemTemplate.index.Value, (int)shopItemDetail.itemTemplate.itemType } };

    public void Show(int shopIndex, ShopItemDetail shopItemDetail) => Show(new ShopOffer(shopIndex, shopItemDetail));

    public void Show(ShopOffer shopOffer)
    {
        (offer, buyNumber) = (shopOffer, 1);
        Show();
    }

    protected override void SetUp()
    {
        ServerMsgManager.GetInstance().On(Messages.BuyLimit, RefreshLimitInfo);
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => ShowPrice());
        RoleInventoryManager.GetInstance().GetList(ItemType.Item).Bind(this, _ => ShowPrice());
    }

    /// <summary>Resets the numbers, and requests how many of a limited offer are left.</summary>
    protected override void OnShow()
    {
        (purchasesLeft, secondsUntilReset) = (offer.Stock?.Left ?? (shopItemDetail.IsLimited ? 0 : shopItemDetail.MaxAtOnce), 0);
        txLimitInfo.Text = offer.Stock is null ? Unknown : "";
        ChooseNumber(1);
        if (shopItemDetail.IsLimited)
            Request(Messages.BuyLimit, OfferKey);
    }

    void RefreshLimitInfo(Int32Array2Data data)
    {
        if (!Node.Active || data.Values is not [var shop, var item, var type, var left, var seconds]
            || !OfferKey.Values.Equals(new Int32Array2Data { Values = { shop, item, type } }.Values))
            return;
        (purchasesLeft, secondsUntilReset) = (left, seconds);
        CountDown();
        ChooseNumber(Math.Max(1, buyNumber));
    }

    /// <summary>Updates the countdown every second. It stops when another offer is opened, which sets the time to 0.</summary>
    void CountDown()
    {
        ShowLimit();
        if (secondsUntilReset > 0)
            Later(1, () => { if (secondsUntilReset-- > 0) CountDown(); }, this);
    }

    void ChooseNumber(int number)
    {
        // Some servers always send 0 as the number of pieces of equipment that are left. So one piece can still be chosen, and the server decides about the
        // purchase.
        count.Show(number, IsPiece && purchasesLeft >= 0 ? 1 : Math.Max(0, purchasesLeft));
        buyNumber = count.Number;
        ShowPrice();
    }

    void Buy()
    {
        var request = OfferKey;
        request.Values.Add(buyNumber);
        HideAfterPayment();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
        if (offer.Stock is { } stock)
        {
            stock.Buy(buyNumber);
            return;
        }
        Request(Messages.ShopPurchase, request);
        if (IsPiece)
            NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.BuyPiece);
        if (shopItemDetail.itemTemplate.suppliesDetail.skillUnlockDetails.Length > 0)
            NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.BuyBook);
    }
}
