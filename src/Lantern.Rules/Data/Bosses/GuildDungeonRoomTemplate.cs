using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Bosses;

public sealed class GuildDungeonRoomTemplate : IndexTemplate
{
    [Short("stage")] public MapModuleTemplate baseMapModule = null!;
    [Short("mob")] public List<GuildDungeonRoomMobDetail> guildDungeonRoomMobDetails = [];
}

public sealed class GuildDungeonRoomMobDetail
{
    [Short("monster")] public MonsterTemplate monsterTemplate = null!;
    public LongValue life;
    [Short("score")] public int killScore;

    /// <summary>Percentage by which killing the monster raises all rewards.</summary>
    [Short("bonus")] public int killRewardScale;
    [Short("reborn")] public IntValue rebornDuringSecond;
    [Flat] public DropDetail dropDetail = new();

    /// <summary>Buffs that killing the monster gives to the players or monsters in all rooms, or only in the main room.</summary>
    [Short("playersEverywhere")] public List<BuffAttackDetail> killAllRoomPlayerBuffs = [];
    [Short("playersInMain")] public List<BuffAttackDetail> killMainRoomPlayerBuffs = [];
    [Short("mobsEverywhere")] public List<BuffAttackDetail> killAllRoomMobBuffs = [];
    [Short("mobsInMain")] public List<BuffAttackDetail> killMainRoomMobBuffs = [];
}
