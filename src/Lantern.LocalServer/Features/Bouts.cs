namespace Lantern.LocalServer.Features;

/// <summary>
/// How those whom the computer runs fight for honour among each other: a few times a day, also while nobody plays. Nobody sees such a
/// bout, so nobody fights it: strength and luck decide.
/// </summary>
static class Bouts
{
    const int ADay = 3, Remembered = 12;

    /// <summary>Who is a fifth stronger wins two of three, who is twice as strong nearly always.</summary>
    const double WeightOfStrength = 4;

    static readonly long between = (long)TimeSpan.FromDays(1).TotalMilliseconds / ADay;

    public static bool IsWon(Session own, Session other) =>
        own.Random.Value < 1 / (1 + Math.Pow(other.Role.StateData.AttackPower / (double)Math.Max(1, own.Role.StateData.AttackPower), WeightOfStrength));

    /// <summary>By how many victories the last bouts went better for somebody than they usually do, or worse. With each bout it changes by one at most.</summary>
    public static int Form(Session person)
    {
        // Everyone has his own times, which follow from who he is.
        var last = (person.Now + person.RoleId * 7_919_000 % between) / between;
        return Enumerable.Range(0, Remembered).Sum(ago => Result(last - ago)) - Remembered / 2;

        // Squared, as sources with neighbouring seeds take turns.
        int Result(long bout) => new Random((int)(person.RoleId * bout * bout)).Next(2);
    }
}
