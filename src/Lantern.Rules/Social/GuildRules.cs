namespace Lantern.Rules.Social;

/// <summary>Office of a guild member, the lowest first. Members can remove those with a lower office.</summary>
public enum GuildOffice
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
    public const int MinNameLength = 2, MaxNameLength = 16, MaxNoticeLength = 60;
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

    public static GuildOffice OfficeOf(long roleId, long leaderId, ICollection<long> managerIds) =>
        roleId == leaderId ? GuildOffice.Leader : managerIds.Contains(roleId) ? GuildOffice.Manager : GuildOffice.Member;

    /// <summary>Returns whether the member can write the notice, accept new members and change how the guild recruits.</summary>
    public static bool CanManage(GuildOffice office) => office >= GuildOffice.Manager;

    public static bool CanRemove(GuildOffice own, GuildOffice other) => own > other;

    public static bool CanHandOver(GuildOffice own, GuildOffice other) => own == GuildOffice.Leader && other != GuildOffice.Leader;

    public static bool CanAppoint(GuildOffice own, GuildOffice other, int managerCount) =>
        own == GuildOffice.Leader && other == GuildOffice.Member && managerCount < MaxManagers;

    public static bool CanDismiss(GuildOffice own, GuildOffice other) => own == GuildOffice.Leader && other == GuildOffice.Manager;
}
