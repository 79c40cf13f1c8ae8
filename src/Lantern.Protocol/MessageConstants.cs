namespace Lantern.Protocol;

// Names for numbers in messages, where the .proto files have no enum.

/// <summary>
/// Status of a mobs raid, in which many players fight monsters together: before the registration, during it, during the battle, and after it.
/// </summary>
public static class MobsRaidStatus
{
    public const int Waiting = 0, SignUp = 1, Battle = 2, Over = 3;
}

/// <summary>Status of a raid boss: it can be fought, its rewards are being settled, or it isn't open yet.</summary>
public static class RaidStatus
{
    public const int Open = 0, Settling = 1, NotOpen = 2;
}

/// <summary>Whether a rival in the job arena can be challenged. Only free ones can.</summary>
public static class RivalStatus
{
    public const int Free = 0, Attacking = 1, UnderAttack = 2;
}

/// <summary>Whether the player's team can start an arena fight: not during the truce after a fight, and not while a member is busy.</summary>
public static class TeamArenaStatus
{
    public const int Ready = 1, Truce = 2, Busy = 3;
}

/// <summary>Identifies a party in the result and in the log of a team arena fight. The challenger has started the fight.</summary>
public static class ArenaTeam
{
    public const int Challenger = 1, Defender = 2;
}

/// <summary>Whether a player who looks for a raid party waits until it is full or starts right away.</summary>
public static class SeekerStatus
{
    public const int WaitsForFullParty = 1, StartsNow = 2;
}

/// <summary>Status of a challenge in another world: free, being fought by a party, or already won.</summary>
public static class ChallengeStatus
{
    public const int Free = 0, InFight = 1, Killed = 2;
}

public enum DailyBonusStatus
{
    Upcoming = 0,
    Claimable = 1,
    Claimed = 2,
}

/// <summary>Special values in messages about a fight between two parties on the world map.</summary>
public static class MapBattle
{
    /// <summary>Status of a battle that is over.</summary>
    public const int Over = 1;

    /// <summary>Sent as the health of a fighter if the server doesn't know it.</summary>
    public const int UnknownHp = -1;
}

/// <summary>
/// Result of opening or robbing a treasure box. Claimed and Empty mean that a robbery failed, because the owner had already claimed the box or
/// other players had emptied it.
/// </summary>
public static class BoxRewardType
{
    public const int Own = 0, Robbed = 1, Claimed = 2, Empty = 3;
}

public static class DuelKind
{
    public const int Alone = 1, WithParty = 2;
}

/// <summary>Why a new role or its name is rejected.</summary>
public static class RoleFault
{
    public const int TooShort = 1, Forbidden = 2, Taken = 3, NoSlot = 4, NoInvitation = 5;
}

/// <summary>Why a request about the account or its roles is rejected. Only contains reasons that the player can do something about.</summary>
public static class AccountFault
{
    public const int WrongCode = 302, ExpiredCode = 304, DeletedTooSoon = 402, NameTaken = 409, TooFewGems = 422, RenamedTooSoon = 429;
}

/// <summary>The currency of a trade.</summary>
public static class TradeMoney
{
    public const int SoulStones = 0, Gems = 1;
}

/// <summary>Status of a party member. Any value above 1 also means that the member is busy.</summary>
public static class MemberStatus
{
    public const int Online = -1, Offline = 0, Busy = 1;
}

/// <summary>Answer to an application for a guild.</summary>
public static class GuildAnswer
{
    public const int Accepted = 0, Refused = 1;
}

public static class MatchKind
{
    public const int Dungeon = 2;
}

/// <summary>Events that the server runs for all players. Forge raises the chance of forging.</summary>
public static class ServerEvent
{
    public const int Forge = 1;
}

/// <summary>Codes for titles of mails, which the client translates. Other titles are shown unchanged.</summary>
public static class MailTitle
{
    public const string Outbid = "[0]", Won = "[1]", Proceeds = "[2]", Unsold = "[3]", OfflineIncome = "[4]", BagWasFull = "[5]", ArenaReward = "[6]",
        Treasure = "[7]", BossHunt = "[8]", SignInReward = "[9]";

    public const string ChallengeReward = "挑战奖励(Rewards)", KillReward = "击杀奖励(Rewards)"; // Not translated.
}

/// <summary>Who may fight a summoned boss. The values can be combined. The player who summoned the boss always may.</summary>
[Flags]
public enum BossAccess
{
    None = 0,
    Party = 1,
    Guild = 2,
    All = 4,
}

/// <summary>Status of a level in a guild dungeon.</summary>
public static class DungeonLevelStatus
{
    public const int Waiting = 0, InFight = 1;
}

/// <summary>Events that are announced to the members in a guild dungeon. Blessed means that killing a monster has given buffs.</summary>
public static class GuildDungeonNews
{
    public const int Begins = 0, Failed = 1, Blessed = 2;
}
