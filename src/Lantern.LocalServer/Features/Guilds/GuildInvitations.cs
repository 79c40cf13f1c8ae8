/*
 * Brings a role into a guild on a manager's initiative. A computer player gets an entry in
 * guild.Applications, which GuildPeople answers later, while a player gets a message and a
 * GuildInviteData that Accept reads. If the role had already applied, the invitation counts as
 * accepting that application.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Invitations to join a guild, sent by its managers.</summary>
static class GuildInvitations
{
    static readonly TimeSpan validity = TimeSpan.FromMinutes(5);
    static readonly TimeSpan answerTime = TimeSpan.FromSeconds(10);

    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildInvitation, (session, role) => Invite(session, session.For(role.Value)));
        routes.On(Messages.GuildJoin, Accept);
    }

    /// <summary>Returns whether the role may invite the guest into its guild.</summary>
    public static bool CanInvite(Session session, Session guest) =>
        Guilds.Find(session) is { } guild && GuildRules.CanManage(Guilds.OfficeIn(guild, session.RoleId)) && Guilds.Find(guest) is null;

    /// <summary>
    /// The checks for an existing guild and a free slot come first, so they also protect the
    /// shortcut for a role that has applied.
    /// </summary>
    static void Invite(Session session, Session guest)
    {
        var guild = Guilds.Managed(session);
        if (Guilds.Find(guest) is not null)
            throw new Refusal("对方已有公会");
        if (!Guilds.HasFreeSlot(guild))
            throw new Refusal("公会已满");
        var application = guild.Applications.Find(application => application.RoleId == guest.RoleId);
        if (application is { IsInvited: false })
        {
            GuildEntries.Answer(session, guild, application, isAccepted: true);
            return;
        }
        // A repeated invitation adds no second entry and leaves the answer time of the first
        // unchanged.
        if (ComputerPlayers.IsOne(guest))
        {
            if (application is null)
                GuildEntries.AddApplication(guest, guild, answerTime, isInvited: true);
        }
        else if (!guest.IsPlaying)
            throw new Refusal("对方不在线");
        else if (!BlackList.Contains(guest, session.RoleId))
            SendInvitation(guest, session, guild);
        // Also said if the guest has blacklisted the inviter and nothing was sent.
        session.Say("已发出邀请");
    }

    /// <summary>Invites a player, who can only have one unanswered invitation at a time, because the answer doesn't name the guild.</summary>
    static void SendInvitation(Session guest, Session session, Guild guild)
    {
        var invitation = guest.Get<GuildInviteData>();
        // Another guild's invitation blocks for five minutes. The same guild may invite again,
        // which restarts that time; overwriting another guild's would make the guest's answer
        // count for the wrong one.
        if (invitation.GuildId != guild.Id && IsPending(session, invitation))
            throw new Refusal("对方还在考虑另一个公会的邀请");
        (invitation.GuildId, invitation.TargetRoleId, invitation.CreateTime) = (guild.Id, guest.RoleId, session.Now);
        (invitation.InviteRoleName, invitation.InviteGuildName) = (session.Role.StateData.Name, guild.Name);
        guest.Send(Messages.GuildInvitation, invitation);
    }

    /// <summary>
    /// A GuildId of 0 means that there is no invitation. Accept sets it after joining, which frees
    /// the guest for other guilds.
    /// </summary>
    static bool IsPending(Session session, GuildInviteData invitation) =>
        invitation.GuildId != 0 && session.IsStillAhead(invitation.CreateTime + (long)validity.TotalMilliseconds, validity);

    static void Accept(Session session)
    {
        var invitation = session.Get<GuildInviteData>();
        var guild = Guilds.All(session).Find(guild => guild.Id == invitation.GuildId);
        // Covers a guild that no longer exists, an expired invitation and one that was already
        // used.
        if (guild is null || !IsPending(session, invitation))
            throw new Refusal("邀请已失效");
        GuildEntries.Join(session, guild);
        invitation.GuildId = 0;
    }
}
