using Proto;

namespace Lantern.Protocol;

/// <summary>The guild, its bosses and its dungeon.</summary>
public static partial class Messages
{
    public static readonly Question<RoleGuildInfo> Guild = new(38000);
    public static readonly Request<StringArrayData> GuildCreation = new(38001);
    public static readonly Message<Int64Data, GuildInviteData> GuildInvitation = new(38002);

    /// <summary>Accepts an invitation to a guild.</summary>
    public static readonly Message<StringArrayData> GuildJoin = new(38003);
    public static readonly Question<Int32Data, GuildMemberListData> GuildMembers = new(38004);

    /// <summary>Joins a guild that lets everybody in.</summary>
    public static readonly Request<Int64Data> GuildEntry = new(38005);
    public static readonly Message GuildLeave = new(38006);
    public static readonly Message GuildDisbanding = new(38007);

    /// <summary>Makes a member the leader of the guild.</summary>
    public static readonly Request<Int64Data> GuildLeader = new(38008);

    /// <summary>Makes a member a manager, or a manager an ordinary member again.</summary>
    public static readonly Request<Int64Data> GuildManager = new(38009);
    public static readonly Request<Int64Data> GuildRemoval = new(38010);

    /// <summary>Contains 1 to donate soul stones, or 2 to donate gems.</summary>
    public static readonly Request<Int32Data> GuildDonation = new(38011);
    public static readonly Request<Int32Data> GuildHunterBossStart = new(38012);
    public static readonly Message<Int64Array2Data, GuildBossValue> GuildHunterBoss = new(38013);
    public static readonly Message GuildHunterBossEnd = new(38014);
    public static readonly Message<Int32Data> GuildExp = new(38015);
    public static readonly Question<Int32Data> GuildHunterBossTimes = new(38016);

    /// <summary>A fight against a boss whose health is shared by the whole guild.</summary>
    public static readonly Message<Int64Array2Data, GuildBossValue> GuildShareBoss = new(38018);
    public static readonly Message GuildShareBossEnd = new(38019);
    public static readonly Request<Int32Data> GuildShareBossStart = new(38020);
    public static readonly Question<Int32Array2Data, GuildShareBossInfo> GuildShareBosses = new(38021);
    public static readonly Request<StringArrayData> GuildNotice = new(38023);

    /// <summary>Requests a page of the guilds that accept new members.</summary>
    public static readonly Question<Int32Data, RecruitGuildList> GuildRecruits = new(38024);

    /// <summary>Contains 0 if the guild accepts nobody, 1 if everybody can join, or 2 if players have to apply.</summary>
    public static readonly Request<Int32Data> GuildRecruiting = new(38025);

    /// <summary>Makes the player the leader of a guild that has none.</summary>
    public static readonly Message GuildClaim = new(38026);
    public static readonly Request<Int64Data> GuildApplication = new(38027);
    public static readonly Question<Int32Data> GuildApplyCount = new(38028);
    public static readonly Question<Int32Data, GuildApplyRoleList> GuildApplicants = new(38029);

    /// <summary>Contains the id of the application, and 0 to accept or 1 to refuse it.</summary>
    public static readonly Request<Int32Array2Data> GuildDecision = new(38030);

    /// <summary>Bosses that can't be killed. The damage of all members adds up, and brings rewards in steps.</summary>
    public static readonly Question<GuildShareBossData> GuildShareBossesV2 = new(38031);
    public static readonly Request<Int32Data> GuildShareBossV2Start = new(38032);
    public static readonly Message<Int64Array2Data, RoleGuildShareBossValue> GuildShareBossV2 = new(38033);
    public static readonly Question<Int32Data, RoleDamageRankListData> GuildShareBossRanks = new(38034);
    public static readonly Request<Int32Data> GuildShareBossReward = new(38035);
    public static readonly Message GuildShareBossV2End = new(38036);
    public static readonly Question<GuildDungeonData> GuildDungeon = new(39000);

    /// <summary>Contains the index of the dungeon and its difficulty.</summary>
    public static readonly Request<Int32Array2Data> GuildDungeonOpening = new(39001);
    public static readonly Message GuildDungeonEntry = new(39002);

    /// <summary>Announces an event, see <see cref="GuildDungeonNews"/>.</summary>
    public static readonly Message<Int32Data> GuildDungeonText = new(39003);
    public static readonly Message GuildDungeonLevelStart = new(39004);

    /// <summary>Ends the dungeon and hands out its loot. GuildDungeonRemoval cancels it without loot, so that another one can be opened.</summary>
    public static readonly Message GuildDungeonClose = new(39005);
    public static readonly Request<UploadMultiBossDamage> GuildDungeonHits = new(39007);
    public static readonly Message GuildDungeonEnd = new(39008);
    public static readonly Message GuildDungeonLeave = new(39009);
    public static readonly Request<Int32Data> GuildDungeonRoomChange = new(39010);

    /// <summary>Requests the seconds until the open dungeon ends; 0 = none is open.</summary>
    public static readonly Question<Int64Data> GuildDungeonTime = new(39012);
    public static readonly Message GuildDungeonLevelStop = new(39013);

    /// <summary>Requests what has changed in the dungeon since the versions that the client knows.</summary>
    public static readonly Message<GuildDungeonCheckData, GuildDungeonData> GuildDungeonRoom = new(39014);
    public static readonly Question<RoleDamageRankListData> GuildDungeonDamage = new(39015);
    public static readonly Question<Int32Data, GuildDungeonRankData> GuildDungeonRanks = new(39016);
    public static readonly Message GuildDungeonRemoval = new(39017);
}
