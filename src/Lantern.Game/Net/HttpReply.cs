namespace Lantern.Game.Net;

/// <summary>
/// Result of a request over HTTP. The status is 0 if no reply arrived. The body is null if it didn't arrive completely. The reason of a failure is for
/// the log.
/// </summary>
readonly record struct HttpReply(int Status, byte[]? Body, string? Reason)
{
    public bool IsOk => Status == SyncUtils.Ok && Body is not null;
}
