namespace Lantern.Rules.Data.Loading;

/// <summary>What things cost among players. A written price holds; what has none isn't traded for that money.</summary>
static class TradePrices
{
    /// <summary>Named pieces are found so seldom that they are worth many times what a shop gives for them.</summary>
    const int NamedFactor = 10;

    const int FirstNamedLevel = 15;

    /// <summary>No thing that gems buy sells for more.</summary>
    const int StonesAGem = 33;

    /// <summary>
    /// Unless written, the base price is twice what selling the item gives. One that is worth gems as well can be had for either,
    /// one that is worth gems only for nothing else.
    /// </summary>
    public static void Complete(ItemTemplate item)
    {
        if (item.cantTrade)
            return;
        if (item is EquipmentTemplate piece && IsNamed(piece))
            Praise(piece);
        item.soulStoneTradeBand |= item.price.Value == 0;
        item.gemTradeBand |= item.worthGEM.Value == 0;
        if (item.soulStoneTradeBand && item.itemOrigin == ItemOrigin.Map)
            item.itemOrigin = ItemOrigin.Cash;
        if (item.basePrice.Value == 0)
            item.basePrice = item.price.Value > 0 ? item.price.Value * 2L : item.worthGEM.Value;
        if (item.minPrice.Value == 0)
            item.minPrice = item.basePrice.Value / 2;
        if (item.maxPrice.Value == 0)
            item.maxPrice = item.basePrice.Value * 2;
    }

    /// <summary>They belong to a land's set, or have a story of their own.</summary>
    static bool IsNamed(EquipmentTemplate piece) =>
        piece.equipmentType != EquipmentType.Pet && piece.price.Value > 0 && piece.level.Value >= FirstNamedLevel
            && piece.series is not { forgeStone: not null };

    /// <summary>At an auction one can be had at once for ten days of saving, and has to start at a third of that.</summary>
    static void Praise(EquipmentTemplate piece)
    {
        var level = piece.level.Value;
        if (piece.basePrice.Value == 0)
            piece.basePrice = piece.price.Value * 2L * NamedFactor;
        if (piece.worthGEM.Value == 0)
            piece.worthGEM = 120 + 2 * level;
        piece.price = (int)Math.Min(piece.price.Value, StonesAGem * piece.worthGEM.Value);
        if (piece.auctionONePrice.Value == 0)
            piece.auctionONePrice = 270 + 5 * level;
        if (piece.auctionStartPrice.Value == 0)
            piece.auctionStartPrice = piece.auctionONePrice.Value / 3;
    }
}
