/*
 * Groups the difficulty choices of one level, so list order decides which is which.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class GuildDungeonLevel
{
    /// <summary>One for each difficulty.</summary>
    [Short("choice")] public List<GuildDungeonLevelValue> guildDungeonLevelValues = [];
}
