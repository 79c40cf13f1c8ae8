using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Market;

/// <summary>Holds the offers of the shop at the dungeon gate, which are random and limited in number.</summary>
public sealed class RandomShopManager : Singleton<RandomShopManager>, IStartsWithGame
{
    /// <summary>The offers, oldest first.</summary>
    public readonly WatchedList<ShopOffer> offers = RoleInGame.List<ShopOffer>();

    /// <summary>How many times the player can still replace the offers.</summary>
    public readonly Watched<int> refreshCount = RoleInGame.Value(0);

    /// <summary>Whether the shop is empty and its offers can be replaced. False after the player has opened the shop, until the next status.</summary>
    public readonly Watched<bool> canRefill = RoleInGame.Value(false);

    public void RequestStatus() => Request(Messages.RandomShop, ShopTemplate.RandomShopIndex);

    public void RequestOffers()
    {
        canRefill.Value = false;
        Request(Messages.RandomShopProducts, ShopTemplate.RandomShopIndex);
    }

    public void Renew() => Request(Messages.RandomShopRenewal, ShopTemplate.RandomShopIndex);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.RandomShop, shop =>
        {
            if (shop.ShopIndex == ShopTemplate.RandomShopIndex)
                canRefill.Value = shop is { ProductNumber: 0, RefreshCount: > 0 };
        });
        messages.On(Messages.RandomShopProducts, shop =>
        {
            refreshCount.Value = shop.RefreshCount;
            offers.Reset(shop.RoleRandomShopProducts.OrderBy(static product => product.Id)
                .Select(product => FindOffer(shop.ShopIndex, product)).OfType<ShopOffer>());
        });
    }

    /// <summary>Converts a product into an offer. Returns null if the game data lacks the item or its currency.</summary>
    static ShopOffer? FindOffer(int shopIndex, RoleRandomShopProduct product)
    {
        if (ScriptObjectManager.GetInstance().dataTemplate.FindItem(product.ItemIndex, product.ItemType) is not { } item)
            return null;
        var detail = new ShopItemDetail { itemTemplate = item, isBinding = product.Binding };
        switch ((Money)product.CostItemIndex)
        {
            case Money.SoulStones:
                detail.price = product.CostItemUnitPrice;
                break;
            case Money.Gems:
                detail.gem = product.CostItemUnitPrice;
                break;
            case Money.Souls:
                detail.soulExp = product.CostItemUnitPrice;
                break;
            default:
                (detail.costItem, detail.costItemNum) = (ScriptObjectManager.GetInstance().GetItemTemplate(product.CostItemIndex), product.CostItemUnitPrice);
                break;
        }
        if (detail.Cost is null && product.CostItemUnitPrice > 0)
            return null;
        return new(shopIndex, detail)
        {
            Stock = (product.ItemLeftNum, number =>
                Request(Messages.RandomShopPurchase, new RoleBuyRandomShopItem { ShopIndex = shopIndex, ProductId = product.ProductId, Num = number })),
        };
    }
}
