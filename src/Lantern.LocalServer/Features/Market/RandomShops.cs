namespace Lantern.LocalServer.Features;

/// <summary>The shop at the dungeon gate, with random items. Each victory in a dungeon lets the player replace them once.</summary>
static class RandomShops
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.RandomShop, (session, shop) =>
        {
            var stock = StockOf(session, shop.Value);
            return new RandomShopInfo
            {
                ShopIndex = ShopTemplate.RandomShopIndex, ProductNumber = stock.RoleRandomShopProducts.Count,
                Version = stock.Version, RefreshCount = stock.RefreshCount
            };
        });
        routes.On(Messages.RandomShopProducts, (session, shop) => StockOf(session, shop.Value));
        routes.On(Messages.RandomShopRenewal, Renew);
        routes.On(Messages.RandomShopPurchase, Buy);
    }

    public static void AddRenewal(Session session)
    {
        var stock = StockOf(session, ShopTemplate.RandomShopIndex);
        stock.RefreshCount = Math.Min(ShopTemplate.MaxRenewals, stock.RefreshCount + 1);
        session.Send(Messages.RandomShopProducts, stock);
    }

    static RoleRandomShop StockOf(Session session, int shop)
    {
        if (shop != ShopTemplate.RandomShopIndex)
            throw new Refusal(404);
        var stock = session.Get<RoleRandomShop>();
        stock.ShopIndex = ShopTemplate.RandomShopIndex;
        return stock;
    }

    /// <summary>Replaces the items for sale with at least one new item.</summary>
    static void Renew(Session session, Int32Data shop)
    {
        var stock = StockOf(session, shop.Value);
        if (stock.RefreshCount == 0)
            throw new Refusal("次数不足");
        stock.RefreshCount--;
        stock.Version = session.NewId();
        stock.RoleRandomShopProducts.Clear();
        var offers = session.Data.shopTemplates[ShopTemplate.RandomShopIndex]!.shopRandomItemDetails;
        var chosen = offers.FindAll(offer => Drops.Happens(session.Random, offer.rate.Value));
        if (chosen.Count == 0)
            chosen.Add(offers[session.Random.Range(0, offers.Count)]);
        stock.RoleRandomShopProducts.Add(chosen.Select(offer => CreateProduct(session, offer)));
        session.Send(Messages.RandomShopProducts, stock);
    }

    static RoleRandomShopProduct CreateProduct(Session session, ShopRandomItemDetail offer)
    {
        var id = session.NewId();
        return new()
        {
            Id = id,
            ProductId = $"{id}",
            Binding = offer.isBinding,
            ItemIndex = offer.itemTemplate.index.Value,
            ItemType = (int)offer.itemTemplate.itemType,
            ItemLeftNum = offer.num.Value,
            CostItemIndex = offer.costItem?.index.Value ?? (int)Money.SoulStones,
            CostItemType = (int)(offer.costItem?.itemType ?? ItemType.Item),
            CostItemUnitPrice = offer.unitPrice.Value,
        };
    }

    /// <summary>Buys the whole number requested or nothing. The item may be sold out by now.</summary>
    static void Buy(Session session, RoleBuyRandomShopItem request)
    {
        var stock = StockOf(session, request.ShopIndex);
        var product = stock.RoleRandomShopProducts.FirstOrDefault(product => product.ProductId == request.ProductId);
        if (request.Num < 1)
            throw new Refusal(400);
        if (product is not null && product.ItemLeftNum >= request.Num && session.Data.FindItem(product.ItemIndex, product.ItemType) is { } item)
        {
            Pay(session, product, request.Num);
            session.Give(item, request.Num, product.Binding);
            product.ItemLeftNum -= request.Num;
            if (product.ItemLeftNum == 0)
                stock.RoleRandomShopProducts.Remove(product);
        }
        else
            session.Say("已售罄");
        session.Send(Messages.RandomShopProducts, stock);
    }

    static void Pay(Session session, RoleRandomShopProduct product, int number)
    {
        var price = (long)product.CostItemUnitPrice * number;
        if (Enum.IsDefined((Money)product.CostItemIndex))
            session.Pay((Money)product.CostItemIndex, price);
        else
            session.Pay(session.Data.itemTemplates[product.CostItemIndex] ?? throw new Refusal("道具不存在"), checked((int)price));
    }
}
