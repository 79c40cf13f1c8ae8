namespace Lantern.LocalServer.Features;

/// <summary>
/// A fight against time, as the server remembers it: the client fights it. Its first result counts. When none comes, because the program
/// was closed or another fight has taken the stage, it is lost a minute after its time.
/// </summary>
sealed class TimedFight
{
    /// <summary>In milliseconds.</summary>
    const long Longest = 180_000, UntilLost = 60_000;

    /// <summary>0 when none goes on.</summary>
    public long Version;
    public long BeganAt;
    public long EndsAt;

    public void Begin(Session session) => (Version, BeganAt, EndsAt) = (session.NewId(), session.Now, session.Now + Longest);

    /// <summary>Who asks again, because the answer got lost, is in the same fight.</summary>
    public bool GoesOn(Session session) => Version != 0 && session.Now < EndsAt;

    public bool IsLost(Session session) => Version != 0 && session.Now >= EndsAt + UntilLost;

    /// <summary>Says whether this result is the first one.</summary>
    public bool End(Session session, Fight fight, long version)
    {
        if (Version == 0 || version != Version)
            return false;
        Version = 0;
        Fights.End(session, fight);
        return true;
    }

    public long SecondsFought(Session session) => Math.Clamp(session.Now - BeganAt, 0, Longest) / 1000;
}
