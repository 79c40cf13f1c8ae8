/*
 * Describes one weighted candidate in the monster lists of AdventureTemplate, with its level,
 * rarity and drops.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

public sealed class AdventureRandomMobInfo
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    [Short("level")] public int mobLevel;
    public int weight = 1;
    public Rarity rarity;
    [Flat] public DropDetail dropDetail = new();
}
