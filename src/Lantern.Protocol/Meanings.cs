namespace Lantern.Protocol;

// What numbers in messages say, where the schema has no names for them.

public static class MobsRaidStatus
{
    public const int Waiting = 0, SignUp = 1, Battle = 2, Over = 3;
}

public static class RaidStatus
{
    public const int Open = 0, Settles = 1, Waits = 2;
}

/// <summary>Whether a rival of the job arena can be challenged now.</summary>
public static class RivalStatus
{
    public const int Free = 0, Fights = 1, IsFought = 2;
}

public static class TeamArenaStatus
{
    public const int Ready = 1, Truce = 2, Busy = 3;
}

/// <summary>As who reports a fight of the team arena sees it.</summary>
public static class ArenaTeam
{
    public const int Own = 1, Other = 2;
}

/// <summary>Of somebody who has been found for a fight: until when he waits.</summary>
public static class SeekerStatus
{
    public const int UntilAllAreThere = 1, NoLonger = 2;
}

public static class GateStatus
{
    public const int Free = 0, Fought = 1, Killed = 2;
}

public enum BonusStatus
{
    ToCome = 0,
    Claimable = 1,
    Claimed = 2,
}

public static class MapBattle
{
    /// <summary>Its status when it has been decided.</summary>
    public const int Over = 1;

    /// <summary>The life of a fighter that only the clients know.</summary>
    public const int UnsaidHp = -1;
}

/// <summary>What has come of a treasure box.</summary>
public static class BoxRewardType
{
    public const int Own = 0, Robbed = 1, Claimed = 2, Empty = 3;
}

public static class DuelKind
{
    public const int Alone = 1, WithParty = 2;
}

/// <summary>What is wrong with a new role or its name.</summary>
public static class RoleFault
{
    public const int TooShort = 1, Refused = 2, Taken = 3, NoSlot = 4, NoInvitation = 5;
}

/// <summary>Why a request about the account or its roles is refused, where the player can do something about it.</summary>
public static class AccountFault
{
    public const int WrongCode = 302, ExpiredCode = 304, DeletedTooSoon = 402, NameTaken = 409, TooFewGems = 422, RenamedTooSoon = 429;
}

/// <summary>In what something on the market is paid.</summary>
public static class TradeMoney
{
    public const int SoulStones = 0, Gems = 1;
}

/// <summary>Where a member of a party is. Any number above these is one who is busy.</summary>
public static class MemberStatus
{
    public const int Online = -1, Offline = 0, Busy = 1;
}

/// <summary>To somebody who wants to join a guild.</summary>
public static class GuildAnswer
{
    public const int Accepted = 0, Refused = 1;
}

public static class MatchKind
{
    public const int Dungeon = 2;
}

public static class ServerEvent
{
    public const int HotForge = 1;
}

/// <summary>Titles of letters that each client writes in its player's language. Other titles are shown as they are.</summary>
public static class MailTitle
{
    public const string Outbid = "[0]", Won = "[1]", Proceeds = "[2]", Unsold = "[3]", OfflineIncome = "[4]", BagWasFull = "[5]", ArenaReward = "[6]",
        Treasure = "[7]", BossHunt = "[8]", SignInReward = "[9]";

    public const string ChallengeReward = "挑战奖励(Rewards)", KillReward = "击杀奖励(Rewards)"; // Not translated.
}

/// <summary>Who may come to a boss that somebody has called, added up. Its caller always may.</summary>
[Flags]
public enum BossGuests
{
    None = 0,
    Party = 1,
    Guild = 2,
    All = 4,
}

/// <summary>Of a level of a guild's dungeon.</summary>
public static class GuildLevelStatus
{
    public const int Waits = 0, Fought = 1;
}

/// <summary>What those who are in a guild's dungeon are told in passing.</summary>
public static class GuildDungeonNews
{
    public const int Begins = 0, Failed = 1, Blessed = 2;
}
