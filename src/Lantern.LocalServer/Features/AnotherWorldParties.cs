/*
 * Keeps parties for another world, from founding to the last player's departure. Membership is
 * stored twice for a player, in the party's Members and in the PartyId of his traveller record,
 * and Join and Leave change both together. Members run by the computer are in Members only. New
 * members come from the map party, from an invitation or from Fill, which runs every second for
 * players who are seeking, and all of them pass through Join.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// Who goes to another world together; the first member leads. Who looks for a group can be chosen out of a list. Else somebody run by
/// the computer joins him every few seconds.
/// </summary>
static class AnotherWorldParties
{
    const int Seekers = 10, SeekersAPage = 5;

    public static void Add(Routes routes)
    {
        routes.On(Messages.AnotherWorldCreation, session => Found(session));
        routes.On(Messages.AnotherWorldParty, BringMapParty);
        routes.On(Messages.AnotherWorldSeeking, Seek);
        routes.On(Messages.AnotherWorldSeekers, List);
        routes.On(Messages.AnotherWorldInvitation, (session, role) => Invite(session, session.For(role.Value)));
        routes.On(Messages.AnotherWorldRemoval, (session, role) => Leave(Mate(session, role.Value), Of(session)));
        routes.On(Messages.AnotherWorldLeader, Lead);
        routes.On(Messages.AnotherWorldLeave, Leave);
        routes.EverySecond(Fill);
    }

    /// <summary>
    /// A PartyId of 0 means no party. Join doesn't set it for members run by the computer, so they
    /// can't be traced to their party this way.
    /// </summary>
    public static AnotherWorldParty? Find(Session session) =>
        session.Get<AnotherWorldTraveller>().PartyId is > 0 and var id ? session.Get<AnotherWorldParty>(id) : null;

    public static AnotherWorldParty Of(Session session) => Find(session) ?? throw new Refusal("不在队伍中");

    public static List<Session> Players(Session session, AnotherWorldParty party) =>
        party.Members.ConvertAll(session.For).FindAll(static member => !People.IsOne(member));

    public static RoleBaseInfo Face(Session role)
    {
        var state = role.Role.StateData;
        return new()
        {
            RoleId = state.Id,
            RoleLevel = state.Level,
            RoleUnlockLevel = state.UnlockLevel,
            RoleName = state.Name,
            RoleJobIndex = state.JobId,
            RoleSkinIndex = state.SkinIndex,
        };
    }

    public static void Leave(Session session)
    {
        if (Find(session) is { } party)
            Leave(session, party);
    }

    /// <summary>Those run by the computer go nowhere without a player, and lead nobody.</summary>
    static void Leave(Session session, AnotherWorldParty party)
    {
        // A member run by the computer has no traveller state to reset and is just taken off the
        // list.
        if (!People.IsOne(session))
        {
            AnotherWorldBattles.Quit(session);
            var traveller = session.Get<AnotherWorldTraveller>();
            (traveller.PartyId, traveller.IsSeeking) = (0, false);
        }
        party.Members.Remove(session.RoleId);
        // The next player has to move up, because a member run by the computer may now be first.
        // If player 1 leaves [1, 7, 2] and 7 is run by the computer, the list becomes [2, 7].
        // Without a player, the party is deleted.
        if (Players(session, party) is [var next, ..])
            PutFirst(party, next.RoleId);
        else
            session.Remove(party.Id);
    }

    static AnotherWorldParty Found(Session session)
    {
        AnotherWorlds.Check(session);
        if (Find(session) is not null)
            throw new Refusal("已在队伍中");
        var id = session.NewId();
        var party = session.Get<AnotherWorldParty>(id);
        party.Id = id;
        // The founder joins an empty list, which makes him first and so the leader.
        Join(session, party);
        return party;
    }

    static void Join(Session newcomer, AnotherWorldParty party)
    {
        // Both checks come before the first change, so a refusal leaves the party and the newcomer
        // as they were.
        if (party.Members.Count >= AnotherWorldRules.PartySize)
            throw new Refusal("队伍已满");
        if (party.Members.Contains(newcomer.RoleId))
            throw new Refusal("已在队伍中");
        party.Members.Add(newcomer.RoleId);
        if (People.IsOne(newcomer))
            return;
        // The count already includes the newcomer. A founder therefore keeps seeking, which Fill
        // relies on when it founds a party for him, while joining others ends the search.
        var traveller = newcomer.Get<AnotherWorldTraveller>();
        (traveller.PartyId, traveller.IsSeeking) = (party.Id, traveller.IsSeeking && party.Members.Count == 1);
    }

    /// <summary>All who can come.</summary>
    static void BringMapParty(Session session)
    {
        var party = Found(session);
        foreach (var mate in Parties.Members(session).Select(session.For).Where(mate => mate.RoleId != session.RoleId))
            if (People.IsOne(mate) || IsFree(mate))
                Join(mate, party);
            else
                session.Say($"{mate.Role.StateData.Name}暂时不能同行");
    }

    /// <summary>
    /// Find has to be null, so a player who seeks members for a party of his own doesn't count as
    /// free.
    /// </summary>
    static bool IsFree(Session player) => player.IsPlaying && AnotherWorlds.IsOpenFor(player) && Find(player) is null;

    static void Seek(Session session)
    {
        var traveller = session.Get<AnotherWorldTraveller>();
        // The check applies when the search is switched on, not when it is switched off.
        if (!traveller.IsSeeking)
            AnotherWorlds.Check(session);
        traveller.IsSeeking = !traveller.IsSeeking;
        Wait(session, traveller);
    }

    static void Fill(Session session)
    {
        var traveller = session.Get<AnotherWorldTraveller>();
        if (!traveller.IsSeeking || session.Now < traveller.NextAt)
            return;
        // A seeker without a party gets one when the first wait is over, not when he starts to
        // seek.
        var party = Find(session) ?? Found(session);
        if (party.Members.Count < AnotherWorldRules.PartySize)
            Join(Rivals.Complete(session, party.Members, CanCome), party);
        // The search ends by itself with the last free place. Until then, each round adds one
        // member and sets a new wait.
        traveller.IsSeeking = party.Members.Count < AnotherWorldRules.PartySize;
        Wait(session, traveller);
    }

    /// <summary>
    /// About two to four seconds. Fill looks once a second, so a member can come up to a second or
    /// so later than NextAt.
    /// </summary>
    static void Wait(Session session, AnotherWorldTraveller traveller) => traveller.NextAt = session.Now + session.Random.Range(2000, 4000);

    static bool CanCome(Session person) => AnotherWorlds.ChallengesLeft(person) > 0;

    static TeamLFGRoles List(Session session, Int32Data page)
    {
        var party = Of(session);
        var players = session.Players.Where(player => player.RoleId != session.RoleId && player.Get<AnotherWorldTraveller>().IsSeeking && IsFree(player)).ToList();
        // Players come before those run by the computer, so they are on the first pages.
        var (shown, index, last) = Page.Of([.. players, .. Candidates(session, party)], page.Value, SeekersAPage);
        return new() { PageIndex = index, MaxPageIndex = last, MemberBaseInfos = { shown.Select(Face) } };
    }

    /// <summary>Run by the computer. The same ones stand there each time, for as long as they can still come.</summary>
    static List<Session> Candidates(Session session, AnotherWorldParty party)
    {
        // Drops those who have joined or can't come any more, and the loop then refills the list.
        // If two of ten have joined, eight stay in their order and two new ones follow.
        party.Seekers.RemoveAll(seeker => party.Members.Contains(seeker) || !CanCome(session.For(seeker)));
        while (party.Seekers.Count < Seekers)
            party.Seekers.Add(Rivals.Complete(session, [.. party.Members, .. party.Seekers], CanCome).RoleId);
        return party.Seekers.ConvertAll(session.For);
    }

    static void Invite(Session session, Session guest)
    {
        var party = Of(session);
        // Somebody run by the computer just needs a challenge left. A player must also be seeking
        // and free at this moment, because the list that the inviter sees may be outdated.
        if (People.IsOne(guest) ? !CanCome(guest) : !guest.Get<AnotherWorldTraveller>().IsSeeking || !IsFree(guest))
            throw new Refusal("对方已有队伍");
        Join(guest, party);
    }

    /// <summary>Another member, for who leads the party.</summary>
    static Session Mate(Session session, long roleId)
    {
        var party = Of(session);
        // Members is not empty here, because Of has found a party to which the caller belongs.
        if (party.Members[0] != session.RoleId)
            throw new Refusal("只有队长可以操作");
        return roleId != session.RoleId && party.Members.Contains(roleId) ? session.For(roleId) : throw new Refusal("不在队伍中");
    }

    static void Lead(Session session, Int64Data roleId)
    {
        var mate = Mate(session, roleId.Value);
        // The leader has to be a player, because leading takes requests from a client.
        if (People.IsOne(mate))
            throw new Refusal("对方不想当队长");
        PutFirst(Of(session), mate.RoleId);
    }

    static void PutFirst(AnotherWorldParty party, long roleId)
    {
        // Removing first avoids a duplicate, and the others keep their order: moving 3 to the
        // front of [1, 2, 3] gives [3, 1, 2].
        party.Members.Remove(roleId);
        party.Members.Insert(0, roleId);
    }
}

sealed class AnotherWorldParty
{
    /// <summary>
    /// The key under which the record is stored. Leave needs it to delete the party.
    /// </summary>
    public long Id;
    /// <summary>
    /// Role ids, with the leader first. Change the list through Join, Leave and PutFirst, which
    /// keep it in step with PartyId and a player in front.
    /// </summary>
    public List<long> Members = [];

    /// <summary>Whom its players can choose from.</summary>
    public List<long> Seekers = [];

    /// <summary>Behind which it fights.</summary>
    public long Gate;

    /// <summary>After a fight everybody has to come home first.</summary>
    public long ReadyAt;
}
