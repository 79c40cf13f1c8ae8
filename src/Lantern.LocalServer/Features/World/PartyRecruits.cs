/*
 * Lets a party leader publish a post and fills the party from it. A role's post is its stored
 * TeamRecruitValue, and it counts as open only while IsRecruiting holds, which the board, joining
 * and the timer check anew each time, so expired posts need no cleanup. Computer players store no
 * post: the board builds one for those who currently seek a party. Members arrive either through a
 * player's Join or through AddCompanion, which runs every second.
 */
namespace Lantern.LocalServer.Features;

/// <summary>The board on which parties look for members. Computer players have posts there, too, and join parties of players who have one.</summary>
static class PartyRecruits
{
    const int MaxPosts = 6;
    /// <summary>Average time until a computer player joins the party that has a post.</summary>
    const int SecondsUntilAnswer = 12;

    /// <summary>
    /// Must stay shorter than the dismissal pause in PartyInvitations, or a dismissed companion
    /// could return through the same post.
    /// </summary>
    static readonly TimeSpan postDuration = TimeSpan.FromMinutes(10);

    public static void Add(Routes routes)
    {
        routes.On(Messages.TeamRecruitment, Post);
        // Only the time is reset. The role id and the conditions remain in the record, but
        // IsRecruiting rejects it from then on.
        routes.On(Messages.TeamRecruitmentEnd, session => session.Get<TeamRecruitValue>().ExpireTime = 0);
        routes.On(Messages.TeamRecruiting, session => IsRecruiting(session) ? 1 : 0);
        routes.On(Messages.TeamRecruits, Board);
        routes.On(Messages.TeamRecruitJoin, Join);
        routes.EverySecond(AddCompanion);
    }

    static bool IsRecruiting(Session session) =>
        session.IsPlaying && session.IsStillAhead(session.Get<TeamRecruitValue>().ExpireTime, postDuration)
            && Parties.MemberIds(session).Count < PartyRules.MaxMembers;

    static void Post(Session session, TeamRecruitValue request)
    {
        if (Parties.LeaderId(session) != session.RoleId)
            throw new Refusal("只有队长可以操作");
        var post = session.Get<TeamRecruitValue>();
        post.RoleId = session.RoleId;
        // The record is reused for each post, so jobs from the previous one would otherwise still
        // be accepted.
        post.JobIndexes.Clear();
        post.JobIndexes.Add(request.JobIndexes);
        (post.MinSoulPower, post.MaxSoulPower) = (request.MinSoulPower, request.MaxSoulPower);
        post.ExpireTime = session.Now + (long)postDuration.TotalMilliseconds;
    }

    static TeamRecruitData Board(Session session)
    {
        // Only Post sets the role id, so records with 0 have never held a post.
        var players = session.All<TeamRecruitValue>().Where(static post => post.RoleId > 0).Select(post => session.For(post.RoleId)).Where(IsRecruiting);
        var people = ComputerPlayers.All(session).Select(session.For).Where(person => PartyInvitations.SeeksParty(person, session));
        // Players come first, so computer players only fill the places that are left.
        return new TeamRecruitData { TeamRecruitValues = { players.Concat(people).Take(MaxPosts).Select(PostOf) } };
    }

    static TeamRecruitValue PostOf(Session session)
    {
        var members = Parties.MemberIds(session).ConvertAll(member => session.For(member).Role.StateData);
        // A player's post is copied, because the member lists added below would otherwise pile up
        // in the stored record with each request.
        var post = ComputerPlayers.IsOne(session)
            ? new TeamRecruitValue { RoleId = session.RoleId, MinSoulPower = PartyRules.MinSoulLevel, MaxSoulPower = PartyRules.MaxSoulLevel }
            : new(session.Get<TeamRecruitValue>());
        post.MemberLevels.Add(members.Select(static member => member.UnlockLevel));
        post.MemberJobs.Add(members.Select(static member => member.JobId));
        post.SkinIndexes.Add(members.Select(static member => member.SkinIndex));
        post.RoleIds.Add(members.Select(static member => member.Id));
        return post;
    }

    static void Join(Session session, Int64Data hostId)
    {
        var host = session.For(hostId.Value);
        // A player who is alone joins the computer player's party. One who already has companions
        // gets the computer player as a new member instead.
        if (ComputerPlayers.IsOne(host) && PartyInvitations.WouldJoin(host, session))
            PartyInvitations.AddCompanion(host, session, personLeads: true);
        else if (!ComputerPlayers.IsOne(host) && IsRecruiting(host))
            Parties.Join(session, Fits(host.Get<TeamRecruitValue>(), session.Role.StateData) ? host : throw new Refusal("他们在找别的职业或魂力"));
        else
            throw new Refusal("招募已结束");
    }

    /// <summary>
    /// An empty job list admits every job. Both limits are inclusive: 20 to 30 admits 20 and 30,
    /// but not 31.
    /// </summary>
    static bool Fits(TeamRecruitValue post, RoleStateData role) =>
        (post.JobIndexes.Count == 0 || post.JobIndexes.Contains(role.JobId)) && role.UnlockLevel >= post.MinSoulPower && role.UnlockLevel <= post.MaxSoulPower;

    static void AddCompanion(Session session)
    {
        // A full party stops looking. Otherwise somebody would replace a member who is dismissed.
        if (Parties.MemberIds(session).Count >= PartyRules.MaxMembers)
            session.Get<TeamRecruitValue>().ExpireTime = 0;
        // Only a draw of 0 continues, a chance of 1 in 12 each second.
        if (!IsRecruiting(session) || session.Random.Range(0, SecondsUntilAnswer) > 0)
            return;
        var post = session.Get<TeamRecruitValue>();
        var candidate = PartyInvitations.FindCandidate(session, person => Fits(post, person));
        if (candidate is not null)
            PartyInvitations.AddCompanion(candidate, session);
    }
}
