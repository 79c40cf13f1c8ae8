/*
 * Joins the map stage of a guild dungeon room with the mobs placed in it.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class GuildDungeonRoomTemplate : IndexTemplate
{
    [Short("stage")] public MapModuleTemplate baseMapModule = null!;
    [Short("mob")] public List<GuildDungeonRoomMobDetail> guildDungeonRoomMobDetails = [];
}
