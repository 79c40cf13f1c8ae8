/*
 * Describes a monster that AdventureTemplate lists under "always", with its rebirth time and
 * drops.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

public sealed class AdventureGlobalMobInfo
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    public IntValue rebornTime;
    [Flat] public DropDetail dropDetail = new();
}
