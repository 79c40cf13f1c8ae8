using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Keeps the newest reply of each step into the account: sign-in, role list, role creation.</summary>
public sealed class UdpDataManager : Singleton<UdpDataManager>
{
    readonly Dictionary<int, long> versions = [];
    readonly Dictionary<int, IMessage> data = [];
    readonly Dictionary<int, Action> listener = [];

    /// <summary>The listener finds the message with <see cref="GetData"/>.</summary>
    public void AddListener(MessageKind reply, Action listener) => this.listener[reply.Code] = this.listener.GetValueOrDefault(reply.Code) + listener;

    /// <summary>Nothing when none has come.</summary>
    public T? GetData<T>(INews<T> reply) where T : class, IMessage<T> => (T?)data.GetValueOrDefault(reply.Code);

    protected override void Init()
    {
        Keep(Messages.SignIn);
        Keep(Messages.Roles);
        Keep(Messages.RoleCreation);
    }

    void Keep<T>(INews<T> reply) where T : class, IMessage<T>, new() =>
        ProtoBuffNotifyUtils.GetInstance().Add(reply.Code, 0, envelope => NotifyDataUpdate(reply, envelope));

    /// <summary>Drops a message that is older than the one kept.</summary>
    void NotifyDataUpdate<T>(INews<T> reply, CommonData envelope) where T : class, IMessage<T>, new()
    {
        // A sign-in carries the time of this device, which may have been set back since the last one.
        if (reply.Code != Messages.SignIn.Code && envelope.Version < versions.GetValueOrDefault(reply.Code, long.MinValue))
            return;
        versions[reply.Code] = envelope.Version;
        if (SyncUtils.Deserialize<T>(envelope.Data) is not { } message)
            return;
        data[reply.Code] = message;
        App.Current.Notify(listener.GetValueOrDefault(reply.Code));
    }
}
