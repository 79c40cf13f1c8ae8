namespace Lantern.LocalServer.Features;

/// <summary>Counts what a role may do only a limited number of times a day. The counts start over at midnight, local time.</summary>
static class Attempts
{
    public static int Used(Session session, string what) => Today(session).GetValueOrDefault(what);

    public static void Use(Session session, string what, int most)
    {
        var used = Used(session, what);
        if (used >= most)
            throw new Refusal("次数不足");
        Today(session)[what] = used + 1;
    }

    public static void Renew(Session session, string what) => Today(session).Remove(what);

    static Dictionary<string, int> Today(Session session)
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
