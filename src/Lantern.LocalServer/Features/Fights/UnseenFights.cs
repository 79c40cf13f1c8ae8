namespace Lantern.LocalServer.Features;

/// <summary>
/// Arena fights that nobody watches. Strength and luck decide them, without a simulation. Computer players have a few each day, even while
/// the program is closed.
/// </summary>
static class UnseenFights
{
    const int FightsPerDay = 3, CountedFights = 12;

    /// <summary>Minimum and maximum duration of a fight in seconds, as shown in logs; and a hero's health divided by its usual damage per second.</summary>
    const int MinSeconds = 15, MaxSeconds = 100, HealthSeconds = 4;

    /// <summary>Exponent of the strength ratio. A fighter who is 20 % stronger wins two of three fights, one who is twice as strong 94 %.</summary>
    const double StrengthExponent = 4;

    static readonly long fightInterval = (long)TimeSpan.FromDays(1).TotalMilliseconds / FightsPerDay;

    public static bool IsWon(Session own, Session other) => IsWon(own.Random, own.Role.StateData.AttackPower, other.Role.StateData.AttackPower);

    public static bool IsWon(RandomSource random, double own, double other) => random.Value < 1 / (1 + Math.Pow(other / Math.Max(1, own), StrengthExponent));

    public static int RandomSeconds(RandomSource random) => random.Range(MinSeconds, MaxSeconds);

    /// <summary>Returns the health that a fighter has lost at the end: all of it on the beaten side, half or more on the other.</summary>
    public static long LostHealth(Session fighter, bool isBeaten) =>
        (long)((isBeaten ? 1 : fighter.Random.Range(0.5f, 0.95f)) * HealthOf(fighter));

    public static double HealthOf(Session fighter) => HealthSeconds * BossFighters.DamagePerSecond(fighter.Role.StateData.Level);

    /// <summary>Returns a computer player's form: its victories in the last twelve fights, minus the usual six. Each fight changes it by 1 at most.</summary>
    public static int Form(Session person)
    {
        // The role id shifts the times of the fights, so that they differ between computer players.
        var lastFight = (person.Now + person.RoleId * 7_919_000 % fightInterval) / fightInterval;
        return Enumerable.Range(0, CountedFights).Sum(ago => Result(lastFight - ago)) - CountedFights / 2;

        // Squared, because random sources with neighbouring seeds would give alternating results.
        int Result(long fight) => new Random((int)(person.RoleId * fight * fight)).Next(2);
    }
}

/// <summary>
/// Limits the defeats of an absent player. After two, there are no more until the player opens the arena again. Challenges that date from
/// before the player last opened it don't take place.
/// </summary>
sealed class DefeatLimit
{
    const int MaxDefeats = 2;

    public long LookedAt;
    public int Defeats;

    public void Reset(Session session) => (LookedAt, Defeats) = (session.Now, 0);

    public bool AllowsChallenge(long time) => Defeats < MaxDefeats && time > LookedAt;
}
