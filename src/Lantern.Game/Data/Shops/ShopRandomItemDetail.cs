/*
 * Describes an offer that a shop may show by chance, with its number, price and rate.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Shops;

public sealed class ShopRandomItemDetail
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public IntValue num = 1;
    /// <summary>
    /// Null when no cost item is named, so check it before use.
    /// </summary>
    public ItemTemplate? costItem;
    [Short("price")] public IntValue unitPrice;
    public FloatValue rate;
    [Short("bound")] public bool isBinding;
    public string productId = "";
}
