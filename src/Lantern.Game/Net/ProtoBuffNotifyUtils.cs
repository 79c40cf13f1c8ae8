using System.Runtime.InteropServices;
using Google.Protobuf;

namespace Lantern.Game.Net;

/// <summary>
/// Lets any part of the game listen for a kind of message, or for a key such as a message code. Every listener gets a message
/// object of its own. Listeners run in the order in which they were added and stay for as long as the game runs.
/// </summary>
public sealed class ProtoBuffNotifyUtils : Singleton<ProtoBuffNotifyUtils>
{
    readonly Dictionary<Type, List<Action<ByteString>>> dictionary = [];
    readonly Dictionary<int, List<Action<ByteString>>> keyValueEvents = [];
    readonly Dictionary<int, List<Action<ByteString>>> keyEvents = [];

    public void AddListener<T>(Action<T> listener) where T : class, IMessage<T>, new() => Add(dictionary, typeof(T), Parsed(listener));

    public void AddListener<T>(int key, Action<T> listener) where T : class, IMessage<T>, new() => Add(keyValueEvents, key, Parsed(listener));

    public void AddListener(int key, Action listener) => Add(keyEvents, key, _ => listener());

    public void Notify<T>(ByteString bytes) where T : IMessage<T> => Run(dictionary, typeof(T), bytes);

    public void Notify<T>(T message) where T : IMessage<T>
    {
        if (dictionary.ContainsKey(typeof(T)))
            Notify<T>(message.ToByteString());
    }

    /// <summary>For the listeners of the key that take a message.</summary>
    public void Notify(int key, ByteString bytes) => Run(keyValueEvents, key, bytes);

    /// <summary>For the listeners of the key that take none.</summary>
    public void Notify(int key) => Run(keyEvents, key, ByteString.Empty);

    static Action<ByteString> Parsed<T>(Action<T> listener) where T : class, IMessage<T>, new() => bytes =>
    {
        if (SyncUtils.Deserialize<T>(bytes) is { } message)
            listener(message);
    };

    static void Add<TKey>(Dictionary<TKey, List<Action<ByteString>>> events, TKey key, Action<ByteString> listener) where TKey : notnull =>
        (CollectionsMarshal.GetValueRefOrAddDefault(events, key, out _) ??= []).Add(listener);

    static void Run<TKey>(Dictionary<TKey, List<Action<ByteString>>> events, TKey key, ByteString bytes) where TKey : notnull
    {
        if (!events.TryGetValue(key, out var listeners))
            return;
        // One that is added meanwhile waits for the next message.
        var count = listeners.Count;
        for (var i = 0; i < count; i++)
            listeners[i](bytes);
    }
}
