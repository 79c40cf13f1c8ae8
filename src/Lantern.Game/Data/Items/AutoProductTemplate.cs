/*
 * Stores a list of fill-product entries as one data asset.
 */
namespace Lantern.Game.Data.Items;

public sealed class AutoProductTemplate : DataAsset
{
    public List<FillProductDetail> fillProductDetails = [];
}
