using Lantern.LocalServer.Roads;

namespace Lantern.LocalServer;

/// <summary>
/// One request at work: who asks, what he has, and what he is told. Every message got here may be changed at will. The changes
/// are kept, and the messages sent, when the request succeeds.
/// </summary>
sealed class Session(Changes changes, Caller caller, TimeProvider time)
{
    readonly List<byte[]> unsent = [];

    public DataTemplate Data => DataTemplate.Shipped;
    public long AccountId => caller.AccountId;
    public Account Account => Get<Account>(AccountId);

    /// <summary>The role that the request is about, always one of the player's own.</summary>
    public long RoleId => Account.Roles.Contains(caller.RoleId) ? caller.RoleId : throw new Refusal(404);
    public RoleData Role => Get<RoleData>(RoleId);

    /// <summary>Unix milliseconds.</summary>
    public long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    public IReadOnlyList<byte[]> Unsent => unsent;

    /// <summary>What the role has of this kind.</summary>
    public T Get<T>() where T : IMessage<T>, new() => changes.Get<T>(RoleId);

    public T Get<T>(long owner) where T : IMessage<T>, new() => changes.Get<T>(owner);

    public List<T> All<T>() where T : IMessage<T>, new() => changes.All<T>();

    public void Remove(long owner) => changes.Remove(owner);

    public long NewId() => changes.NewId();

    /// <summary>Tells the player something, as it is now.</summary>
    public void Send<T>(INews<T> message, T payload) where T : IMessage<T> => Send(message.Code, payload);

    public void Send(INews message) => Send(message.Code, null);

    internal void Send(int code, IMessage? payload) => unsent.AddRange(Frames.InParts(CommonData.Of(code, payload)));
}
