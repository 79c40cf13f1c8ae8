using System.IO.Pipelines;
using System.Threading.Channels;
using Microsoft.AspNetCore.Connections;

namespace Lantern.LocalServer.Roads;

/// <summary>The line to one client. What it does wrong, or when it hangs up, concerns nobody else.</summary>
sealed class Link(World world, ConnectionContext connection)
{
    const int MostUnsent = 1000;

    /// <summary>Far more than any request takes: a longer one is no request.</summary>
    public const int LongestRequest = 1 << 16;

    /// <summary>A client says something every few seconds once a player has signed in, and comes back by itself when it has more to say.</summary>
    static readonly TimeSpan longestSilence = TimeSpan.FromMinutes(10);

    readonly Channel<byte[]> unsent = Channel.CreateBounded<byte[]>(MostUnsent);

    /// <summary>No other line has the same, also after the server was closed.</summary>
    public string Id => connection.ConnectionId;

    /// <summary>Who was last heard at the other end.</summary>
    public Caller Caller { get; private set; } = Caller.Nobody;

    public async Task Run()
    {
        world.Add(this);
        var sending = Send(connection.Transport.Output);
        try
        {
            await Receive(connection.Transport.Input.AsStream());
        }
        catch (Exception error) when (error is IOException or InvalidDataException or OperationCanceledException)
        {
            // Whatever he did, the line ends.
        }
        // Nobody is left to read what is unsent.
        connection.Abort();
        world.Remove(this);
        unsent.Writer.Complete();
        await sending;
    }

    /// <summary>Hangs up on a client that doesn't read.</summary>
    public void Send(byte[] frame)
    {
        if (!unsent.Writer.TryWrite(frame))
            connection.Abort();
    }

    async Task Receive(Stream input)
    {
        using var silence = new CancellationTokenSource(longestSilence, world.Time);
        var frames = new FrameBuffer(LongestRequest);
        while (await input.ReadAsync(frames.Free, silence.Token) is > 0 and var count)
        {
            frames.Add(count);
            while (frames.TryTake(out var body))
            {
                silence.CancelAfter(longestSilence);
                Take(body);
            }
        }
    }

    void Take(Span<byte> body)
    {
        ByteSwap.Trans(body);
        CommonData envelope;
        try
        {
            envelope = CommonData.Parser.ParseFrom(body);
            if (world.Routes.FindOpen(envelope.DataType) is { } answer)
            {
                if (answer(envelope.Data) is { } news)
                    Send(Frames.Of(CommonData.Of(envelope.DataType, news).ToByteArray()));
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
            // The receiving side meets the same end.
        }
    }
}
