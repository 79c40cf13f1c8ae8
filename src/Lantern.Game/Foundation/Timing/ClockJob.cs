namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// The client's regular jobs, in the order in which they run when several are due in one step. The feature that owns a job sets its work with
/// <see cref="GameManager.SetJob"/>.
/// </summary>
public enum ClockJob
{
    FillStorageBox,
    SendHeartbeat,
    ReportPosition,
    CheckParty,
    RequestEvents,
    RequestNews,
    RefreshBuffs,
}
