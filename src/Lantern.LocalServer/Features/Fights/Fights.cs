namespace Lantern.LocalServer.Features;

/// <summary>
/// Remembers which fight a role is in. A role is in one at most, and its journey pauses meanwhile. When a role switches to another fight, the
/// feature of the old fight has to notice that and clean up. A report about a fight that is over must be answered with the message that ends this
/// fight. Otherwise a client that missed the end would be stuck in the fight.
/// </summary>
static class Fights
{
    /// <summary>Maximum time that a role counts as returning to the map. The message that ends this may get lost.</summary>
    static readonly TimeSpan maxReturnTime = TimeSpan.FromSeconds(10);

    public static bool IsIn(Session session, Fight fight) => Of(session) == fight;

    public static bool IsInAny(Session session) => !IsIn(session, Fight.None);

    /// <summary>
    /// Returns whether the role's last fight has just ended and the player still sees the result. Such a role can't be sent into another fight,
    /// because the client's return to the map would end that fight, too.
    /// </summary>
    public static bool IsReturning(Session session) => Math.Abs(session.Now - session.Get<Stage>().OverAt) < maxReturnTime.TotalMilliseconds;

    public static bool IsAvailable(Session session) => !IsInAny(session) && !IsReturning(session);

    /// <summary>Puts the role into a fight. Throws a refusal if it is in a different one.</summary>
    public static void Begin(Session session, Fight fight)
    {
        if (IsInAny(session) && !IsIn(session, fight))
            throw new Refusal("无法操作");
        SwitchTo(session, fight);
    }

    /// <summary>Puts the role into a fight, even from a different one. For fights that a client can start by itself.</summary>
    public static void SwitchTo(Session session, Fight fight) => Set(session, fight);

    /// <summary>Ends this fight. Does nothing if the role is in a different one by now.</summary>
    public static void End(Session session, Fight fight)
    {
        if (IsIn(session, fight))
            Set(session, Fight.None, overAt: session.Now);
    }

    /// <summary>Marks the role as back at its place on the map.</summary>
    public static void ReturnToMap(Session session) => Set(session, Fight.None);

    public static Fight Of(Session session) => session.Get<Stage>().Fight;

    static void Set(Session session, Fight fight, long overAt = 0)
    {
        var stage = session.Get<Stage>();
        (stage.Fight, stage.OverAt) = (fight, overAt);
    }

    sealed class Stage
    {
        public Fight Fight;

        /// <summary>Time at which the last fight ended; 0 once the role is back on the map.</summary>
        public long OverAt;
    }
}

/// <summary>Stored as a number, so new values go at the end.</summary>
enum Fight
{
    None,
    GuildHunt,
    GuildKillableBoss,
    GuildSharedBoss,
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
