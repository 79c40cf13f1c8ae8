using Lantern.Game.Equipment;
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Market;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>Shows the details of offers, and asks for confirmation of the price before a purchase.</summary>
public static class ExchangePopups
{
    extension(ItemUtil util)
    {
        public void ShowExchangeItemData(ExPutOnTheShelfData? listing) => Show(listing is null ? null :
            new(listing.Id, listing.ItemData, ObtainType.SpriteStone, listing.Price, listing.RoleId, listing.IsSold, Messages.GoodsRemoval,
                Messages.GoodsPurchase));

        public void ShowExchangeItemData(ExGemPutOnTheShelfData? listing) => Show(listing is null ? null :
            new(listing.Id, listing.ItemData, ObtainType.Gem, listing.Gem, listing.RoleId, listing.IsSold, Messages.GemGoodsRemoval,
                Messages.GemGoodsPurchase));
    }

    /// <summary>Opens the dialog in which an offer can be bought. If the item is unknown or not for sale yet, only shows its details.</summary>
    public static void ShowGoods(Goods goods)
    {
        if (goods.Item is null || goods.IsOnDisplay)
            goods.ShowDetails();
        else if (goods.IsPiece)
            View<EquipmentDialog>().Show(goods.ItemData, EquipmentShowType.Exchange, new ButtonInfo("购买", () => BuyPiece(goods)));
        else
            View<ExchangeBuyItemDialog>().Show(goods);
    }

    static void BuyPiece(Goods goods)
    {
        View<EquipmentDialog>().Hide();
        AskToBuy(goods.Item!, null, new(goods.Money, goods.Price), () => ExchangeManager.Buy(goods, 1));
    }

    /// <summary>Asks the player to confirm a purchase, with the item and its price. Without a number of items, the question only names the item.</summary>
    internal static void AskToBuy(ItemTemplate item, int? number, Price price, Action buy)
    {
        Ask(() => $"{Word("即将购买")} [{Name()}]\n<color=#{price.Color}>{Word("价格")}{Colon}{price.Amount:N0}{price.Icon}</color>", () =>
        {
            if (price.CanPay)
                AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
            buy();
        });

        string Name() => ItemUtil.GetInstance().GetRarityColorString(item, number is null ? item.GetName() : $"{item.GetName()} x{number}");
    }

    static void Show(Listing? listing)
    {
        if (listing is null)
            return;
        var item = EncryptionUtils.GetInstance().EncryptionItemData(listing.Item);
        if (ItemUtil.GetInstance().FindTemplate(item) is not { } template)
            return;
        var actions = ActionsOf(listing, template).ToList();
        if (template is EquipmentTemplate)
            View<EquipmentDialog>().Show(item, EquipmentShowType.Exchange, actions);
        else
            View<ItemDialog>().Show(template, item.ItemParam, actions: actions);
    }

    /// <summary>Returns the buttons for an offer. The seller can collect the money or withdraw the offer, and other players can buy it.</summary>
    static IEnumerable<ButtonInfo> ActionsOf(Listing listing, ItemTemplate template)
    {
        if (listing.SellerId == RoleManager.GetInstance().GetCurrentLocalRoleState()?.id.Value)
            yield return new(listing.IsSold ? "完成" : "下架", () => Send(listing.Removal));
        else if (!listing.IsSold)
            yield return new("购买", () => Buy(listing, template));

        void Send(Request<IntArrayData> message)
        {
            ClosePopups();
            Request(message, listing.RequestData);
        }
    }

    static void Buy(Listing listing, ItemTemplate template)
    {
        ClosePopups();
        int? number = template is EquipmentTemplate ? null : listing.Item.ItemParam;
        AskToBuy(template, number, new(listing.Money, listing.UnitPrice * (number ?? 1)), () => Request(listing.Purchase, listing.RequestData));
    }

    static void ClosePopups()
    {
        View<ItemDialog>().Hide();
        View<EquipmentDialog>().Hide();
    }

    /// <summary>An offer, with the requests to remove and to buy it, which depend on its currency.</summary>
    sealed record Listing(long Id, ItemData Item, ObtainType Money, long UnitPrice, long SellerId, bool IsSold, Request<IntArrayData> Removal,
        Request<IntArrayData> Purchase)
    {
        public IntArrayData RequestData => new() { Int64Values = { Id }, Int32Values = { Item.ItemType } };
    }
}
