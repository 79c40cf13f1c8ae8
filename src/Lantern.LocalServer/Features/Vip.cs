namespace Lantern.LocalServer.Features;

/// <summary>Services that run for some days. Nobody has one before something has started it.</summary>
static class Vip
{
    public static void Add(Routes routes) =>
        routes.On(Messages.Vip, (session, service) => new Int32Array2Data { Values = { service.Value, DaysLeft(session, service.Value) } });

    /// <summary>A day that has begun counts.</summary>
    public static int DaysLeft(Session session, int service) =>
        (int)Math.Ceiling(Math.Max(0, session.Get<Services>(session.AccountId).EndsAt.GetValueOrDefault(service) - session.Now) / TimeSpan.FromDays(1).TotalMilliseconds);

    sealed class Services
    {
        public Dictionary<int, long> EndsAt = [];
    }
}
