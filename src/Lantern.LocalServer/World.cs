using System.Text.Json;
using Lantern.LocalServer.Roads;

namespace Lantern.LocalServer;

/// <summary>Serves one request after the other, each as a whole or not at all, and keeps the beat.</summary>
sealed class World : IDisposable
{
    static readonly TimeSpan beat = TimeSpan.FromSeconds(1);

    /// <summary>A fault of the store that has been told is told again only after so long without one.</summary>
    static readonly TimeSpan betweenFaults = TimeSpan.FromHours(1);

    readonly Lock gate = new();
    readonly string folder;
    readonly Store store;
    readonly Action<Exception> report;
    readonly List<Link> links = [];
    readonly ITimer timer;
    long? faultAt;
    int lastDay;
    bool isClosed;

    /// <exception cref="WorldFault">It can't be opened.</exception>
    public World(string folder, TimeProvider time, int seed, Action<Exception> report)
    {
        this.folder = folder;
        store = Open(folder);
        this.report = report;
        Time = time;
        lastDay = Today;
        Random = new RandomSource(seed);
        // The first beat waits until there is a timer to set again.
        lock (gate)
            timer = time.CreateTimer(_ => Beat(), null, beat, Timeout.InfiniteTimeSpan);
    }

    /// <summary>Only who has it may sign in; other programs of this machine reach the server, too.</summary>
    public string? Key { get; init; }

    public Routes Routes { get; } = new();
    public TimeProvider Time { get; }
    public RandomSource Random { get; }

    /// <summary>Counts the days from midnight to midnight, where the machine stands.</summary>
    public int Today => DateOnly.FromDateTime(Time.GetLocalNow().DateTime).DayNumber;

    /// <summary>How much it has said to all of them.</summary>
    public int Said { get; private set; }

    /// <summary>Who has a line to the server.</summary>
    public IEnumerable<Caller> Devices => links.Select(static link => link.Caller).DistinctBy(static caller => caller.Device).ToList();

    public bool Reaches(ByteString device) => links.Exists(link => link.Caller.Device == device);

    /// <summary>The newest line to it; nothing when there is none.</summary>
    public string? LineOf(ByteString device) => links.FindLast(link => link.Caller.Device == device)?.Id;

    /// <summary>Nothing when there is no line to it.</summary>
    public LanguageType? LanguageOf(ByteString device) => links.Find(link => link.Caller.Device == device)?.Caller.Language;

    /// <summary>The reply holds what the request gives back.</summary>
    public Reply Serve(Caller caller, Func<Session, object?> request, bool isForAnyone = false)
    {
        lock (gate)
        {
            if (isClosed)
                return new Reply(503);
            DisplayLanguage.Serve(caller.Language);
            try
            {
                using var work = new Work(store.Begin(), this);
                var session = new Session(work, caller);
                if (!isForAnyone && !session.Get<Account>(caller.AccountId).Knows(caller.Device))
                    return new Reply(401);
                var content = request(session);
                work.Finish();
                return new Reply(200, content);
            }
            catch (Refusal refusal)
            {
                // In a transaction of its own: that of the refused request is undone.
                if (refusal.Text is { } text)
                    Serve(caller, session =>
                    {
                        session.Say(text);
                        return null;
                    }, isForAnyone: true);
                return new Reply(refusal.Status, refusal.Reason);
            }
            catch (Exception error) when (error is InvalidProtocolBufferException or JsonException)
            {
                return new Reply(400);
            }
            catch (Exception error)
            {
                Report(error);
                return new Reply(500);
            }
        }
    }

    /// <summary>To the device that has that login number: on another one the player may have entered the game with another role.</summary>
    public void Send(ByteString device, byte[] frame)
    {
        Said++;
        foreach (var link in links)
            if (link.Caller.Device == device)
                link.Send(frame);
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
            timer.Dispose();
            store.Dispose();
        }
    }

    static Store Open(string folder)
    {
        try
        {
            return new Store(folder);
        }
        catch (Exception error) when (WorldFault.Of(error, folder) is { } fault)
        {
            throw fault;
        }
    }

    /// <summary>While nothing can be kept, every request fails: one word about it is enough.</summary>
    void Report(Exception error)
    {
        if (WorldFault.Of(error, folder) is not { } fault)
        {
            report(error);
            return;
        }
        var isKnown = faultAt is { } last && Time.GetElapsedTime(last) < betweenFaults;
        faultAt = Time.GetTimestamp();
        if (!isKnown)
            report(fault);
    }

    void Beat()
    {
        lock (gate)
        {
            if (isClosed)
                return;
            var isNewDay = lastDay != Today;
            lastDay = Today;
            foreach (var caller in Devices)
                foreach (var act in isNewDay ? Routes.Beats.Concat(Routes.Mornings) : Routes.Beats)
                    Serve(caller, session =>
                    {
                        if (session.Account.RoleOn(caller.Device) is > 0 and var role)
                            act(session.For(role));
                        return null;
                    });
            timer.Change(beat, Timeout.InfiniteTimeSpan);
        }
    }
}
