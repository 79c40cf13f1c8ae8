namespace Lantern.Game.Net;

/// <summary>How a request over HTTP ended: status 0 without any answer, no body when the answer broke off.</summary>
readonly record struct HttpReply(int Status, byte[]? Body)
{
    public bool IsOk => Status == SyncUtils.Ok && Body is not null;
}
