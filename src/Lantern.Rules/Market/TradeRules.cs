namespace Lantern.Rules.Market;

/// <summary>Prices and fees of trading, shared by client and server.</summary>
public static class TradeRules
{
    /// <summary>Value of a gem in soul stones. Items are worth the same in both currencies.</summary>
    public const int StonesPerGem = 50;

    /// <summary>Percentage by which one step changes a price.</summary>
    public const int StepPercent = 5;

    /// <summary>Fee for each sale in percent.</summary>
    public const int SaleFeePercent = 5;

    /// <summary>Number of offers or auction lots per page.</summary>
    public const int PageSize = 20;

    /// <summary>Used in place of a price: the item wasn't sold, and the seller can take it back.</summary>
    public const int Unsold = -1;

    /// <summary>In soul stones.</summary>
    const long MaxListingFee = 10_000;

    public static long UnitPrice(long basePrice, int steps) => basePrice + basePrice * steps * StepPercent / 100;

    /// <summary>Returns the fee for putting items on sale. It is paid in soul stones, whatever the currency of the sale.</summary>
    public static long ListingFee(long unitPriceInStones, int number) => Math.Min(MaxListingFee, number * unitPriceInStones / 100);

    public static long Proceeds(long total) => total - total * SaleFeePercent / 100;

    /// <summary>Returns whether the item can be traded between players. Items that are only traded for gems must be equipment or at least legendary.</summary>
    public static bool IsTradable(ItemTemplate item) => !item.cantTrade && item.basePrice.Value > 0
        && (!item.soulStoneTradeBand || !item.gemTradeBand && (item is EquipmentTemplate || item.rarity is >= Rarity.Legend and <= Rarity.Special));

    /// <summary>Returns whether the player can sell the item. Bound, broken and locked items can't be sold.</summary>
    public static bool CanSell(ItemTemplate item, bool isBound, bool isBroken, bool isLocked) => IsTradable(item) && !isBound && !isBroken && !isLocked;

    /// <summary>Returns the maximum number of steps by which a bid can be raised.</summary>
    public static int MaxSteps(long startPrice, long buyNowPrice) =>
        (int)Math.Clamp((buyNowPrice - startPrice) / Math.Max(1, startPrice / 20), 0, int.MaxValue);

    /// <summary>Returns the bid for one item of a lot after raising it by a number of steps.</summary>
    public static long NextBid(long startPrice, long lastBid, int steps) => lastBid + steps * startPrice * StepPercent / 100;
}
