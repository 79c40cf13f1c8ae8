/*
 * Forms the root of a guild dungeon: entry rules, final boss, and levels that lead down to
 * difficulties, rooms and mobs.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class GuildDungeonTemplate : IndexTemplate
{
    public int timeLimit;
    [Short("guildLevel")] public int guildLevelRequire;
    [Short("boss")] public MonsterTemplate finalBossTemplate = null!;
    [Short("bossLevel")] public int finalBossLevelIndex;
    [Short("level")] public List<GuildDungeonLevel> guildDungeonLevels = [];
}
