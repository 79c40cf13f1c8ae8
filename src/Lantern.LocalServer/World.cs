using System.Text.Json;
using Lantern.LocalServer.Features;
using Lantern.LocalServer.Roads;

namespace Lantern.LocalServer;

/// <summary>Serves one request after the other, each as a whole or not at all.</summary>
sealed class World(string folder, TimeProvider time, Action<Exception> report) : IDisposable
{
    readonly Lock gate = new();
    readonly Store store = new(folder);
    readonly List<Link> links = [];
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
            try
            {
                using var changes = store.Begin();
                var session = new Session(changes, caller, time);
                if (!isForAnyone && !Accounts.Knows(session, caller))
                    return new Reply(401);
                var content = request(session);
                changes.Commit();
                foreach (var frame in session.Unsent)
                    Send(caller, frame);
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

    /// <summary>To the device that has asked: on another one the player may have entered the game with another role.</summary>
    void Send(Caller caller, byte[] frame)
    {
        foreach (var link in links)
            if (link.Caller.AccountId == caller.AccountId && link.Caller.Pass == caller.Pass)
                link.Send(frame);
    }
}
