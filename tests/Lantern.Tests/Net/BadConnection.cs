/*
 * Accepts clients on a loopback port and gives each its own connection to the server, with one
 * Forward loop per direction. Listen runs until the proxy is disposed, and Connect looks after one
 * client until either direction ends. State is read again for each piece of data, so a test can
 * change it while connections are open. The open sockets are shared with Cut and guarded by a
 * lock.
 */
using System.Net;
using System.Net.Sockets;

namespace Lantern.Tests.Net;

/// <summary>
/// A TCP proxy that simulates a bad connection between client and server. A slow connection delivers data late and in fragments. Cutting it loses
/// the data in transit.
/// </summary>
sealed class BadConnection : IDisposable
{
    /// <summary>
    /// The upper bound is exclusive, so a piece waits 0 to 11 milliseconds.
    /// </summary>
    const int MaxDelayMilliseconds = 12;

    /// <summary>
    /// Port 0 lets the system choose a free port, which the Port property then reports.
    /// </summary>
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<Socket> openSockets = [];
    readonly Random random;

    public BadConnection(int seed)
    {
        random = new Random(seed);
        listener.Start();
        _ = Listen();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>
    /// Read for each new client, so the server may move to another port while the proxy stays. Set
    /// it before the first client connects.
    /// </summary>
    public int ServerPort { get; set; }

    public ConnectionState State { get; set; } = ConnectionState.Good;

    /// <summary>
    /// Disposing the sockets makes pending reads fail and so ends their loops. The listener stays
    /// open, so a client can connect again.
    /// </summary>
    public void Cut()
    {
        lock (openSockets)
        {
            openSockets.ForEach(static end => end.Dispose());
            openSockets.Clear();
        }
    }

    public void Dispose()
    {
        // The listener closes first. In the reverse order, a new client could still be accepted
        // after the cut.
        listener.Dispose();
        Cut();
    }

    async Task Listen()
    {
        try
        {
            while (true)
                _ = Connect(await listener.AcceptSocketAsync());
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The proxy has been closed.
        }
    }

    async Task Connect(Socket client)
    {
        var server = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        client.NoDelay = true;
        // Both sockets are registered before the server is reached, so Cut also covers a
        // connection that is still being set up.
        lock (openSockets)
            openSockets.AddRange([client, server]);
        try
        {
            if (State != ConnectionState.Dead)
            {
                await server.ConnectAsync(IPAddress.Loopback, ServerPort);
                // One finished direction is enough: the sockets are then disposed below, which
                // also stops the other loop.
                await Task.WhenAny(Forward(client, server, isFromServer: false), Forward(server, client, isFromServer: true));
            }
        }
        catch (SocketException)
        {
            // No server is running.
        }
        client.Dispose();
        server.Dispose();
    }

    async Task Forward(Socket from, Socket to, bool isFromServer)
    {
        var buffer = new byte[4096];
        try
        {
            // Unless the state is good, at most 1 to 4095 bytes are read at a time, which breaks
            // messages into fragments. Zero bytes mean that the sender has closed.
            while (await from.ReceiveAsync(buffer.AsMemory(0, State == ConnectionState.Good ? buffer.Length : Roll(1, buffer.Length))) is > 0 and var count)
            {
                if (State != ConnectionState.Good)
                    await Task.Delay(Roll(0, MaxDelayMilliseconds));
                // A mute connection still reads the server's data and drops it, so the server can
                // go on sending.
                if (!isFromServer || State != ConnectionState.Mute)
                    await to.SendAsync(buffer.AsMemory(0, count));
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The connection was cut.
        }
    }

    int Roll(int min, int end)
    {
        // Random isn't thread-safe, and the loops of all connections share this one.
        lock (random)
            return random.Next(min, end);
    }
}

/// <summary>
/// Forward distinguishes only good from the rest, so existing connections are slow in the mute and
/// dead states too.
/// </summary>
enum ConnectionState
{
    Slow,

    /// <summary>Data from the server is lost.</summary>
    Mute,

    /// <summary>New connections are closed at once.</summary>
    Dead,
    Good,
}
