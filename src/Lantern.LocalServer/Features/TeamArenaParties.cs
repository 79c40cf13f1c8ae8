/*
 * Forms the arena parties and keeps their members in order. Seek marks a player as looking, and
 * Fill, called every second, founds a party for him and adds computer players until it is full;
 * Invite adds someone from the list instead. All of these go through Join, which checks for room
 * and duplicates. ArenaParty is shared by its members, while ArenaFighter holds each player's link
 * to it and the score for the next one. Members[0] is the leader and must be a player, which
 * Found, Leave and Lead see to.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// Who fights together in the arena; the first member leads. Whoever looks for a party gets one, others join him every few seconds. A
/// party can also choose among those who stand on the list.
/// </summary>
static class TeamArenaParties
{
    const int Seekers = 10, SeekersAPage = 5;

    /// <summary>Whoever leaves the others leaves some of the score with them.</summary>
    const int LossOfLeaving = 20;

    public static void Add(Routes routes)
    {
        routes.On(Messages.TeamArenaSeeking, session => Seek(session, true));
        routes.On(Messages.TeamArenaSeekingEnd, session => Seek(session, false));
        routes.On(Messages.TeamArenaCreation, session => Found(session));
        routes.On(Messages.TeamArenaLeave, Leave);
        routes.On(Messages.TeamArenaSeekers, List);
        routes.On(Messages.TeamArenaInvitation, (session, role) => Invite(session, session.For(role.Value)));
        // Mate runs first, so only the leader gets as far as removing someone, and never himself.
        routes.On(Messages.TeamArenaRemoval, (session, role) => Leave(Mate(session, role.Value), Of(session)));
        routes.On(Messages.TeamArenaLeader, Lead);
        routes.EverySecond(Fill);
    }

    /// <summary>
    /// Id 0 stands for no party and is never looked up, because Get would give an ArenaParty for it
    /// too.
    /// </summary>
    public static ArenaParty? Find(Session session) => session.Get<ArenaFighter>().PartyId is > 0 and var id ? session.Get<ArenaParty>(id) : null;

    public static ArenaParty Of(Session session) => Find(session) ?? throw new Refusal("没有队伍");

    /// <summary>
    /// Leaves out members run by the computer and keeps the order of the others, so the first one
    /// is the leader or, when he has gone, his successor.
    /// </summary>
    public static List<Session> Players(Session session, ArenaParty party) => party.Members.ConvertAll(session.For).FindAll(static member => !People.IsOne(member));

    public static void Leave(Session session)
    {
        if (Find(session) is { } party)
            Leave(session, party);
    }

    /// <summary>Those run by the computer fight only beside a player, and lead nobody.</summary>
    static void Leave(Session session, ArenaParty party)
    {
        if (!People.IsOne(session))
        {
            // Must come before the removal: the defeat is logged for the members, and a lone
            // fighter's side would be empty by then. It also lowers the score first, so who leaves
            // a party of 1000 points in mid-fight takes 980 - 20 = 960 along.
            TeamArena.GiveUp(session, party);
            var fighter = session.Get<ArenaFighter>();
            (fighter.PartyId, fighter.IsSeeking, fighter.Score) = (0, false, Math.Max(0, party.Score - LossOfLeaving));
        }
        party.Members.Remove(session.RoleId);
        // Computer players may have moved to the front, so the next player is put before them.
        // When no player is left the party is deleted, even if computer players still stand in it.
        if (Players(session, party) is [var next, ..])
            PutFirst(party, next.RoleId);
        else
            session.Remove(party.Id);
    }

    static ArenaParty Found(Session session)
    {
        JobArena.Check(session, JobArena.SoulLevel);
        if (Find(session) is not null)
            throw new Refusal("已在队伍中");
        // Get with a new id creates the party. It begins with the score its founder brought from
        // the last one.
        var id = session.NewId();
        var party = session.Get<ArenaParty>(id);
        (party.Id, party.Score) = (id, session.Get<ArenaFighter>().Score);
        Join(session, party);
        return party;
    }

    static void Join(Session newcomer, ArenaParty party)
    {
        if (party.Members.Count >= Parties.MostMembers)
            throw new Refusal("队伍已满");
        if (party.Members.Contains(newcomer.RoleId))
            throw new Refusal("已在队伍中");
        party.Members.Add(newcomer.RoleId);
        // For computer players the entry in Members is all there is; no ArenaFighter is kept for
        // them here.
        if (People.IsOne(newcomer))
            return;
        // Only a founder, alone in the party at this moment, goes on seeking, which lets Fill add
        // companions later. Whoever joins others stops.
        var fighter = newcomer.Get<ArenaFighter>();
        (fighter.PartyId, fighter.IsSeeking) = (party.Id, fighter.IsSeeking && party.Members.Count == 1);
    }

    static void Seek(Session session, bool isSeeking)
    {
        JobArena.Check(session, JobArena.SoulLevel);
        var fighter = session.Get<ArenaFighter>();
        // Who has a party already can't start seeking, and asking for it ends a search that is
        // still going on.
        fighter.IsSeeking = isSeeking && Find(session) is null;
        Wait(session, fighter);
    }

    static void Fill(Session session)
    {
        var fighter = session.Get<ArenaFighter>();
        if (!fighter.IsSeeking || session.Now < fighter.NextAt)
            return;
        // The first turn founds the party and adds a companion at once; each later turn adds one
        // more until the party is full.
        var party = Find(session) ?? Found(session);
        if (party.Members.Count < Parties.MostMembers)
            Join(Rivals.Complete(session, party.Members), party);
        fighter.IsSeeking = party.Members.Count < Parties.MostMembers;
        Wait(session, fighter);
    }

    /// <summary>
    /// Two to four seconds, in milliseconds.
    /// </summary>
    static void Wait(Session session, ArenaFighter fighter) => fighter.NextAt = session.Now + session.Random.Range(2000, 4000);

    static TeamArenaFLGRoles List(Session session, Int32Data page)
    {
        var party = Of(session);
        var players = session.Players.Where(player => player.RoleId != session.RoleId && IsFree(player)).ToList();
        // Those who have joined since the last request leave the list and are replaced. The rest
        // stay, so the pages don't change from one request to the next.
        party.Seekers.RemoveAll(party.Members.Contains);
        while (party.Seekers.Count < Seekers)
            party.Seekers.Add(Rivals.Complete(session, [.. party.Members, .. party.Seekers]).RoleId);
        var (shown, index, last) = Page.Of([.. players, .. party.Seekers.ConvertAll(session.For)], page.Value, SeekersAPage);
        return new() { PageIndex = index, MaxPageIndex = last, MemberBaseInfos = { shown.Select(AnotherWorldParties.Face) } };
    }

    /// <summary>
    /// Both conditions are needed: a founder whom Fill still finds companions for is seeking, but
    /// has a party.
    /// </summary>
    static bool IsFree(Session player) => player.Get<ArenaFighter>().IsSeeking && Find(player) is null;

    /// <summary>
    /// Any member may invite, not only the leader. The guest isn't asked: who is seeking has agreed
    /// to join.
    /// </summary>
    static void Invite(Session session, Session guest)
    {
        var party = Of(session);
        if (!People.IsOne(guest) && !IsFree(guest))
            throw new Refusal("对方已有队伍");
        Join(guest, party);
    }

    /// <summary>Another member, for who leads the party.</summary>
    static Session Mate(Session session, long roleId)
    {
        // The leader can't choose himself either, so he leaves by the ordinary way and can't be
        // put in front again.
        var party = Of(session);
        if (party.Members[0] != session.RoleId)
            throw new Refusal("只有队长可以操作");
        return roleId != session.RoleId && party.Members.Contains(roleId) ? session.For(roleId) : throw new Refusal("不在队伍中");
    }

    static void Lead(Session session, Int64Data roleId)
    {
        var mate = Mate(session, roleId.Value);
        // Keeps a computer player from becoming Members[0], which Mate compares with the role that
        // asks.
        if (People.IsOne(mate))
            throw new Refusal("对方不想当队长");
        PutFirst(Of(session), mate.RoleId);
    }

    /// <summary>
    /// The others keep their order: putting C first turns A, B, C into C, A, B.
    /// </summary>
    static void PutFirst(ArenaParty party, long roleId)
    {
        party.Members.Remove(roleId);
        party.Members.Insert(0, roleId);
    }
}

sealed class ArenaParty
{
    /// <summary>
    /// Also the middle of the league's first scores, so a new party meets foes close to it.
    /// </summary>
    public const int FirstScore = 1000;

    public long Id;
    public List<long> Members = [];
    public int Score = FirstScore;

    /// <summary>Whom its players can choose from.</summary>
    public List<long> Seekers = [];

    /// <summary>After a fight all get their breath back.</summary>
    public long TruceUntil;

    /// <summary>Of the fight that goes on, 0 when none does; who fights in it, against which party, and until when.</summary>
    public long Version;
    public long Fighter;
    /// <summary>
    /// A position in the league of TeamArena, not an id.
    /// </summary>
    public int Foe;
    public List<long> Foes = [];
    /// <summary>
    /// In milliseconds, like Now.
    /// </summary>
    public long EndsAt;
}

/// <summary>What the server remembers of a role that fights there.</summary>
sealed class ArenaFighter
{
    /// <summary>
    /// 0 without a party.
    /// </summary>
    public long PartyId;
    public bool IsSeeking;

    /// <summary>When the next companion comes.</summary>
    public long NextAt;

    /// <summary>With which the next party begins.</summary>
    public int Score = ArenaParty.FirstScore;
}
