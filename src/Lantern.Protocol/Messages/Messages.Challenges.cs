using Google.Protobuf.WellKnownTypes;
using Proto;

namespace Lantern.Protocol;

/// <summary>Duels, arenas, bosses and raids.</summary>
public static partial class Messages
{
    /// <summary>Starts a duel. Contains its kind, see <see cref="DuelKind"/>.</summary>
    public static readonly Message<Int32Data, PkData> Pk = new(34007);

    /// <summary>Contains the id of the fight, and 1 if the player has won or 0 if not.</summary>
    public static readonly Request<Int64Array2Data> PkResult = new(34009);
    public static readonly Question<Int32Data, PkRankData> PkRanks = new(34010);

    /// <summary>Starts a duel with another player, one against one. FriendTeamPk lets both parties fight.</summary>
    public static readonly Message<Int64Data, FriendPkData> FriendPk = new(34011);

    /// <summary>Requests everything that a fight needs to know about a role.</summary>
    public static readonly Message<Int64Data, TeamMemberValue> Fighter = new(34012);
    public static readonly Request<Int64Data> FriendTeamPk = new(34013);
    public static readonly Question<ArenaSameJobRoleInfo> JobArena = new(34014);
    public static readonly Message<Int64Data, ArenaSameJobBattleInfo> JobArenaBattle = new(34015);
    public static readonly Request<ArenaSameJobBattleResult> JobArenaResult = new(34016);

    /// <summary>Replaces the opponents that the player can choose from.</summary>
    public static readonly Message JobArenaRivals = new(34017);
    public static readonly Question<Int32Data, RankArtifactData> JobArenaRanks = new(34018);
    public static readonly Question<ArenaSameJobBattleLog> JobArenaLog = new(34019);
    public static readonly Message<ArenaSameJobBattleInfo> UnfinishedJobArenaBattle = new(34020);

    /// <summary>Gives up an unfinished fight, which then counts as lost.</summary>
    public static readonly Message JobArenaRefusal = new(34021);
    public static readonly Question<TeamArenaInfo> TeamArena = new(34101);

    /// <summary>Puts the player on the list of those who look for a party.</summary>
    public static readonly Message TeamArenaSeeking = new(34102);
    public static readonly Message TeamArenaSeekingEnd = new(34103);
    public static readonly Message TeamArenaCreation = new(34104);
    public static readonly Message TeamArenaLeave = new(34105);
    public static readonly Question<Int32Data, TeamArenaFLGRoles> TeamArenaSeekers = new(34108);
    public static readonly Request<Int64Data> TeamArenaInvitation = new(34109);
    public static readonly Request<Int64Data> TeamArenaRemoval = new(34110);

    /// <summary>Makes a member the leader of the party.</summary>
    public static readonly Request<Int64Data> TeamArenaLeader = new(34111);
    public static readonly Request<ArenaTeamBattleResult> TeamArenaResult = new(34113);
    public static readonly Question<TeamArenaRankInfo> TeamArenaRanks = new(34114);
    public static readonly Message<TeamArenaBattleInfo> TeamArenaBattle = new(34115);
    public static readonly Question<ArenaTeamLog> TeamArenaLog = new(34116);
    public static readonly Question<Int64Data, ArenaTeamLogDetail> TeamArenaLogDetail = new(34117);

    /// <summary>Contains the boss's index, its version (higher each time it appears), and the damage since the previous report.</summary>
    public static readonly Request<IntArrayData> WorldBossHits = new(51001);
    public static readonly Question<WorldBossData> WorldBosses = new(51002);
    public static readonly Message<Int32Data> WorldBossSpawn = new(51003);
    public static readonly Message<Int32Data> WorldBossDeath = new(51004);

    /// <summary>Contains the boss's index, version and id, and the damage since the previous report.</summary>
    public static readonly Request<IntArrayData> SummonedBossHits = new(51005);
    public static readonly Question<SummonWorldBossData> SummonedBosses = new(51006);
    public static readonly Message<Int32Data> SummonedBossSpawn = new(51007);
    public static readonly Message<Int32Data> SummonedBossDeath = new(51008);

    /// <summary>Contains the index of the boss, and who may fight it, as combined values of <see cref="BossAccess"/>.</summary>
    public static readonly Request<Int32Array2Data> BossSummoning = new(51009);

    /// <summary>Requests which world bosses the player challenges automatically, and how many challenges are left.</summary>
    public static readonly Question<BossAutoInfo> BossAuto = new(520016);

    /// <summary>Starts an automatic challenge of a world boss.</summary>
    public static readonly Message<WorldBossValue> WorldBossStart = new(520017);

