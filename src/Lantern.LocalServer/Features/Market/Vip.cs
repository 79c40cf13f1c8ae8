namespace Lantern.LocalServer.Features;

/// <summary>Services that run for some days. Nobody has one before something has started it.</summary>
static class Vip
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.Vip, (session, service) => Shown(session, service.Value));
        routes.AtMidnight(static session =>
        {
            foreach (var service in session.Get<Services>(session.AccountId).EndsAt.Keys)
                session.Send(Messages.Vip, Shown(session, service));
        });
    }

    /// <summary>A day that has begun counts.</summary>
    public static int DaysLeft(Session session, int service) =>
        (int)Math.Ceiling(Math.Max(0,
            session.Get<Services>(session.AccountId).EndsAt.GetValueOrDefault(service) - session.Now) / TimeSpan.FromDays(1).TotalMilliseconds);

    /// <summary>Starts the service, or lets it run on for so many days.</summary>
    public static void Extend(Session session, int service, int days)
    {
        var services = session.Get<Services>(session.AccountId).EndsAt;
        services[service] = Math.Max(session.Now, services.GetValueOrDefault(service)) + days * (long)TimeSpan.FromDays(1).TotalMilliseconds;
        session.Send(Messages.Vip, Shown(session, service));
    }

    /// <summary>The day on which it ends, as <see cref="Session.Today"/> counts them; today, if it doesn't run.</summary>
    public static int LastDay(Session session, int service) =>
        Math.Max(session.Today, session.DayOf(session.Get<Services>(session.AccountId).EndsAt.GetValueOrDefault(service)));

    /// <summary>A day as <see cref="Session.Today"/> counts them, not before the last start of the service.</summary>
    public static bool RunsOn(Session session, int service, int day) =>
        day <= session.DayOf(session.Get<Services>(session.AccountId).EndsAt.GetValueOrDefault(service));

    /// <summary>On how much of the time until now it has run, as it may have ended meanwhile.</summary>
    public static double ShareOf(Session session, int service, TimeSpan time) =>
        Math.Clamp(1 - (session.Now - session.Get<Services>(session.AccountId).EndsAt.GetValueOrDefault(service)) / time.TotalMilliseconds, 0, 1);

    static Int32Array2Data Shown(Session session, int service) => new() { Values = { service, DaysLeft(session, service) } };

    sealed class Services
    {
        public Dictionary<int, long> EndsAt = [];
    }
}
