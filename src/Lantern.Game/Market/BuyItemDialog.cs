using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Market;

/// <summary>One offer of a shop: what it is, how many it shall be, the price of that, and what it leaves in the purse. The button buys without a further question.</summary>
public sealed partial class BuyItemDialog : BaseDialog<BuyItemDialog>
{
    int _shopIndex;
    ShopItemDetail _shopItemDetail = new() { itemTemplate = new() };
    int _buyNumber;
    int _leftBuyTimes;

    /// <summary>In seconds, until a limited offer can be bought again.</summary>
    int _resetCountDown;

    bool IsPiece => _shopItemDetail.itemTemplate is EquipmentTemplate;

    Int32Array2Data Wish => new() { Values = { _shopIndex, _shopItemDetail.itemTemplate.index.Value, (int)_shopItemDetail.itemTemplate.itemType } };

    public void Show(int shopIndex, ShopItemDetail shopItemDetail)
    {
        (_shopIndex, _shopItemDetail, _buyNumber) = (shopIndex, shopItemDetail, 1);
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
        (_leftBuyTimes, _resetCountDown) = (_shopItemDetail.IsLimited ? 0 : _shopItemDetail.MostAtOnce, 0);
        ShowOffer();
        Choose(1);
        if (_shopItemDetail.IsLimited)
            Request(Messages.BuyLimit, Wish);
    }

    void RefreshLimitInfo(Int32Array2Data data)
    {
        if (!Node.Active || data.Values is not [var shop, var item, var type, var left, var seconds] || !Wish.Values.Equals(new Int32Array2Data { Values = { shop, item, type } }.Values))
            return;
        (_leftBuyTimes, _resetCountDown) = (left, seconds);
        CountDown();
        Choose(Math.Max(1, _buyNumber));
    }

    /// <summary>Another offer may lie here after a second, of which nothing is known yet.</summary>
    void CountDown()
    {
        ShowLimit();
        if (_resetCountDown > 0)
            Later(1, () => { if (_resetCountDown-- > 0) CountDown(); }, this);
    }

    void Choose(int number)
    {
        _buyNumber = IsPiece ? Math.Min(1, _leftBuyTimes) : Math.Clamp(number, Math.Min(1, _leftBuyTimes), Math.Max(0, _leftBuyTimes));
        inputNumber.SetTextWithoutNotify($"{_buyNumber}");
        ShowPrice();
    }

    void Buy()
    {
        var wish = Wish;
        wish.Values.Add(_buyNumber);
        Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
        Request(Messages.ShopPurchase, wish);
    }
}
