/*
 * Shows a guild from the side of its leader, its members' dialogs, and the search for players
 * without a guild. OwnGuild.OpenView sets the player's id, sends the guild, opens GuildInfoDialog
 * and then sends the members. Derived scenes override Guild to change the data, or call the base
 * OpenView and open something on top of it. GuildFounding and GuildSearch start from HeroScene
 * instead, so no guild is received there.
 */
using Lantern.Gallery.Scenes.Role;
using Lantern.Game.Net;
using Lantern.Game.Social;
using Proto;

namespace Lantern.Gallery.Scenes.Social;

/// <summary>The page of a guild of level 4, as its leader sees it.</summary>
public class OwnGuild : HeroScene
{
    /// <summary>
    /// The same two ids serve as leader and manager of the guild and as entries in the member list,
    /// which ties the three together.
    /// </summary>
    protected const long OwnId = 1000021, FriendId = 1000034;

    /// <summary>
    /// Builds a new object on each read, so a derived scene can copy it and change some fields
    /// without touching another scene's data.
    /// </summary>
    protected virtual RoleGuildInfo Guild => new()
    {
        GuildId = 7,
        GuildName = "长明社",
        GuildLevel = 4,
        GuildExp = 120_000,
        GuildSlots = 16,
        GuildMemberNumber = 8,
        LeaderRoleId = OwnId,
        ManagerRoleIds = { FriendId },
        GuildRank = 1,
        GuildNotice = "先到的人点灯,后到的人添油。迟到的人负责泡茶,连着三天不来的人洗碗,洗碗的人可以先挑明天的座位。",
        Recruit = 2,
    };

    protected override void OpenView()
    {
        // Must match LeaderRoleId in the guild sent next, because that is what makes the player
        // its leader. It is set first so that the guild is never read with another id.
        SyncUtils.GetInstance().SetRoleId(OwnId);
        Receive(Messages.Guild, Guild);
        Receive(Messages.GuildApplyCount, 2);
        Open<GuildInfoDialog>();
        Receive(Messages.GuildMembers, new GuildMemberListData
        {
            PageIndex = 1,
            PageMax = 1,
            GuildMemberValues =
            {
                Member(OwnId, "青松", 14, 42, 900, 86_400, 0), Member(FriendId, "柳影", 5, 39, 600, 41_200, 0, skin: 1),
                Member(3, "月白", 3, 23, 300, 12_400, 0), Member(4, "白露", 4, 31, 100, 9_800, 1), Member(5, "墨言", 6, 31, 0, 7_300, 3),
                Member(6, "石头", 8, 12, 0, 200, 20), Member(7, "<size=90>南风", 9, 37, 0, 100, 60), Member(8, "小鱼干", 7, 9, 0, 0, 70),
            },
        });
    }

    /// <summary>
    /// Both online fields follow from hoursAway. 0 means online, while 3 gives an offline member
    /// last seen at 1,798,700,000 - 3 * 3600 = 1,798,689,200. The base is a fixed number, not the
    /// current time.
    /// </summary>
    static GuildMemberValue Member(long id, string name, int job, int level, long contributionToday, long contribution, int hoursAway, int skin = 0) => new()
    {
        RoleId = id,
        RoleName = name,
        RoleJobIndex = job,
        RoleSkinIndex = skin,
        RoleLevel = level,
        ContributionDaily = contributionToday,
        Contribution = contribution,
        IsOnline = hoursAway == 0,
        RecentOnlineTime = 1_798_700_000 - hoursAway * 3600,
    };
}

/// <summary>A guild whose leader has left. The player can become its leader.</summary>
public sealed class GuildWithoutLeader : OwnGuild
{
    /// <summary>
    /// Starts from a copy of the base guild. LeaderRoleId -1 matches no member, which leaves the
    /// guild without a leader.
    /// </summary>
    protected override RoleGuildInfo Guild => new(base.Guild)
    {
        GuildName = "无灯巷", GuildLevel = 1, GuildExp = 7_466, LeaderRoleId = -1, ManagerRoleIds = { }, GuildRank = 0, GuildNotice = "", Recruit = 1
    };
}

public sealed class GuildNotice : OwnGuild
{
    protected override void OpenView()
    {
        base.OpenView();
        // Needs the dialog that base.OpenView has opened, since the notice card is looked up among
        // its nodes.
        View<GuildInfoDialog>().Node.GetComponentInChildren<GuildNoticeCard>()!.Edit(true);
    }
}

public sealed class GuildMembers : OwnGuild
{
    protected override void OpenView()
    {
        base.OpenView();
        View<GuildInfoDialog>().ShowMembers(true);
    }
}

public sealed class GuildMemberActions : OwnGuild
{
    protected override void OpenView()
    {
        base.OpenView();
        // Takes a member from the manager's list, so it works only after base.OpenView has
        // received the members, and that list must hold at least three.
        View<GuildMemberActionDialog>().Show(GuildManager.GetInstance().members.items[2]);
    }
}

public sealed class GuildDonations : OwnGuild
{
    protected override void OpenView()
    {
        base.OpenView();
        Open<GuildDonateDialog>();
    }
}

public sealed class GuildApplicants : OwnGuild
{
    protected override void OpenView()
    {
        base.OpenView();
        Open<GuildApplyPlayerListDialog>();
        // Two applicants, the same number as the GuildApplyCount that the base scene has sent.
        Receive(Messages.GuildApplicants, new GuildApplyRoleList
        {
            GuildApplyRoleInfos =
            {
                new GuildApplyRoleInfo { ApplyId = 1, RoleId = 21, RoleName = "阿槐", RoleJobIndex = 5, RoleLevel = 8 },
                new GuildApplyRoleInfo { ApplyId = 2, RoleId = 22, RoleName = "半盏茶", RoleJobIndex = 3, RoleLevel = 26 },
            },
        });
    }
}

/// <summary>The dialog to found or join a guild, for players who have none.</summary>
public sealed class GuildFounding : HeroScene
{
    protected override void OpenView() => Open<GuildCreateDialog>();
}

public class GuildSearch : HeroScene
{
    protected override void OpenView()
    {
        Open<GuildRecruitListDialog>();
        Receive(Messages.GuildRecruits, new RecruitGuildList
        {
            GuildNormalInfos = { Guild("长明社", 4, 15, 16), Guild("夜行客", 2, 8, 12), Guild("茶凉会", 1, 8, 10), Guild("无灯巷", 1, 3, 10) },
        });
    }

    /// <summary>
    /// Only name, level and member counts vary. All guilds share the id 7, so they can't be told
    /// apart by it. It is static and protected so that OtherGuild can build one of the listed
    /// guilds again.
    /// </summary>
    protected static GuildNormalInfo Guild(string name, int level, int members, int max) =>
        new()
        {
            GuildId = 7, GuildName = name, GuildLevel = level, GuildMemberNum = members, GuildMaxMemberNum = max, GuildRecruit = 2, GuildNotice = "不急,水还没开。"
        };
}

public sealed class OtherGuild : GuildSearch
{
    protected override void OpenView()
    {
        base.OpenView();
        View<OtherGuildInfoDialog>().Show(Guild("茶凉会", 1, 8, 10));
    }
}
