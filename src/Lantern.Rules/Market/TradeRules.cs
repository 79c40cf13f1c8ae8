namespace Lantern.Rules.Market;

/// <summary>What trading costs and brings, alike for who shows it and who takes it.</summary>
public static class TradeRules
{
    /// <summary>What a gem is worth in soul stones. All prices agree with it, so nothing is cheaper for the other money.</summary>
    public const int StonesAGem = 50;

    /// <summary>A price moves in steps of so many percent.</summary>
    public const int StepPercent = 5;

    /// <summary>What stays with the market of each sale, in percent.</summary>
    public const int SaleFee = 5;

    /// <summary>Goods and lots come in pages of so many.</summary>
    public const int PageSize = 20;

    /// <summary>In place of a price: nobody has bought it, and its owner can have it back.</summary>
    public const int Unsold = -1;

    const long MostListingFee = 10_000;

    public static long UnitPrice(long basePrice, int step) => basePrice + basePrice * step * StepPercent / 100;

    /// <summary>In soul stones, paid when a thing is put up, whatever it is sold for.</summary>
    public static long ListingFee(long stonePrice, int number) => Math.Min(MostListingFee, number * stonePrice / 100);

    public static long Proceeds(long total) => total - total * SaleFee / 100;

    /// <summary>Whether anybody may have one of these from somebody else. For gems alone only equipment is traded, and what is rare.</summary>
    public static bool IsTraded(ItemTemplate item) => !item.cantTrade && item.basePrice.Value > 0
        && (!item.soulStoneTradeBand || !item.gemTradeBand && (item is EquipmentTemplate || item.rarity is >= Rarity.Legend and <= Rarity.Special));

    /// <summary>What belongs to a hero for good, or needs a repair, stays with him.</summary>
    public static bool CanSell(ItemTemplate item, bool isBound, bool isBroken, bool isLocked) => IsTraded(item) && !isBound && !isBroken && !isLocked;

    /// <summary>By how many steps a bid on a lot can be raised.</summary>
    public static int MostSteps(long startPrice, long buyNowPrice) =>
        (int)Math.Clamp((buyNowPrice - startPrice) / Math.Max(1, startPrice / 20), 0, int.MaxValue);

    /// <summary>For one of a lot.</summary>
    public static long Bid(long startPrice, long lastBid, int steps) => lastBid + steps * startPrice * StepPercent / 100;
}
