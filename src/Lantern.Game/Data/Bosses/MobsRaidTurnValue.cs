/*
 * Describes one raid spawn: the progress it appears from, its weight, and what its death adds to
 * progress, both 1 unless written.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class MobsRaidTurnValue
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    [Short("from")] public IntValue spawnProgress;
    [Short("weight")] public IntValue spawnWeight = 1;
    [Short("progress")] public IntValue deadProgressValue = 1;
    [Flat] public DropDetail dropDetail = new();
}
