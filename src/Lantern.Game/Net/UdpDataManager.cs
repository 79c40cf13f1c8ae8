using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Keeps the latest replies to sign-in, role list and role creation.</summary>
public sealed class UdpDataManager : Singleton<UdpDataManager>
{
    readonly Dictionary<int, long> versions = [];
    readonly Dictionary<int, IMessage> data = [];
    readonly Dictionary<int, Action> listeners = [];

    /// <summary>Adds a listener for a reply, which it can read with <see cref="GetData"/>.</summary>
    public void AddListener(MessageKind reply, Action listener) => listeners[reply.Code] = listeners.GetValueOrDefault(reply.Code) + listener;

    /// <summary>Returns the latest reply, or null if there is none yet.</summary>
    public T? GetData<T>(IServerMessage<T> reply) where T : class, IMessage<T> => (T?)data.GetValueOrDefault(reply.Code);

    protected override void Init()
    {
        Keep(Messages.SignIn);
        Keep(Messages.Roles);
        Keep(Messages.RoleCreation);
    }

    void Keep<T>(IServerMessage<T> reply) where T : class, IMessage<T>, new() =>
        ProtoBuffNotifyUtils.GetInstance().Add(reply.Code, 0, envelope => NotifyDataUpdate(reply, envelope));

    /// <summary>Keeps a reply and calls its listeners, unless it is older than the current one.</summary>
    void NotifyDataUpdate<T>(IServerMessage<T> reply, CommonData envelope) where T : class, IMessage<T>, new()
    {
        // The client itself creates the reply to a sign-in, with its own time as the version. The clock may have been set back since the last one.
        if (reply.Code != Messages.SignIn.Code && envelope.Version < versions.GetValueOrDefault(reply.Code, long.MinValue))
            return;
        versions[reply.Code] = envelope.Version;
        if (SyncUtils.Deserialize<T>(envelope.Data) is not { } message)
            return;
        data[reply.Code] = message;
        App.Current.Notify(listeners.GetValueOrDefault(reply.Code));
    }
}
