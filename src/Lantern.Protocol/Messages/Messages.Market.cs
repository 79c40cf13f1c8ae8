using Proto;

namespace Lantern.Protocol;

/// <summary>Shops, gachas, the exchange and auctions.</summary>
public static partial class Messages
{
    public static readonly Message<Int32Data, Int32Array2Data> Vip = new(63008);

    /// <summary>An offer, as shop, item and item type; the answer adds how many are left and the seconds until there are more.</summary>
    public static readonly Message<Int32Array2Data, Int32Array2Data> BuyLimit = new(63009);
    public static readonly Message<Int32Data, Int32Array2Data> Gacha = new(63010);
    public static readonly Message<Int32Data, GachaRewardList> GachaDraw = new(63011);
    public static readonly Message<Int32Data, GachaRewardList> GachaTenDraws = new(63012);
    public static readonly Message<Int32Data, GachaRewardList> GachaStorage = new(63013);
    public static readonly Message<Int32Data, Int32Array2Data> GachaShop = new(63017);

    /// <summary>An offer, as shop, item and item type, and how many.</summary>
    public static readonly Request<Int32Array2Data> ShopPurchase = new(63018);
    public static readonly Message<Int32Data, RoleRandomShop> RandomShopProducts = new(63021);
    public static readonly Message<Int32Data, RandomShopInfo> RandomShop = new(63022);
    public static readonly Message<ExGoodsData> ExchangeGoods = new(64001);

    /// <summary>What is on sale, as its id and item type: the seller takes it back, or what was paid for it.</summary>
    public static readonly Request<IntArrayData> GoodsRemoval = new(64003);
    public static readonly Request<IntArrayData> GoodsPurchase = new(64004);
    public static readonly Message ExchangeChanged = new(64005);
    public static readonly Message<ExGemGoodsData> GemGoods = new(64008);
    public static readonly Request<IntArrayData> GemGoodsRemoval = new(64010);
    public static readonly Request<IntArrayData> GemGoodsPurchase = new(64011);
    public static readonly Message GemGoodsChanged = new(64012);
    public static readonly Message<Int32Array2Data, ExProductInfo> ProductPrice = new(64020);
    public static readonly Message<ProductNumbers, ProductNumbers> ProductNumbers = new(64022);
    public static readonly Message<Int32Array2Data, ExGoodsListData> ExchangeSearch = new(64023);
    public static readonly Message<Int32Array2Data> TradeSlots = new(64024);
    public static readonly Message<ExVaultData> ExchangeVault = new(64028);
    public static readonly Message<Int32Array2Data, ExGoodsListData> FastBuy = new(64030);
    public static readonly Message<Int32Data, ExGoodsListData> PublicGoods = new(64031);
    public static readonly Message<ExGoodsListData> OldGoods = new(64032);
    public static readonly Message<Int32Data, ExGoodsListData> OwnGoods = new(64033);
    public static readonly Message<Int32Array2Data, ExGoodsListData> SameGoods = new(64034);
    public static readonly Message<Int32Array2Data, ExAuctionGoodsData> Auctions = new(68000);
    public static readonly Message AuctionsChanged = new(68001);
    public static readonly Message<Int32Array2Data> NewAuctions = new(680005);
}
