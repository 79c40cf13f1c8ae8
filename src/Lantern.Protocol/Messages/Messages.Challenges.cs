using Proto;

namespace Lantern.Protocol;

/// <summary>Duels, arenas, bosses and raids.</summary>
public static partial class Messages
{
    public static readonly Message<Int32Data, PkData> Pk = new(34007);
    public static readonly Message<Int32Data, PkRankData> PkRanks = new(34010);
    public static readonly Message<Int64Data, FriendPkData> FriendPk = new(34011);
    public static readonly Message<Int64Data, TeamMemberValue> Fighter = new(34012);
    public static readonly Message<ArenaSameJobRoleInfo> JobArena = new(34014);
    public static readonly Message<Int64Data, ArenaSameJobBattleInfo> JobArenaBattle = new(34015);
    public static readonly Message<ArenaSameJobBattleLog> JobArenaLog = new(34019);
    public static readonly Message<ArenaSameJobBattleInfo> UnfinishedJobArenaBattle = new(34020);
    public static readonly Message<TeamArenaInfo> TeamArena = new(34101);
    public static readonly Message<Int32Data, TeamArenaFLGRoles> TeamArenaSeekers = new(34108);
    public static readonly Message<TeamArenaBattleInfo> TeamArenaBattle = new(34115);
    public static readonly Message<ArenaTeamLog> TeamArenaLog = new(34116);
    public static readonly Message<Int64Data, ArenaTeamLogDetail> TeamArenaLogDetail = new(34117);
    public static readonly Message<WorldBossData> WorldBosses = new(51002);
    public static readonly Message<Int32Data> WorldBossSpawn = new(51003);
    public static readonly Message<Int32Data> WorldBossDeath = new(51004);
    public static readonly Message<SummonWorldBossData> SummonedBosses = new(51006);
    public static readonly Message<Int32Data> SummonedBossSpawn = new(51007);
    public static readonly Message<Int32Data> SummonedBossDeath = new(51008);
    public static readonly Message<Int32Data> WorldBossFightEnd = new(52004);
    public static readonly Message<WorldBossValue> WorldBossFight = new(52005);
    public static readonly Message<Int32Data> SummonedBossFightEnd = new(52006);
    public static readonly Message<SummonWorldBossValue> SummonedBossFight = new(52007);
    public static readonly Message<BossRewardData> BossReward = new(52009);
    public static readonly Message<Int32Data, DamageRankInfo> WorldBossRanks = new(52010);
    public static readonly Message<BossRebornInfo> BossReborn = new(52011);
    public static readonly Message<RoleTempRank> WorldBossTempRank = new(52019);
    public static readonly Message<BossAutoInfo> BossAuto = new(520016);
    public static readonly Message<WorldBossValue> WorldBossStart = new(520017);
    public static readonly Message<AnotherWorldChallengeList> AnotherWorldChallenges = new(57000);
    public static readonly Message<Int32Data, TeamLFGRoles> AnotherWorldSeekers = new(57003);
    public static readonly Message<AnotherWorldInfo> AnotherWorld = new(57012);
    public static readonly Message<MPBInfo> AnotherWorldBattle = new(57014);
    public static readonly Message AnotherWorldBattleEnd = new(57015);
    public static readonly Message<ActiveMobsRaidInfo> MobsRaid = new(58000);
    public static readonly Message<RoleMobsRaidState> MobsRaidState = new(58001);
    public static readonly Message MobsRaidEnd = new(58007);
    public static readonly Message<DamageRankInfo> MobsRaidRanks = new(58008);
    public static readonly Message<RoleTempRank> MobsRaidTempRank = new(58010);
    public static readonly Message<RaidBossData> RaidBosses = new(59000);
    public static readonly Message RaidBossEnd = new(59006);
    public static readonly Message<RaidBossBattleFullValue> RaidBossBattle = new(59007);
    public static readonly Message<RaidBossBattleValue> RaidBossUpdate = new(59008);
    public static readonly Message<Int32Array2Data> RaidBossTimes = new(59010);
    public static readonly Message<Int32Data, RoleDamageRankListData> RaidBossRanks = new(59011);
    public static readonly Message<RaidBossMatchingData> RaidBossMatch = new(59012);
    public static readonly Message RaidBossMatchEnd = new(59013);
}
