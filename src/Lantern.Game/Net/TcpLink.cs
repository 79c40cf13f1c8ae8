using System.Net;
using System.Net.Sockets;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// One connection to the game server, from the attempt to its end. The main thread connects, sends and closes; bytes are
/// received, cut and parsed on other threads. Nothing here reaches a connection that came after it.
/// </summary>
sealed class TcpLink(ServerMsgManager messages, Action<CommonData> publish)
{
    /// <summary>Bytes that may wait for a server that has stopped reading.</summary>
    const int MostUnsent = 1 << 22;

    /// <summary>Bytes that are received ahead of the main thread. Then the server has to wait too, and nothing piles up here.</summary>
    const int MostUnhandled = 1 << 20;

    static readonly TimeSpan longestTry = TimeSpan.FromSeconds(3);

    readonly App app = App.Current;
    readonly CancellationTokenSource closing = new();
    readonly SemaphoreSlim handled = new(0);
    Socket? socket;
    int unsent;

    public bool IsUp { get; private set; }

    public async Task Connect(GameManager server)
    {
        await server.serverStart.WaitAsync(closing.Token);
        var addresses = await ServerAddress.Find(app, server, closing.Token);
        while (!await TryConnect(addresses[^1], server.tcp_port))
        {
            // The system would wait ever longer between its own tries: so the line is up soon after the network is back.
        }
        // However quick the server is, the connection comes up after the call that wanted it, and not if it was closed since.
        await Task.Yield();
        closing.Token.ThrowIfCancellationRequested();
        IsUp = true;
    }

    /// <summary>Hands on every envelope. Ends when there is nothing more to receive; an error says why.</summary>
    public Task Receive() => Task.Run(ReceiveAll);

    public void GiveUpConnecting()
    {
        if (!IsUp)
            Close();
    }

    public void Close() => closing.Cancel();

    /// <summary>False when the server has not read for so long that no more fits.</summary>
    public bool TrySend(byte[] frame)
    {
        if (Volatile.Read(ref unsent) > MostUnsent)
            return false;
        _ = Send(frame);
        return true;
    }

    async Task<bool> TryConnect(IPAddress address, int port)
    {
        var dialled = socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        // Closing takes effect at once, even when the main thread runs no further frame.
        closing.Token.Register(dialled.Dispose);
        SilentLine.Watch(dialled);
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(closing.Token);
        patience.CancelAfter(longestTry);
        try
        {
            await dialled.ConnectAsync(address, port, patience.Token);
            return true;
        }
        catch (OperationCanceledException) when (!closing.IsCancellationRequested)
        {
            dialled.Dispose();
            return false;
        }
    }

    async Task Send(byte[] frame)
    {
        Interlocked.Add(ref unsent, frame.Length);
        try
        {
            // Frames leave in the order in which they are given, also when one has to wait.
            await socket!.SendAsync(frame, closing.Token).ConfigureAwait(false);
            Interlocked.Add(ref unsent, -frame.Length);
        }
        catch (Exception error) when (error is SocketException or OperationCanceledException or ObjectDisposedException)
        {
            // The receiving side meets the same end, after it has read what the server still sent.
        }
    }

    async Task ReceiveAll()
    {
        var frames = new FrameBuffer();
        var envelopes = new EnvelopeReader(app, frames);
        for (var unhandled = 0; ;)
        {
            var count = await socket!.ReceiveAsync(frames.Free, closing.Token).ConfigureAwait(false);
            if (count == 0)
                return;
            frames.Add(count);
            while (envelopes.TryRead(out var envelope))
                publish(envelope);
            unhandled += count;
            if (unhandled < MostUnhandled)
                continue;
            messages.RunInMainThread(() => handled.Release());
            await handled.WaitAsync(closing.Token).ConfigureAwait(false);
            unhandled = 0;
        }
    }
}
