namespace Lantern.LocalServer.Features;

/// <summary>
/// Parties for one kind of fight, separate from those on the map. The first member leads. A player who searches gets a party, and a computer
/// player joins every few seconds. A party can also invite players from a list. Derived classes define what differs between the kinds of fight.
/// </summary>
abstract class FightParties<TSelf, TParty, TMember>
    where TSelf : FightParties<TSelf, TParty, TMember>, new()
    where TParty : FightParty, new()
    where TMember : FightPartyMember, new()
{
    const int ComputerSeekers = 10, SeekersPerPage = 5;

    /// <summary>Extra waiting time while other players are in the game, so that they can invite the player before computer players join.</summary>
    static readonly TimeSpan delayForPlayers = TimeSpan.FromSeconds(20);

    static readonly TSelf rules = new();

    /// <summary>Throws a refusal if the player may not take part in these fights.</summary>
    protected abstract void RequireAccess(Session session);

    /// <summary>Returns whether a computer player can still take part today.</summary>
    protected virtual bool CanJoin(Session person) => true;

    protected virtual void OnFounded(Session founder, TParty party) { }

    /// <summary>Called before a player leaves the party. Must take the player out of the party's fight.</summary>
    protected abstract void OnLeaving(Session player, TParty party);

    public static TParty? Find(Session session) => session.Get<TMember>().PartyId is > 0 and var id ? session.Get<TParty>(id) : null;

    public static TParty Of(Session session) => Find(session) ?? throw new Refusal("不在队伍中");

    /// <summary>Returns the members who aren't computer players, whether they are in the game or not.</summary>
    public static List<Session> Players(Session session, TParty party) =>
        party.Members.ConvertAll(session.For).FindAll(static member => !ComputerPlayers.IsOne(member));

    public static void Leave(Session session)
    {
        if (Find(session) is { } party)
            Leave(session, party);
    }

    /// <summary>Removes a member. If it was the leader, another player takes over. A party without players is dissolved.</summary>
    static void Leave(Session session, TParty party)
    {
        if (!ComputerPlayers.IsOne(session))
        {
            rules.OnLeaving(session, party);
            var member = session.Get<TMember>();
            (member.PartyId, member.IsSeeking) = (0, false);
        }
        party.Members.Remove(session.RoleId);
        if (Players(session, party) is [var next, ..])
            MakeLeader(party, next.RoleId);
        else
            session.Remove(party.Id);
    }

    protected static TParty Create(Session session)
    {
        rules.RequireAccess(session);
        if (Find(session) is not null)
            throw new Refusal("已在队伍中");
        var id = session.NewId();
        var party = session.Get<TParty>(id);
        party.Id = id;
        rules.OnFounded(session, party);
        Join(session, party);
        return party;
    }

    protected static void Join(Session newcomer, TParty party)
    {
        if (party.Members.Count >= PartyRules.MaxMembers)
            throw new Refusal("队伍已满");
        if (party.Members.Contains(newcomer.RoleId))
            throw new Refusal("已在队伍中");
        party.Members.Add(newcomer.RoleId);
        if (ComputerPlayers.IsOne(newcomer))
            return;
        var member = newcomer.Get<TMember>();
        (member.PartyId, member.IsSeeking) = (party.Id, member.IsSeeking && party.Members.Count == 1);
    }

    protected static void SetSeeking(Session session, bool isSeeking)
    {
        var member = session.Get<TMember>();
        (member.IsSeeking, member.NextAt) = (isSeeking, Rivals.NextCompanionAt(session));
        if (Find(session) is null && session.Players.Any(player => player.RoleId != session.RoleId))
            member.NextAt += (long)delayForPlayers.TotalMilliseconds;
    }

    /// <summary>Adds the next computer player to the party of a player who is searching. Must be called every second.</summary>
    protected static void AddCompanion(Session session)
    {
        var member = session.Get<TMember>();
        if (!member.IsSeeking || session.IsStillAhead(member.NextAt, Rivals.maxCompanionDelay))
            return;
        var party = Find(session) ?? Create(session);
        if (party.Members.Count < PartyRules.MaxMembers)
            Join(Rivals.GetCompanion(session, party.Members, rules.CanJoin), party);
        SetSeeking(session, party.Members.Count < PartyRules.MaxMembers);
    }

    protected static (List<RoleBaseInfo> Shown, int Page, int Last) ListSeekers(Session session, int page)
    {
        var party = Of(session);
        var players = session.Players.Where(player => player.RoleId != session.RoleId && IsSeeking(player)).ToList();
        var (shown, index, last) = Page.Of([.. players, .. Candidates(session, party)], page, SeekersPerPage);
        return ([.. shown.Select(RoleCard.InfoOf)], index, last);
    }

    /// <summary>Returns the computer players on the party's list. They stay on it until they join or can't take part any more.</summary>
    static List<Session> Candidates(Session session, TParty party)
    {
        party.Seekers.RemoveAll(seeker => party.Members.Contains(seeker) || !rules.CanJoin(session.For(seeker)));
        while (party.Seekers.Count < ComputerSeekers)
            party.Seekers.Add(Rivals.GetCompanion(session, [.. party.Members, .. party.Seekers], rules.CanJoin).RoleId);
        return party.Seekers.ConvertAll(session.For);
    }

    static bool IsSeeking(Session player) => player.IsPlaying && player.Get<TMember>().IsSeeking && Find(player) is null;

    protected static void Invite(Session session, Int64Data role)
    {
        var (party, guest) = (Of(session), session.For(role.Value));
        if (!(ComputerPlayers.IsOne(guest) ? rules.CanJoin(guest) : IsSeeking(guest)))
            throw new Refusal("对方已有队伍");
        Join(guest, party);
    }

    protected static void Dismiss(Session session, Int64Data role) => Leave(GetMateAsLeader(session, role.Value), Of(session));

    protected static void ChangeLeader(Session session, Int64Data role)
    {
        var mate = GetMateAsLeader(session, role.Value);
        if (ComputerPlayers.IsOne(mate))
            throw new Refusal("对方不想当队长");
        MakeLeader(Of(session), mate.RoleId);
    }

    /// <summary>Returns another member of the party. Throws a refusal unless the player leads the party.</summary>
    static Session GetMateAsLeader(Session session, long roleId)
    {
        var party = Of(session);
        if (party.Members[0] != session.RoleId)
            throw new Refusal("只有队长可以操作");
        return roleId != session.RoleId && party.Members.Contains(roleId) ? session.For(roleId) : throw new Refusal("不在队伍中");
    }

    static void MakeLeader(TParty party, long roleId)
    {
        party.Members.Remove(roleId);
        party.Members.Insert(0, roleId);
    }
}

abstract class FightParty
{
    public long Id;
    public List<long> Members = [];

    /// <summary>The computer players on the list from which the party can invite.</summary>
    public List<long> Seekers = [];
}

/// <summary>A role's party for one kind of fight, and the role's search for members or for a party.</summary>
abstract class FightPartyMember
{
    public long PartyId;
    public bool IsSeeking;

    /// <summary>Time at which the next companion joins.</summary>
    public long NextAt;
}
