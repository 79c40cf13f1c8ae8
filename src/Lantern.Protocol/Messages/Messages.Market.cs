using Proto;

namespace Lantern.Protocol;

/// <summary>Shops, gachas, the exchange and auctions.</summary>
public static partial class Messages
{
    /// <summary>Requests how many days a service is still active.</summary>
    public static readonly Question<Int32Data, Int32Array2Data> Vip = new(63008);

    /// <summary>
    /// Contains an offer as shop, item and item type. The answer adds how many can still be bought, and the seconds until this limit is
    /// reset.
    /// </summary>
    public static readonly Question<Int32Array2Data, Int32Array2Data> BuyLimit = new(63009);
    public static readonly Question<Int32Data, Int32Array2Data> Gacha = new(63010);
    public static readonly Message<Int32Data, GachaRewardList> GachaDraw = new(63011);
    public static readonly Message<Int32Data, GachaRewardList> GachaTenDraws = new(63012);

    /// <summary>Requests the prizes that the player has drawn but not claimed yet.</summary>
    public static readonly Question<Int32Data, GachaRewardList> GachaStorage = new(63013);

    /// <summary>
    /// Claims a drawn prize (GachaTake) or gives it up for something else (GachaDrop). Contains the gacha, the id of the prize and the number of
    /// items.
    /// </summary>
    public static readonly Request<Int64Array2Data> GachaTake = new(63014), GachaDrop = new(63015);

    /// <summary>Requests how many crystals from draws the player can exchange for items.</summary>
    public static readonly Question<Int32Data, Int32Array2Data> GachaShop = new(63017);

    /// <summary>Contains an offer as shop, item and item type, and the number of purchases.</summary>
    public static readonly Request<Int32Array2Data> ShopPurchase = new(63018);

    /// <summary>Contains the gacha, the item, its type, the number of items per exchange, and the number of exchanges.</summary>
    public static readonly Request<Int32Array2Data> GachaExchange = new(63019);
    public static readonly Request<RoleBuyRandomShopItem> RandomShopPurchase = new(63020);
    public static readonly Question<Int32Data, RoleRandomShop> RandomShopProducts = new(63021);
    public static readonly Question<Int32Data, RandomShopInfo> RandomShop = new(63022);

    /// <summary>Replaces the random offers of the shop.</summary>
    public static readonly Request<Int32Data> RandomShopRenewal = new(63023);

    /// <summary>
    /// Collects the soul stones for a sold offer. Contains the id of the offer and its item type. GemGoodsRemoval does the same for gems.
    /// </summary>
    public static readonly Request<IntArrayData> GoodsRemoval = new(64003);
    public static readonly Request<IntArrayData> GoodsPurchase = new(64004);
    public static readonly Message ExchangeChanged = new(64005);
    public static readonly Request<IntArrayData> GemGoodsRemoval = new(64010);
    public static readonly Request<IntArrayData> GemGoodsPurchase = new(64011);
    public static readonly Question<Int32Array2Data, ExProductInfo> ProductPrice = new(64020);

    /// <summary>Contains the item's type, the number of items, the currency, the price in steps above or below the base price, and the item's id.</summary>
    public static readonly Request<IntArrayData> GoodsOffer = new(64021);
    public static readonly Question<ProductNumbers, ProductNumbers> ProductNumbers = new(64022);
    public static readonly Question<Int32Array2Data, ExGoodsListData> ExchangeSearch = new(64023);
    public static readonly Question<Int32Array2Data> TradeSlots = new(64024);

    /// <summary>Requests a page of the player's own offers. Unlike OwnGoods, it is answered with ExchangeSearch.</summary>
    public static readonly Request<Int32Data> OwnGoodsSearch = new(64025);

    /// <summary>Takes back the items of an unsold offer. Contains its id.</summary>
    public static readonly Request<Int64Data> GoodsWithdrawal = new(64026);

    /// <summary>Buys items from an offer. Contains the id of the offer and the number of items.</summary>
    public static readonly Request<Int64Array2Data> GoodsBuying = new(64027);
    public static readonly Question<ExVaultData> ExchangeVault = new(64028);

    /// <summary>Contains 0 to withdraw the soul stones, or 1 to withdraw the gems.</summary>
    public static readonly Request<Int32Data> VaultWithdrawal = new(64029);

    /// <summary>Requests the cheapest offers of an item that can be bought now.</summary>
    public static readonly Question<Int32Array2Data, ExGoodsListData> FastBuy = new(64030);

    /// <summary>Requests a page of the offers on public display, which nobody can buy yet.</summary>
    public static readonly Question<Int32Data, ExGoodsListData> PublicGoods = new(64031);

    /// <summary>Requests the player's offers that have ended: sold ones to be paid out, and unsold ones.</summary>
    public static readonly Question<ExGoodsListData> OldGoods = new(64032);
    public static readonly Question<Int32Data, ExGoodsListData> OwnGoods = new(64033);

    /// <summary>Requests the cheapest offers of an item, for comparison when the player sells one.</summary>
    public static readonly Question<Int32Array2Data, ExGoodsListData> SameGoods = new(64034);

    /// <summary>Requests a page of the offers of one item type. The server answers with ExchangeSearch.</summary>
    public static readonly Request<Int32Array2Data> GoodsByKind = new(64035);
    public static readonly Question<Int32Array2Data, ExAuctionGoodsData> Auctions = new(68000);
    public static readonly Question<Int32Array2Data> NewAuctions = new(680005);
    public static readonly Message AuctionsChanged = new(68001);

    /// <summary>Contains the number of items, the number of steps by which the bid is raised, and the id of the lot.</summary>
    public static readonly Request<IntArrayData> AuctionBid = new(68002);

    /// <summary>Contains the number of items and the id of the lot.</summary>
    public static readonly Request<IntArrayData> AuctionPurchase = new(68003);
}
