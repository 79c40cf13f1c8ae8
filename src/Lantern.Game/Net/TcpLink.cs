using System.Net.Sockets;
using System.Threading.Channels;
using Lantern.Engine;
using Lantern.Game.Foundation;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// One connection to the game server, from the attempt to its end. The main thread connects, sends and closes; bytes are
/// received, cut and parsed on other threads. Nothing here reaches a connection that came after it.
/// </summary>
sealed class TcpLink(ServerMsgManager messages, Action<CommonData> publish)
{
    /// <summary>Frames that may wait for a server that has stopped reading.</summary>
    const int MostUnsent = 256;

    /// <summary>Receives that may wait for the main thread. Then the server has to wait too, and nothing piles up here.</summary>
    const int MostUnhandled = 64;

    readonly App app = App.Current;
    readonly CancellationTokenSource closing = new();
    readonly Channel<byte[]> unsent = Channel.CreateBounded<byte[]>(MostUnsent);
    readonly SemaphoreSlim unhandled = new(MostUnhandled);
    Socket? socket;

    public bool IsUp { get; private set; }

    public async Task Connect(GameManager server)
    {
        await server.serverStart.WaitAsync(closing.Token);
        var addresses = await ServerAddress.Find(server.GetHost(), server.fallbackAddress, closing.Token);
        socket = new Socket(addresses[^1].AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        // Closing takes effect at once, even when the main thread runs no further frame.
        closing.Token.Register(socket.Dispose);
        await socket.ConnectAsync(addresses[^1], server.tcp_port, closing.Token);
        IsUp = true;
    }

    /// <summary>Ends when there is nothing more to receive; an error says why.</summary>
    public Task Exchange()
    {
        _ = Task.Run(Send);
        return Task.Run(Receive);
    }

    public void GiveUpConnecting()
    {
        if (!IsUp)
            Close();
    }

    public void Close() => closing.Cancel();

    /// <summary>False when the server has not read for so long that no more fits.</summary>
    public bool TrySend(byte[] frame) => unsent.Writer.TryWrite(frame);

    async Task Send()
    {
        try
        {
            await using var stream = new NetworkStream(socket!);
            await foreach (var frame in unsent.Reader.ReadAllAsync(closing.Token).ConfigureAwait(false))
                await stream.WriteAsync(frame, closing.Token).ConfigureAwait(false);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException or ObjectDisposedException)
        {
            // The receiving side meets the same end, after it has read what the server still sent.
        }
    }

    async Task Receive()
    {
        var frames = new FrameBuffer();
        var envelopes = new EnvelopeReader(app, frames);
        Action handled = () => unhandled.Release();
        while (true)
        {
            var count = await socket!.ReceiveAsync(frames.Free, closing.Token).ConfigureAwait(false);
            if (count == 0)
                return;
            frames.Add(count);
            if (!Publish(envelopes))
                continue;
            messages.RunInMainThread(handled);
            await unhandled.WaitAsync(closing.Token).ConfigureAwait(false);
        }
    }

    /// <summary>Hands on every envelope that is whole; false when there was none.</summary>
    bool Publish(EnvelopeReader envelopes)
    {
        var any = false;
        for (; envelopes.TryRead(out var envelope); any = true)
            publish(envelope);
        return any;
    }
}
