namespace Lantern.LocalServer.Features;

/// <summary>The VIP services of an account. Each runs for a number of days after an item or a purchase has started it.</summary>
static class Vip
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.Vip, (session, service) => StateOf(session, service.Value));
        routes.AtMidnight(static session =>
        {
            foreach (var service in session.Get<Services>(session.AccountId).EndsAt.Keys)
                session.Send(Messages.Vip, StateOf(session, service));
        });
    }

    /// <summary>Returns the remaining days of a service, rounded up.</summary>
    public static int DaysLeft(Session session, int service) =>
        (int)Math.Ceiling(Math.Max(0,
            session.Get<Services>(session.AccountId).EndsAt.GetValueOrDefault(service) - session.Now) / TimeSpan.FromDays(1).TotalMilliseconds);

    /// <summary>Starts the service, or extends it by a number of days.</summary>
    public static void Extend(Session session, int service, int days)
    {
        var services = session.Get<Services>(session.AccountId).EndsAt;
        services[service] = Math.Max(session.Now, services.GetValueOrDefault(service)) + days * (long)TimeSpan.FromDays(1).TotalMilliseconds;
        session.Send(Messages.Vip, StateOf(session, service));
    }

    /// <summary>Returns the day on which the service ends, counted like <see cref="Session.Today"/>. Returns today if it isn't running.</summary>
    public static int LastDay(Session session, int service) =>
        Math.Max(session.Today, session.DayOf(session.Get<Services>(session.AccountId).EndsAt.GetValueOrDefault(service)));

    /// <summary>Returns whether the service runs on a day, counted like <see cref="Session.Today"/>. Also true for days before it started.</summary>
    public static bool RunsOn(Session session, int service, int day) =>
        day <= session.DayOf(session.Get<Services>(session.AccountId).EndsAt.GetValueOrDefault(service));

    /// <summary>Returns the share of a period that passed before the service ended. <paramref name="start"/> is a Unix time in milliseconds.</summary>
    public static double ActiveShare(Session session, int service, long start, TimeSpan period) =>
        Math.Clamp((session.Get<Services>(session.AccountId).EndsAt.GetValueOrDefault(service) - start) / period.TotalMilliseconds, 0, 1);

    static Int32Array2Data StateOf(Session session, int service) => new() { Values = { service, DaysLeft(session, service) } };

    sealed class Services
    {
        public Dictionary<int, long> EndsAt = [];
    }
}
