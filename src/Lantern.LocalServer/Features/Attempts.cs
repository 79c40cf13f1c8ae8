namespace Lantern.LocalServer.Features;

/// <summary>Counts what a role may do only a limited number of times a day. The counts start over at midnight, local time.</summary>
static class Attempts
{
    public static int Used(Session session, string action) => CountsToday(session).GetValueOrDefault(action);

    public static void Use(Session session, string action, int max)
    {
        var used = Used(session, action);
        if (used >= max)
            throw new Refusal("次数不足");
        CountsToday(session)[action] = used + 1;
    }

    public static void Reset(Session session, string action) => CountsToday(session).Remove(action);

    static Dictionary<string, int> CountsToday(Session session)
    {
        var tally = session.Get<Tally>();
        if (tally.Day != session.Today)
            (tally.Day, tally.Used) = (session.Today, []);
        return tally.Used;
    }

    sealed class Tally
    {
        public int Day;
        public Dictionary<string, int> Used = [];
    }
}
