using System.Net;
using System.Net.Sockets;

namespace Lantern.Tests.Net;

/// <summary>
/// A TCP proxy that simulates a bad connection between client and server. A slow one delivers data late and in fragments. Cutting it loses data in transit.
/// </summary>
sealed class BadLine : IDisposable
{
    const int LongestDelay = 12;

    readonly TcpListener door = new(IPAddress.Loopback, 0);
    readonly List<Socket> open = [];
    readonly Random random;

    public BadLine(int seed)
    {
        random = new Random(seed);
        door.Start();
        _ = Listen();
    }

    public int Port => ((IPEndPoint)door.LocalEndpoint).Port;

    /// <summary>Port of the server.</summary>
    public int Server { get; set; }

    public LineState State { get; set; } = LineState.Good;

    public void Cut()
    {
        lock (open)
        {
            open.ForEach(static end => end.Dispose());
            open.Clear();
        }
    }

    public void Dispose()
    {
        door.Dispose();
        Cut();
    }

    async Task Listen()
    {
        try
        {
            while (true)
                _ = Connect(await door.AcceptSocketAsync());
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The proxy has been closed.
        }
    }

    async Task Connect(Socket client)
    {
        var there = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        client.NoDelay = true;
        lock (open)
            open.AddRange([client, there]);
        try
        {
            if (State != LineState.Dead)
            {
                await there.ConnectAsync(IPAddress.Loopback, Server);
                await Task.WhenAny(Carry(client, there, isAnswer: false), Carry(there, client, isAnswer: true));
            }
        }
        catch (SocketException)
        {
            // No server is running.
        }
        client.Dispose();
        there.Dispose();
    }

    async Task Carry(Socket from, Socket to, bool isAnswer)
    {
        var buffer = new byte[4096];
        try
        {
            while (await from.ReceiveAsync(buffer.AsMemory(0, State == LineState.Good ? buffer.Length : Roll(1, buffer.Length))) is > 0 and var count)
            {
                if (State != LineState.Good)
                    await Task.Delay(Roll(0, LongestDelay));
                if (!isAnswer || State != LineState.Mute)
                    await to.SendAsync(buffer.AsMemory(0, count));
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The line was cut.
        }
    }

    int Roll(int least, int most)
    {
        lock (random)
            return random.Next(least, most);
    }
}

enum LineState
{
    Slow,

    /// <summary>Data from the server is lost.</summary>
    Mute,

    /// <summary>New connections are closed at once.</summary>
    Dead,
    Good,
}
