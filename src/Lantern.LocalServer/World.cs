using System.Security.Cryptography;
using System.Text.Json;
using Lantern.LocalServer.Roads;

namespace Lantern.LocalServer;

/// <summary>Serves one request after the other, each as a whole or not at all.</summary>
sealed class World(string folder, TimeProvider time, Action<Exception> report) : IDisposable
{
    readonly Lock gate = new();
    readonly Store store = new(folder);
    readonly List<Link> links = [];

    /// <summary>The login numbers by account. They end with the program.</summary>
    readonly Dictionary<long, long> passes = [];

    bool isClosed;

    public Routes Routes { get; } = new();
    public TimeProvider Time => time;

    /// <summary>The reply holds what the request gives back.</summary>
    public Reply Serve(Caller caller, Func<Session, object?> request, bool isForAnyone = false)
    {
        lock (gate)
        {
            if (isClosed)
                return new Reply(503);
            if (!isForAnyone && !Knows(caller))
                return new Reply(401);
            try
            {
                using var changes = store.Begin();
                var session = new Session(this, changes, caller);
                var content = request(session);
                changes.Commit();
                foreach (var frame in session.Unsent)
                    Send(caller.AccountId, frame);
                return new Reply(200, content);
            }
            catch (Refusal refusal)
            {
                return new Reply(refusal.Status, refusal.Reason);
            }
            catch (Exception error) when (error is InvalidProtocolBufferException or JsonException)
            {
                return new Reply(400);
            }
            catch (Exception error)
            {
                report(error);
                return new Reply(500);
            }
        }
    }

    public bool Knows(Caller caller)
    {
        lock (gate)
            return passes.TryGetValue(caller.AccountId, out var pass) && pass == caller.Pass;
    }

    /// <summary>Gives the account a new login number; an earlier one counts no more.</summary>
    public long SignIn(long accountId)
    {
        lock (gate)
            return passes[accountId] = RandomNumberGenerator.GetInt32(1, int.MaxValue);
    }

    public void SignOut(long accountId)
    {
        lock (gate)
            passes.Remove(accountId);
    }

    public void Add(Link link)
    {
        lock (gate)
            links.Add(link);
    }

    public void Remove(Link link)
    {
        lock (gate)
            links.Remove(link);
    }

    public void Dispose()
    {
        lock (gate)
        {
            isClosed = true;
            store.Dispose();
        }
    }

    void Send(long accountId, byte[] frame)
    {
        foreach (var link in links)
            if (link.Caller.AccountId == accountId && Knows(link.Caller))
                link.Send(frame);
    }
}
