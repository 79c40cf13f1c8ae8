using Lantern.Rules.Market;

namespace Lantern.Rules.Data.Loading;

/// <summary>
/// What things are worth among players: as many gems as they are worth in either money, or else twice what selling gives, for soul stones
/// alone. A new piece of equipment never costs less than the repair of an old one.
/// </summary>
static class TradePrices
{
    const int FirstNamedLevel = 15;

    /// <summary>What a repair stone is worth.</summary>
    const int RepairStone = 4;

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

    /// <summary>In soul stones. Gems buy named pieces, too, and auctions have them.</summary>
    static long Appraise(ItemTemplate item)
    {
        var worth = item.price.Value * 2L;
        if (item is EquipmentTemplate piece)
        {
            var repair = ItemUtil.GetInstance().GetRepairCost(piece, 0, hasCopy: false);
            worth = Math.Max(worth, repair * RepairStone);
            if (IsNamed(piece))
                (piece.worthGEM, piece.isAuctioned) = (Math.Max(repair, (worth + TradeRules.StonesAGem - 1) / TradeRules.StonesAGem), true);
        }
        return item.worthGEM.Value > 0 ? item.worthGEM.Value * TradeRules.StonesAGem : worth;
    }

    /// <summary>They belong to a land's set, or have a story of their own.</summary>
    static bool IsNamed(EquipmentTemplate piece) =>
        piece.equipmentType != EquipmentType.Pet && piece.price.Value > 0 && piece.level.Value >= FirstNamedLevel
            && piece.series is not { forgeStone: not null };
}
