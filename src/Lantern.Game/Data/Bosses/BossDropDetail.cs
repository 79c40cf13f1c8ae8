/*
 * Holds a boss's rewards: stones and exp, drop groups for all or at random, and lists keyed by
 * kill rank or hunter value.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class BossDropDetail
{
    [Short("soulStones")] public IntValue spriteStone;
    public IntValue exp;
    [Short("forAll")] public DropInfoValue[] allDropValues = [];
    [Short("random")] public DropInfoValue[] randomDropValues = [];
    [Short("rank")] public List<KillMobRankDrop> killMobRankDrops = [];
    [Short("hunt")] public List<HunterValueDrop> hunterValueDrops = [];
}
