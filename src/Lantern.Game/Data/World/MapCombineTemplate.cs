/*
 * Holds an ordered list of map fragments, each given as a string.
 */
namespace Lantern.Game.Data.World;

public sealed class MapCombineTemplate : DataAsset
{
    public List<string> fragments = [];
}
