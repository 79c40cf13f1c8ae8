namespace Lantern.LocalServer.Features;

/// <summary>
/// Finds computer players of similar strength, as companions or opponents. They are created when first needed, and later keep up with
/// the levels of the players who meet them.
/// </summary>
static class Rivals
{
    const int MaxLevelsBehind = 8;
    const int MaxLevelsAhead = 1;

    /// <summary>Maximum difference between the levels of a player and of those in the same ranking. Without it, everyone there would have one level.</summary>
    public const int LevelSpread = 3;

    static readonly Duty[] partyDuties = [Duty.Tank, Duty.Healer, Duty.DamageDealer, Duty.DamageDealer];

    enum Duty
    {
        Tank,
        Healer,
        DamageDealer,
    }

    /// <summary>Returns a computer player for the duty that the party still lacks: tank, healer or damage dealer.</summary>
    public static Session GetCompanion(Session session, IReadOnlyCollection<long> party, Func<Session, bool>? canJoin = null, int levelSpread = 0)
    {
        var duties = party.Select(member => DutyOf(JobOf(session.For(member)))).ToList();
        var lacking = partyDuties.Where(duty => !duties.Remove(duty)).ToList();
        return GetRival(session, lacking.Count > 0 ? lacking[0] : Duty.DamageDealer, party, canJoin, levelSpread);
    }

    /// <summary>The longest time that a player who is searching waits for the next companion.</summary>
    public static readonly TimeSpan maxCompanionDelay = TimeSpan.FromMinutes(1);

    /// <summary>Returns the time at which the next companion joins a player who is searching, in Unix milliseconds.</summary>
    public static long NextCompanionAt(Session session) => session.Now + session.Random.Range(2000, 4000);

    /// <summary>Returns this many computer players who are about as strong as the role, for a ranking or a list.</summary>
    public static List<long> GetEqualRivals(Session session, int number)
    {
        var rivals = new List<long>();
        while (rivals.Count < number)
            rivals.Add(GetCompanion(session, rivals, levelSpread: LevelSpread).RoleId);
        return rivals;
    }

    /// <summary>
    /// Returns an opponent for each member of the party, at about that member's level, because companions are often weaker than their leader. A
    /// single opponent has a random duty.
    /// </summary>
    public static List<long> GetOpponents(Session session, List<long> party)
    {
        if (party.Count == 1)
            return [GetRival(session, partyDuties[session.Random.Range(0, partyDuties.Length)], [], null, 0).RoleId];
        var opponents = new List<long>();
        foreach (var member in party)
            opponents.Add(GetCompanion(session.For(member), opponents).RoleId);
        return opponents;
    }

    static Session GetRival(Session session, Duty duty, IReadOnlyCollection<long> excluded, Func<Session, bool>? canJoin, int levelSpread)
    {
        var rivals = session.Get<Acquaintances>(0).Roles;
        var level = session.Role.StateData.Level;
        // Those with a party on the map are left out. Otherwise a companion could also stand among the opponents.
        var known = rivals.Where(rival => !excluded.Contains(rival)).Select(session.For)
            .Where(rival => rival is { IsOnline: true, Role.StateData.TeamId: 0 } && canJoin?.Invoke(rival) != false && DutyOf(JobOf(rival)) == duty
                && rival.Role.StateData.Level - level is >= -MaxLevelsBehind and <= MaxLevelsAhead)
            .OrderBy(_ => session.Random.Value).FirstOrDefault();
        var found = known ?? Create(session, duty, rivals);
        RaiseLevel(session, found, levelSpread);
        return found;
    }

    /// <summary>Raises a computer player to the player's level, if that is higher. The two are about to meet, so it comes online.</summary>
    /// <param name="levelSpread">Maximum number of levels by which it stays below the player. Each keeps its own distance.</param>
    public static void RaiseLevel(Session session, Session rival, int levelSpread = 0)
    {
        var state = rival.Role.StateData;
        state.Level = Math.Max(state.Level, session.Role.StateData.Level - (int)(rival.RoleId % (levelSpread + 1)));
        if (!rival.IsOnline)
            state.UpdateTime = session.Now;
        ComputerPlayers.AdaptToLevel(rival);
    }

    static Session Create(Session session, Duty duty, List<long> rivals)
    {
        var id = NewRole.CreateEmpty(session, FreeName(session, rivals.Count), RandomJobFor(session, duty), MapNodeTemplate.StartVillage);
        rivals.Add(id);
        return session.For(id);
    }

    /// <summary>Creates many computer players who compete with each other. They never serve as companions or random opponents.</summary>
    public static List<long> CreateCompetitors(Session session, IEnumerable<(JobTemplate Job, int Level)> competitors)
    {
        var names = UsedNames(session);
        var nameIndex = names.Count;
        return
        [
            .. competitors.Select(entry =>
            {
                while (!names.Add(PeopleNames.InFights(nameIndex)))
                    nameIndex++;
                var rival = session.For(NewRole.CreateEmpty(session, PeopleNames.InFights(nameIndex), entry.Job, MapNodeTemplate.StartVillage));
                rival.Role.StateData.Level = entry.Level;
                ComputerPlayers.AdaptToLevel(rival);
                return rival.RoleId;
            }),
        ];
    }

    /// <summary>Returns a random job for each duty of a full party.</summary>
    public static IEnumerable<JobTemplate> PartyJobs(Session session) => partyDuties.Select(duty => RandomJobFor(session, duty));

    static string FreeName(Session session, int nameIndex)
    {
        var names = UsedNames(session);
        while (names.Contains(PeopleNames.InFights(nameIndex)))
            nameIndex++;
        return PeopleNames.InFights(nameIndex);
    }

    static HashSet<string> UsedNames(Session session) => session.All<RoleData>().Select(static role => role.StateData.Name).ToHashSet();

    static JobTemplate RandomJobFor(Session session, Duty duty)
    {
        var jobs = session.Data.jobTemplates.Where(job => DutyOf(job) == duty).ToList();
        return jobs[session.Random.Range(0, jobs.Count)];
    }

    static JobTemplate JobOf(Session session) => session.Data.jobTemplates[session.Role.StateData.JobId]!;

    /// <summary>Returns the duty that suits the job best. A lower <see cref="Rating"/> is better.</summary>
    static Duty DutyOf(JobTemplate job) =>
        job.supportRating <= Rating.SS ? Duty.Healer : job.surviveRating <= Rating.S ? Duty.Tank : Duty.DamageDealer;

    /// <summary>The computer players who were created as companions or opponents. They are used again later.</summary>
    sealed class Acquaintances
    {
        public List<long> Roles = [];
    }
}
