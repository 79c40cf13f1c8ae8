using Lantern.LocalServer.Features.Talk;

namespace Lantern.LocalServer.Features;

/// <summary>Invitations to a party. Computer players answer after a few seconds, sometimes invite players, and leave again after some hours.</summary>
static class PartyInvitations
{
    const int MaxLevelDifference = 10;
    /// <summary>Average time until a computer player invites a player who can be invited.</summary>
    const int SecondsBetweenInvitations = 180;

    static readonly TimeSpan validity = TimeSpan.FromMinutes(5);
    /// <summary>Minimum age of a role that is invited by computer players.</summary>
    static readonly TimeSpan minRoleAge = TimeSpan.FromMinutes(15);
    /// <summary>Computer players don't invite a player within this time after the last invitation.</summary>
    static readonly TimeSpan invitationPause = TimeSpan.FromMinutes(45);
    static readonly TimeSpan minStay = TimeSpan.FromHours(1);
    /// <summary>Time for which a dismissed companion stays away. Longer than the party's post on the board, which may have brought it.</summary>
    static readonly TimeSpan dismissalPause = TimeSpan.FromMinutes(15);
    /// <summary>Minimum time for which companions stay after the player has returned.</summary>
    static readonly TimeSpan minStayAfterReturn = TimeSpan.FromMinutes(15);
    /// <summary>Time for which companions whose stay is over still wait for a hero who isn't played.</summary>
    static readonly TimeSpan maxWait = TimeSpan.FromDays(1);
    static readonly TimeSpan leavingDelay = TimeSpan.FromSeconds(5);
    /// <summary>Time after leaving a party in which a computer player doesn't look for another one, but would still join if asked.</summary>
    static readonly TimeSpan restAfterStay = TimeSpan.FromMinutes(30);

    public static void Add(Routes routes)
    {
        routes.On(Messages.TeamInvitation, (session, role) => Invite(session, session.For(role.Value)));
        routes.On(Messages.TeamAcceptance, Accept);
        routes.EverySecond(SimulateAnswers);
        routes.EverySecond(EndStay);
        routes.EverySecond(SimulateInvitation);
    }

    /// <summary>Returns whether a computer player would join the player's party.</summary>
    public static bool WouldJoin(Session person, Session player) =>
        person.IsOnline && person.Role.StateData.TeamId == 0 && Math.Abs(person.Role.StateData.Level - player.Role.StateData.Level) <= MaxLevelDifference;

    /// <summary>Returns whether a computer player looks for a party like the player's. Whoever has just said goodbye doesn't.</summary>
    public static bool SeeksParty(Session person, Session player) => WouldJoin(person, player)
        && !player.IsStillAhead(person.Get<Companion>().LeavesAt + (long)restAfterStay.TotalMilliseconds, restAfterStay);

    /// <summary>
    /// Returns a computer player who comes along unasked, if possible one who keeps levelling up, and with a job that the party lacks. Those who have
    /// just said goodbye only come if there is nobody else. Those whom the player has blocked or just dismissed stay away.
    /// </summary>
    public static Session? FindCandidate(Session player, Func<RoleStateData, bool> fits)
    {
        var jobs = Parties.MemberIds(player).ConvertAll(member => player.For(member).Role.StateData.JobId);
        return ComputerPlayers.All(player).Select(player.For)
            .Where(person => fits(person.Role.StateData) && WouldJoin(person, player) && !BlackList.Contains(player, person.RoleId)
                && !player.IsStillAhead(person.Get<Companion>().ComesBackAt, dismissalPause))
            .OrderByDescending(person => SeeksParty(person, player)).ThenByDescending(ComputerPlayers.KeepsGrowing)
            .ThenBy(person => jobs.Contains(person.Role.StateData.JobId)).ThenBy(_ => player.Random.Value)
            .FirstOrDefault();
    }

    /// <summary>
    /// Adds a computer player to the player's party. If <paramref name="personLeads"/> is true and the player is alone, the player joins the computer
    /// player's party instead.
    /// </summary>
    public static void AddCompanion(Session person, Session player, bool personLeads = false)
    {
        person.Role.StateData.MapIndex = player.Role.StateData.MapIndex;
        if (personLeads && Parties.MemberIds(player).Count == 1)
            Parties.Join(player, person);
        else
            Parties.Join(person, player);
        var stay = minStay * (1 + 2 * player.Random.Value);
        var companion = person.Get<Companion>();
        (companion.HasSaidGoodbye, companion.LeavesAt) = (false, player.Now + (long)stay.TotalMilliseconds);
    }

    /// <summary>Removes a companion from the party. For a while, it only comes back if it is invited.</summary>
    public static void Dismiss(Session person)
    {
        Parties.Leave(person);
        person.Get<Companion>().ComesBackAt = person.Now + (long)dismissalPause.TotalMilliseconds;
    }

    /// <summary>Lets the companions of a player who returns stay for a while, because after a long absence they would all leave at once.</summary>
    public static void ExtendStays(Session player)
    {
        foreach (var person in Parties.MemberIds(player).Select(player.For).Where(ComputerPlayers.IsOne))
        {
            var (companion, stay) = (person.Get<Companion>(), minStayAfterReturn * (1 + 2 * player.Random.Value));
            companion.LeavesAt = Math.Max(companion.LeavesAt, player.Now + (long)stay.TotalMilliseconds);
        }
    }

