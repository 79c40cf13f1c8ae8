namespace Lantern.Engine.Timing;

/// <summary>The order of work within one fixed step.</summary>
public enum StepPhase
{
    /// <summary>The game clock runs its lists, and with them the fight.</summary>
    Clock,

    /// <summary>Followers, tickers and views catch up.</summary>
    Follow,
}
