/*
 * Describes one kind of monster within a wave: how many spawn, 1 by default, and their drops.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

public sealed class MobInfoValue
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    [Short("number")] public IntValue spawnNum = 1;
    [Flat] public DropDetail dropDetail = new();
}
