namespace Lantern.LocalServer.Features;

/// <summary>
/// Which fight has called a role away from its place. Journeys rest meanwhile. A role is in one at most, the last that it has begun;
/// what it leaves behind, each fight settles by itself. A report about a fight that isn't known (the server was closed, or a message
/// got lost) is answered with that fight's end, so that nobody is stuck in one.
/// </summary>
static class Fights
{
    public static bool IsIn(Session session, Fight fight) => Of(session) == fight;

    public static bool IsInAny(Session session) => !IsIn(session, Fight.None);

    public static void Begin(Session session, Fight fight) => session.Get<Stage>().Fight = fight;

    /// <summary>Only this one: by now another may have begun.</summary>
    public static void End(Session session, Fight fight)
    {
        if (IsIn(session, fight))
            Leave(session);
    }

    /// <summary>Whoever is told of his place is back there.</summary>
    public static void Leave(Session session) => Begin(session, Fight.None);

    public static Fight Of(Session session) => session.Get<Stage>().Fight;

    sealed class Stage
    {
        public Fight Fight;
    }
}

enum Fight
{
    None,
    GuildHunt,
    GuildWear,
    GuildTiers,
    GuildDungeon,
    Dungeon,
    Robbery,
    RivalParty,
    AnotherWorld,
    WorldBoss,
    SummonedBoss,
    RaidBoss,
    MobsRaid,
    JobArena,
    TeamArena,
    Duel,
}
