/*
 * Lists the waves of a map node; MapNodeTemplate.GetMapRarity walks through them.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

public sealed class SpawnDetail
{
    [Short("turn")] public List<TurnValue> turnValues = [];
}
