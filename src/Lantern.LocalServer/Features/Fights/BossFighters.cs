namespace Lantern.LocalServer.Features;

/// <summary>
/// Everyone who attacks a boss, with the damage dealt. The rankings and the boss's remaining health are calculated from that. Each fight
/// stores one instance in its own record. Once a player has attacked, computer players arrive one by one and deal about the usual damage for
/// the boss's level.
/// </summary>
sealed class BossFighters
{
    const int MaxArrivalSeconds = 20;

    const float MinDamageFactor = 0.5f, MaxDamageFactor = 1.2f;

    /// <summary>Maximum seconds between two updates. A longer gap counts as a pause, in which computer players don't attack.</summary>
    const double MaxUpdateInterval = 2;

    /// <summary>Levels, and the usual damage per second of a hero at each of these levels.</summary>
    static readonly double[] levels = [5, 10, 20, 30, 40, 50, 60, 66], usualDamages = [33, 71, 200, 350, 550, 680, 940, 1010];

    public List<Striker> Strikers = [];

    /// <summary>Seconds since the first hit, without pauses.</summary>
    public double Seconds;
    /// <summary>Time of the last call of <see cref="SimulateHelpers"/>, in Unix milliseconds.</summary>
    public long StruckAt;

    public long Damage => Strikers.Sum(static striker => striker.Damage);

    /// <summary>Returns the usual damage per second of a hero at this level.</summary>
    public static double DamagePerSecond(int level) => ComputerPlayers.Interpolate(levels, usualDamages, Math.Clamp(level, levels[0], levels[^1]));

    /// <summary>Returns a factor for the damage of a computer player, from half the usual to a little more than usual.</summary>
    /// <param name="random">A random number from 0 to 1.</param>
    public static float Strength(float random) => MinDamageFactor + (MaxDamageFactor - MinDamageFactor) * random;

    public bool HasAttacked(long role) => Strikers.Exists(striker => striker.Role == role && striker.Damage > 0);

    /// <summary>
    /// Returns computer players from the villages who are online and have at least about this level. If there are too few, adds others of
    /// about the player's level.
    /// </summary>
    public static List<long> GetHelpers(Session session, int level, int number)
    {
        const int MaxLevelsBehind = 3;
        var party = Parties.MemberIds(session);
        var found = ComputerPlayers.All(session).Select(session.For)
            .Where(person => person.IsOnline && person.Role.StateData.Level >= level - MaxLevelsBehind && !party.Contains(person.RoleId))
            .OrderBy(_ => session.Random.Value).Take(number).Select(static person => person.RoleId).ToList();
        while (found.Count < number)
            found.Add(Rivals.GetCompanion(session, found).RoleId);
        return found;
    }

    /// <summary>Adds computer players to the fight, unless they are in it already. They begin to attack within the next 20 seconds.</summary>
    public void AddHelpers(Session session, IEnumerable<long> helpers, int level)
    {
        foreach (var role in helpers.Where(role => !Strikers.Exists(striker => striker.Role == role)).ToList())
            Strikers.Add(new Striker
            {
                Role = role,
                ComesAfter = Seconds + MaxArrivalSeconds * session.Random.Value,
                DamageASecond = DamagePerSecond(level) * Strength(session.Random.Value),
            });
    }

    /// <summary>Adds the damage that a player has reported, up to the health that the boss has left.</summary>
    public void AddDamage(long role, long damage, long maxHealth)
    {
        if (Strikers.Find(striker => striker.Role == role) is not { } striker)
            Strikers.Add(striker = new Striker { Role = role });
        striker.Damage += Math.Clamp(damage, 0, Math.Max(0, maxHealth - Damage));
    }

    /// <summary>Adds the damage of the computer players up to now. Can be called for several players in the same second.</summary>
    public void SimulateHelpers(Session session)
    {
        var seconds = (session.Now - StruckAt) / 1000.0;
        StruckAt = session.Now;
        if (seconds is <= 0 or > MaxUpdateInterval)
            return;
        Seconds += seconds;
        // Helpers who have joined a party since they came fight on the stage, like all companions.
        foreach (var striker in Strikers.Where(striker => striker.DamageASecond > 0 && striker.ComesAfter < Seconds
            && session.For(striker.Role).Role.StateData.TeamId == 0))
            striker.Damage += Drops.RoundAtRandom(session.Random, (float)(striker.DamageASecond * seconds * session.Random.Range(0.6f, 1.4f)));
    }

    /// <summary>Returns everyone who has dealt damage, best first.</summary>
    public List<Striker> Ranking() => [.. Strikers.Where(static striker => striker.Damage > 0).OrderByDescending(static striker => striker.Damage)];

    public RoleTempRank LiveRanks(Session session, int boss) => FightRanks.Live(session, boss, Scores());

    public DamageRankInfo FinalRanks(Session session, int boss) => FightRanks.Final(session, boss, Scores());

    IEnumerable<(long Role, long Value)> Scores() => Ranking().Select(static striker => (striker.Role, striker.Damage * WorldBossTemplate.ScorePerDamage));

    public sealed class Striker
    {
        public long Role;
        public long Damage;

        /// <summary>Time at which a computer player begins to attack, counted like <see cref="Seconds"/>.</summary>
        public double ComesAfter;

        /// <summary>Usual damage of a computer player per second. 0 for players, whose clients report it.</summary>
        public double DamageASecond;
    }
}
