using Proto;

namespace Lantern.Protocol;

/// <summary>The map with its fights, treasure boxes and dungeons.</summary>
public static partial class Messages
{
    /// <summary>Contains the kind of match, 2 for a dungeon, and the index of the dungeon.</summary>
    public static readonly Request<Int32Array2Data> MatchStart = new(35001);
    public static readonly Message<MatchData> Match = new(35003);
    public static readonly Message<MatchData> MatchUpdate = new(35004);

    /// <summary>Cancels the search for a dungeon party.</summary>
    public static readonly Request<Int32Data> MatchEnd = new(35006);
    public static readonly Message<RoleMapData> MapChange = new(50000);

    /// <summary>Starts a journey along the roads of the map.</summary>
    public static readonly Request<Int32Data> Travel = new(50001);

    /// <summary>Reports the monsters of the next turn in the same place.</summary>
    public static readonly Message<RoleMapData> NextWave = new(50003);

    /// <summary>Takes the role directly to a destination that an NPC offers, for souls.</summary>
    public static readonly Request<Int32Data> Transfer = new(50005);
    public static readonly Message<RoleOfflineIncome> OfflineIncome = new(50006);
    public static readonly Request<RoleMapData> MapReport = new(51000);
    public static readonly Message<DungeonState> Dungeon = new(53000);
    public static readonly Request<DungeonState> DungeonReport = new(53001);
    public static readonly Message<Int32Data> DungeonEnd = new(53002);
    public static readonly Message DungeonExit = new(53005);
    public static readonly Message<Int32Array2Data> DungeonTime = new(53006);
    public static readonly Message<DungeonRankData> DungeonRanks = new(53007);

    /// <summary>Contains the index of the dungeon and its difficulty.</summary>
    public static readonly Request<Int32Array2Data> DungeonStart = new(53008), DungeonRankQuestion = new(53009), DungeonTimeQuestion = new(53010);
    public static readonly Question<RoleDungeonInfo> Dungeons = new(53011);
    public static readonly Question<Int32Data, RoleDungeonDetailInfo> DungeonDetail = new(53012);

    /// <summary>Buys another attempt.</summary>
    public static readonly Request<Int32Data> DungeonReset = new(53013);
    public static readonly Message<MapBattleStatus> MapBattle = new(55001);
    public static readonly Request<MapBattleStatus> MapBattleReport = new(55002);
    public static readonly Message MapBattleEnd = new(55003);
    public static readonly Message<Int64Data, TeamMemberValue> MapBattleFighter = new(55004);

    /// <summary>Requests the role's challenge points. The server answers with ChallengeValue.</summary>
    public static readonly Message WorldMapOpening = new(55006);
    public static readonly Message MapBattleExit = new(55008);
    public static readonly Message<Int32Array2Data> ChallengeValue = new(55010);
    public static readonly Question<MapBoxInfo> OwnMapBox = new(56001);
    public static readonly Question<MapCompleteBoxList> FinishedMapBoxes = new(56002);
    public static readonly Question<Int32Data, MapRoleCompleteBoxList> OtherMapBoxes = new(56003);
    public static readonly Request<Int64Data> BoxClaim = new(56004);

    /// <summary>Contains the share of the treasure that the player tries to rob, in percent, and the id of the box.</summary>
    public static readonly Message<IntArrayData, BoxBattleInfo> BoxBattle = new(56005);
    public static readonly Request<ArenaSameJobBattleResult> BoxBattleResult = new(56006);

    /// <summary>Requests the treasure boxes in the place where the role is.</summary>
    public static readonly Question<MapBoxDisplayInfo> MapBoxDisplay = new(56008);

    /// <summary>Buys one more robbery.</summary>
    public static readonly Message BoxTicket = new(56009);
    public static readonly Message<BoxRewardInfo> BoxReward = new(56010);
}
