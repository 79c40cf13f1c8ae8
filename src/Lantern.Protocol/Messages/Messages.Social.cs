using Proto;

namespace Lantern.Protocol;

/// <summary>Other players: parties, friends, chat, mail and rankings.</summary>
public static partial class Messages
{
    public static readonly Message<RoleChatData, RoleChatData> Chat = new(20001);

    /// <summary>Complains about a chat line of another player. Contains the id of the line.</summary>
    public static readonly Request<Int64Data> ChatReport = new(20002);
    public static readonly Message<TeamData> Team = new(33000);
    public static readonly Message<TeamMemberValue> TeamMember = new(33001);
    public static readonly Message<Int64Data, TeamInviteData> TeamInvitation = new(33002);

    /// <summary>Accepts an invitation to a party.</summary>
    public static readonly Message TeamAcceptance = new(33003);
    public static readonly Message TeamLeave = new(33004);

    /// <summary>Makes a member the leader of the party.</summary>
    public static readonly Request<Int64Data> TeamLeader = new(33005);
    public static readonly Request<Int64Data> TeamRemoval = new(33006);

    /// <summary>Contains the version of the party that the client knows. The server sends the party again if its own version is newer.</summary>
    public static readonly Request<Int64Data> TeamVersion = new(33007);
    public static readonly Request<TeamRecruitValue> TeamRecruitment = new(33008);
    public static readonly Message TeamRecruitmentEnd = new(33009);
    public static readonly Question<TeamRecruitData> TeamRecruits = new(33010);
    public static readonly Request<Int64Data> TeamRecruitJoin = new(33011);

    /// <summary>Requests whether the player is looking for party members: 1 if so, otherwise 0.</summary>
    public static readonly Question<Int64Data> TeamRecruiting = new(33012);
    public static readonly Message<Int64Array2Data> TeamMemberStatus = new(33013);
    public static readonly Message<OtherPlayerStatus, OtherPlayerData> OtherPlayers = new(36000);
    public static readonly Question<Int32Data, FriendListData> Friends = new(37000);
    public static readonly Question<RoleFriendList> BlackList = new(37001);
    public static readonly Request<Int64Data> FriendAddition = new(37002);

    /// <summary>Blocks a player, or unblocks a blocked one.</summary>
    public static readonly Request<Int64Data> Block = new(37003);

    /// <summary>Requests whether a player is blocked. The server only answers if this is the case.</summary>
    public static readonly Message<Int64Data, Int64Data> BlackStatus = new(37004);
    public static readonly Message<TeamMemberValue> TeamMemberCard = new(37005);
    public static readonly Request<Int64Data> FriendRemoval = new(37006);
    public static readonly Message<Int64Data, OtherPlayerInfo> PlayerCard = new(37007);

    /// <summary>Requests the same as PlayerCard, but the client shows it without buttons for actions.</summary>
    public static readonly Message<Int64Data, OtherPlayerInfo> PlainPlayerCard = new(37008);
    public static readonly Question<RoleMail> Mailbox = new(40000);
    public static readonly Request<Int64Data> MailClaim = new(40001);
    public static readonly Question<Int32Data> NewMails = new(40002);
    public static readonly Request<Int64Data> MailRead = new(40003);
    public static readonly Request<Int64Data> MailRemoval = new(40004);

    /// <summary>
    /// Shows a carried, worn or stored item to other players. Contains the item's type and the chat channel, then the item's id and the id
    /// of the chat partner. The type is missing for stored items.
    /// </summary>
    public static readonly Request<IntArrayData> ItemSharing = new(60013), WornItemSharing = new(60014), StoredItemSharing = new(65005);
    public static readonly Question<RankArtifactData> ArtifactRanking = new(66000);
    public static readonly Question<RankArtifactData> LevelRanking = new(66002);
    public static readonly Question<RankArtifactData> HunterRanking = new(66003);
}
