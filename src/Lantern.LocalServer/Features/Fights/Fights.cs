namespace Lantern.LocalServer.Features;

/// <summary>
/// Which fight has called a role away from its place. Journeys rest meanwhile. A role is in one at most;
/// what it leaves behind, each fight settles by itself. A report about a fight that isn't known (the server was closed, or a message
/// got lost) is answered with that fight's end, so that nobody is stuck in one.
/// </summary>
static class Fights
{
    /// <summary>It may have got lost.</summary>
    static readonly TimeSpan longestWayHome = TimeSpan.FromSeconds(10);

    public static bool IsIn(Session session, Fight fight) => Of(session) == fight;

    public static bool IsInAny(Session session) => !IsIn(session, Fight.None);

    /// <summary>
    /// His last one is over, and he still sees how it has ended. Who were called to another one now would hardly see it: his way home leads
    /// out of that one, too.
    /// </summary>
    public static bool IsOnWayHome(Session session) => Math.Abs(session.Now - session.Get<Stage>().OverAt) < longestWayHome.TotalMilliseconds;

    public static bool CanBeCalled(Session session) => !IsInAny(session) && !IsOnWayHome(session);

    /// <summary>Who asks for two at once gets the first one.</summary>
    public static void Begin(Session session, Fight fight)
    {
        if (IsInAny(session) && !IsIn(session, fight))
            throw new Refusal("无法操作");
        Follow(session, fight);
    }

    /// <summary>The client has begun it by itself, and has left any other for it.</summary>
    public static void Follow(Session session, Fight fight) => Set(session, fight);

    /// <summary>Only this one: by now another may have begun.</summary>
    public static void End(Session session, Fight fight)
    {
        if (IsIn(session, fight))
            Set(session, Fight.None, overAt: session.Now);
    }

    /// <summary>Whoever is told of his place is back there.</summary>
    public static void Leave(Session session) => Set(session, Fight.None);

    public static Fight Of(Session session) => session.Get<Stage>().Fight;

    static void Set(Session session, Fight fight, long overAt = 0)
    {
        var stage = session.Get<Stage>();
        (stage.Fight, stage.OverAt) = (fight, overAt);
    }

    sealed class Stage
    {
        public Fight Fight;

        /// <summary>When the last one has ended; 0 as soon as he is home.</summary>
        public long OverAt;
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
