namespace Lantern.LocalServer.Features;

/// <summary>
/// Who strikes a boss, players and others, and what each has dealt: the others' blows, the ranks and what the boss has lost all follow
/// from here. A fight keeps it in its own record. The others come one after the other once a player has struck, and each deals about
/// what is usual for a hero of that level.
/// </summary>
sealed class Crowd
{
    const int SecondsUntilAll = 20;

    const float Weakest = 0.5f, Strongest = 1.2f;

    /// <summary>Who stops for longer has made a pause, and so have the others.</summary>
    const double LongestBreath = 2;

    static readonly double[] levels = [5, 10, 20, 30, 40, 50, 60, 66], usual = [33, 71, 200, 350, 550, 680, 940, 1010];

    public List<Striker> Strikers = [];

    /// <summary>Since the first blow, without pauses.</summary>
    public double Seconds;
    public long StruckAt;

    public long Damage => Strikers.Sum(static striker => striker.Damage);

    /// <summary>What is usual for a hero of that level.</summary>
    public static double DamageASecond(int level) => People.Along(levels, usual, Math.Clamp(level, levels[0], levels[^1]));

    /// <summary>Some do less than is usual, some a little more.</summary>
    /// <param name="chance">From 0 to 1.</param>
    public static float Strength(float chance) => Weakest + (Strongest - Weakest) * chance;

    public bool HasStruck(long role) => Strikers.Exists(striker => striker.Role == role && striker.Damage > 0);

    /// <summary>Others of about that level, those who are known from the villages first.</summary>
    public static List<long> Strangers(Session session, int level, int number)
    {
        const int MostLevelsBehind = 3;
        var party = Parties.Members(session);
        var found = People.All(session).Select(session.For)
            .Where(person => person.IsOnline && person.Role.StateData.Level >= level - MostLevelsBehind && !party.Contains(person.RoleId))
            .OrderBy(_ => session.Random.Value).Take(number).Select(static person => person.RoleId).ToList();
        while (found.Count < number)
            found.Add(Rivals.Complete(session, found).RoleId);
        return found;
    }

    /// <summary>They come to help, if they aren't here already.</summary>
    public void Call(Session session, IEnumerable<long> others, int level)
    {
        foreach (var role in others.Where(role => !Strikers.Exists(striker => striker.Role == role)).ToList())
            Strikers.Add(new Striker
            {
                Role = role,
                ComesAfter = Seconds + SecondsUntilAll * session.Random.Value,
                DamageASecond = DamageASecond(level) * Strength(session.Random.Value),
            });
    }

    /// <summary>What a player has reported.</summary>
    public void Strike(long role, long damage)
    {
        if (Strikers.Find(striker => striker.Role == role) is not { } striker)
            Strikers.Add(striker = new Striker { Role = role });
        striker.Damage += Math.Max(0, damage);
    }

    /// <summary>The others go on until now. Any number of players may ask for it.</summary>
    public void GoOn(Session session)
    {
        var passed = (session.Now - StruckAt) / 1000.0;
        StruckAt = session.Now;
        if (passed is <= 0 or > LongestBreath)
            return;
        Seconds += passed;
        foreach (var striker in Strikers.Where(striker => striker.ComesAfter < Seconds))
            striker.Damage += Drops.Whole(session.Random, (float)(striker.DamageASecond * passed * session.Random.Range(0.6f, 1.4f)));
    }

    /// <summary>The best first, and only those who have struck.</summary>
    public List<Striker> Ranking() => [.. Strikers.Where(static striker => striker.Damage > 0).OrderByDescending(static striker => striker.Damage)];

    public RoleTempRank LiveRanks(Session session, int boss) => FightRanks.Live(session, boss, Places());

    public DamageRankInfo Ranks(Session session, int boss) => FightRanks.Final(session, boss, Places());

    IEnumerable<(long Role, long Value)> Places() => Ranking().Select(static striker => (striker.Role, striker.Damage * WorldBossTemplate.ScoreRate));

    public sealed class Striker
    {
        public long Role;
        public long Damage;

        /// <summary>Of the fight's seconds.</summary>
        public double ComesAfter;

        /// <summary>Players report for themselves.</summary>
        public double DamageASecond;
    }
}
