using System.IO.Pipelines;
using System.Threading.Channels;
using Microsoft.AspNetCore.Connections;

namespace Lantern.LocalServer.Connections;

/// <summary>The TCP connection to one client. Its errors and its end don't affect other clients.</summary>
sealed class ClientConnection(World world, ConnectionContext connection)
{
    const int MaxUnsentMessages = 1000;

    /// <summary>Maximum length of a request in bytes, far above that of any real one. A longer one ends the connection.</summary>
    public const int MaxRequestLength = 1 << 16;

    /// <summary>The connection closes after this time without a request. Clients in the game send one every few seconds, and reconnect themselves.</summary>
    static readonly TimeSpan maxSilence = TimeSpan.FromMinutes(10);

    readonly Channel<byte[]> unsent = Channel.CreateBounded<byte[]>(MaxUnsentMessages);
    long heardAt = world.Time.GetTimestamp();

    /// <summary>Id of the connection. Unique, also after a restart of the server.</summary>
    public string Id => connection.ConnectionId;

    /// <summary>The sender of the last request that needed a sign-in.</summary>
    public Caller Caller { get; private set; } = Caller.Nobody;

    /// <summary>
    /// Whether the client has been silent for too long, as after the computer has slept. Messages could get lost, because the connection may be closing.
    /// </summary>
    public bool IsSilent => world.Time.GetElapsedTime(Volatile.Read(ref heardAt)) >= maxSilence;

    public async Task Run()
    {
        world.Add(this);
        var sending = Send(connection.Transport.Output);
        try
        {
            await ReadRequests(connection.Transport.Input.AsStream());
        }
        catch (Exception error) when (error is IOException or InvalidDataException or OperationCanceledException)
        {
            // The client disconnected, was silent for too long or sent invalid data. The connection ends in each case.
        }
        // This also stops the sending, because nobody can receive the remaining messages.
        connection.Abort();
        world.Remove(this);
        unsent.Writer.Complete();
        await sending;
    }

    /// <summary>Queues a message. Disconnects the client if the queue is full, because it has stopped reading.</summary>
    public void Send(byte[] frame)
    {
        if (!unsent.Writer.TryWrite(frame))
            connection.Abort();
    }

    async Task ReadRequests(Stream input)
    {
        using var timeout = new CancellationTokenSource(maxSilence, world.Time);
        var frames = new FrameBuffer(MaxRequestLength);
        while (await input.ReadAsync(frames.FreeSpace, timeout.Token) is > 0 and var count)
        {
            frames.Add(count);
            while (frames.TryTake(out var body))
            {
                timeout.CancelAfter(maxSilence);
                Volatile.Write(ref heardAt, world.Time.GetTimestamp());
                Handle(body);
            }
        }
    }

    void Handle(Span<byte> body)
    {
        ByteSwap.Trans(body);
        CommonData envelope;
        try
        {
            envelope = CommonData.Parser.ParseFrom(body);
            if (world.Routes.FindWithoutSignIn(envelope.DataType) is { } handler)
            {
                if (handler(envelope.Data) is { } payload)
                    Send(Frames.Of(CommonData.Of(envelope.DataType, payload).ToByteArray()));
                return;
            }
        }
        catch (InvalidProtocolBufferException)
        {
            return;
        }
        Caller = Caller.Of(envelope);
        if (world.Routes.Find(envelope.DataType) is not { } serve)
            return;
        var reply = world.Serve(Caller, session =>
        {
            if (serve(session, envelope.Data) is { } message)
                session.Send(envelope.DataType, message);
            return null;
        });
        if (reply.Status == 401)
            Send(Frames.Of(CommonData.Of(Messages.Disconnected).ToByteArray()));
    }

    async Task Send(PipeWriter output)
    {
        try
        {
            await foreach (var frame in unsent.Reader.ReadAllAsync())
                await output.WriteAsync(frame);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException or InvalidOperationException)
        {
            // ReadRequests notices the closed connection, too, and Run cleans up.
        }
    }
}