    /// <summary>Lets companions leave heroes who are no longer played. Otherwise nobody would be left for the player's other heroes.</summary>
    public static void EndWaits(Session session)
    {
        foreach (var person in ComputerPlayers.All(session).Select(session.For).Where(person => person.Role.StateData.TeamId > 0
            && person.Get<Companion>().LeavesAt + (long)maxWait.TotalMilliseconds <= session.Now
            && !Parties.MemberIds(person).Exists(member => session.For(member).IsPlaying)).ToList())
            Parties.Leave(person);
    }

    static void Invite(Session session, Session guest)
    {
        if (guest.RoleId == session.RoleId)
            throw new Refusal("不能邀请自己");
        if (Parties.MemberIds(session).Count >= PartyRules.MaxMembers)
            throw new Refusal("队伍已满");
        if (guest.Role.StateData.TeamId > 0)
            throw new Refusal("对方已有队伍");
        if (!guest.IsOnline)
            throw new Refusal("对方不在线");
        if (ComputerPlayers.IsOne(guest))
            session.Get<Asked>().Answers[guest.RoleId] = session.Now + session.Random.Range(2000, 6000);
        else
            SendInvitation(guest, session);
        session.Say("已发出邀请");
    }

    static void SendInvitation(Session guest, Session host)
    {
        if (BlackList.Contains(guest, host.RoleId))
            return;
        var invitation = guest.Get<TeamInviteData>();
        invitation.TeamId = host.Role.StateData.TeamId;
        invitation.TargetId = guest.RoleId;
        invitation.InviteRoleId = host.RoleId;
        invitation.InviteRoleName = host.Role.StateData.Name;
        invitation.CreateTime = host.Now;
        guest.Send(Messages.TeamInvitation, invitation);
    }

    /// <summary>Accepts the latest invitation. The request doesn't name one.</summary>
    static void Accept(Session session)
    {
        var invitation = session.Get<TeamInviteData>();
        if (invitation.InviteRoleId == 0)
            throw new Refusal("邀请已失效");
        var host = session.For(invitation.InviteRoleId);
        // Computer players wait for the answer, because the client shows an invitation until the player answers it.
        if (ComputerPlayers.IsOne(host) ? !WouldJoin(host, session) : session.Now - invitation.CreateTime > validity.TotalMilliseconds)
            throw new Refusal("邀请已失效");
        invitation.InviteRoleId = 0;
        if (ComputerPlayers.IsOne(host))
            AddCompanion(host, session, personLeads: true);
        else
            Parties.Join(session, host);
    }

    static void SimulateAnswers(Session session)
    {
        var answers = session.Get<Asked>().Answers;
        foreach (var (id, _) in answers.Where(answer => !session.IsStillAhead(answer.Value, validity)).ToList())
        {
            answers.Remove(id);
            var person = session.For(id);
            if (WouldJoin(person, session) && Parties.MemberIds(session).Count < PartyRules.MaxMembers)
                AddCompanion(person, session);
            else
                session.Say($"{person.NameInText}婉拒了组队邀请");
        }
    }

    /// <summary>Lets a computer player leave the party when its time is over: after saying goodbye, and never during a fight.</summary>
    static void EndStay(Session session)
    {
        var party = Parties.MemberIds(session).ConvertAll(session.For);
        if (Absences.IsReturning(session) || party.Exists(static mate => mate.IsPlaying && !Fights.IsAvailable(mate))
            || party.Find(mate => ComputerPlayers.IsOne(mate) && mate.Get<Companion>().LeavesAt <= session.Now) is not { } leaver)
            return;
        var companion = leaver.Get<Companion>();
        if (!companion.HasSaidGoodbye)
        {
            (companion.HasSaidGoodbye, companion.LeavesAt) = (true, session.Now + (long)leavingDelay.TotalMilliseconds);
            Speech.Plan([leaver], Occasion.Leaves, 0, ChatType.Team, 0);
            return;
        }
        Parties.Leave(leaver);
        session.Say($"{leaver.NameInText}先行一步,离开了队伍");
    }

    /// <summary>
    /// Lets a computer player from the nearest village invite the player now and then, unless the party is full or the player is new. If the
    /// party's leader is a computer player, the new member joins without an invitation.
    /// </summary>
    static void SimulateInvitation(Session session)
    {
        var (state, invitation) = (session.Role.StateData, session.Get<TeamInviteData>());
        if (session.IsStillAhead(state.CreateTime + (long)minRoleAge.TotalMilliseconds, minRoleAge)
            || session.IsStillAhead(invitation.CreateTime + (long)invitationPause.TotalMilliseconds, invitationPause)
            || session.Random.Range(0, SecondsBetweenInvitations) > 0 || Parties.MemberIds(session).Count >= PartyRules.MaxMembers)
            return;
        var village = ComputerPlayers.VillageOf(Maps.PlaceOf(session)).index.Value;
        if (FindCandidate(session, person => person.MapIndex == village && SeeksParty(session.For(person.Id), session)) is not { } candidate)
            return;
        if (!ComputerPlayers.IsOne(session.For(Parties.LeaderId(session))))
        {
            SendInvitation(session, candidate);
            return;
        }
        (invitation.InviteRoleId, invitation.CreateTime) = (0, session.Now);
        AddCompanion(candidate, session);
    }

    /// <summary>Computer players whom the role has invited, and the time at which each answers.</summary>
    sealed class Asked
    {
        public Dictionary<long, long> Answers = [];
    }

    sealed class Companion
    {
        public long LeavesAt;
        public bool HasSaidGoodbye;

        /// <summary>Time from which a dismissed companion comes back unasked.</summary>
        public long ComesBackAt;
    }
}
