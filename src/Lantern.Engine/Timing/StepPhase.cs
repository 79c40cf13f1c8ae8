namespace Lantern.Engine.Timing;

/// <summary>The order of work within one fixed step.</summary>
public enum StepPhase
{
    /// <summary>Fighters and pets decide.</summary>
    Think,

    /// <summary>The game clock runs its lists.</summary>
    Clock,

    /// <summary>Bodies are pushed apart.</summary>
    Collide,

    /// <summary>Followers, tickers and views catch up.</summary>
    Follow,
}
