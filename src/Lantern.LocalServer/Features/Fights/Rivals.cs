namespace Lantern.LocalServer.Features;

/// <summary>
/// Computer players of the strength that is needed, as companions or opponents. They are created when first needed, and later keep up with
/// the levels of the players who meet them.
/// </summary>
static class Rivals
{
    const int MostLevelsBehind = 8;
    const int MostLevelsAhead = 1;

    static readonly Duty[] party = [Duty.Holds, Duty.Heals, Duty.Strikes, Duty.Strikes];

    enum Duty
    {
        Holds,
        Heals,
        Strikes,
    }

    /// <summary>Returns a computer player for the duty that the company still lacks: tank, healer or damage dealer.</summary>
    public static Session FindCompanion(Session session, IReadOnlyCollection<long> company, Func<Session, bool>? canCome = null)
    {
        var duties = company.Select(member => DutyOf(JobOf(session.For(member)))).ToList();
        var lacking = party.Where(duty => !duties.Remove(duty)).ToList();
        return Find(session, lacking.Count > 0 ? lacking[0] : Duty.Strikes, company, canCome);
    }

    /// <summary>Returns the time at which the next companion joins a player who is searching, in Unix milliseconds.</summary>
    public static long NextComesAt(Session session) => session.Now + session.Random.Range(2000, 4000);

    /// <summary>Returns a number of computer players as strong as the role.</summary>
    public static List<long> FindEquals(Session session, int number) => FindOpponents(session, [.. Enumerable.Repeat(session.RoleId, number)]);

    /// <summary>
    /// Returns an opponent for each role, at the level of that role, because companions are often weaker than their leader. A single opponent has a
    /// random duty.
    /// </summary>
    public static List<long> FindOpponents(Session session, List<long> own)
    {
        if (own.Count == 1)
            return [Find(session, party[session.Random.Range(0, party.Length)], [], null).RoleId];
        var company = new List<long>();
        foreach (var member in own)
            company.Add(FindCompanion(session.For(member), company).RoleId);
        return company;
    }

    static Session Find(Session session, Duty duty, IReadOnlyCollection<long> company, Func<Session, bool>? canCome)
    {
        var crowd = session.Get<Acquaintances>(0).Roles;
        var level = session.Role.StateData.Level;
        var known = crowd.Where(rival => !company.Contains(rival)).Select(session.For)
            .Where(rival => canCome?.Invoke(rival) != false && DutyOf(JobOf(rival)) == duty
                && rival.Role.StateData.Level - level is >= -MostLevelsBehind and <= MostLevelsAhead)
            .OrderBy(_ => session.Random.Value).FirstOrDefault();
        var found = known ?? Make(session, duty, crowd);
        KeepPace(session, found);
        return found;
    }

    /// <summary>Raises a computer player to the player's level, if that is higher.</summary>
    public static void KeepPace(Session session, Session rival)
    {
        rival.Role.StateData.Level = Math.Max(rival.Role.StateData.Level, session.Role.StateData.Level);
        ComputerPlayers.Grow(rival);
    }

    static Session Make(Session session, Duty duty, List<long> crowd)
    {
        var id = NewRole.Make(session, Name(session, crowd.Count), JobFor(session, duty), MapNodeTemplate.StartVillage);
        crowd.Add(id);
        return session.For(id);
    }

    /// <summary>Creates many computer players who compete with each other. They never serve as companions or random opponents.</summary>
    public static List<long> Competitors(Session session, IEnumerable<(JobTemplate Job, int Level)> wanted)
    {
        var taken = session.All<RoleData>().Select(static role => role.StateData.Name).ToHashSet();
        var next = taken.Count;
        return
        [
            .. wanted.Select(wish =>
            {
                while (!taken.Add(PeopleNames.InFights(next)))
                    next++;
                var rival = session.For(NewRole.Make(session, PeopleNames.InFights(next), wish.Job, MapNodeTemplate.StartVillage));
                rival.Role.StateData.Level = wish.Level;
                ComputerPlayers.Grow(rival);
                return rival.RoleId;
            }),
        ];
    }

    /// <summary>Returns a random job for each duty of a full party.</summary>
    public static IEnumerable<JobTemplate> Jobs(Session session) => party.Select(duty => JobFor(session, duty));

    static string Name(Session session, int number)
    {
        while (true)
        {
            var name = PeopleNames.InFights(number);
            if (RoleNames.Fault(session, name) is null)
                return name;
            number++;
        }
    }

    static JobTemplate JobFor(Session session, Duty duty)
    {
        var jobs = session.Data.jobTemplates.Where(job => DutyOf(job) == duty).ToList();
        return jobs[session.Random.Range(0, jobs.Count)];
    }

    static JobTemplate JobOf(Session session) => session.Data.jobTemplates[session.Role.StateData.JobId]!;

    static Duty DutyOf(JobTemplate job) =>
        job.supportRating <= Rating.SS ? Duty.Heals : job.surviveRating <= Rating.S ? Duty.Holds : Duty.Strikes;

    sealed class Acquaintances
    {
        public List<long> Roles = [];
    }
}
