namespace Lantern.Rules.Social;

/// <summary>Office of a guild member, the lowest first. Members can remove those with a lower office.</summary>
public enum GuildPosition
{
    Member,
    Manager,
    Leader,
}

/// <summary>How a guild accepts new members.</summary>
public enum GuildRecruiting
{
    Closed,
    Open,
    ByApplication,
}

/// <summary>Rules of guilds, shared by client and server.</summary>
public static class GuildRules
{
    public const long FoundingCost = 3_000_000;
    public const int ShortestName = 2, LongestName = 16, LongestNotice = 60;
    public const int MaxManagers = 4;

    /// <summary>Guild level required to open a dungeon, and soul level required to enter it.</summary>
    public const int DungeonGuildLevel = 2, DungeonSoulLevel = 55;

    /// <summary>Id of the leader if the guild has none.</summary>
    public const long NoLeader = -1;

    static readonly long[] levelUpExps =
        [22400, 60200, 123200, 227150, 397250, 673663, 1120175, 1837784, 2985959, 4815863, 7722181, 12323851, 19589646, 31033273];

    public static int HighestLevel => levelUpExps.Length + 1;

    /// <summary>Returns the experience that completes a guild level, or null at the highest level.</summary>
    public static long? GetLevelUpExp(long level) => level >= 1 && level < HighestLevel ? levelUpExps[level - 1] : null;

    public static GuildPosition PositionOf(long roleId, long leaderId, ICollection<long> managerIds) =>
        roleId == leaderId ? GuildPosition.Leader : managerIds.Contains(roleId) ? GuildPosition.Manager : GuildPosition.Member;

    /// <summary>Returns whether the member can write the notice, accept new members and change how the guild recruits.</summary>
    public static bool CanManage(GuildPosition own) => own >= GuildPosition.Manager;

    public static bool CanRemove(GuildPosition own, GuildPosition other) => own > other;

    public static bool CanHandOver(GuildPosition own, GuildPosition other) => own == GuildPosition.Leader && other != GuildPosition.Leader;

    public static bool CanAppoint(GuildPosition own, GuildPosition other, int managers) =>
        own == GuildPosition.Leader && other == GuildPosition.Member && managers < MaxManagers;

    public static bool CanDismiss(GuildPosition own, GuildPosition other) => own == GuildPosition.Leader && other == GuildPosition.Manager;
}
