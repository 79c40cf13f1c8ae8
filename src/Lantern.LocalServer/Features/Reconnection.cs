namespace Lantern.LocalServer.Features;

/// <summary>
/// Brings a client that has just connected or reconnected up to date. This includes the fight the role is in, because the message that
/// started the fight may have been lost.
/// </summary>
static class Reconnection
{
    /// <summary>Methods that send the current state of a fight. Fights missing here send their state every second anyway.</summary>
    static readonly Dictionary<Fight, Action<Session>> stateSenders = new()
    {
        [Fight.GuildHunt] = GuildFights.SendState,
        [Fight.GuildKillableBoss] = GuildFights.SendState,
        [Fight.GuildSharedBoss] = GuildFights.SendState,
        [Fight.GuildDungeon] = GuildDungeonLevels.SendState,
        [Fight.Dungeon] = Dungeons.SendState,
        [Fight.Robbery] = Robberies.SendState,
        [Fight.RivalParty] = RivalParties.SendState,
        [Fight.WorldBoss] = WorldBosses.SendState,
        [Fight.RaidBoss] = RaidBosses.SendState,
        [Fight.JobArena] = JobArena.SendState,
        [Fight.TeamArena] = TeamArena.SendState,
        [Fight.Duel] = Duels.SendState,
    };

    public static void Add(Routes routes) => routes.On(Messages.WholeRole, session =>
    {
        if (session.TakeReconnected())
        {
            stateSenders.GetValueOrDefault(Fights.Of(session))?.Invoke(session);
            DungeonMatches.SendState(session);
            SendDailyUpdates(session, routes.MidnightHandlers);
        }
        return session.Role;
    });

    /// <summary>Sends what was sent at midnight, if the role comes back on a new day: the client may have missed it.</summary>
    static void SendDailyUpdates(Session session, IEnumerable<Action<Session>> updates)
    {
        var arrival = session.Get<Arrival>();
        var isNewDay = arrival.Day > 0 && arrival.Day != session.Today;
        arrival.Day = session.Today;
        foreach (var update in isNewDay ? updates : [])
            try
            {
                update(session);
            }
            catch (Refusal)
            {
                // A feature that isn't open to the role must not keep the player out of the game.
            }
    }

    /// <summary>The day on which a role last connected.</summary>
    sealed class Arrival
    {
        public int Day;
    }
}
