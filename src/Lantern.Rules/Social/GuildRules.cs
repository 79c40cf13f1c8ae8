namespace Lantern.Rules.Social;

/// <summary>What somebody is in his guild. Who stands higher may send away who stands lower.</summary>
public enum GuildPosition
{
    Member,
    Manager,
    Leader,
}

/// <summary>How a guild takes people in.</summary>
public enum GuildRecruiting
{
    Closed,
    Open,
    ByApplication,
}

/// <summary>How guilds work: the client shows it, the server decides by it.</summary>
public static class GuildRules
{
    public const long FoundingCost = 3_000_000;
    public const int ShortestName = 2, LongestName = 16, LongestNotice = 60;
    public const int MostManagers = 4;

    /// <summary>The least that a guild needs to open a dungeon, and a hero to go there.</summary>
    public const int DungeonGuildLevel = 2, DungeonSoulLevel = 55;

    /// <summary>In the place of the leader's id.</summary>
    public const long NoLeader = -1;

    static readonly long[] levelUpExps =
        [22400, 60200, 123200, 227150, 397250, 673663, 1120175, 1837784, 2985959, 4815863, 7722181, 12323851, 19589646, 31033273];

    public static int HighestLevel => levelUpExps.Length + 1;

    /// <summary>What a guild needs to leave that level; nothing at the highest.</summary>
    public static long? GetLevelUpExp(long level) => level >= 1 && level < HighestLevel ? levelUpExps[level - 1] : null;

    public static GuildPosition PositionOf(long roleId, long leaderId, ICollection<long> managerIds) =>
        roleId == leaderId ? GuildPosition.Leader : managerIds.Contains(roleId) ? GuildPosition.Manager : GuildPosition.Member;

    /// <summary>Writes the notice, takes people in, says how the guild recruits.</summary>
    public static bool CanManage(GuildPosition own) => own >= GuildPosition.Manager;

    public static bool CanRemove(GuildPosition own, GuildPosition other) => own > other;

    public static bool CanHandOver(GuildPosition own, GuildPosition other) => own == GuildPosition.Leader && other != GuildPosition.Leader;

    public static bool CanAppoint(GuildPosition own, GuildPosition other, int managers) =>
        own == GuildPosition.Leader && other == GuildPosition.Member && managers < MostManagers;

    public static bool CanDismiss(GuildPosition own, GuildPosition other) => own == GuildPosition.Leader && other == GuildPosition.Manager;
}