    /// <summary>Switches the automatic challenges of a world boss on or off.</summary>
    public static readonly Request<Int32Data> BossAutoSwitch = new(520018);
    public static readonly Message<Int32Data> WorldBossFightEnd = new(52004);
    public static readonly Message<WorldBossValue> WorldBossFight = new(52005);
    public static readonly Message<Int32Data> SummonedBossFightEnd = new(52006);
    public static readonly Message<SummonWorldBossValue> SummonedBossFight = new(52007);

    /// <summary>Pays for more time to fight a summoned boss.</summary>
    public static readonly Request<Int64Data> SummonedBossExtension = new(52008);
    public static readonly Message<BossRewardData> BossReward = new(52009);
    public static readonly Question<Int32Data, DamageRankInfo> WorldBossRanks = new(52010);

    /// <summary>Requests when the dead world bosses return.</summary>
    public static readonly Question<BossRebornInfo> BossReborn = new(52011);
    public static readonly Message<RoleTempRank> WorldBossTempRank = new(52019);
    public static readonly Question<AnotherWorldChallengeList> AnotherWorldChallenges = new(57000);
    public static readonly Message AnotherWorldCreation = new(57001);

    /// <summary>Puts the player on the list of those who look for a party, or removes the player from it.</summary>
    public static readonly Message AnotherWorldSeeking = new(57002);
    public static readonly Question<Int32Data, TeamLFGRoles> AnotherWorldSeekers = new(57003);
    public static readonly Request<Int64Data> AnotherWorldInvitation = new(57004);
    public static readonly Request<Int64Data> AnotherWorldRemoval = new(57005);

    /// <summary>Makes a member the leader of the party.</summary>
    public static readonly Request<Int64Data> AnotherWorldLeader = new(57006);

    /// <summary>Leaves the party. AnotherWorldExit only leaves its battle.</summary>
    public static readonly Message AnotherWorldLeave = new(57007);

    /// <summary>Contains the id of the challenge, or 0 to return to the running battle of the party.</summary>
    public static readonly Request<Int64Data> AnotherWorldStart = new(57008);
    public static readonly Message AnotherWorldExit = new(57009);

    /// <summary>Sets the lowest difficulty that the player accepts.</summary>
    public static readonly Request<Int32Value> AnotherWorldDifficulty = new(57010);
    public static readonly Question<AnotherWorldInfo> AnotherWorld = new(57012);
    public static readonly Request<UploadMultiBossDamage> AnotherWorldHits = new(57013);
    public static readonly Message<MPBInfo> AnotherWorldBattle = new(57014);
    public static readonly Message AnotherWorldBattleEnd = new(57015);

    /// <summary>Buys another reward for today.</summary>
    public static readonly Message AnotherWorldRewardTimes = new(57016);

    /// <summary>Founds a party with the companions from the world map.</summary>
    public static readonly Message AnotherWorldParty = new(57017);
    public static readonly Question<ActiveMobsRaidInfo> MobsRaid = new(58000);
    public static readonly Message<RoleMobsRaidState> MobsRaidState = new(58001);
    public static readonly Request<UploadMultiBossDamage> MobsRaidHits = new(58002);
    public static readonly Message MobsRaidSignUp = new(58003);
    public static readonly Message MobsRaidSignOff = new(58004);

    /// <summary>Contains the versions of the monsters that have died. A version identifies a single monster.</summary>
    public static readonly Request<Int64Array2Data> MobsRaidReport = new(58005);
    public static readonly Message MobsRaidEntry = new(58006);
    public static readonly Message MobsRaidEnd = new(58007);
    public static readonly Question<DamageRankInfo> MobsRaidRanks = new(58008);

    /// <summary>Buys another attempt.</summary>
    public static readonly Message MobsRaidReset = new(58009);
    public static readonly Message<RoleTempRank> MobsRaidTempRank = new(58010);
    public static readonly Question<RaidBossData> RaidBosses = new(59000);
    public static readonly Request<Int32Data> RaidBossSoloStart = new(59001);
    public static readonly Request<Int32Data> RaidBossPartyStart = new(59003);
    public static readonly Request<UploadVersionDamage> RaidBossHits = new(59005);
    public static readonly Message RaidBossEnd = new(59006);
    public static readonly Message<RaidBossBattleFullValue> RaidBossBattle = new(59007);
    public static readonly Message<RaidBossBattleValue> RaidBossUpdate = new(59008);

    /// <summary>Buys another attempt.</summary>
    public static readonly Message RaidBossReset = new(59009);

    /// <summary>Reports the number of used attempts, and how many are possible today.</summary>
    public static readonly Message<Int32Array2Data> RaidBossTimes = new(59010);
    public static readonly Question<Int32Data, RoleDamageRankListData> RaidBossRanks = new(59011);

    /// <summary>Requests the state of the search for a raid party. RaidBossMatchEnd cancels the search.</summary>
    public static readonly Message<RaidBossMatchingData> RaidBossMatch = new(59012);
    public static readonly Message RaidBossMatchEnd = new(59013);
}
