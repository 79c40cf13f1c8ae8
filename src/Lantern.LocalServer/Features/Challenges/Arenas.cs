namespace Lantern.LocalServer.Features;

/// <summary>What the fights for honour share: who may come, how long a fight lasts, and the tokens in which all of them pay.</summary>
static class Arenas
{
    /// <summary>In milliseconds. After that the client has a minute to say how it went.</summary>
    const long LongestFight = 180_000, UntilLost = 60_000;

    /// <summary>Refuses in the words that the client uses there.</summary>
    public static void Check(Session session, int soulLevel = ArenaRules.ArenaLevel)
    {
        if (session.Role.StateData.UnlockLevel < soulLevel)
            throw new Refusal($"{DisplayLanguage.GetWord("魂力要求")}{DisplayLanguage.Colon}{soulLevel}");
    }

    public static ItemTemplate Token(Session session) => session.Data.itemTemplates[1316]!;

    /// <summary>Rivals who were driven away leave one or two as well.</summary>
    public static void Pay(Session session, int number) => session.GiveOrMail(Token(session), number);

    /// <summary>Of a fight that begins now.</summary>
    public static long EndOfFight(Session session) => session.Now + LongestFight;

    public static long BeginOfFight(long endsAt) => endsAt - LongestFight;

    public static bool IsLost(Session session, long endsAt) => session.Now >= endsAt + UntilLost;

    public static long SecondsFought(Session session, long endsAt) => Math.Clamp(session.Now - BeginOfFight(endsAt), 0, LongestFight) / 1000;
}
