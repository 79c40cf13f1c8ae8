namespace Lantern.LocalServer.Features;

/// <summary>What the fights for honour share: who may come, and the tokens in which all of them pay.</summary>
static class Arenas
{
    /// <summary>Refuses in the words that the client uses there.</summary>
    public static void Check(Session session, int soulLevel = ArenaRules.ArenaLevel)
    {
        if (session.Role.StateData.UnlockLevel < soulLevel)
            throw new Refusal($"{DisplayLanguage.GetWord("魂力要求")}{DisplayLanguage.Colon}{soulLevel}");
    }

    public static ItemTemplate Token(Session session) => session.Data.itemTemplates[MapNodeTemplate.ChallengeToken]!;

    /// <summary>Rivals who were driven away leave one or two as well.</summary>
    public static void Pay(Session session, int number) => session.GiveOrMail(Token(session), number);
}
