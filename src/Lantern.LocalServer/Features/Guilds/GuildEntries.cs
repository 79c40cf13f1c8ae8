/*
 * Brings roles into guilds, either directly through Join or through an entry in guild.Applications
 * that is answered later. Applications and invitations to computer players share that list and
 * differ by IsInvited. Answer closes an entry of either kind: Decide calls it when a manager
 * chooses, GuildInvitations when an invited role had already applied, and GuildPeople once
 * AnswerAt has passed. It uses Join for an accepted role, so the greeting in the guild chat is
 * planned on that path too.
 */
using Lantern.LocalServer.Features.Talk;

namespace Lantern.LocalServer.Features;

/// <summary>Joining a guild from the list, either at once or by application. Invitations are handled in <see cref="GuildInvitations"/>.</summary>
static class GuildEntries
{
    const int GuildsPerPage = 6;
    const int ApplicantsPerPage = 8;

    /// <summary>Minimum and maximum time until a computer player answers an application.</summary>
    public static readonly TimeSpan minAnswerTime = TimeSpan.FromMinutes(1), maxAnswerTime = 2 * minAnswerTime;

    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildRecruits, ListGuilds);
        // The guild must be open to all at this moment. One that has switched to applications
        // since the list was shown is refused here.
        routes.On(Messages.GuildEntry, (session, id) => Join(session, GetRecruitingGuild(session, id.Value, GuildRecruiting.Open)));
        routes.On(Messages.GuildApplication, (session, id) =>
        {
            Apply(session, GetRecruitingGuild(session, id.Value, GuildRecruiting.ByApplication));
            session.Say("已提交申请,请等待公会答复");
        });
        routes.On(Messages.GuildApplyCount, session => Guilds.Find(session) is { } guild ? PendingApplications(guild).Count : 0);
        routes.On(Messages.GuildApplicants, ListApplicants);
        routes.On(Messages.GuildDecision, Decide);
    }

    /// <summary>
    /// Adds an application after checking that the role has no guild, that the guild has a slot and
    /// that no entry exists for the role. The last check also finds invitations, so a role has one
    /// entry per guild at most on this path.
    /// </summary>
    public static void Apply(Session session, Guild guild)
    {
        if (Guilds.Find(session) is not null)
            throw new Refusal("已有公会");
        if (!Guilds.HasFreeSlot(guild))
            throw new Refusal("公会已满");
        if (guild.Applications.Exists(application => application.RoleId == session.RoleId))
            throw new Refusal("已经申请过了");
        // A random value of 0.5 gives 90 seconds. GuildPeople passes maxAnswerTime along with
        // AnswerAt when it looks for due answers, so change this formula and that constant
        // together.
        AddApplication(session, guild, minAnswerTime * (1 + session.Random.Value), isInvited: false);
    }

    /// <summary>Returns the applications that the guild has to answer.</summary>
    public static List<GuildApplication> PendingApplications(Guild guild) => guild.Applications.FindAll(static application => !application.IsInvited);

    /// <summary>Adds a member, with a greeting in the guild chat: members greet a new player, a new computer player greets the leader.</summary>
    public static void Join(Session session, Guild guild)
    {
        Guilds.AddMember(session, guild);
        // For a player, the members may speak and the newcomer is named. For a computer player,
        // only the newcomer speaks and names the leader, or the first member in a guild without
        // one.
        var (speakerIds, name) = !ComputerPlayers.IsOne(session)
            ? (guild.MemberIds, session.Role.StateData.Name)
            : ([session.RoleId], session.For(guild.LeaderId == GuildRules.NoLeader ? guild.MemberIds[0] : guild.LeaderId).Role.StateData.Name);
        Speech.Plan(Speech.Speakers(session).FindAll(person => speakerIds.Contains(person.RoleId)), Occasion.Greeting, session.Random.Range(3f, 9),
            ChatType.Guild, 0, Speech.Untranslated(name));
    }

    /// <summary>Adds an application or invitation. If a computer player has to answer it, this happens after the given time.</summary>
    public static void AddApplication(Session session, Guild guild, TimeSpan answerDelay, bool isInvited) => guild.Applications.Add(new()
    {
        Id = 1 + guild.Applications.Select(static application => application.Id).DefaultIfEmpty().Max(),
        RoleId = session.RoleId,
        AnswerAt = session.Now + (long)answerDelay.TotalMilliseconds,
        IsInvited = isInvited,
    });

    static RecruitGuildList ListGuilds(Session session, Int32Data page)
    {
        // Tuples compare the level first and the experience only between equal levels, so level 3
        // with 10 experience comes before level 2 with 900. Full guilds stay in the list.
        var guilds = Guilds.All(session).FindAll(static guild => guild.Recruiting != GuildRecruiting.Closed)
            .OrderByDescending(static guild => (guild.Level, guild.Exp)).ToList();
        var (shown, index, last) = Page.Of(guilds, page.Value, GuildsPerPage);
        return new RecruitGuildList { PageIndex = index, MaxPageIndex = last, GuildNormalInfos = { shown.Select(guild => StateOf(session, guild)) } };
    }

    static GuildNormalInfo StateOf(Session session, Guild guild) => new()
    {
        GuildId = guild.Id,
        GuildName = guild.Name,
        GuildNotice = GuildPeople.TranslateNotice(session, guild.Notice),
        GuildLevel = guild.Level,
        GuildMemberNum = guild.MemberIds.Count,
        GuildMaxMemberNum = Guilds.Slots(guild),
        GuildRecruit = (int)guild.Recruiting,
    };

    /// <summary>
    /// An unknown id and a changed recruiting mode lead to the same refusal, because the client's
    /// list may be outdated in either way.
    /// </summary>
    static Guild GetRecruitingGuild(Session session, long id, GuildRecruiting recruiting) =>
        Guilds.All(session).Find(guild => guild.Id == id) is { } found && found.Recruiting == recruiting ? found : throw new Refusal("招募已结束");

    static GuildApplyRoleList ListApplicants(Session session, Int32Data page)
    {
        var (shown, index, last) = Page.Of(PendingApplications(Guilds.Of(session)), page.Value, ApplicantsPerPage);
        return new GuildApplyRoleList { PageIndex = index, MaxPageIndex = last, GuildApplyRoleInfos = { shown.Select(StateOf) } };

        GuildApplyRoleInfo StateOf(GuildApplication application)
        {
            // Level, job and name are read from the role when the list is requested. The
            // application stores only the role's id.
            var state = session.For(application.RoleId).Role.StateData;
            return new()
            {
                ApplyId = application.Id,
                RoleId = state.Id,
                RoleLevel = state.Level,
                RoleJobIndex = state.JobId,
                RoleSkinIndex = state.SkinIndex,
                RoleName = state.Name,
            };
        }
    }

    /// <summary>Answers an application. The request contains its id and the answer. Another manager may already have answered.</summary>
    static void Decide(Session session, Int32Array2Data decision)
    {
        var guild = Guilds.Managed(session);
        // Exactly two values are required, the second being one of the two known answers. Anything
        // else is refused before the applications are touched.
        if (decision.Values is not [var id, GuildAnswer.Accepted or GuildAnswer.Refused])
            throw new Refusal(400);
        // The index counts pending applications only, as the client's pages do, and is -1 if the
        // application is gone.
        var index = PendingApplications(guild).FindIndex(application => application.Id == id);
        if (index >= 0)
        {
            var (application, isAccepted) = (PendingApplications(guild)[index], decision.Values[1] == GuildAnswer.Accepted);
            Answer(session, guild, application, isAccepted);
            // Starts the pause before a computer player applies again. Answer doesn't do this
            // itself, so its callers have to.
            if (!isAccepted)
                GuildPeople.OnRejected(session.For(application.RoleId));
        }
        // Sends the page on which the answered application stood: index 9 gives page 1, and -1 is
        // raised to 0 and gives the first page. This also refreshes the list of a manager who came
        // too late.
        session.Send(Messages.GuildApplicants, ListApplicants(session, new Int32Data { Value = Math.Max(0, index) / ApplicantsPerPage }));
    }

    /// <summary>
    /// Closes an application or invitation and tells the applicant. It doesn't check that the
    /// caller may decide; Decide and Invite do so through Guilds.Managed.
    /// </summary>
    public static void Answer(Session session, Guild guild, GuildApplication application, bool isAccepted)
    {
        var applicant = session.For(application.RoleId);
        if (isAccepted)
            Join(applicant, guild);
        // Removed only after Join, so if Join throws, this line isn't reached and no message is
        // sent.
        guild.Applications.Remove(application);
        if (isAccepted)
            applicant.Say($"{Tags.Escape(guild.Name)}同意了你的入会申请");
        else
            applicant.Say($"{Tags.Escape(guild.Name)}婉拒了你的入会申请");
    }
}
