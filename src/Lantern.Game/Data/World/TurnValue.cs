/*
 * Keeps the drops of a wave apart from those that each MobInfoValue in it has.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

/// <summary>One wave of monsters.</summary>
public sealed class TurnValue
{
    [Short("mob")] public List<MobInfoValue> mobInfoValues = [];
    [Flat] public DropDetail dropDetail = new();
}
