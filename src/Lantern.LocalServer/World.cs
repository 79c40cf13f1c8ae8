using System.Text.Json;
using Lantern.LocalServer.Connections;

namespace Lantern.LocalServer;

/// <summary>Serves requests one at a time, each in a transaction, and runs the recurring work every second.</summary>
sealed class World : IDisposable
{
    static readonly TimeSpan tickInterval = TimeSpan.FromSeconds(1);

    /// <summary>After a storage fault was reported, the next one is only reported once this time has passed.</summary>
    static readonly TimeSpan faultInterval = TimeSpan.FromMinutes(10);

    readonly Lock sync = new();
    readonly string folder;
    readonly Database database;
    readonly Action<Exception> report;
    readonly List<ClientConnection> connections = [];
    readonly ITimer timer;
    long? lastReportAt;
    int dayOfLastTick;
    bool isClosed;

    /// <exception cref="WorldFault">The world can't be opened.</exception>
    public World(string folder, TimeProvider time, int seed, Action<Exception> report)
    {
        this.folder = folder;
        database = Open(folder);
        this.report = report;
        Time = time;
        dayOfLastTick = Today;
        Random = new RandomSource(seed);
        // Tick uses the timer field, so it must wait until the field is set.
        lock (sync)
            timer = time.CreateTimer(_ => Tick(), null, tickInterval, Timeout.InfiniteTimeSpan);
    }

    /// <summary>The access token needed to sign in, because other programs on this machine can reach the server too. Null admits everyone.</summary>
    public string? Key { get; init; }

    public Routes Routes { get; } = new();
    public TimeProvider Time { get; }
    public RandomSource Random { get; }

    /// <summary>The day number. It changes at midnight, local time.</summary>
    public int Today => DateOnly.FromDateTime(Time.GetLocalNow().DateTime).DayNumber;

    public int SentMessageCount { get; private set; }

    /// <summary>The callers who can be reached over an open connection, one for each device.</summary>
    public IEnumerable<Caller> Callers => connections.Where(static connection => !connection.IsSilent)
        .Select(static connection => connection.Caller).DistinctBy(static caller => caller.Device).ToList();

    public bool IsConnected(ByteString device) => connections.Exists(connection => connection.Caller.Device == device);

    /// <summary>Returns the id of the device's newest connection, or null if there is none.</summary>
    public string? ConnectionOf(ByteString device) => connections.FindLast(connection => connection.Caller.Device == device)?.Id;

    /// <summary>Returns the language used on the device, or null if it isn't connected.</summary>
    public LanguageType? LanguageOf(ByteString device) => connections.Find(connection => connection.Caller.Device == device)?.Caller.Language;

    /// <summary>Runs a request in a transaction and returns its result. <paramref name="isForAnyone"/> skips the sign-in check.</summary>
    public Reply Serve(Caller caller, Func<Session, object?> request, bool isForAnyone = false)
    {
        lock (sync)
        {
            if (isClosed)
                return new Reply(503);
            DisplayLanguage.SetOnServer(caller.Language);
            try
            {
                using var work = new UnitOfWork(database.Begin(), this);
                var session = new Session(work, caller);
                if (!isForAnyone && !session.Get<Account>(caller.AccountId).Knows(caller.Device))
                    return new Reply(401);
                var content = request(session);
                work.Finish();
                return new Reply(200, content);
            }
            catch (Refusal refusal)
            {
                // The text needs a transaction of its own, because that of the refused request is rolled back.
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

    /// <summary>Sends a message to one device only. The account may play another role on another device.</summary>
    public void Send(ByteString device, byte[] frame)
    {
        SentMessageCount++;
        foreach (var connection in connections)
            if (connection.Caller.Device == device)
                connection.Send(frame);
    }

    public void Add(ClientConnection connection)
    {
        lock (sync)
            connections.Add(connection);
    }

    public void Remove(ClientConnection connection)
    {
        lock (sync)
            connections.Remove(connection);
    }

    public void Dispose()
    {
        lock (sync)
        {
            isClosed = true;
            timer.Dispose();
            database.Dispose();
        }
    }

    static Database Open(string folder)
    {
        try
        {
            return new Database(folder);
        }
        catch (Exception error) when (WorldFault.Of(error, folder) is { } fault)
        {
            throw fault;
        }
    }

    /// <summary>Reports an error. A storage fault usually repeats with every request, so it is only reported from time to time.</summary>
    void Report(Exception error)
    {
        if (WorldFault.Of(error, folder) is not { } fault)
        {
            report(error);
            return;
        }
        if (lastReportAt is { } last && Time.GetElapsedTime(last) < faultInterval)
            return;
        lastReportAt = Time.GetTimestamp();
        report(fault);
    }

    void Tick()
    {
        lock (sync)
        {
            if (isClosed)
                return;
            var (callers, isNewDay) = (Callers, dayOfLastTick != Today);
            // After the computer has slept, no caller can be reached at first. The messages of a new day wait for one.
            if (callers.Any())
                dayOfLastTick = Today;
            foreach (var caller in callers)
                foreach (var handler in isNewDay ? Routes.TickHandlers.Concat(Routes.MidnightHandlers) : Routes.TickHandlers)
                    Serve(caller, session =>
                    {
                        if (session.Account.RoleOn(caller.Device) is > 0 and var role)
                            handler(session.For(role));
                        return null;
                    });
            timer.Change(tickInterval, Timeout.InfiniteTimeSpan);
        }
    }
}
