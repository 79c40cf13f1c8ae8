using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Game.Market;

/// <summary>
/// One offer of a shop: what it is, how many it shall be, the price of that, and what it leaves in the purse. The button buys without a
/// further question.
/// </summary>
public sealed partial class BuyItemDialog : BaseDialog<BuyItemDialog>
{
    ShopOffer offer = new(0, new() { itemTemplate = new() });
    int buyNumber;
    int leftBuyTimes;

    /// <summary>In seconds, until a limited offer can be bought again.</summary>
    int resetCountDown;

    /// <summary>Who has no guild hears it from the server.</summary>
    bool IsGuildTooLow => GuildManager.GetInstance().guild.Value?.GuildLevel < shopItemDetail.GuildLevelRequire.Value;

    bool IsPiece => shopItemDetail.itemTemplate is EquipmentTemplate;

    ShopItemDetail shopItemDetail => offer.Detail;

    Int32Array2Data Wish => new() { Values = { offer.ShopIndex, shopItemDetail.itemTemplate.index.Value, (int)shopItemDetail.itemTemplate.itemType } };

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
    }

    /// <summary>How many are left of what is limited, the server has to say first.</summary>
    protected override void OnShow()
    {
        (leftBuyTimes, resetCountDown) = (offer.Stock?.Left ?? (shopItemDetail.IsLimited ? 0 : shopItemDetail.MostAtOnce), 0);
        txLimitInfo.Text = offer.Stock is null ? Unknown : "";
        Choose(1);
        if (shopItemDetail.IsLimited)
            Request(Messages.BuyLimit, Wish);
    }

    void RefreshLimitInfo(Int32Array2Data data)
    {
        if (!Node.Active || data.Values is not [var shop, var item, var type, var left, var seconds]
            || !Wish.Values.Equals(new Int32Array2Data { Values = { shop, item, type } }.Values))
            return;
        (leftBuyTimes, resetCountDown) = (left, seconds);
        CountDown();
        Choose(Math.Max(1, buyNumber));
    }

    /// <summary>Another offer may lie here after a second, of which nothing is known yet.</summary>
    void CountDown()
    {
        ShowLimit();
        if (resetCountDown > 0)
            Later(1, () => { if (resetCountDown-- > 0) CountDown(); }, this);
    }

    void Choose(int number)
    {
        // Not every server counts pieces: it decides about the last one itself.
        count.Show(number, IsPiece && leftBuyTimes >= 0 ? 1 : Math.Max(0, leftBuyTimes));
        buyNumber = count.Number;
        ShowPrice();
    }

    void Buy()
    {
        var wish = Wish;
        wish.Values.Add(buyNumber);
        Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
        if (offer.Stock is { } stock)
        {
            stock.Buy(buyNumber);
            return;
        }
        Request(Messages.ShopPurchase, wish);
        if (IsPiece)
            NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.BuyPiece);
        if (shopItemDetail.itemTemplate.suppliesDetail.skillUnlockDetails.Length > 0)
            NewbieGuideManager.GetInstance().TriggerEvent(GuideEvent.BuyBook);
    }
}
