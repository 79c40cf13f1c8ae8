using System.Text.Json;
using Lantern.LocalServer.Features;

namespace Lantern.LocalServer;

/// <summary>All that can be asked of the server: each request with what serves it, written beside the rules of its feature.</summary>
sealed class Routes
{
    readonly Dictionary<int, Func<Session, ByteString, IMessage?>> codes = [];
    readonly Dictionary<string, Func<Session, IMessage>> pages = [];
    readonly Dictionary<string, Func<Session, string, object>> records = [];

    public Routes()
    {
        Accounts.Add(this);
        Roles.Add(this);
        Skins.Add(this);
        Maps.Add(this);
        Parties.Add(this);
        Inventories.Add(this);
        Skills.Add(this);
        Mails.Add(this);
        DailyBonus.Add(this);
        Exchange.Add(this);
    }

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

    /// <summary>A page for players who have signed in.</summary>
    public void OnPage(string path, Func<Session, IMessage> serve) => pages.Add(path, serve);

    /// <summary>A record that anyone may post, answered with another.</summary>
    public void OnRecord<T>(string path, Func<Session, T, object> serve) where T : class => records.Add(path, (session, json) =>
        serve(session, JsonSerializer.Deserialize<T>(json, JsonSerializerOptions.Web) ?? throw new JsonException("No record.")));

    public Func<Session, ByteString, IMessage?>? Find(int code) => codes.GetValueOrDefault(code);

    public Func<Session, IMessage>? FindPage(string path) => pages.GetValueOrDefault(path);

    public Func<Session, string, object>? FindRecord(string path) => records.GetValueOrDefault(path);

    void Add<TRequest>(int code, Func<Session, TRequest, IMessage?> serve) where TRequest : IMessage<TRequest>, new()
    {
        var parser = new MessageParser<TRequest>(static () => new TRequest());
        codes.Add(code, (session, payload) => serve(session, parser.ParseFrom(payload)));
    }
}
