using Proto;

namespace Lantern.Protocol;

/// <summary>The map with its fights, boxes and dungeons.</summary>
public static partial class Messages
{
    public static readonly Message<MatchData> Match = new(35003);
    public static readonly Message<MatchData> MatchUpdate = new(35004);
    public static readonly Message<RoleMapData> MapChange = new(50000);
    public static readonly Request<Int32Data> Travel = new(50001);
    public static readonly Message<RoleMapData> NextWave = new(50003);
    public static readonly Request<Int32Data> Transfer = new(50005);
    public static readonly Message<RoleOfflineIncome> OfflineIncome = new(50006);
    public static readonly Request<RoleMapData> MapReport = new(51000);
    public static readonly Message<DungeonState> Dungeon = new(53000);
    public static readonly Message<Int32Data> DungeonEnd = new(53002);
    public static readonly Message<Int32Array2Data> DungeonTime = new(53006);
    public static readonly Message<DungeonRankData> DungeonRanks = new(53007);
    public static readonly Message<RoleDungeonInfo> Dungeons = new(53011);
    public static readonly Message<Int32Data, RoleDungeonDetailInfo> DungeonDetail = new(53012);
    public static readonly Message<MapBattleStatus> MapBattle = new(55001);
    public static readonly Message MapBattleEnd = new(55003);
    public static readonly Message<Int64Data, TeamMemberValue> MapBattleFighter = new(55004);
    public static readonly Message WorldMapOpening = new(55006);
    public static readonly Message<Int32Array2Data> ChallengeValue = new(55010);
    public static readonly Message<MapBoxInfo> OwnMapBox = new(56001);
    public static readonly Message<MapCompleteBoxList> FinishedMapBoxes = new(56002);
    public static readonly Message<Int32Data, MapRoleCompleteBoxList> OtherMapBoxes = new(56003);
    public static readonly Message<MapBoxDisplayInfo> MapBoxDisplay = new(56008);
    public static readonly Message<BoxRewardInfo> BoxReward = new(56010);
}
