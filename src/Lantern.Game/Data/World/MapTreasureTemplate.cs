/*
 * Pairs a target level with the drops of a map's treasure.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

public sealed class MapTreasureTemplate : IndexTemplate
{
    [Short("level")] public IntValue targetLevel;
    [Flat] public DropDetail dropDetail = new();
}
