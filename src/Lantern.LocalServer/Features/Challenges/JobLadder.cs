namespace Lantern.LocalServer.Features;

/// <summary>
/// The rankings of the job arena, one for each job. Each starts with fifty computer players. They grow stronger over time, and about three
/// times a day each of them challenges someone a few ranks higher.
/// </summary>
static class JobLadder
{
    const int PeopleCount = 50, LowestLevel = 45, HighestLevel = LevelTable.HighestSoulLevel, MaxRankGap = 5;

    /// <summary>Challenges by a computer player in 24 hours online. As it is online for about eleven hours a day, it makes about three a day.</summary>
    const int ChallengesPerOnlineDay = 7;

    static readonly TimeSpan updateInterval = TimeSpan.FromMinutes(1);

    /// <summary>
    /// Maximum number of steps that one update simulates. After a long absence, the ranking changes until the simulation has caught up, which should
    /// be over before the player looks at it.
    /// </summary>
    const int MaxSteps = 24;

    /// <summary>Maximum time that one step simulates, and how far back the simulation begins after a long absence.</summary>
    static readonly TimeSpan stepDuration = TimeSpan.FromMinutes(15), maxAbsence = TimeSpan.FromDays(3);

    public static void Add(Routes routes) => routes.EverySecond(Update);

    /// <summary>Returns the ranking of the role's job. Adds the role at the end if it is new, and removes deleted roles.</summary>
    public static List<long> Of(Session session)
    {
        var ladder = Of(session, session.Data.jobTemplates[session.Role.StateData.JobId]!);
        if (!ladder.Contains(session.RoleId))
            ladder.Add(session.RoleId);
        ladder.RemoveAll(role => !session.Exists(role));
        return ladder;
    }

    public static int RankOf(Session session) => Of(session).IndexOf(session.RoleId) + 1;

    public static RankArtifactData RankingOf(Session session, JobTemplate job)
    {
        var (ownJob, soulLevel) = (session.Role.StateData.JobId, session.Role.StateData.UnlockLevel);
        var ladder = job.index.Value == ownJob && soulLevel >= ArenaRules.MinArenaSoulLevel ? Of(session) : Of(session, job);
        return Rankings.Of(session, session.Existing(ladder).Select(RoleCard.Of),
            static role => role.HunterValue);
    }

    static void Update(Session session)
    {
        // During a player's fight, the ranks stay as they are: the client has shown which one the winner gets.
        if (session.Players.Any(static player => Fights.IsIn(player, Fight.JobArena)))
            return;
        var (clock, now) = (session.Get<LadderClock>(0), session.Now);
        if (clock.FoughtUntil == 0)
            clock.FoughtUntil = now;
        for (var step = 0; step < MaxSteps && Math.Abs(now - clock.FoughtUntil) >= updateInterval.TotalMilliseconds; step++)
            Simulate(session, clock, now);
    }

    static void Simulate(Session session, LadderClock clock, long now)
    {
        var from = Math.Clamp(clock.FoughtUntil, now - (long)maxAbsence.TotalMilliseconds, now);
        clock.FoughtUntil = Math.Min(now, from + (long)stepDuration.TotalMilliseconds);
        var days = (clock.FoughtUntil - from) / TimeSpan.FromDays(1).TotalMilliseconds;
        foreach (var ladder in session.Get<Ladders>(0).Of.Values)
            for (var challenges = Drops.RoundAtRandom(session.Random, (float)(ladder.Count * ChallengesPerOnlineDay * days)); challenges > 0; challenges--)
                ChallengeHigher(session, ladder, clock.FoughtUntil);
    }

    /// <summary>Picks a random rank and lets its holder challenge someone higher, if the holder is a computer player who was online at that time.</summary>
    static void ChallengeHigher(Session session, List<long> ladder, long time)
    {
        var index = session.Random.Range(1, ladder.Count);
        var above = Math.Max(0, index - session.Random.Range(1, MaxRankGap + 1));
        if (Find(ladder[index]) is not { } challenger || !ComputerPlayers.IsOne(challenger) || !ComputerPlayers.IsOnline(challenger, time)
            || Find(ladder[above]) is not { } opponent)
            return;
        // The average number of hours online between two challenges.
        ComputerPlayers.GainLevels(challenger, 24.0 / ChallengesPerOnlineDay);
        if (ComputerPlayers.IsOne(opponent) ? UnseenFights.IsWon(challenger, opponent) : JobArena.TryDefeat(opponent, challenger, above + 1, index + 1, time))
            (ladder[above], ladder[index]) = (challenger.RoleId, opponent.RoleId);

        Session? Find(long role) => session.Exists(role) ? session.For(role) : null;
    }

    /// <summary>Returns a job's ranking, best first. Creates it when it is first needed.</summary>
    static List<long> Of(Session session, JobTemplate job)
    {
        var ladders = session.Get<Ladders>(0).Of;
        if (!ladders.TryGetValue(job.index.Value, out var ladder))
            ladder = ladders[job.index.Value] = Rivals.CreateCompetitors(session,
                Enumerable.Range(0, PeopleCount).Select(index => (job, HighestLevel - index * (HighestLevel - LowestLevel) / (PeopleCount - 1))));
        return ladder;
    }

    /// <summary>The time up to which the challenges of computer players are simulated.</summary>
    sealed class LadderClock
    {
        public long FoughtUntil;
    }

    /// <summary>The rankings by job index, each as a list of role ids, best first.</summary>
    sealed class Ladders
    {
        public Dictionary<int, List<long>> Of = [];
    }
}
