/*
 * Changes a guild's leader, managers, members, notice and recruiting mode on request. Actions on
 * another member first get both offices from Offices and then ask GuildRules whether one may act
 * on the other. Notice and recruiting instead go through Guilds.Managed, and claiming the
 * leadership depends only on the guild having no leader.
 */
namespace Lantern.LocalServer.Features;

/// <summary>What the leader and the managers of a guild can do. In a guild without a leader, any member can become the leader.</summary>
static class GuildOffices
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildLeader, (session, role) => HandOver(session, role.Value));
        routes.On(Messages.GuildManager, (session, role) => Appoint(session, role.Value));
        routes.On(Messages.GuildRemoval, (session, role) => Remove(session, role.Value));
        routes.On(Messages.GuildClaim, ClaimLeadership);
        routes.On(Messages.GuildNotice, ChangeNotice);
        // A cast accepts any number, so the value is checked before it is stored.
        routes.On(Messages.GuildRecruiting, (session, option) => Guilds.Managed(session).Recruiting =
            Enum.IsDefined((GuildRecruiting)option.Value) ? (GuildRecruiting)option.Value : throw new Refusal(400));
    }

    static void HandOver(Session session, long roleId)
    {
        var (guild, own, other) = Offices(session, roleId);
        if (!GuildRules.CanHandOver(own, other))
            throw new Refusal("权限不足");
        Guilds.SetLeader(guild, roleId);
    }

    /// <summary>Makes a member a manager, or a manager an ordinary member.</summary>
    static void Appoint(Session session, long roleId)
    {
        var (guild, own, other) = Offices(session, roleId);
        // One request works as a switch. Dismissal is tried first, and only if it isn't allowed
        // does the number of managers matter.
        if (GuildRules.CanDismiss(own, other))
            guild.ManagerIds.Remove(roleId);
        else if (GuildRules.CanAppoint(own, other, guild.ManagerIds.Count))
            guild.ManagerIds.Add(roleId);
        else
            throw new Refusal(own == GuildOffice.Leader ? "管理员已满" : "权限不足");
    }

    static void Remove(Session session, long roleId)
    {
        var (_, own, other) = Offices(session, roleId);
        if (!GuildRules.CanRemove(own, other))
            throw new Refusal("权限不足");
        var member = session.For(roleId);
        Guilds.RemoveMember(member);
        // Without this, a removed computer player could apply to a player's guild again at the
        // next update.
        GuildPeople.OnRejected(member);
        member.Say("你已被移出公会");
    }

    static void ClaimLeadership(Session session)
    {
        var guild = Guilds.Of(session);
        if (guild.LeaderId != GuildRules.NoLeader)
            throw new Refusal("公会已有会长");
        Guilds.SetLeader(guild, session.RoleId);
        // Only the standard notice about the missing leader is cleared. A text that differs from
        // it is kept.
        if (guild.Notice == GuildPeople.LeaderlessNotice)
            guild.Notice = "";
    }

    static void ChangeNotice(Session session, StringArrayData notice)
    {
        // Anything but exactly one string counts as an empty notice. The length is measured after
        // trimming.
        var text = notice.Values is [var only] ? only.Trim() : "";
        Guilds.Managed(session).Notice = text.Length <= GuildRules.MaxNoticeLength ? text : throw new Refusal(400);
    }

    /// <summary>
    /// Returns the guild with the offices of the requester and the other role. It refuses if the
    /// other role isn't a member, so callers can rely on both being compared within one guild.
    /// </summary>
    static (Guild Guild, GuildOffice Own, GuildOffice Other) Offices(Session session, long roleId)
    {
        var guild = Guilds.Of(session);
        if (!guild.MemberIds.Contains(roleId))
            throw new Refusal("对方不在公会中");
        return (guild, Guilds.OfficeIn(guild, session.RoleId), Guilds.OfficeIn(guild, roleId));
    }
}
