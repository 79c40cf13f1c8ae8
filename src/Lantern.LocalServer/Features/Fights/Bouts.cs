namespace Lantern.LocalServer.Features;

/// <summary>
/// How those whom the computer runs fight for honour among each other: a few times a day, also while nobody plays. Nobody sees such a
/// bout, so nobody fights it: strength and luck decide.
/// </summary>
static class Bouts
{
    const int ADay = 3, Remembered = 12;

    /// <summary>How long a bout is said to last, in seconds; and a hero's life there, in seconds of what he deals to monsters.</summary>
    const int Shortest = 15, Longest = 100, Life = 4;

    /// <summary>Who is a fifth stronger wins two of three, who is twice as strong nearly always.</summary>
    const double WeightOfStrength = 4;

    static readonly long between = (long)TimeSpan.FromDays(1).TotalMilliseconds / ADay;

    public static bool IsWon(Session own, Session other) => IsWon(own.Random, own.Role.StateData.AttackPower, other.Role.StateData.AttackPower);

    public static bool IsWon(RandomSource random, double own, double other) => random.Value < 1 / (1 + Math.Pow(other / Math.Max(1, own), WeightOfStrength));

    public static int Seconds(RandomSource random) => random.Range(Shortest, Longest);

    /// <summary>What a fighter has lost in the end: those of the beaten side everything, the others much.</summary>
    public static long LossOf(Session fighter, bool isBeaten) =>
        (long)((isBeaten ? 1 : fighter.Random.Range(0.5f, 0.95f)) * LifeOf(fighter));

    public static double LifeOf(Session fighter) => Life * Crowd.DamageASecond(fighter.Role.StateData.Level);

    /// <summary>
    /// By how many victories the last bouts went better for somebody than they usually do, or worse. With each bout it changes by one at
    /// most.
    /// </summary>
    public static int Form(Session person)
    {
        // Everyone has his own times, which follow from who he is.
        var last = (person.Now + person.RoleId * 7_919_000 % between) / between;
        return Enumerable.Range(0, Remembered).Sum(ago => Result(last - ago)) - Remembered / 2;

        // Squared, as sources with neighbouring seeds take turns.
        int Result(long bout) => new Random((int)(person.RoleId * bout * bout)).Next(2);
    }
}

/// <summary>Who has lost so often while he didn't look is left in peace until he does; and nobody loses anything to the time before he last looked.</summary>
sealed class Guard
{
    const int MostDefeats = 2;

    public long LookedAt;
    public int Defeats;

    public void Look(Session session) => (LookedAt, Defeats) = (session.Now, 0);

    public bool IsOpen(long time) => Defeats < MostDefeats && time > LookedAt;
}
