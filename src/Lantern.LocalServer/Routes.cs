using System.Reflection;
using System.Text.Json;

namespace Lantern.LocalServer;

/// <summary>
/// All that the server does, written beside the rules of each feature: what can be asked of it, what follows from a change, and
/// what happens by itself. A feature is a static class with an <c>Add(Routes)</c>, which is found here.
/// </summary>
sealed class Routes
{
    readonly Dictionary<int, Func<Session, ByteString, IMessage?>> codes = [];
    readonly Dictionary<int, Func<ByteString, IMessage?>> open = [];
    readonly Dictionary<string, Func<Session, IMessage>> pages = [];
    readonly Dictionary<string, Func<Session, string, object>> records = [];
    readonly Dictionary<string, Action<Work, Changes.Change>> derivations = [];
    readonly Dictionary<string, Action<Work, Changes.Change>> changes = [];
    readonly List<Action<Session>> beats = [];
    readonly List<Action<Session>> mornings = [];

    public Routes()
    {
        foreach (var type in typeof(Routes).Assembly.GetTypes())
            type.GetMethod("Add", BindingFlags.Static | BindingFlags.Public, [typeof(Routes)])?.CreateDelegate<Action<Routes>>()(this);
    }

    /// <summary>What happens once a second for each role that is in the game, each as a request of its own.</summary>
    public IReadOnlyList<Action<Session>> Beats => beats;

    /// <summary>The same at the first beat of a day.</summary>
    public IReadOnlyList<Action<Session>> Mornings => mornings;

    /// <summary>A message, over either road. What is returned goes back under the same code.</summary>
    public void On<T>(Message<T> message, Func<Session, T?> serve) where T : class, IMessage<T> =>
        codes.Add(message.Code, (session, _) => serve(session));

    public void On<TRequest, T>(Message<TRequest, T> message, Func<Session, TRequest, T?> serve)
        where TRequest : IMessage<TRequest>, new() where T : class, IMessage<T> => Add<TRequest>(message.Code, serve);

    /// <summary>One that isn't answered, or by other messages.</summary>
    public void On(IRequest message, Action<Session> serve) => codes.Add(message.Code, (session, _) =>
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

    /// <summary>For whoever is connected, signed in or not: so nothing in the world can be seen or changed by it.</summary>
    public void OnForAnyone<TRequest, T>(Message<TRequest, T> message, Func<TRequest, T?> serve)
        where TRequest : IMessage<TRequest>, new() where T : class, IMessage<T>
    {
        var parser = new MessageParser<TRequest>(static () => new TRequest());
        open.Add(message.Code, payload => serve(parser.ParseFrom(payload)));
    }

    /// <summary>Something that a role has: its player may ask for it, and is told whenever it changes.</summary>
    public void Share<T>(Message<T> message) where T : class, IMessage<T>, new()
    {
        On(message, static session => session.Get<T>());
        OnChange<T>((session, _, now) => session.Send(message, now));
    }

    /// <summary>What always follows from something that a role has, and is worked out anew whenever that has changed.</summary>
    public void Derive<T>(Action<Session, T> derive) where T : class, new() =>
        Add<T>(derivations, (work, change) => derive(new Session(work, change.Owner), (T)change.Now));

    /// <summary>Who is to hear when a request has changed something that a role has: the role, how it was before and how it is now.</summary>
    public void OnChange<T>(Action<Session, T, T> tell) where T : class, new() =>
        Add<T>(changes, (work, change) => tell(new Session(work, change.Owner), Form<T>.Read(change.Before), (T)change.Now));

    /// <summary>The same for what belongs to no single role, such as a guild. Who is to hear of it, the feature finds out.</summary>
    public void OnSharedChange<T>(Action<Session, T> tell) where T : class, new() =>
        Add<T>(changes, (work, change) => tell(new Session(work, Caller.Nobody), (T)change.Now));

    /// <summary>Something that happens by itself, for each role that is in the game.</summary>
    public void EverySecond(Action<Session> act) => beats.Add(act);

    /// <summary>What a new day brings back, told to each role that is in the game at midnight. Others ask when they come.</summary>
    public void AtMidnight(Action<Session> tell) => mornings.Add(tell);

    /// <summary>A page for players who have signed in.</summary>
    public void OnPage(string path, Func<Session, IMessage> serve) => pages.Add(path, serve);

    /// <summary>A record that anyone may post, answered with another.</summary>
    public void OnRecord<T>(string path, Func<Session, T, object> serve) where T : class => records.Add(path, (session, json) =>
        serve(session, JsonSerializer.Deserialize<T>(json, JsonSerializerOptions.Web) ?? throw new JsonException("No record.")));

    public Func<Session, ByteString, IMessage?>? Find(int code) => codes.GetValueOrDefault(code);

    public Func<ByteString, IMessage?>? FindOpen(int code) => open.GetValueOrDefault(code);

    public Func<Session, IMessage>? FindPage(string path) => pages.GetValueOrDefault(path);

    public Func<Session, string, object>? FindRecord(string path) => records.GetValueOrDefault(path);

    public void Derive(Work work, Changes.Change change) => derivations.GetValueOrDefault(change.Kind)?.Invoke(work, change);

    public void Tell(Work work, Changes.Change change) => changes.GetValueOrDefault(change.Kind)?.Invoke(work, change);

    static void Add<T>(Dictionary<string, Action<Work, Changes.Change>> all, Action<Work, Changes.Change> one) where T : class, new() =>
        all[Form<T>.Kind] = all.GetValueOrDefault(Form<T>.Kind) + one;

    void Add<TRequest>(int code, Func<Session, TRequest, IMessage?> serve) where TRequest : IMessage<TRequest>, new()
    {
        var parser = new MessageParser<TRequest>(static () => new TRequest());
        codes.Add(code, (session, payload) => serve(session, parser.ParseFrom(payload)));
    }
}
