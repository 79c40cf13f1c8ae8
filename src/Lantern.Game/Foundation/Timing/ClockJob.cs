namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// The client's regular jobs, in the order in which they run when several fall due in one step. The feature that a job belongs to says what
/// it does.
/// </summary>
public enum ClockJob
{
    StoreItems,
    HeartBeat,
    Position,
    Party,
    Events,
    News,
    ServerBuffs,
}
