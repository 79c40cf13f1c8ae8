namespace Lantern.LocalServer.Features;

/// <summary>
/// Duels for points, alone or with the party, in four tiers by soul level; and friendly duels without points. The client simulates them and
/// reports the result of a duel for points. Only the first report counts. If none comes in time, the duel is lost.
/// </summary>
static class Duels
{
    const int InitialScore = 1000, PointsPerDuel = 20;
    const int PrizesPerDay = 5;
    const string PrizeKey = "duel won";

    static readonly TimeSpan maxDuration = TimeSpan.FromMinutes(10);

    public static void Add(Routes routes)
    {
        routes.On(Messages.PkRanks, (session, tier) => RankingOf(session, session.Get<Duel>().Tier = Math.Clamp(tier.Value, 1, ArenaRules.DuelTierCount)));
        routes.On(Messages.Pk, Begin);
        routes.On(Messages.PkResult, (session, result) => Finish(session, result.Values.ElementAtOrDefault(0), result.Values.ElementAtOrDefault(1) == 1));
        routes.On(Messages.FriendPk, static (session, role) => Play(session, role.Value, static fighter => [fighter.RoleId]));
        routes.On(Messages.FriendTeamPk, static (session, role) => session.Send(Messages.FriendPk, Play(session, role.Value, Parties.MemberIds)));
        routes.EverySecond(LoseOverdueDuel);
    }

    static int ScoreOf(Session role) =>
        ComputerPlayers.IsOne(role) ? EstimateScore(role) : role.Get<PkRoleStatus>() is { Tier: > 0 } status ? status.Score : InitialScore;

    /// <summary>
    /// Returns the score of a computer player, near the initial score of players. It rises with victories over players, and varies a little
    /// over time. The level doesn't count: most computer players level up with the player, who would otherwise fall in the ranking.
    /// </summary>
    static int EstimateScore(Session person) =>
        Math.Max(0, InitialScore + PointsPerDuel * (UnseenFights.Form(person) + person.Get<Duellist>().Victories));

    static PkRankData RankingOf(Session session, int tier)
    {
        Arenas.RequireSoulLevel(session, ArenaRules.MinDuelSoulLevel);
        var ranking = RoleCard.All(session).Where(role => role.SoulLevel >= ArenaRules.MinDuelSoulLevel && ArenaRules.TierOf(role.SoulLevel) == tier)
            .Select(role => (Role: role, Score: ScoreOf(session.For(role.Id)))).OrderByDescending(static entry => entry.Score)
            .ThenBy(static entry => entry.Role.Id).Take(50).ToList();
        return new()
        {
            PkRoleStatus = new(StatusOf(session))
            {
                RoleId = session.RoleId, Tier = ArenaRules.TierOf(session.Role.StateData.UnlockLevel), Score = ScoreOf(session)
            },
            Name = { ranking.Select(static entry => entry.Role.Name) },
            SoulPower = { ranking.Select(static entry => entry.Role.SoulLevel) },
            Score = { ranking.Select(static entry => entry.Score) },
        };
    }

    /// <summary>Returns the role's status. If a duel was fought while the clock was ahead, all duels are available again.</summary>
    static PkRoleStatus StatusOf(Session session)
    {
        var status = session.Get<PkRoleStatus>();
        if (status.ChallengeTime * 1000 > session.Now && !session.IsStillAhead(status.ChallengeTime * 1000, TimeSpan.FromSeconds(ArenaRules.SecondsPerDuel)))
            status.ChallengeTime = 0;
        return status;
    }

    /// <summary>Starts a duel for points. A repeated request returns the running duel. If a different duel is requested, the running one is lost.</summary>
    static PkData Begin(Session session, Int32Data kind)
    {
        Arenas.RequireSoulLevel(session, ArenaRules.MinDuelSoulLevel);
        if (kind.Value is not (DuelKind.Alone or DuelKind.WithParty))
            throw new Refusal(404);
        var duel = session.Get<Duel>();
        var own = kind.Value == DuelKind.WithParty ? Parties.MemberIds(session) : [session.RoleId];
        if (duel.Id != 0 && Fights.IsIn(session, Fight.Duel) && own.SequenceEqual(duel.Own))
            return StateOf(session, duel);
        Finish(session, duel.Id, isWon: false);
        var (status, now) = (StatusOf(session), session.Now / 1000);
        if (ArenaRules.DuelsLeft(status.ChallengeTime, now) == 0)
            throw new Refusal("次数不足");
        status.ChallengeTime = ArenaRules.AccrualStartAfterDuel(status.ChallengeTime, now);
        (duel.Id, duel.Own, duel.Foes, duel.BeganAt) = (session.NewId(), own, Rivals.GetOpponents(session, own), session.Now);
        Fights.Begin(session, Fight.Duel);
        return StateOf(session, duel);
    }

