namespace Lantern.LocalServer;

/// <summary>
/// Ends a request that the rules forbid; nothing of it is kept. The client learns the status and, where a request can fail in
/// several ways, the number of the reason.
/// </summary>
sealed class Refusal(int status, int? reason = null) : Exception($"Refused with status {status}.")
{
    public int Status => status;
    public int? Reason => reason;

    public static Refusal Because(int reason) => new(400, reason);
}
