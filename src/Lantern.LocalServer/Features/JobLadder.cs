namespace Lantern.LocalServer.Features;

/// <summary>Who stands how high among those of a job. Fifty others were there first.</summary>
static class JobLadder
{
    const int Others = 50, LowestLevel = 45, HighestLevel = 70;

    /// <summary>Who is new begins at the foot. Roles that are gone have left it.</summary>
    public static List<long> Of(Session session)
    {
        var ladder = Of(session, session.Data.jobTemplates[session.Role.StateData.JobId]!);
        if (!ladder.Contains(session.RoleId))
            ladder.Add(session.RoleId);
        ladder.RemoveAll(role => session.Get<RoleData>(role).StateData is null);
        return ladder;
    }

    public static int RankOf(Session session) => Of(session).IndexOf(session.RoleId) + 1;

    public static RankArtifactData Ranks(Session session, JobTemplate job)
    {
        var (own, soulLevel) = (session.Role.StateData.JobId, session.Role.StateData.UnlockLevel);
        var ladder = job.index.Value == own && soulLevel >= Arenas.SoulLevel ? Of(session) : Of(session, job);
        return Rankings.Of(session, ladder.Where(role => session.Get<RoleData>(role).StateData is not null).Select(role => RoleCard.Of(session.For(role))), static role => role.Power);
    }

    /// <summary>The best first.</summary>
    static List<long> Of(Session session, JobTemplate job)
    {
        var ladders = session.Get<Ladders>(0).Of;
        if (!ladders.TryGetValue(job.index.Value, out var ladder))
            ladder = ladders[job.index.Value] = Rivals.Competitors(session, Enumerable.Range(0, Others).Select(place => (job, HighestLevel - place * (HighestLevel - LowestLevel) / (Others - 1))));
        return ladder;
    }

    /// <summary>The ranking of each job, the best first.</summary>
    sealed class Ladders
    {
        public Dictionary<int, List<long>> Of = [];
    }
}
