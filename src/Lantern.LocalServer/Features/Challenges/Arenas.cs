namespace Lantern.LocalServer.Features;

/// <summary>What the arenas share: the check of the soul level, and the tokens given as prizes.</summary>
static class Arenas
{
    /// <summary>Throws a refusal, worded as in the client, if the role's soul level is too low.</summary>
    public static void RequireSoulLevel(Session session, int soulLevel = ArenaRules.MinArenaSoulLevel)
    {
        if (session.Role.StateData.UnlockLevel < soulLevel)
            throw new Refusal($"{DisplayLanguage.GetWord("魂力要求")}{DisplayLanguage.Colon}{soulLevel}");
    }

    public static ItemTemplate Token(Session session) => session.Data.itemTemplates[MapNodeTemplate.ChallengeToken]!;

    public static void GiveTokens(Session session, int number) => session.GiveOrMail(Token(session), number);
}
