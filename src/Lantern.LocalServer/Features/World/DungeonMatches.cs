namespace Lantern.LocalServer.Features;

/// <summary>
/// Finds companions for a dungeon. A computer player joins every few seconds, if possible so that there are a tank, a healer and two damage
/// dealers. They stay together until the run is over.
/// </summary>
static class DungeonMatches
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.MatchStart, Begin);
        routes.On(Messages.MatchEnd, Cancel);
        routes.EverySecond(AddCompanion);
    }

    public static MatchData? Find(Session session) => session.Get<Search>() is { Dungeon: not 0 } search ? StateOf(session, search) : null;

    /// <summary>Sends the current search, because the client may have missed that someone has joined.</summary>
    public static void SendState(Session session)
    {
        if (Find(session) is { } search)
            session.Send(Messages.MatchUpdate, search);
    }

    /// <summary>Returns the number of other players who are looking for companions for a dungeon.</summary>
    public static int CountSearching(Session session, DungeonTemplate dungeon) => session.Players.Count(player => player.RoleId != session.RoleId
        && player.Get<Search>() is var search && search.Dungeon == dungeon.index.Value && search.Roles.Count < PartyRules.MaxMembers);

    /// <summary>Ends the search for this dungeon. A search for another dungeon goes on.</summary>
    public static void End(Session session, int dungeon)
    {
        var search = session.Get<Search>();
        if (search.Dungeon == dungeon)
            search.Dungeon = 0;
    }

    /// <summary>Starts a search. The computer players in the role's party come along. A repeated request for the same dungeon changes nothing.</summary>
    static void Begin(Session session, Int32Array2Data request)
    {
        if (request.Values.ElementAtOrDefault(0) != MatchKind.Dungeon)
            throw new Refusal(404);
        var dungeon = Dungeons.Get(session, request.Values.ElementAtOrDefault(1));
        session.RequireSoulLevel(dungeon.unlockLevel.Value);
        var search = session.Get<Search>();
        if (search.Dungeon != dungeon.index.Value)
        {
            if (IsFightingIn(session, dungeon.index.Value))
                throw new Refusal("无法操作");
            (search.Dungeon, search.StartedAt) = (dungeon.index.Value, session.Now);
            search.Roles = [session.RoleId, .. Parties.MemberIds(session).Where(mate => mate != session.RoleId && ComputerPlayers.IsOne(session.For(mate)))];
            search.NextAt = Rivals.NextCompanionAt(session);
        }
        session.Send(Messages.Match, StateOf(session, search));
        Dungeons.SendDetail(session, dungeon);
    }

    static void Cancel(Session session, Int32Data index)
    {
        End(session, index.Value);
        Dungeons.SendDetail(session, Dungeons.Get(session, index.Value));
    }

    /// <summary>Adds the next companion when one is due. Nobody joins during a fight in the dungeon itself.</summary>
    static void AddCompanion(Session session)
    {
        var search = session.Get<Search>();
        if (search.Dungeon == 0 || search.Roles.Count >= PartyRules.MaxMembers || session.IsStillAhead(search.NextAt, Rivals.maxCompanionDelay)
            || IsFightingIn(session, search.Dungeon))
            return;
        search.Roles.Add(Rivals.GetCompanion(session, search.Roles).RoleId);
        search.NextAt = Rivals.NextCompanionAt(session);
        session.Send(Messages.MatchUpdate, StateOf(session, search));
        Dungeons.SendDetail(session, Dungeons.Get(session, search.Dungeon));
    }

    static bool IsFightingIn(Session session, int dungeon) =>
        Fights.IsIn(session, Fight.Dungeon) && Dungeons.FindRun(session)?.DungeonIndex == dungeon;

    static MatchData StateOf(Session session, Search search) => new()
    {
        MatchType = MatchKind.Dungeon,
        MatchIndex = search.Dungeon,
        MatchStartTime = search.StartedAt / 1000,
        TeamMemberValues = { search.Roles.Select(role => Parties.Snapshot(session, role)) },
    };

    sealed class Search
    {
        public int Dungeon;
        public long StartedAt;
        /// <summary>Time at which the next companion joins.</summary>
        public long NextAt;
        public List<long> Roles = [];
    }
}
