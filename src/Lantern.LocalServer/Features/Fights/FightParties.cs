namespace Lantern.LocalServer.Features;

/// <summary>
/// Parties that are made for one kind of fight, beside those on the map; the first member leads. Whoever looks for one gets it, and
/// every few seconds somebody run by the computer joins him. A party can also choose among those who stand on the list. What is special
/// about a kind of fight says the class that derives from this.
/// </summary>
abstract class FightParties<TSelf, TParty, TMember>
    where TSelf : FightParties<TSelf, TParty, TMember>, new()
    where TParty : FightParty, new()
    where TMember : FightPartyMember, new()
{
    const int Seekers = 10, SeekersAPage = 5;

    /// <summary>Where others play, they have time to invite him before anybody run by the computer comes.</summary>
    static readonly TimeSpan forPlayers = TimeSpan.FromSeconds(20);

    static readonly TSelf rules = new();

    /// <summary>Refuses whom these fights aren't open to.</summary>
    protected abstract void Check(Session session);

    /// <summary>Whether somebody run by the computer still can today.</summary>
    protected virtual bool CanCome(Session person) => true;

    protected virtual void OnFounded(Session founder, TParty party) { }

    /// <summary>A player is about to leave: he is in none of its fights any more.</summary>
    protected abstract void OnLeaving(Session player, TParty party);

    public static TParty? Find(Session session) => session.Get<TMember>().PartyId is > 0 and var id ? session.Get<TParty>(id) : null;

    public static TParty Of(Session session) => Find(session) ?? throw new Refusal("不在队伍中");

    public static List<Session> Players(Session session, TParty party) => party.Members.ConvertAll(session.For).FindAll(static member => !People.IsOne(member));

    public static void Leave(Session session)
    {
        if (Find(session) is { } party)
            Leave(session, party);
    }

    /// <summary>Those run by the computer fight only beside a player, and lead nobody.</summary>
    static void Leave(Session session, TParty party)
    {
        if (!People.IsOne(session))
        {
            rules.OnLeaving(session, party);
            var member = session.Get<TMember>();
            (member.PartyId, member.IsSeeking) = (0, false);
        }
        party.Members.Remove(session.RoleId);
        if (Players(session, party) is [var next, ..])
            PutFirst(party, next.RoleId);
        else
            session.Remove(party.Id);
    }

    protected static TParty Found(Session session)
    {
        rules.Check(session);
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
        if (party.Members.Count >= PartyRules.MostMembers)
            throw new Refusal("队伍已满");
        if (party.Members.Contains(newcomer.RoleId))
            throw new Refusal("已在队伍中");
        party.Members.Add(newcomer.RoleId);
        if (People.IsOne(newcomer))
            return;
        var member = newcomer.Get<TMember>();
        (member.PartyId, member.IsSeeking) = (party.Id, member.IsSeeking && party.Members.Count == 1);
    }

    protected static void Seek(Session session, bool isSeeking)
    {
        var member = session.Get<TMember>();
        (member.IsSeeking, member.NextAt) = (isSeeking, Rivals.NextComesAt(session));
        if (Find(session) is null && session.Players.Any(player => player.RoleId != session.RoleId))
            member.NextAt += (long)forPlayers.TotalMilliseconds;
    }

    /// <summary>Once a second.</summary>
    protected static void Fill(Session session)
    {
        var member = session.Get<TMember>();
        if (!member.IsSeeking || session.Now < member.NextAt)
            return;
        var party = Find(session) ?? Found(session);
        if (party.Members.Count < PartyRules.MostMembers)
            Join(Rivals.Complete(session, party.Members, rules.CanCome), party);
        Seek(session, party.Members.Count < PartyRules.MostMembers);
    }

    protected static (List<RoleBaseInfo> Shown, int Page, int Last) ListSeekers(Session session, int page)
    {
        var party = Of(session);
        var players = session.Players.Where(player => player.RoleId != session.RoleId && IsSeeking(player)).ToList();
        var (shown, index, last) = Page.Of([.. players, .. Candidates(session, party)], page, SeekersAPage);
        return ([.. shown.Select(RoleCard.Face)], index, last);
    }

    /// <summary>Run by the computer. The same ones stand there each time, for as long as they can still come.</summary>
    static List<Session> Candidates(Session session, TParty party)
    {
        party.Seekers.RemoveAll(seeker => party.Members.Contains(seeker) || !rules.CanCome(session.For(seeker)));
        while (party.Seekers.Count < Seekers)
            party.Seekers.Add(Rivals.Complete(session, [.. party.Members, .. party.Seekers], rules.CanCome).RoleId);
        return party.Seekers.ConvertAll(session.For);
    }

    static bool IsSeeking(Session player) => player.IsPlaying && player.Get<TMember>().IsSeeking && Find(player) is null;

    protected static void Invite(Session session, Int64Data role)
    {
        var (party, guest) = (Of(session), session.For(role.Value));
        if (!(People.IsOne(guest) ? rules.CanCome(guest) : IsSeeking(guest)))
            throw new Refusal("对方已有队伍");
        Join(guest, party);
    }

    protected static void Dismiss(Session session, Int64Data role) => Leave(Mate(session, role.Value), Of(session));

    protected static void Lead(Session session, Int64Data role)
    {
        var mate = Mate(session, role.Value);
        if (People.IsOne(mate))
            throw new Refusal("对方不想当队长");
        PutFirst(Of(session), mate.RoleId);
    }

    /// <summary>Another member, for who leads the party.</summary>
    static Session Mate(Session session, long roleId)
    {
        var party = Of(session);
        if (party.Members[0] != session.RoleId)
            throw new Refusal("只有队长可以操作");
        return roleId != session.RoleId && party.Members.Contains(roleId) ? session.For(roleId) : throw new Refusal("不在队伍中");
    }

    static void PutFirst(TParty party, long roleId)
    {
        party.Members.Remove(roleId);
        party.Members.Insert(0, roleId);
    }
}

abstract class FightParty
{
    public long Id;
    public List<long> Members = [];

    /// <summary>Whom its players can choose from.</summary>
    public List<long> Seekers = [];
}

/// <summary>What the server remembers of a role that fights there.</summary>
abstract class FightPartyMember
{
    public long PartyId;
    public bool IsSeeking;

    /// <summary>When the next companion comes.</summary>
    public long NextAt;
}
