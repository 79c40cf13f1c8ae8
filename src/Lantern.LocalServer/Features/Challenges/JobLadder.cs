namespace Lantern.LocalServer.Features;

/// <summary>
/// Who stands how high among those of a job. Fifty others were there first. They get better with time, and three times a day, while he
/// is in the game, each of them tries to take the place of somebody a little higher.
/// </summary>
static class JobLadder
{
    const int Others = 50, LowestLevel = 45, HighestLevel = LevelTable.HighestSoulLevel, Reach = 5;

    /// <summary>If everyone were always in the game, which he is for eleven hours.</summary>
    const int BoutsADay = 7;

    static readonly TimeSpan betweenLooks = TimeSpan.FromMinutes(1);

    /// <summary>After an absence they have much to make up for: a quarter of an hour in each beat. What is long ago doesn't matter any more.</summary>
    static readonly TimeSpan atOnce = TimeSpan.FromMinutes(15), longestAbsence = TimeSpan.FromDays(3);

    public static void Add(Routes routes) => routes.EverySecond(Live);

    /// <summary>Who is new begins at the foot. Roles that are gone have left it.</summary>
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
            for (var bouts = Drops.Whole(session.Random, (float)(ladder.Count * BoutsADay * days)); bouts > 0; bouts--)
                Climb(session, ladder, clock.FoughtUntil);
    }

    /// <summary>Whoever it is, if he is in the game.</summary>
    static void Climb(Session session, List<long> ladder, long time)
    {
        var place = session.Random.Range(1, ladder.Count);
        var above = Math.Max(0, place - session.Random.Range(1, Reach + 1));
        if (Find(ladder[place]) is not { } climber || !People.IsOne(climber) || !People.IsOnline(climber, time) || Find(ladder[above]) is not { } holder)
            return;
        People.GoOn(climber, 24.0 / BoutsADay);
        if (People.IsOne(holder) ? Bouts.IsWon(climber, holder) : JobArena.IsBeaten(holder, climber, above + 1, place + 1, time))
            (ladder[above], ladder[place]) = (climber.RoleId, holder.RoleId);

        Session? Find(long role) => session.Exists(role) ? session.For(role) : null;
    }

    /// <summary>The best first.</summary>
    static List<long> Of(Session session, JobTemplate job)
    {
        var ladders = session.Get<Ladders>(0).Of;
        if (!ladders.TryGetValue(job.index.Value, out var ladder))
            ladder = ladders[job.index.Value] = Rivals.Competitors(session,
                Enumerable.Range(0, Others).Select(place => (job, HighestLevel - place * (HighestLevel - LowestLevel) / (Others - 1))));
        return ladder;
    }

    /// <summary>Up to when the others have fought among themselves.</summary>
    sealed class LadderClock
    {
        public long FoughtUntil;
    }

    /// <summary>The ranking of each job, the best first.</summary>
    sealed class Ladders
    {
        public Dictionary<int, List<long>> Of = [];
    }
}
