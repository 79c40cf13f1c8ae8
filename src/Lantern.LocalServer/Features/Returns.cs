namespace Lantern.LocalServer.Features;

/// <summary>
/// Whoever has just come, or comes back after his line was cut, hears how everything stands, also in which fight he is: he may have
/// asked for it, and never heard that it has begun.
/// </summary>
static class Returns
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

    public static void Add(Routes routes) => routes.On(Messages.WholeRole, session =>
    {
        if (session.ComesBack())
        {
            records.GetValueOrDefault(Fights.Of(session))?.Invoke(session);
            DungeonMatches.Show(session);
            TellOfToday(session, routes.Mornings);
        }
        return session.Role;
    });

    /// <summary>What was said at midnight may have got lost with his line.</summary>
    static void TellOfToday(Session session, IEnumerable<Action<Session>> news)
    {
        var arrival = session.Get<Arrival>();
        var isNews = arrival.Day > 0 && arrival.Day != session.Today;
        arrival.Day = session.Today;
        foreach (var tell in isNews ? news : [])
            try
            {
                tell(session);
            }
            catch (Refusal)
            {
                // Whatever isn't for him keeps nobody out of the game.
            }
    }

    /// <summary>On which day a role has last come, or come back.</summary>
    sealed class Arrival
    {
        public int Day;
    }
}
