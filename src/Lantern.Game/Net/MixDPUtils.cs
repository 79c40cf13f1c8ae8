using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Requests over HTTP whose reply is a server message.</summary>
public sealed class MixDPUtils : Singleton<MixDPUtils>
{
    const int Ok = 200;

    /// <summary>The reply is handled like any server message. A failure goes unnoticed.</summary>
    public void BaseRequest(IRequest message, long roleId = 0) => Ask(message, null, roleId);

    /// <summary>The callback gets the reply first, then it is handled like any server message. No reply is a failure.</summary>
    public void BaseRequest<T>(Message<T> message, Action<bool, T?> callback, long roleId = 0) where T : class, IMessage<T>, new() =>
        Ask(message, reply => callback(reply is not null, SyncUtils.Deserialize<T>(reply?.Data)), roleId);

    /// <summary>Only the callback gets the reply, which may be none: the server has accepted the request all the same.</summary>
    public void BaseRequest<TRequest, T>(TRequest payload, Message<TRequest, T> message, Action<bool, T?> callback)
        where TRequest : IMessage<TRequest> where T : class, IMessage<T>, new() =>
        SyncUtils.GetInstance().Post(message.Code, payload, 0, (code, reply) => callback(code == Ok, SyncUtils.Deserialize<T>(reply?.Data)));

    /// <summary>The callback hears whether the server has done it, and a refusal by its number. A reply is handled like any server message.</summary>
    public void BaseRequest<TRequest>(TRequest payload, IRequest<TRequest> message, Action<int> callback) where TRequest : IMessage<TRequest> =>
        Ask(message.Code, payload, 0, (code, _) => callback(code));

    static void Ask(IRequest message, Action<CommonData?>? callback, long roleId) => Ask(message.Code, null, roleId, (_, reply) => callback?.Invoke(reply));

    static void Ask(int code, IMessage? payload, long roleId, Action<int, CommonData?> callback)
    {
        var answer = ServerMsgManager.GetInstance().Await();
        SyncUtils.GetInstance().Post(code, payload, roleId, (status, reply) =>
        {
            answer.Arrive(reply);
            callback(status, reply);
        });
    }
}
