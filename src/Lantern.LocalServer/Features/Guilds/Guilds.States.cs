/*
 * Builds what the client shows of a guild: pages of its member list, and a summary of the guild
 * itself. ListMembers sorts the members and converts those on the requested page with the first
 * StateOf. The second StateOf makes the summary that Guilds.Add uses for answers and change
 * notices.
 */
namespace Lantern.LocalServer.Features;

/// <summary>What members see of their guild.</summary>
static partial class Guilds
{
    const int MembersPerPage = 10;

    static GuildMemberListData ListMembers(Session session, Int32Data page)
    {
        var guild = Of(session);
        var members = guild.MemberIds.ConvertAll(session.For).OrderByDescending(member => OfficeIn(guild, member.RoleId))
            .ThenByDescending(static member => member.Get<GuildMember>().Contribution).ToList();
        // The client counts pages from 1 and Page.Of from 0, so a request for page 2 looks up
        // index 1, and the answer adds the 1 again.
        var (shown, index, last) = Page.Of(members, page.Value - 1, MembersPerPage);
        return new GuildMemberListData { PageIndex = index + 1, PageMax = last + 1, GuildMemberValues = { shown.Select(StateOf) } };
    }

    static GuildMemberValue StateOf(Session member)
    {
        var (state, record) = (member.Role.StateData, member.Get<GuildMember>());
        // ContributionToday isn't cleared at midnight here. It counts only if it was recorded
        // today, otherwise 0 is shown.
        return new()
        {
            RoleId = member.RoleId,
            JoinTime = record.JoinedAt / 1000,
            RoleLevel = state.Level,
            RoleJobIndex = state.JobId,
            RoleSkinIndex = state.SkinIndex,
            RoleName = state.Name,
            IsOnline = member.IsOnline,
            RecentOnlineTime = member.SeenAt / 1000,
            Contribution = record.Contribution,
            ContributionDaily = record.Day == member.Today ? record.ContributionToday : 0,
        };
    }

    /// <summary>
    /// The rank is 1 plus the number of guilds with a higher level, or with the same level and more
    /// experience. Two better guilds give rank 3, and equal guilds share a rank.
    /// </summary>
    static RoleGuildInfo StateOf(Session session, Guild guild) => new()
    {
        GuildId = guild.Id,
        GuildName = guild.Name,
        GuildLevel = guild.Level,
        GuildExp = guild.Exp,
        GuildSlots = Slots(guild),
        GuildMemberNumber = guild.MemberIds.Count,
        LeaderRoleId = guild.LeaderId,
        ManagerRoleIds = { guild.ManagerIds },
        GuildRank = 1 + All(session).Count(other => (other.Level, other.Exp).CompareTo((guild.Level, guild.Exp)) > 0),
        GuildNotice = GuildPeople.TranslateNotice(session, guild.Notice),
        Recruit = (int)guild.Recruiting,
    };
}
