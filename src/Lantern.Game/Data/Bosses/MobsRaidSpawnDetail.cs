/*
 * Sets how many mobs stand at once, how far progress runs, which mobs and bosses spawn, and what
 * progress and kill rank earn.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class MobsRaidSpawnDetail
{
    [Short("mobsAtOnce")] public IntValue maxMobNumber;
    public IntValue maxProgress;
    [Short("mob")] public List<MobsRaidTurnValue> mobsRaidMobs = [];
    [Short("boss")] public List<MobsRaidTurnValue> mobsRaidBosses = [];
    [Short("reward")] public List<ProgressDrop> progressDrops = [];
    [Short("rank")] public List<KillMobRankDrop> killMobRankDrops = [];
}
