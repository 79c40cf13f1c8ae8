using Lantern.Rules.Market;

namespace Lantern.Rules.Data.Loading;

/// <summary>
/// Computes reference prices for the exchange from an item's value in gems or, if it has none, as twice what selling it gives. Equipment is
/// worth at least as much as its repair.
/// </summary>
static class TradePrices
{
    const int MinAuctionableLevel = 15;

    /// <summary>Value of one repair stone in soul stones.</summary>
    const int RepairStoneValue = 4;

    public static void Complete(ItemTemplate item)
    {
        if (item.cantTrade)
            return;
        item.basePrice = Appraise(item);
        item.soulStoneTradeBand |= item.price.Value == 0;
        item.gemTradeBand |= item.worthGEM.Value == 0;
        if (item.soulStoneTradeBand && item.itemOrigin == ItemOrigin.Map)
            item.itemOrigin = ItemOrigin.Cash;
        if (item.minPrice.Value == 0)
            item.minPrice = item.basePrice.Value / 2;
        if (item.maxPrice.Value == 0)
            item.maxPrice = item.basePrice.Value * 2;
        if (item.isAuctioned)
            (item.auctionStartPrice, item.auctionONePrice) = ((int)item.worthGEM.Value, (int)item.worthGEM.Value * 5 / 4);
    }

    /// <summary>Returns the value in soul stones. Also gives valuable equipment a price in gems and allows it in auctions.</summary>
    static long Appraise(ItemTemplate item)
    {
        var worth = item.price.Value * 2L;
        if (item is EquipmentTemplate piece)
        {
            var repairCost = ItemUtil.GetInstance().GetRepairCost(piece, 0, hasCopy: false);
            worth = Math.Max(worth, repairCost * RepairStoneValue);
            if (IsAuctionable(piece))
                (piece.worthGEM, piece.isAuctioned) = (Math.Max(repairCost, (worth + TradeRules.StonesPerGem - 1) / TradeRules.StonesPerGem), true);
        }
        return item.worthGEM.Value > 0 ? item.worthGEM.Value * TradeRules.StonesPerGem : worth;
    }

    /// <summary>Returns whether the equipment can be auctioned by default. Pets, low levels and craftable series can't.</summary>
    static bool IsAuctionable(EquipmentTemplate piece) =>
        piece.equipmentType != EquipmentType.Pet && piece.price.Value > 0 && piece.level.Value >= MinAuctionableLevel
            && piece.series is not { forgeStone: not null };
}
