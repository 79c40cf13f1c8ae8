namespace Lantern.LocalServer.Features;

/// <summary>
/// The ranking of all arena parties. Twelve of them consist of computer players, and their scores vary from day to day. In a fight they have
/// as many fighters as the player's party.
/// </summary>
static class TeamArenaLeague
{
    /// <summary>
    /// Number of computer players' parties, difference between their initial scores, points for a fight, and number of parties with similar scores
    /// from which an opponent is drawn.
    /// </summary>
    const int PeoplePartyCount = 12, ScoreGap = 40, PointsPerFight = 20, MaxCandidates = 3;

    public static void Add(Routes routes) => routes.On(Messages.TeamArenaRanks, static session => new TeamArenaRankInfo
    {
        TeamArenaRankValues =
        {
            Ranking(session).Select((entry, index) => new TeamArenaRankValue
                {
                    PartyId = entry.Id, Rank = index + 1, Score = entry.Score,
                    RoleBaseInfos = { entry.Members.Select(member => RoleCard.InfoOf(session.For(member))) }
                }),
        },
    });

    public static int RankOf(Session session, ArenaParty party) => Ranking(session).FindIndex(entry => entry.Id == party.Id) + 1;

    /// <summary>
    /// Chooses an opposing party with a similar score, and as many of its fighters as this party has members. Others replace those who have kept up
    /// with a stronger hero of the player.
    /// </summary>
    public static void ChooseFoes(Session session, ArenaParty party)
    {
        var candidates = Teams(session).Select(static (team, index) => (Team: team, Index: index))
            .OrderBy(entry => Math.Abs(ScoreOf(session, entry.Team) - party.Score)).Take(MaxCandidates).ToList();
        (var team, party.Foe) = candidates[session.Random.Range(0, candidates.Count)];
        var maxLevel = session.Role.StateData.Level + Rivals.LevelSpread;
        party.Foes = [.. FightersOf(team).Except(party.Members).Where(role => session.For(role).Role.StateData.Level <= maxLevel).Take(party.Members.Count)];
        while (party.Foes.Count < party.Members.Count)
            party.Foes.Add(Rivals.GetCompanion(session, party.Foes, rival => !party.Members.Contains(rival.RoleId)).RoleId);
    }

    public static void ChangeScores(Session session, ArenaParty party, bool isWon)
    {
        party.Score = Math.Max(0, party.Score + (isWon ? PointsPerFight : -PointsPerFight));
        if (Teams(session).ElementAtOrDefault(party.Foe) is { } foe)
            foe.Score = Math.Max(0, foe.Score + (isWon ? -PointsPerFight : PointsPerFight));
    }

    static List<Team> Teams(Session session)
    {
        var (league, level) = (session.Get<League>(0).Teams, session.Role.StateData.Level);
        if (league.Count > 0)
        {
            // They and the player's companions keep up with the player. Otherwise they would leap many levels when a fight begins.
            foreach (var member in league.SelectMany(static team => team.Members).Concat(TeamArenaParties.Find(session)?.Members ?? []).Select(session.For)
                .Where(member => ComputerPlayers.IsOne(member) && member.Role.StateData.Level < level - Rivals.LevelSpread))
                Rivals.RaiseLevel(session, member, Rivals.LevelSpread);
            return league;
        }
        var people = Rivals.CreateCompetitors(session,
            Enumerable.Range(0, PeoplePartyCount).SelectMany(_ => Rivals.PartyJobs(session))
                .Select(job => (job, Math.Max(1, level - session.Random.Range(0, Rivals.LevelSpread + 1)))));
        league.AddRange(people.Chunk(PartyRules.MaxMembers)
            .Select(static (members, index) =>
                new Team { Score = ArenaParty.InitialScore + ScoreGap * (PeoplePartyCount / 2 - index), Members = [.. members] }));
        return league;
    }

    /// <summary>Returns the members, damage dealers first, because a small party only meets the first few. The stored list begins with the tank.</summary>
    static List<long> FightersOf(Team team) => [.. team.Members.AsEnumerable().Reverse()];

    static int ScoreOf(Session session, Team team) => Math.Max(0, team.Score + PointsPerFight * UnseenFights.Form(session.For(team.Members[0])));

    /// <summary>Returns all parties, best first. Those of computer players have negative ids.</summary>
    static List<(long Id, int Score, List<long> Members)> Ranking(Session session) =>
    [
        .. Teams(session).Select((team, index) => (Id: -1L - index, Score: ScoreOf(session, team), Members: FightersOf(team)))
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
