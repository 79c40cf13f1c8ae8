using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Sends requests over HTTP that are answered with a server message.</summary>
public sealed class MixDPUtils : Singleton<MixDPUtils>
{
    /// <summary>
    /// Sends a request whose reply is handled like any server message. Without a reply it is sent again over TCP, unless <paramref name="roleId"/> is
    /// given.
    /// </summary>
    public void BaseRequest(IRequest message, long roleId = 0) => Send(message, null, roleId);

    /// <summary>The callback gets true and the reply, or false and null. After that, the reply is handled like any server message.</summary>
    public void BaseRequest<T>(Message<T> message, Action<bool, T?> callback, long roleId = 0) where T : class, IMessage<T>, new() =>
        Send(message, (_, reply) => callback(reply is not null, SyncUtils.Deserialize<T>(reply?.Data)), roleId);

    /// <summary>Sends a request. The callback gets the status, see <see cref="SyncUtils.IsAnswered"/>.</summary>
    /// <param name="startsFight">Whether the reply starts a fight. Even a late reply is then handled, as a repeated request would start another fight.</param>
    public void BaseRequest(IRequest message, Action<int> callback, bool startsFight = false) =>
        Send(message, (status, _) => callback(status), 0, startsFight: startsFight);

    /// <summary>Sends a request whose reply goes only to the callback. The reply may be null even if the server has accepted the request.</summary>
    public void BaseRequest<TRequest, T>(TRequest payload, Message<TRequest, T> message, Action<bool, T?> callback)
        where TRequest : IMessage<TRequest> where T : class, IMessage<T>, new() =>
        SyncUtils.GetInstance().Post(message.Code, payload, 0, (status, reply) => callback(status == SyncUtils.Ok, SyncUtils.Deserialize<T>(reply?.Data)));

    /// <summary>
    /// Sends a request that changes something. The callback gets its status. The reply is handled like any server message, unless it was so late that
    /// newer messages were handled first: then it is dropped, because the request can't be repeated, and the caller has to request the current state. If
    /// the role has left the game, the callback isn't called.
    /// </summary>
    /// <param name="startsFight">Whether the reply starts a fight. It is then handled however late it arrives.</param>
    public void BaseRequest<TRequest>(TRequest payload, IRequest<TRequest> message, Action<int> callback, bool startsFight = false)
        where TRequest : IMessage<TRequest>
    {
        var answer = ServerMsgManager.GetInstance().AwaitAnswer();
        SyncUtils.GetInstance().Post(message.Code, payload, 0, (status, reply) => answer.Complete(() =>
        {
            if (answer.IsGivenUp)
                return;
            if (reply is not null && (startsFight || !answer.IsOutdated))
                answer.Dispatch(reply);
            callback(status);
        }));
    }

    /// <summary>
    /// Sends a request without a payload. Sends it again if newer messages were handled before its reply, unless it starts a fight. If the role has left
    /// the game, drops the reply and doesn't call the callback.
    /// </summary>
    static void Send(IRequest message, Action<int, CommonData?>? callback, long roleId, bool waitsForever = false, bool startsFight = false)
    {
        var answer = ServerMsgManager.GetInstance().AwaitAnswer(waitsForever);
        SyncUtils.GetInstance().Post(message.Code, null, roleId, (status, reply) => answer.Complete(() =>
        {
            if (answer.IsGivenUp)
                return;
            if (reply is not null && answer.IsOutdated && !startsFight)
            {
                Send(message, callback, roleId, waitsForever: true);
                return;
            }
            if (reply is not null)
                answer.Dispatch(reply);
            else if (callback is null && roleId == 0)
                RDPUtils.GetInstance().SendQuestion(null, message.Code, message.Code);
            callback?.Invoke(status, reply);
        }));
    }
}
