using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// Passes each message to its listeners, whether it comes from the server or from another part of the game. Each listener gets its own
/// copy of the payload, and an exception in one doesn't affect the others. Listeners can't be removed.
/// </summary>
public sealed class ProtoBuffNotifyUtils : Singleton<ProtoBuffNotifyUtils>
{
    readonly Dictionary<int, Listener[]> listeners = [];

    /// <summary>Adds a listener. Listeners with a lower <paramref name="order"/> run first; with the same order, the one added first.</summary>
    public void AddListener<T>(IServerMessage<T> message, Action<T> listener, int order = 0) where T : class, IMessage<T>, new() =>
        Add(message.Code, order, envelope =>
        {
            if (SyncUtils.Deserialize<T>(envelope.Data) is { } payload)
                listener(payload);
        });

    public void AddListener(IServerMessage message, Action listener, int order = 0) => Add(message.Code, order, _ => listener());

    /// <summary>Passes a message to its listeners at once, as if the server had sent it.</summary>
    public void Notify<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => Notify(CommonData.Of(message, payload));

    public void Notify(IServerMessage message) => Notify(CommonData.Of(message));

    internal void Notify(CommonData envelope)
    {
        if (!listeners.TryGetValue(envelope.DataType, out var all))
        {
            LogUtil.Once($"Nobody takes server message {envelope.DataType}.");
            return;
        }
        // A listener that is added during this loop doesn't get this message.
        foreach (var listener in all)
            Call(listener, envelope);
    }

    /// <summary>Adds a listener that gets the whole envelope.</summary>
    internal void Add(int code, int order, Action<CommonData> handle)
    {
        Listener[] all = [.. listeners.GetValueOrDefault(code, []), new Listener(order, handle)];
        listeners[code] = [.. all.OrderBy(static listener => listener.Order)];
    }

    static void Call(Listener listener, CommonData envelope)
    {
        try
        {
            listener.Handle(envelope);
        }
        catch (Exception error)
        {
            App.Current.Report(new InvalidOperationException($"Server message {envelope.DataType} failed.", error));
        }
    }

    readonly record struct Listener(int Order, Action<CommonData> Handle);
}
