namespace Lantern.LocalServer.Features;

/// <summary>
/// The ranking of all arena parties. Twelve of them consist of computer players, and their scores vary from day to day. In a fight they have
/// as many fighters as the opposing party, and are as strong.
/// </summary>
static class TeamArenaLeague
{
    /// <summary>
    /// Number of computer players' parties, difference between their initial scores, points for a fight, and number of parties with similar scores
    /// from which an opponent is drawn.
    /// </summary>
    const int Others = 12, Apart = 40, Step = 20, Nearest = 3;

    public static void Add(Routes routes) => routes.On(Messages.TeamArenaRanks, static session => new TeamArenaRankInfo
    {
        TeamArenaRankValues =
        {
            Ranking(session).Select((entry, place) => new TeamArenaRankValue
                {
                    PartyId = entry.Id, Rank = place + 1, Score = entry.Score,
                    RoleBaseInfos = { entry.Members.Select(member => RoleCard.Face(session.For(member))) }
                }),
        },
    });

    public static int RankOf(Session session, ArenaParty party) => Ranking(session).FindIndex(entry => entry.Id == party.Id) + 1;

    /// <summary>Chooses an opposing party with a similar score, and as many of its fighters as this party has members.</summary>
    public static void FindFoes(Session session, ArenaParty party)
    {
        var near = Teams(session).Select(static (team, index) => (Team: team, Index: index))
            .OrderBy(entry => Math.Abs(ScoreOf(session, entry.Team) - party.Score)).Take(Nearest).ToList();
        (var team, party.Foe) = near[session.Random.Range(0, near.Count)];
        party.Foes = [.. InOrder(team).Except(party.Members).Take(party.Members.Count)];
        while (party.Foes.Count < party.Members.Count)
            party.Foes.Add(Rivals.FindCompanion(session, [.. party.Foes, .. party.Members]).RoleId);
    }

    public static void Count(Session session, ArenaParty party, bool isWon)
    {
        party.Score = Math.Max(0, party.Score + (isWon ? Step : -Step));
        if (Teams(session).ElementAtOrDefault(party.Foe) is { } foe)
            foe.Score = Math.Max(0, foe.Score + (isWon ? -Step : Step));
    }

    static List<Team> Teams(Session session)
    {
        var league = session.Get<League>(0).Teams;
        if (league.Count > 0)
            return league;
        var level = session.Role.StateData.Level;
        var crowd = Rivals.Competitors(session, Enumerable.Range(0, Others).SelectMany(_ => Rivals.Jobs(session)).Select(job => (job, level)));
        league.AddRange(crowd.Chunk(PartyRules.MaxMembers)
            .Select(static (members, place) => new Team { Score = ArenaParty.FirstScore + Apart * (Others / 2 - place), Members = [.. members] }));
        return league;
    }

    /// <summary>Returns the members with damage dealers first, because small teams need them. The list begins with tanks and healers.</summary>
    static List<long> InOrder(Team team) => [.. team.Members.AsEnumerable().Reverse()];

    static int ScoreOf(Session session, Team team) => Math.Max(0, team.Score + Step * UnseenFights.Form(session.For(team.Members[0])));

    /// <summary>Returns all parties, best first.</summary>
    static List<(long Id, int Score, List<long> Members)> Ranking(Session session) =>
    [
        .. Teams(session).Select((team, place) => (Id: -1L - place, Score: ScoreOf(session, team), Members: InOrder(team)))
            .Concat(session.All<ArenaParty>().Where(static party => party.Members.Count > 0).Select(static party => (party.Id, party.Score, party.Members)))
            .OrderByDescending(static entry => entry.Score).ThenByDescending(static entry => entry.Id),
    ];

    sealed class League
    {
        public List<Team> Teams = [];
    }

    sealed class Team
    {
        public int Score;
        public List<long> Members = [];
    }
}
