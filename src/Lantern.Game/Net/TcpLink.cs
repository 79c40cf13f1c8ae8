using System.Net;
using System.Net.Sockets;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// One connection to the game server, from the first attempt to its end. The main thread connects, sends and closes; other threads receive and parse.
/// Each connection has its own object, so an old one can't disturb the next.
/// </summary>
sealed class TcpLink(ServerMsgManager messages, Action<CommonData> publish)
{
    /// <summary>Maximum number of bytes that wait to be sent while the server doesn't read.</summary>
    const int MaxUnsentBytes = 1 << 22;

    /// <summary>
    /// Number of received bytes after which the link reads nothing more until the main thread has handled them. The server has to wait meanwhile.
    /// </summary>
    const int MaxUnhandledBytes = 1 << 20;

    static readonly TimeSpan tryTimeout = TimeSpan.FromSeconds(3);

    readonly App app = App.Current;
    readonly CancellationTokenSource closing = new();
    readonly SemaphoreSlim handled = new(0);
    Socket? socket;
    int unsentBytes;

    public bool IsUp { get; private set; }

    public async Task Connect(GameManager server)
    {
        await server.serverStart.WaitAsync(closing.Token);
        var addresses = await ServerAddress.Resolve(app, server, closing.Token);
        while (!await TryConnect(addresses[^1], server.tcp_port))
        {
            // The system waits longer and longer between its own tries. A new attempt every few seconds connects soon after the network is back.
        }
        // Continue only after the caller has returned, even if the connection is up at once, and only if it wasn't closed meanwhile.
        await Task.Yield();
        closing.Token.ThrowIfCancellationRequested();
        IsUp = true;
    }

    /// <summary>Passes on all envelopes that arrive. Ends when the server closes the connection, or with an exception.</summary>
    public Task Receive() => Task.Run(ReceiveAll);

    public void GiveUpConnecting()
    {
        if (!IsUp)
            Close();
    }

    public void Close()
    {
        var isOpen = IsUp && !closing.IsCancellationRequested;
        if (isOpen)
            app.Log("begin SocketQuit()");
        closing.Cancel();
        if (isOpen)
            app.Log("end SocketQuit()");
    }

    /// <summary>Sends a frame. Returns false if too many bytes are waiting because the server doesn't read.</summary>
    public bool TrySend(byte[] frame)
    {
        if (Volatile.Read(ref unsentBytes) > MaxUnsentBytes)
            return false;
        _ = Send(frame);
        return true;
    }

    async Task<bool> TryConnect(IPAddress address, int port)
    {
        var newSocket = socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        // Close the socket directly, so that closing also works when the main thread runs no further frame.
        closing.Token.Register(newSocket.Dispose);
        NetworkFailureDetection.Enable(newSocket);
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(closing.Token);
        timeout.CancelAfter(tryTimeout);
        try
        {
            await newSocket.ConnectAsync(address, port, timeout.Token);
            return true;
        }
        catch (OperationCanceledException) when (!closing.IsCancellationRequested)
        {
            newSocket.Dispose();
            return false;
        }
    }

    async Task Send(byte[] frame)
    {
        Interlocked.Add(ref unsentBytes, frame.Length);
        try
        {
            // Frames are sent in the order of the calls, even if one has to wait.
            await socket!.SendAsync(frame, closing.Token).ConfigureAwait(false);
            Interlocked.Add(ref unsentBytes, -frame.Length);
        }
        catch (Exception error) when (error is SocketException or OperationCanceledException or ObjectDisposedException)
        {
            // ReceiveAll notices the end of the connection as well, after it has read what the server still sent.
            if (error is SocketException { SocketErrorCode: SocketError.TimedOut })
                app.Log("数据发送超时"); // Not translated.
        }
    }

    async Task ReceiveAll()
    {
        var frames = new FrameBuffer();
        var envelopes = new EnvelopeReader(app, frames);
        for (var unhandledBytes = 0; ;)
        {
            var count = await socket!.ReceiveAsync(frames.FreeSpace, closing.Token).ConfigureAwait(false);
            if (count == 0)
                return;
            frames.Add(count);
            while (envelopes.TryRead(out var envelope))
                publish(envelope);
            unhandledBytes += count;
            if (unhandledBytes < MaxUnhandledBytes)
                continue;
            messages.RunInMainThread(() => handled.Release());
            await handled.WaitAsync(closing.Token).ConfigureAwait(false);
            unhandledBytes = 0;
        }
    }
}
