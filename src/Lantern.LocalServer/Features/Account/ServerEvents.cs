namespace Lantern.LocalServer.Features;

/// <summary>Temporary events for all players. The only one is the hot forge: one player starts it, and forging succeeds more often for everyone.</summary>
static class ServerEvents
{
    static readonly TimeSpan forgeEventDuration = TimeSpan.FromHours(1);

    /// <summary>The end time of the event is also its version number: a client that already knows it gets no answer.</summary>
    public static void Add(Routes routes) =>
        routes.On(Messages.ServerEvents, static (session, known) => known.Value == Version(session) ? null : StateOf(session));

    public static bool HasForgeEvent(Session session) => Version(session) > 0;

    /// <summary>Starts the hot forge, or extends it if it is already running.</summary>
    public static void StartForgeEvent(Session session)
    {
        var fire = session.Get<Fire>(0);
        fire.Until = Math.Max(fire.Until, session.Now) + (long)forgeEventDuration.TotalMilliseconds;
        Notices.SendToAll(session, Messages.ServerEvents, StateOf(session));
        Notices.SendToAll(session, Messages.ForgeEventNotice, new ForgeEventNotice { RoleName = session.Role.StateData.Name });
    }

    static long Version(Session session) => session.Get<Fire>(0).Until is var until && until > session.Now ? until : 0;

    static IntArrayData StateOf(Session session)
    {
        var state = new IntArrayData { Int64Values = { Version(session) } };
        if (HasForgeEvent(session))
            state.Int32Values.Add(ServerEvent.Forge);
        return state;
    }

    sealed class Fire
    {
        /// <summary>End of the hot forge, in Unix milliseconds.</summary>
        public long Until;
    }
}
