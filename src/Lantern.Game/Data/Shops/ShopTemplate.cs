/*
 * Defines a shop by two lists: goods it sells and goods offered at random.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Shops;

public sealed class ShopTemplate : IndexTemplate
{
    [Short("sells")] public List<ShopItemDetail> shopItemDetails = [];
    [Short("random")] public List<ShopRandomItemDetail> shopRandomItemDetails = [];
}
