/*
 * Lets a player's party fight teams of a league that the server makes up. Match picks the foes and
 * opens a fight by giving the party a Version; the client fights it, and Settle logs the result,
 * moves the scores, clears Version, starts the truce and pays for a victory. A fight that is
 * abandoned or runs out goes through GiveUp into the same Settle, as a loss. While Version is 0,
 * the tick of every second lets BeChallenged decide fights on the server alone. Players of a party
 * share its ArenaParty, while logs are kept for each player.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// Party against party, for points and for what the first victories of a day pay. A dozen others compete for the same places, as many
/// and as strong as who meets them, and have their ups and downs. The client fights. Its first result counts, and when none comes the fight is lost.
/// Others challenge a player's party, too, which needn't be there for it: then strength and luck decide.
/// </summary>
static class TeamArena
{
    /// <summary>
    /// Teams of a new league begin Apart points from each other, a fight moves Step points, and
    /// foes are drawn from the Nearest teams by score.
    /// </summary>
    const int Others = 12, Apart = 40, Step = 20, Nearest = 3;
    const int Prize = 5, MostPrizes = 3, MostLogs = 20;
    /// <summary>
    /// Ready, Truce and Busy are states of the lobby. OwnTeam and OtherTeam number the sides of a
    /// fight: side 1 began it, so a party that was challenged is side 2 in its log.
    /// </summary>
    const int Ready = 1, Truce = 2, Busy = 3, OwnTeam = 1, OtherTeam = 2;
    const string Won = "team arena won";

    static readonly TimeSpan truce = TimeSpan.FromSeconds(30);
    static readonly TimeSpan soonestChallenge = TimeSpan.FromHours(4), latestChallenge = TimeSpan.FromHours(12);

    public static void Add(Routes routes)
    {
        routes.On(Messages.TeamArena, session =>
        {
            Arenas.Check(session);
            TeamArenaParties.Find(session)?.Guard.Look(session);
            return Lobby(session);
        });
        routes.On(Messages.TeamArenaRanks, Ranks);
        routes.On(Messages.TeamArenaBattle, Match);
        routes.On(Messages.TeamArenaResult, (session, result) => Settle(session, TeamArenaParties.Find(session), result));
        // Entries are stored oldest first, because Note trims from the front, and are turned round
        // here to show the newest first.
        routes.On(Messages.TeamArenaLog, static session => new ArenaTeamLog { ArenaTeamLogValues = { session.Get<ArenaTeamLog>().ArenaTeamLogValues.Reverse() } });
        routes.On(Messages.TeamArenaLogDetail, static (session, id) => session.Get<Details>().Of.Find(detail => detail.Id == id.Value) is { } found
            ? ArenaTeamLogDetail.Parser.ParseFrom(found.Figures) : throw new Refusal(404));
        routes.OnChange<ArenaFighter>(static (session, _, _) => session.Send(Messages.TeamArena, Lobby(session)));
        // A party concerns all its players, so each gets a lobby of their own: the state, the
        // truce and the prizes left are worked out for the receiver.
        routes.OnSharedChange<ArenaParty>(static (session, party) =>
        {
            foreach (var player in TeamArenaParties.Players(session, party))
                player.Send(Messages.TeamArena, Lobby(player));
        });
        routes.EverySecond(static session =>
        {
            if (TeamArenaParties.Find(session) is not { } party)
                return;
            // No challenge may come during a fight, because BeChallenged replaces Foe and Foes,
            // which Settle still needs for the log and the scores.
            if (party.Version == 0)
                BeChallenged(session, party);
            else if (Arenas.IsLost(session, party.EndsAt))
                GiveUp(session.For(party.Fighter), party);
        });
    }

    /// <summary>Whoever is in a fight loses it.</summary>
    public static void GiveUp(Session session, ArenaParty party)
    {
        // Does nothing unless this very player is the fighter, so a party's fight goes on when
        // another member leaves. The result carries the party's own Version, without which Settle
        // would ignore it.
        if (party.Version != 0 && party.Fighter == session.RoleId)
            Settle(session, party, new ArenaTeamBattleResult { Version = party.Version, WinTeamNo = OtherTeam });
    }

    /// <summary>
    /// A truce hides a busy mate, and only when neither applies is the party ready. Without a party
    /// the state is 0 and the party's details are left out.
    /// </summary>
    static TeamArenaInfo Lobby(Session session)
    {
        var party = TeamArenaParties.Find(session);
        return new()
        {
            RoleId = session.RoleId,
            IsInLFGList = session.Get<ArenaFighter>().IsSeeking,
            PartyId = party?.Id ?? 0,
            ChallengeStaus = party is null ? 0 : party.TruceUntil > session.Now ? Truce : IsBusy(session, party) ? Busy : Ready,
            TruceLeftDuring = party is null ? 0 : session.SecondsUntil(party.TruceUntil),
            TeamArenaPartyInfo = party is null ? null : new()
            {
                PartyId = party.Id,
                LeftRewardsTimes = MostPrizes - Attempts.Used(session, Won),
                MaxRewardsTimes = MostPrizes,
                PartyScore = party.Score,
                PartyRank = Ranking(session).FindIndex(entry => entry.Id == party.Id) + 1,
                TeamArenaPartyMembers = { party.Members.Select(member => new TeamArenaPartyMember { MemberBaseInfo = RoleCard.Face(session.For(member)) }) },
            },
        };
    }

    /// <summary>Another player of the party fights already, for it or for himself.</summary>
    static bool IsBusy(Session session, ArenaParty party) => TeamArenaParties.Players(session, party).Exists(mate => mate.RoleId != session.RoleId && Fights.IsInAny(mate));

    /// <summary>
    /// Creates the league on first use and returns the same list afterwards. Its order must stay as
    /// it is, because ArenaParty.Foe and the ids in the ranking are positions in it. Place 0 begins
    /// with 1000 + 40 * 6 = 1240 points, place 11 with 1000 + 40 * (6 - 11) = 800.
    /// </summary>
    static List<Team> Teams(Session session)
    {
        var league = session.Get<League>(0).Teams;
        if (league.Count > 0)
            return league;
        // The level of whoever asks first is given to all competitors. Match calls KeepPace for
        // those who take part in a fight.
        var level = session.Role.StateData.Level;
        var crowd = Rivals.Competitors(session, Enumerable.Range(0, Others).SelectMany(_ => Rivals.Jobs(session)).Select(job => (job, level)));
        league.AddRange(crowd.Chunk(Parties.MostMembers).Select(static (members, place) => new Team { Score = ArenaParty.FirstScore + Apart * (Others / 2 - place), Members = [.. members] }));
        return league;
    }

    /// <summary>
    /// The form of the first member is added only for showing and matching, and never stored: a
    /// team with 1000 points and a form of 1 counts as 1020.
    /// </summary>
    static int ScoreOf(Session session, Team team) => Math.Max(0, team.Score + Step * Bouts.Form(session.For(team.Members[0])));

    /// <summary>All parties of the world, the best first.</summary>
    static List<(long Id, int Score, List<long> Members)> Ranking(Session session) =>
    [
        .. Teams(session).Select((team, place) => (Id: -1L - place, Score: ScoreOf(session, team), team.Members))
            .Concat(session.All<ArenaParty>().Where(static party => party.Members.Count > 0).Select(static party => (party.Id, party.Score, party.Members)))
            .OrderByDescending(static entry => entry.Score).ThenByDescending(static entry => entry.Id),
    ];

    /// <summary>
    /// Teams of the league have negative ids here, -1 for the first, so they can't be mistaken for
    /// a party, whose id must be above 0 for Find to return it.
    /// </summary>
    static TeamArenaRankInfo Ranks(Session session) => new()
    {
        TeamArenaRankValues =
        {
            Ranking(session).Select((entry, place) => new TeamArenaRankValue
                { PartyId = entry.Id, Rank = place + 1, Score = entry.Score, RoleBaseInfos = { entry.Members.Select(member => RoleCard.Face(session.For(member))) } }),
        },
    };

    /// <summary>Against one of those that have come about as far. Who asks again, because the answer got lost, is in the same fight.</summary>
    static TeamArenaBattleInfo Match(Session session)
    {
        Arenas.Check(session);
        var party = TeamArenaParties.Of(session);
        // Returns the running fight with its Version, foes and end unchanged, so asking again
        // can't be used to get other foes or more time.
        if (party.Version != 0 && party.Fighter == session.RoleId && party.EndsAt > session.Now)
            return Go(session, party);
        // If this player's last fight has run out, it is now settled as lost. That starts a truce,
        // so the next check refuses the request and a new fight has to wait 30 seconds.
        GiveUp(session, party);
        if (party.TruceUntil > session.Now)
            throw new Refusal("休战");
        // GiveUp has left the Version of another member's fight alone, so it is caught here.
        if (party.Version != 0 || IsBusy(session, party))
            throw new Refusal("成员不能匹配");
        // Foes must be known before the loop, which brings the computer players of both sides up
        // to date before Go takes their snapshots.
        FindFoes(session, party);
        foreach (var rival in party.Foes.Concat(party.Members).Select(session.For).Where(People.IsOne))
            Rivals.KeepPace(session, rival);
        (party.Version, party.Fighter) = (session.NewId(), session.RoleId);
        party.EndsAt = Arenas.EndOfFight(session);
        return Go(session, party);
    }

    static TeamArenaBattleInfo Go(Session session, ArenaParty party)
    {
        // A repeated request comes through here too, so Fights.Begin can be called more than once
        // for the same fight.
        Fights.Begin(session, Fight.TeamArena);
        return Shown(session, party);
    }

    public static void Show(Session session)
    {
        if (TeamArenaParties.Find(session) is { } party && party.EndsAt > session.Now)
            session.Send(Messages.TeamArenaBattle, Shown(session, party));
    }

    /// <summary>As many as the party has members.</summary>
    static void FindFoes(Session session, ArenaParty party)
    {
        // Compares the scores with form included, as the ranking shows them, and draws one of the
        // three closest at random. Foe keeps the team's position in the league, so that Count can
        // find it again.
        var near = Teams(session).Select(static (team, index) => (Team: team, Index: index)).OrderBy(entry => Math.Abs(ScoreOf(session, entry.Team) - party.Score)).Take(Nearest).ToList();
        (var team, party.Foe) = near[session.Random.Range(0, near.Count)];
        // Those who strike come first: two who only heal each other would bore everyone.
        party.Foes = [.. team.Members.AsEnumerable().Reverse().Except(party.Members).Take(party.Members.Count)];
        // Except drops foes who already stand in the party, which can leave too few. Others fill
        // the gap until both sides are equal in number.
        while (party.Foes.Count < party.Members.Count)
            party.Foes.Add(Rivals.Complete(session, [.. party.Foes, .. party.Members]).RoleId);
    }

    /// <summary>Also at times when nobody played.</summary>
    static void BeChallenged(Session session, ArenaParty party)
    {
        var time = party.ChallengedAt;
        if (time > session.Now)
            return;
        // The next time is counted from the planned one, not from now, so challenges missed during
        // an absence are made up one per call. If one was due 20 hours ago, the next falls 16 to 8
        // hours ago and is handled on a later tick.
        party.ChallengedAt = (time == 0 ? session.Now : time) + session.Random.Range((int)soonestChallenge.TotalMilliseconds, (int)latestChallenge.TotalMilliseconds);
        // A new party has time 0 and only gets its first appointment. A challenge at a time when
        // the guard isn't open is skipped, but the next is already planned.
        if (time == 0 || !party.Guard.IsOpen(time))
            return;
        FindFoes(session, party);
        var isWon = Bouts.IsWon(session.Random, StrengthOf(party.Members), StrengthOf(party.Foes));
        // The challengers began the fight, so they are noted as side 1 and the party as side 2.
        // The log shows the planned time, not the moment of this calculation.
        var (own, foes) = (Deeds(party.Members, party.Foes, isWon), Deeds(party.Foes, party.Members, !isWon));
        Note(session, party, new()
        {
            Team1Leader = foes[0].BaseInfo, Team2Leader = own[0].BaseInfo, WinTeamNo = isWon ? OtherTeam : OwnTeam, TeamNo = OtherTeam,
            BattleOverTime = time / 1000, BattleDuring = Bouts.Seconds(session.Random),
        }, foes, own);
        // Only the score changes: unlike Settle, this path pays no prize and starts no truce.
        Count(session, party, isWon);
        if (isWon)
            return;
        party.Guard.Defeats++;
        foreach (var player in TeamArenaParties.Players(session, party))
            player.Say($"{foes[0].BaseInfo.RoleName}的队伍在组队竞技中赢了你们,现在积分:{party.Score}");

        double StrengthOf(List<long> side) => side.Sum(fighter => session.For(fighter).Role.StateData.AttackPower);

        // What the others have lost was dealt by all, by some more than by others.
        List<ArenaTeamLogMember> Deeds(List<long> side, List<long> others, bool hasWon) => side.ConvertAll(role =>
        {
            // The loser's side is passed to LossOf as such, and what is left is a percentage: a
            // loss of 750 from a life of 1000 leaves 25. If the others lost 9000 together, each of
            // three fighters is credited with 3000 times 0.6 to 1.4, so 1800 to 4200.
            var fighter = session.For(role);
            var loss = Bouts.LossOf(fighter, !hasWon);
            return new ArenaTeamLogMember
            {
                BaseInfo = RoleCard.Face(fighter),
                LogInfo = new()
                {
                    RoleId = role, TakeDamage = loss, LeftHp = 100 - (int)(100 * loss / Bouts.LifeOf(fighter)),
                    MakeDamage = (long)(session.Random.Range(0.6f, 1.4f) * others.Sum(other => Bouts.LossOf(session.For(other), hasWon)) / side.Count),
                },
            };
        });
    }

    /// <summary>
    /// Times are kept in milliseconds, but the client gets whole seconds.
    /// </summary>
    static TeamArenaBattleInfo Shown(Session session, ArenaParty party) => new()
    {
        Version = party.Version,
        BattleEndTime = party.EndsAt / 1000,
        LeftDuring = (party.EndsAt - session.Now) / 1000,
        MinTeamMemberValues = { party.Members.Select(member => Parties.Snapshot(session, member)) },
        EnemyTeamMemberValues = { party.Foes.Select(member => Parties.Snapshot(session, member)) },
    };

    static void Settle(Session session, ArenaParty? party, ArenaTeamBattleResult result)
    {
        // Version is cleared further down, so a second result for the same fight, or a late one
        // for an earlier fight, ends here without effect.
        if (party is null || party.Version == 0 || result.Version != party.Version)
            return;
        Fights.End(session, Fight.TeamArena);
        // Any other number than 1 counts as a defeat.
        var isWon = result.WinTeamNo == OwnTeam;
        var (own, foes) = (Figures(session, party.Members, result.ArenaTeamMemberInfos1), Figures(session, party.Foes, result.ArenaTeamMemberInfos2));
        Note(session, party, new()
        {
            Team1Leader = own[0].BaseInfo, Team2Leader = foes[0].BaseInfo, WinTeamNo = isWon ? OwnTeam : OtherTeam, TeamNo = OwnTeam,
            BattleOverTime = session.Now / 1000, BattleDuring = Arenas.SecondsFought(session, party.EndsAt),
        }, own, foes);
        Count(session, party, isWon);
        party.Version = 0;
        party.TruceUntil = session.Now + (long)truce.TotalMilliseconds;
        // Each player has a count of their own, so one may be paid while a mate has used up the
        // three prizes. Defeats use up none.
        foreach (var player in TeamArenaParties.Players(session, party).Where(player => isWon && Attempts.Used(player, Won) < MostPrizes))
        {
            Attempts.Use(player, Won, MostPrizes);
            Arenas.Pay(player, Prize);
        }
    }

    static void Count(Session session, ArenaParty party, bool isWon)
    {
        // Neither side falls below 0, so points aren't always merely exchanged: a party with 10
        // points that loses drops to 0, while its foe still gains 20.
        party.Score = Math.Max(0, party.Score + (isWon ? Step : -Step));
        if (Teams(session).ElementAtOrDefault(party.Foe) is { } foe)
            foe.Score = Math.Max(0, foe.Score + (isWon ? -Step : Step));
    }

    /// <summary>With what each has done. The side that has begun it stands first.</summary>
    static void Note(Session session, ArenaParty party, ArenaTeamLogValue fight, List<ArenaTeamLogMember> first, List<ArenaTeamLogMember> second)
    {
        (fight.BattleLogId, fight.Team1LeftHp, fight.Team2LeftHp) = (session.NewId(), LeftOf(first), LeftOf(second));
        // Every player's list gets the same detail, under the same id as the log entry, by which
        // the client asks for it later.
        var detail = new Detail { Id = fight.BattleLogId, Figures = new ArenaTeamLogDetail { BattleLogId = fight.BattleLogId, Team1LogMembers = { first }, Team2LogMembers = { second } }.ToByteArray() };
        foreach (var player in TeamArenaParties.Players(session, party))
        {
            var (log, details) = (player.Get<ArenaTeamLog>().ArenaTeamLogValues, player.Get<Details>().Of);
            log.Add(fight);
            details.Add(detail);
            if (log.Count <= MostLogs)
                continue;
            // Both lists grow and shrink together, so an entry never outlasts its detail.
            log.RemoveAt(0);
            details.RemoveAt(0);
        }

        // The average percentage of life left on a side, rounded down. Members without a report
        // count as 0.
        static int LeftOf(List<ArenaTeamLogMember> side) => side.Sum(static member => member.LogInfo.LeftHp) / side.Count;
    }

    /// <summary>As the client has reported it of those who fought.</summary>
    static List<ArenaTeamLogMember> Figures(Session session, List<long> side, IEnumerable<ArenaTeamMemberInfo> said) => side.ConvertAll(role => new ArenaTeamLogMember
    {
        BaseInfo = RoleCard.Face(session.For(role)),
        LogInfo = said.FirstOrDefault(figures => figures.RoleId == role) is { } known ? new(known) { LeftHp = Math.Clamp(known.LeftHp, 0, 100) } : new() { RoleId = role },
    });

    /// <summary>
    /// Kept under id 0, not under a party or role.
    /// </summary>
    sealed class League
    {
        public List<Team> Teams = [];
    }

    sealed class Team
    {
        /// <summary>
        /// Without form, which ScoreOf adds.
        /// </summary>
        public int Score;
        public List<long> Members = [];
    }

    sealed class Details
    {
        public List<Detail> Of = [];
    }

    sealed class Detail
    {
        public long Id;
        public byte[] Figures = [];
    }
}
