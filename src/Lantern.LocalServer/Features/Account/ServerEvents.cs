namespace Lantern.LocalServer.Features;

/// <summary>What is on for everybody for a while. Just now that is one thing: the forge's fire, which somebody can heat for all.</summary>
static class ServerEvents
{
    static readonly TimeSpan heat = TimeSpan.FromHours(1);

    /// <summary>The time at which all is over is the version of the news: who knows it already needs no answer.</summary>
    public static void Add(Routes routes) => routes.On(Messages.ServerEvents, static (session, known) => known.Value == Version(session) ? null : Now(session));

    public static bool IsForgeHot(Session session) => Version(session) > 0;

    /// <summary>Somebody has heated it already: then it stays hot for longer.</summary>
    public static void HeatForge(Session session)
    {
        var fire = session.Get<Fire>(0);
        fire.Until = Math.Max(fire.Until, session.Now) + (long)heat.TotalMilliseconds;
        Notices.TellAll(session, Messages.ServerEvents, Now(session));
        Notices.TellAll(session, Messages.ForgeEventNotice, new ForgeEventNotice { RoleName = session.Role.StateData.Name });
    }

    static long Version(Session session) => session.Get<Fire>(0).Until is var until && until > session.Now ? until : 0;

    static IntArrayData Now(Session session)
    {
        var news = new IntArrayData { Int64Values = { Version(session) } };
        if (IsForgeHot(session))
            news.Int32Values.Add(ServerEvent.HotForge);
        return news;
    }

    sealed class Fire
    {
        public long Until;
    }
}
