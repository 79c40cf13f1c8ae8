namespace Lantern.LocalServer.Features;

/// <summary>
/// The computer players: heroes of all jobs who live in the villages. Two in each village stay at about the same level, so that everyone who
/// comes there finds companions. The other three level up, even while nobody plays. Those in a player's party also gain experience there.
/// </summary>
static partial class ComputerPlayers
{
    const int PeoplePerVillage = 5;
    /// <summary>Initial difference in level between one computer player of a village and the next.</summary>
    const int LevelStep = 2;

    static readonly TimeSpan updateInterval = TimeSpan.FromMinutes(10), stayAfterFight = TimeSpan.FromHours(1);

    public static void Add(Routes routes) => routes.Derive<RoleData>((session, role) =>
    {
        if (IsOne(session) && role.StateData.UnlockLevel != SoulLevelAt(role.StateData.Level))
            AdaptToLevel(session);
    });

    /// <summary>Returns the role ids of the computer players from the villages. Those who are only met in fights aren't included.</summary>
    public static List<long> All(Session session)
    {
        var crowd = session.Get<Crowd>(0);
        if (crowd.Roles.Count == 0)
            CreateAll(session, crowd);
        if (Math.Abs(session.Now - crowd.PlayedUntil) >= updateInterval.TotalMilliseconds)
            Update(session, crowd);
        return crowd.Roles;
    }

    public static bool IsOnline(Session person, long now) => SeenAt(person, now) == now;

    /// <summary>Returns the Unix time in milliseconds at which a computer player was last online. Each has its own hours. Party members stay online.</summary>
    public static long SeenAt(Session person, long now)
    {
        if (person.Role.StateData.TeamId > 0)
            return now;
        var (index, metAt) = (All(person).IndexOf(person.RoleId), person.Role.StateData.UpdateTime);
        // Those who are only met in fights also stay online for a while after each.
        var stayEnd = index < 0 ? EndOf(metAt, metAt + (long)stayAfterFight.TotalMilliseconds) : 0;
        // Each comes online seven hours after the previous one in the list, so that no village is ever empty. For those not in the list, the role id decides.
        var startHour = (index >= 0 ? index : person.RoleId) * 7 % 24;
        var today = now / (long)TimeSpan.FromDays(1).TotalMilliseconds;
        return Math.Max(stayEnd, Enumerable.Range(0, 3).Max(daysAgo => EndOfHours(today - daysAgo)));

        // Returns when a period ends, but at most now. 0 if it hasn't begun yet.
        long EndOf(long begin, long end) => begin > now ? 0 : Math.Min(now, end);

        // Returns the same for the online hours that begin on that day.
        long EndOfHours(long day)
        {
            // Without the factor, roles with neighbouring ids would get the same random numbers a day apart.
            var random = new Random((int)(person.RoleId * 7919 + day));
            var begin = day * 24 + startHour + random.NextDouble();
            var end = begin + 9 + 4 * random.NextDouble();
            return EndOf(InMilliseconds(begin), InMilliseconds(end));
        }

        static long InMilliseconds(double hours) => (long)(hours * TimeSpan.FromHours(1).TotalMilliseconds);
    }

    /// <summary>Returns whether the role is a computer player. Its own role id is then also its account id.</summary>
    public static bool IsOne(Session session) => session.AccountId == session.RoleId;

    /// <summary>Returns the place where a computer player is while it isn't in a party.</summary>
    public static MapNodeTemplate Home(Session person) => person.Data.mapNodeTemplates[person.Role.MapData.MapIndex]!;

    /// <summary>Returns whether a computer player levels up by itself, rather than staying at the level of its village.</summary>
    public static bool KeepsGrowing(Session person) => !KeepsLevel(All(person).IndexOf(person.RoleId));

    /// <summary>Returns the hardest hunting ground unlocked at the role's level, if possible one that also suits its hunter value.</summary>
    public static MapNodeTemplate HuntingGround(Session role) => HuntingGround(role, role.Role.StateData.Level);

    /// <summary>Returns the hardest hunting ground unlocked at a soul level, if possible one that also suits the role's hunter value.</summary>
    public static MapNodeTemplate HuntingGround(Session role, int soulLevel) =>
        role.Data.mapNodeTemplates.Where(place => place.IsHuntingGround && place.unlockLevel.Value <= soulLevel)
            .MaxBy(place => (place.attackPower.Value <= role.Role.StateData.AttackPower, place.unlockLevel.Value))!;

    /// <summary>Returns whether a computer player still gains levels in a party. Those who keep their level stop a little above their village's.</summary>
    public static bool GrowsInParty(Session person) =>
        KeepsGrowing(person) || person.Role.StateData.Level < Home(person).unlockLevel.Value + PeoplePerVillage * LevelStep;

    /// <summary>Returns the nearest village on the road from a place towards the start village. For a village, returns the village itself.</summary>
    public static MapNodeTemplate VillageOf(MapNodeTemplate place)
    {
        while (place.spawnDetail.turnValues.Count > 0 && place.rodeNode.parent is { } parent)
            place = parent;
        return place;
    }

    static void CreateAll(Session session, Crowd crowd)
    {
        var jobs = session.Data.jobTemplates.ToList();
        var usedNames = session.All<RoleData>().Select(static role => role.StateData.Name).ToHashSet();
        var freeNames = new Queue<string>(PeopleNames.InVillages.Where(name => !usedNames.Contains(name)));
        foreach (var village in session.Data.mapNodeTemplates.Where(static node => node.IsPeaceful))
            for (var i = 0; i < PeoplePerVillage && freeNames.TryDequeue(out var name); i++)
            {
                var id = NewRole.CreateEmpty(session, name, jobs[crowd.Roles.Count % jobs.Count], village.index.Value);
                session.Get<RoleData>(id).StateData.Level = village.unlockLevel.Value + i * LevelStep;
                AdaptToLevel(session.For(id));
                crowd.Roles.Add(id);
            }
    }

    /// <summary>Lets the computer players level up for the time since the last call.</summary>
    static void Update(Session session, Crowd crowd)
    {
        var hours = crowd.PlayedUntil > 0 ? Math.Max(0, session.Now - crowd.PlayedUntil) / TimeSpan.FromHours(1).TotalMilliseconds : 0;
        crowd.PlayedUntil = session.Now;
        for (var i = 0; i < crowd.Roles.Count; i++)
            if (!KeepsLevel(i))
                GainLevels(session.For(crowd.Roles[i]), hours * Pace(i));
    }

    static bool KeepsLevel(int index) => index % PeoplePerVillage < 2;

    /// <summary>Returns how fast a computer player levels up. 1 = as fast as usual.</summary>
    static double Pace(int index) => 0.7 + index * 7 % 10 * 0.04;

    sealed class Crowd
    {
        /// <summary>The time up to which the computer players have levelled up.</summary>
        public long PlayedUntil;
        public List<long> Roles = [];
    }
}
