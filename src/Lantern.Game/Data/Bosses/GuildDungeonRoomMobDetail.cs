/*
 * Ties a monster in a guild dungeon room to its score, its respawn time, its drop and the buffs
 * its death sets off.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class GuildDungeonRoomMobDetail
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    [Short("score")] public int killScore;
    public int killRewardScale;
    [Short("reborn")] public IntValue rebornDuringSecond;
    [Flat] public DropDetail dropDetail = new();
    /// <summary>
    /// Four lists start here, split by who gets the buffs, players or mobs, and where, everywhere
    /// or in the main room.
    /// </summary>
    [Short("playersEverywhere")] public List<BuffAttackDetail> killAllRoomPlayerBuffs = [];
    [Short("playersInMain")] public List<BuffAttackDetail> killMainRoomPlayerBuffs = [];
    [Short("mobsEverywhere")] public List<BuffAttackDetail> killAllRoomMobBuffs = [];
    [Short("mobsInMain")] public List<BuffAttackDetail> killMainRoomMobBuffs = [];
}