    /// <summary>Sends the player's current duel again.</summary>
    public static void SendState(Session session)
    {
        var duel = session.Get<Duel>();
        if (duel.Id != 0)
            session.Send(Messages.Pk, StateOf(session, duel));
        else
            session.Send(Messages.FriendPk, FriendlyStateOf(duel));
    }

    static PkData StateOf(Session session, Duel duel) => new()
    {
        PkId = duel.Id,
        OwnTeamMemberValues = { duel.Own.Select(member => Parties.Snapshot(session, member)) },
        EnemyTeamMemberValues = { duel.Foes.Select(member => Parties.Snapshot(session, member)) },
        TargetRoleId = duel.Foes[0],
        TargetRoleScore = ScoreOf(session.For(duel.Foes[0])),
    };

    static void Finish(Session session, long id, bool isWon)
    {
        var duel = session.Get<Duel>();
        if (duel.Id == 0 || duel.Id != id)
            return;
        duel.Id = 0;
        Fights.End(session, Fight.Duel);
        var scoreBefore = ScoreOf(session);
        ChangeScore(session, isWon);
        ChangeScore(session.For(duel.Foes[0]), !isWon);
        session.Say($"积分:{ScoreOf(session)}({ScoreOf(session) - scoreBefore:+0;-0})");
        session.Send(Messages.PkRanks, RankingOf(session, duel.Tier));
        if (!isWon || Attempts.Used(session, PrizeKey) >= PrizesPerDay)
            return;
        Attempts.Use(session, PrizeKey, PrizesPerDay);
        Arenas.GiveTokens(session, 1);
    }

    static void ChangeScore(Session role, bool isWon)
    {
        if (ComputerPlayers.IsOne(role))
        {
            role.Get<Duellist>().Victories += isWon ? 1 : -1;
            return;
        }
        var score = Math.Max(0, ScoreOf(role) + (isWon ? PointsPerDuel : -PointsPerDuel));
        var status = role.Get<PkRoleStatus>();
        (status.Score, status.Tier) = (score, ArenaRules.TierOf(role.Role.StateData.UnlockLevel));
    }

    static void LoseOverdueDuel(Session session)
    {
        var duel = session.Get<Duel>();
        if (duel.Id != 0 && !session.IsStillAhead(duel.BeganAt + (long)maxDuration.TotalMilliseconds, 2 * maxDuration))
            Finish(session, duel.Id, isWon: false);
    }

    /// <summary>Starts a friendly duel. The opponents aren't asked and no result is reported: the duel ends when the player returns to the map.</summary>
    static FriendPkData Play(Session session, long roleId, Func<Session, List<long>> fightersOf)
    {
        var (own, foes) = (fightersOf(session), fightersOf(session.For(roleId)));
        if (own.Intersect(foes).Any())
            throw new Refusal(400);
        var duel = session.Get<Duel>();
        Finish(session, duel.Id, isWon: false);
        (duel.Own, duel.Foes) = (own, foes);
        Fights.Begin(session, Fight.Duel);
        return FriendlyStateOf(duel);
    }

    static FriendPkData FriendlyStateOf(Duel duel) => new() { OwnTeam = { duel.Own }, FriendTeam = { duel.Foes } };

    sealed class Duellist
    {
        /// <summary>A computer player's victories over players, minus the defeats.</summary>
        public int Victories;
    }

    sealed class Duel
    {
        /// <summary>Id of the running duel for points, or 0.</summary>
        public long Id;
        public List<long> Own = [];
        public List<long> Foes = [];
        public long BeganAt;

        /// <summary>The tier whose ranking the player opened last.</summary>
        public int Tier = 1;
    }
}
