namespace Lantern.LocalServer.Features;

/// <summary>
/// Which fight has called a role away from its place. Journeys rest meanwhile. A role is in one at most, the last that it has begun;
/// what it leaves behind, each fight settles by itself. A report about a fight that isn't known (the server was closed, or a message
/// got lost) is answered with that fight's end, so that nobody is stuck in one. And whoever comes back after his line was cut hears
/// in which fight he is: he may have asked for it, and never heard that it has begun.
/// </summary>
static class Fights
{
    /// <summary>The others tell how they stand by themselves, once a second.</summary>
    static readonly Dictionary<Fight, Action<Session>> records = new()
    {
        [Fight.GuildHunt] = GuildStrikes.Show,
        [Fight.GuildWear] = GuildStrikes.Show,
        [Fight.GuildTiers] = GuildStrikes.Show,
        [Fight.GuildDungeon] = GuildDungeonLevels.Show,
        [Fight.Dungeon] = Dungeons.Show,
        [Fight.Robbery] = Robberies.Show,
        [Fight.RivalParty] = RivalParties.Show,
        [Fight.WorldBoss] = WorldBosses.Show,
        [Fight.RaidBoss] = RaidBosses.Show,
        [Fight.JobArena] = JobArena.Show,
        [Fight.TeamArena] = TeamArena.Show,
        [Fight.Duel] = Duels.Show,
    };

    public static bool IsIn(Session session, Fight fight) => session.Get<Stage>().Fight == fight;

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

    /// <summary>How things stand, for who has missed something.</summary>
    public static void Show(Session session) => records.GetValueOrDefault(session.Get<Stage>().Fight)?.Invoke(session);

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
