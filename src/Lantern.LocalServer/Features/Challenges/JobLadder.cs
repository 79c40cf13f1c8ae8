namespace Lantern.LocalServer.Features;

/// <summary>
/// The rankings of the job arena, one for each job. Each starts with fifty computer players. They grow stronger over time, and about three
/// times a day each of them challenges someone a few ranks higher.
/// </summary>
static class JobLadder
{
    const int Others = 50, LowestLevel = 45, HighestLevel = LevelTable.HighestSoulLevel, Reach = 5;

    /// <summary>Challenges that a computer player makes in 24 hours online. Each is online for about eleven hours a day, so it makes about three.</summary>
    const int BoutsADay = 7;

    static readonly TimeSpan betweenLooks = TimeSpan.FromMinutes(1);

    /// <summary>Missed time that is simulated in one step after an absence, and the maximum that is simulated at all.</summary>
    static readonly TimeSpan atOnce = TimeSpan.FromMinutes(15), longestAbsence = TimeSpan.FromDays(3);

    public static void Add(Routes routes) => routes.EverySecond(Live);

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

    public static RankArtifactData Ranks(Session session, JobTemplate job)
    {
        var (own, soulLevel) = (session.Role.StateData.JobId, session.Role.StateData.UnlockLevel);
        var ladder = job.index.Value == own && soulLevel >= ArenaRules.ArenaLevel ? Of(session) : Of(session, job);
        return Rankings.Of(session, session.Remaining(ladder).Select(RoleCard.Of),
            static role => role.Power);
    }

    static void Live(Session session)
    {
        var (clock, now) = (session.Get<LadderClock>(0), session.Now);
        if (clock.FoughtUntil == 0)
            clock.FoughtUntil = now;
        if (Math.Abs(now - clock.FoughtUntil) < betweenLooks.TotalMilliseconds)
            return;
        var from = Math.Clamp(clock.FoughtUntil, now - (long)longestAbsence.TotalMilliseconds, now);
        clock.FoughtUntil = Math.Min(now, from + (long)atOnce.TotalMilliseconds);
        var days = (clock.FoughtUntil - from) / TimeSpan.FromDays(1).TotalMilliseconds;
        foreach (var ladder in session.Get<Ladders>(0).Of.Values)
            for (var bouts = Drops.RoundAtRandom(session.Random, (float)(ladder.Count * BoutsADay * days)); bouts > 0; bouts--)
                Climb(session, ladder, clock.FoughtUntil);
    }

    /// <summary>Picks a random rank and lets its holder challenge someone higher, if it is a computer player who was online at that time.</summary>
    static void Climb(Session session, List<long> ladder, long time)
    {
        var place = session.Random.Range(1, ladder.Count);
        var above = Math.Max(0, place - session.Random.Range(1, Reach + 1));
        if (Find(ladder[place]) is not { } climber || !ComputerPlayers.IsOne(climber) || !ComputerPlayers.IsOnline(climber, time)
            || Find(ladder[above]) is not { } holder)
            return;
        // The average number of hours between two challenges.
        ComputerPlayers.GainLevels(climber, 24.0 / BoutsADay);
        if (ComputerPlayers.IsOne(holder) ? UnseenFights.IsWon(climber, holder) : JobArena.IsBeaten(holder, climber, above + 1, place + 1, time))
            (ladder[above], ladder[place]) = (climber.RoleId, holder.RoleId);

        Session? Find(long role) => session.Exists(role) ? session.For(role) : null;
    }

    /// <summary>Returns a job's ranking, best first. Creates it when it is first needed.</summary>
    static List<long> Of(Session session, JobTemplate job)
    {
        var ladders = session.Get<Ladders>(0).Of;
        if (!ladders.TryGetValue(job.index.Value, out var ladder))
            ladder = ladders[job.index.Value] = Rivals.Competitors(session,
                Enumerable.Range(0, Others).Select(place => (job, HighestLevel - place * (HighestLevel - LowestLevel) / (Others - 1))));
        return ladder;
    }

    /// <summary>The time up to which the challenges of computer players are simulated.</summary>
    sealed class LadderClock
    {
        public long FoughtUntil;
    }

    /// <summary>Role ids of each ranking by job index, best first.</summary>
    sealed class Ladders
    {
        public Dictionary<int, List<long>> Of = [];
    }
}
