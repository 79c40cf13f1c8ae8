using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Requests over HTTP whose reply is a server message.</summary>
public sealed class MixDPUtils : Singleton<MixDPUtils>
{
    /// <summary>The reply is handled like any server message. A failure goes unnoticed.</summary>
    public void BaseRequest(IRequest message, long roleId = 0) => Ask(message, null, roleId);

    /// <summary>The callback gets the reply first, then it is handled like any server message. No reply is a failure.</summary>
    public void BaseRequest<T>(Message<T> message, Action<bool, T?> callback, long roleId = 0) where T : class, IMessage<T>, new() =>
        Ask(message, (_, reply) => callback(reply is not null, SyncUtils.Deserialize<T>(reply?.Data)), roleId);

    /// <summary>The same for who wants to tell a refusal from a lost answer: it comes as a number.</summary>
    /// <param name="begins">A fight begins with the answer: that is never too old, and who asked again would begin another one.</param>
    public void BaseRequest(IRequest message, Action<int> callback, bool begins = false) =>
        Ask(message, (status, _) => callback(status), 0, begins: begins);

    /// <summary>Only the callback gets the reply, which may be none: the server has accepted the request all the same.</summary>
    public void BaseRequest<TRequest, T>(TRequest payload, Message<TRequest, T> message, Action<bool, T?> callback)
        where TRequest : IMessage<TRequest> where T : class, IMessage<T>, new() =>
        SyncUtils.GetInstance().Post(message.Code, payload, 0, (code, reply) => callback(code == SyncUtils.Ok, SyncUtils.Deserialize<T>(reply?.Data)));

    /// <summary>
    /// The callback hears whether the server has done it, and a refusal by its number. A reply is handled like any server message,
    /// but for one that comes too late: nothing is done twice to hear it again, so the caller asks how things stand. Once the role has left,
    /// nobody hears anything.
    /// </summary>
    /// <param name="begins">A fight begins with the answer, however late that comes.</param>
    public void BaseRequest<TRequest>(TRequest payload, IRequest<TRequest> message, Action<int> callback, bool begins = false)
        where TRequest : IMessage<TRequest>
    {
        var answer = ServerMsgManager.GetInstance().Await();
        SyncUtils.GetInstance().Post(message.Code, payload, 0, (status, reply) => answer.Arrive(() =>
        {
            if (answer.IsGivenUp)
                return;
            if (reply is not null && (begins || !answer.IsOvertaken))
                answer.Tell(reply);
            callback(status);
        }));
    }

    /// <summary>A reply that comes too late is asked for again, and one for a role that has left is dropped.</summary>
    static void Ask(IRequest message, Action<int, CommonData?>? callback, long roleId, bool toTheEnd = false, bool begins = false)
    {
        var answer = ServerMsgManager.GetInstance().Await(toTheEnd);
        SyncUtils.GetInstance().Post(message.Code, null, roleId, (status, reply) => answer.Arrive(() =>
        {
            if (answer.IsGivenUp)
                return;
            if (reply is not null && answer.IsOvertaken && !begins)
            {
                Ask(message, callback, roleId, toTheEnd: true);
                return;
            }
            if (reply is not null)
                answer.Tell(reply);
            else if (callback is null && roleId == 0)
                RDPUtils.GetInstance().Ask(null, message.Code, message.Code);
            callback?.Invoke(status, reply);
        }));
    }
}
