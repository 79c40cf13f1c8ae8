using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Requests over HTTP whose reply is a server message.</summary>
public sealed class MixDPUtils : Singleton<MixDPUtils>
{
    const int Ok = 200;

    /// <summary>The reply is handled like any server message. A failure goes unnoticed.</summary>
    public void BaseRequest(int dataType, long roleId = 0) => BaseRequest(dataType, null, roleId);

    /// <summary>The callback gets the reply first, then it is handled like any server message. No reply is a failure.</summary>
    public void BaseRequest(int dataType, Action<bool, CommonData?>? callback, long roleId = 0) =>
        SyncUtils.GetInstance().ApiHttp2Udp(null, dataType, (code, body) =>
        {
            var reply = code == Ok && body is not null ? SyncUtils.Deserialize<CommonData>(body) : null;
            ServerMsgManager.GetInstance().OnServerMsg(reply);
            callback?.Invoke(reply is not null, reply);
        }, roleId);

    /// <summary>Only the callback gets the reply, which may be none: the server has accepted the request all the same.</summary>
    public void BaseRequest(IMessage message, int dataType, Action<bool, CommonData?>? callback) =>
        SyncUtils.GetInstance().ApiHttp2Udp(message, dataType, (code, body) =>
            callback?.Invoke(code == Ok, body?.Length > 1 ? SyncUtils.Deserialize<CommonData>(body) : null));
}
