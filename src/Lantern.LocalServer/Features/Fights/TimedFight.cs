namespace Lantern.LocalServer.Features;

/// <summary>
/// A fight with a time limit that the client simulates. Only its first reported result counts. If none comes, for example because the
/// program was closed, the fight is lost a minute after its time limit.
/// </summary>
sealed class TimedFight
{
    /// <summary>The time limit, and the extra time for the result to arrive, in milliseconds.</summary>
    const long MaxDuration = 180_000, ResultDelay = 60_000;

    /// <summary>Id of the running fight, or 0.</summary>
    public long Version;
    public long BeganAt;
    public long EndsAt;

    public void Begin(Session session) => (Version, BeganAt, EndsAt) = (session.NewId(), session.Now, session.Now + MaxDuration);

    /// <summary>Returns whether a fight has begun and still has time left.</summary>
    public bool IsRunning(Session session) => Version != 0 && session.Now < EndsAt;

    public bool IsLost(Session session) => Version != 0 && !session.IsStillAhead(EndsAt + ResultDelay, TimeSpan.FromMilliseconds(2 * MaxDuration));

    /// <summary>Ends the fight. Returns false if it was over already, so that the result doesn't count.</summary>
    public bool End(Session session, Fight fight, long version)
    {
        if (Version == 0 || version != Version)
            return false;
        Version = 0;
        Fights.End(session, fight);
        return true;
    }

    /// <summary>Returns the Unix time in seconds at which the fight ended. Without a result, that is its time limit.</summary>
    public long SecondOfEnd(Session session) => Math.Min(session.Now, EndsAt) / 1000;

    public long SecondsFought(Session session) => Math.Clamp(session.Now - BeganAt, 0, MaxDuration) / 1000;
}
