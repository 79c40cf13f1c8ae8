namespace Lantern.Game.Net;

/// <summary>Result of a request over HTTP. The status is 0 without an answer; the body is null if the answer broke off.</summary>
readonly record struct HttpReply(int Status, byte[]? Body)
{
    public bool IsOk => Status == SyncUtils.Ok && Body is not null;
}
