using System.Reflection;
using System.Text.Json;

namespace Lantern.LocalServer;

/// <summary>
/// Registry of everything the server does: handlers of requests, reactions to changes, and recurring work. A feature is a static class
/// that registers its own handlers in <c>Add(Routes)</c>; the constructor finds these methods by reflection.
/// </summary>
sealed class Routes
{
    readonly Dictionary<int, Func<Session, ByteString, IMessage?>> handlers = [];
    readonly Dictionary<int, Func<ByteString, IMessage?>> handlersWithoutSignIn = [];
    readonly Dictionary<string, Func<Session, IMessage>> pages = [];
    readonly Dictionary<string, Func<Session, string, object>> jsonHandlers = [];
    readonly Dictionary<string, Action<UnitOfWork, Changes.Change>> derivations = [];
    readonly Dictionary<string, Action<UnitOfWork, Changes.Change>> changeHandlers = [];
    readonly List<Action<Session>> tickHandlers = [];
    readonly List<Action<Session>> midnightHandlers = [];

    public Routes()
    {
        foreach (var type in typeof(Routes).Assembly.GetTypes())
            type.GetMethod("Add", BindingFlags.Static | BindingFlags.Public, [typeof(Routes)])?.CreateDelegate<Action<Routes>>()(this);
    }

    /// <summary>Handlers that run once a second for each role in the game, each in a transaction of its own.</summary>
    public IReadOnlyList<Action<Session>> TickHandlers => tickHandlers;

    /// <summary>Handlers that run once a day for each role in the game, just after midnight.</summary>
    public IReadOnlyList<Action<Session>> MidnightHandlers => midnightHandlers;

    /// <summary>Registers the handler of a message, for TCP and HTTP. Its result, unless null, is sent back under the same message code.</summary>
    public void On<T>(Message<T> message, Func<Session, T?> serve) where T : class, IMessage<T> =>
        handlers.Add(message.Code, (session, _) => serve(session));

    public void On<TRequest, T>(Message<TRequest, T> message, Func<Session, TRequest, T?> serve)
        where TRequest : IMessage<TRequest>, new() where T : class, IMessage<T> => Add<TRequest>(message.Code, serve);

    /// <summary>Registers the handler of a message that has no direct reply. The handler may send other messages.</summary>
    public void On(IRequest message, Action<Session> serve) => handlers.Add(message.Code, (session, _) =>
    {
        serve(session);
        return null;
    });

    public void On<TRequest>(IRequest<TRequest> message, Action<Session, TRequest> serve) where TRequest : IMessage<TRequest>, new() =>
        Add<TRequest>(message.Code, (session, request) =>
        {
            serve(session, request);
            return null;
        });

    /// <summary>Registers a handler for TCP clients that needs no sign-in. It gets no session, so it can't read or change the world.</summary>
    public void OnWithoutSignIn<TRequest, T>(Message<TRequest, T> message, Func<TRequest, T?> serve)
        where TRequest : IMessage<TRequest>, new() where T : class, IMessage<T>
    {
        var parser = new MessageParser<TRequest>(static () => new TRequest());
        handlersWithoutSignIn.Add(message.Code, payload => serve(parser.ParseFrom(payload)));
    }

    /// <summary>Sends a record of the role to its player on request, and again whenever it changes.</summary>
    public void Share<T>(Message<T> message) where T : class, IMessage<T>, new()
    {
        On(message, static session => session.Get<T>());
        OnChange<T>((session, _, record) => session.Send(message, record));
    }

    /// <summary>Registers code that updates what depends on a role's record, whenever that record has changed.</summary>
    public void Derive<T>(Action<Session, T> derive) where T : class, new() =>
        Add<T>(derivations, (work, change) => derive(new Session(work, change.Owner), (T)change.NewRecord));

    /// <summary>Registers code that notifies players of a changed record. It gets the role's session, the old record and the new one.</summary>
    public void OnChange<T>(Action<Session, T, T> notify) where T : class, new() =>
        Add<T>(changeHandlers, (work, change) => notify(new Session(work, change.Owner), RecordSerializer<T>.Read(change.OldData), (T)change.NewRecord));

    /// <summary>Like <see cref="OnChange"/>, for records that belong to no role, such as a guild. The session has no role either.</summary>
    public void OnSharedChange<T>(Action<Session, T> notify) where T : class, new() =>
        Add<T>(changeHandlers, (work, change) => notify(new Session(work, Caller.Nobody), (T)change.NewRecord));

    /// <summary>Registers work that is done every second for each role in the game.</summary>
    public void EverySecond(Action<Session> action) => tickHandlers.Add(action);

    /// <summary>Registers code that sends each role in the game, at midnight, what a new day resets. Other roles get it when they return.</summary>
    public void AtMidnight(Action<Session> notify) => midnightHandlers.Add(notify);

    /// <summary>Registers an HTTP page for players who have signed in.</summary>
    public void OnPage(string path, Func<Session, IMessage> serve) => pages.Add(path, serve);

    /// <summary>Registers an HTTP path that accepts a JSON record from anyone, signed in or not, and answers with another.</summary>
    public void OnJson<T>(string path, Func<Session, T, object> serve) where T : class => jsonHandlers.Add(path, (session, json) =>
        serve(session, JsonSerializer.Deserialize<T>(json, JsonSerializerOptions.Web) ?? throw new JsonException("No record.")));

    public Func<Session, ByteString, IMessage?>? Find(int code) => handlers.GetValueOrDefault(code);

    public Func<ByteString, IMessage?>? FindWithoutSignIn(int code) => handlersWithoutSignIn.GetValueOrDefault(code);

    public Func<Session, IMessage>? FindPage(string path) => pages.GetValueOrDefault(path);

    public Func<Session, string, object>? FindJson(string path) => jsonHandlers.GetValueOrDefault(path);

    public void Derive(UnitOfWork work, Changes.Change change) => derivations.GetValueOrDefault(change.Kind)?.Invoke(work, change);

    public void Notify(UnitOfWork work, Changes.Change change) => changeHandlers.GetValueOrDefault(change.Kind)?.Invoke(work, change);

    static void Add<T>(Dictionary<string, Action<UnitOfWork, Changes.Change>> byKind, Action<UnitOfWork, Changes.Change> handler) where T : class, new() =>
        byKind[RecordSerializer<T>.Kind] = byKind.GetValueOrDefault(RecordSerializer<T>.Kind) + handler;

    void Add<TRequest>(int code, Func<Session, TRequest, IMessage?> serve) where TRequest : IMessage<TRequest>, new()
    {
        var parser = new MessageParser<TRequest>(static () => new TRequest());
        handlers.Add(code, (session, payload) => serve(session, parser.ParseFrom(payload)));
    }
}
