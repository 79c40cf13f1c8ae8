/*
 * Describes one difficulty of a guild dungeon level: a main room, optional side rooms, time,
 * scores and a flat drop.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class GuildDungeonLevelValue
{
    [Short("room")] public GuildDungeonRoomTemplate mainRoom = null!;
    [Short("side")] public List<GuildDungeonRoomTemplate> subRooms = [];
    public int during;
    public int score;
    public int timeScore;
    [Flat] public DropDetail dropDetail = new();
}
