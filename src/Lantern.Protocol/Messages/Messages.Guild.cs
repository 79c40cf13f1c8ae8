using Proto;

namespace Lantern.Protocol;

/// <summary>The guild, its bosses and its dungeon.</summary>
public static partial class Messages
{
    public static readonly Message<RoleGuildInfo> Guild = new(38000);
    public static readonly Message<Int64Data, GuildInviteData> GuildInvitation = new(38002);
    public static readonly Message<StringArrayData> GuildJoin = new(38003);
    public static readonly Message<Int32Data, GuildMemberListData> GuildMembers = new(38004);
    public static readonly Message<Int64Array2Data, GuildBossValue> GuildHunterBoss = new(38013);
    public static readonly Message GuildHunterBossEnd = new(38014);
    public static readonly Message<Int32Data> GuildExp = new(38015);
    public static readonly Message<Int32Data> GuildHunterBossTimes = new(38016);
    public static readonly Message<Int64Array2Data, GuildBossValue> GuildShareBoss = new(38018);
    public static readonly Message GuildShareBossEnd = new(38019);
    public static readonly Message<Int32Array2Data, GuildShareBossInfo> GuildShareBosses = new(38021);
    public static readonly Message<Int32Data, RecruitGuildList> GuildRecruits = new(38024);
    public static readonly Message<Int32Data> GuildApplyCount = new(38028);
    public static readonly Message<Int32Data, GuildApplyRoleList> GuildApplicants = new(38029);
    public static readonly Message<GuildShareBossData> GuildShareBossesV2 = new(38031);
    public static readonly Message<Int64Array2Data, RoleGuildShareBossValue> GuildShareBossV2 = new(38033);
    public static readonly Message<Int32Data, RoleDamageRankListData> GuildShareBossRanks = new(38034);
    public static readonly Message GuildShareBossV2End = new(38036);
    public static readonly Message<GuildDungeonData> GuildDungeon = new(39000);
    public static readonly Message<Int32Data> GuildDungeonText = new(39003);
    public static readonly Message GuildDungeonClose = new(39005);
    public static readonly Message GuildDungeonEnd = new(39008);
    public static readonly Message GuildDungeonLeave = new(39009);
    public static readonly Message<Int64Data> GuildDungeonTime = new(39012);
    public static readonly Message<GuildDungeonCheckData, GuildDungeonData> GuildDungeonRoom = new(39014);
    public static readonly Message<RoleDamageRankListData> GuildDungeonDamage = new(39015);
    public static readonly Message<Int32Data, GuildDungeonRankData> GuildDungeonRanks = new(39016);
}
