/*
 * Groups several triggers and their drops into one data asset.
 */
namespace Lantern.Game.Data.World;

public sealed class AdventureActiveTemplate : DataAsset
{
    public List<ActiveDetail> activeDetails = [];
}
