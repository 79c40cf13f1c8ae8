/*
 * Divides the time that 20,000 messages take over a local TCP connection to their handler by the
 * time to parse the same bytes directly. Measure plays both sides: it listens on a loopback port,
 * lets the game's TcpUtil connect to it, and accepts that connection as the server. Each round
 * then sends one prepared stream while the app runs frames until the handler has counted all
 * messages.
 */
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Lantern.Engine;
using Lantern.Game.Foundation;
using Lantern.Game.Net;
using Proto;

namespace Lantern.Bench;

/// <summary>What the way of a server message, from the socket to its handler, adds to reading it.</summary>
sealed class MessageRoad : Figure
{
    const int Count = 20_000, Rounds = 200;

    public override string Meaning => $"{Count:N0} small server messages from the socket to their handler to bare parsing of the same envelopes and payloads";
    public override double Limit => 1.5;

    public override double Measure()
    {
        var time = new StepTime();
        using var app = new App(new AppOptions { Time = time });
        using var listener = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Port 0 lets the system choose a free one, so the port can only be read from the socket
        // after Bind.
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        listener.Listen();
        GameManager.GetInstance().tcp_port = ((IPEndPoint)listener.LocalEndPoint!).Port;
        var handled = 0L;
        // Every message carries the value 1, so the sum equals the number of messages handled.
        ServerMsgManager.GetInstance().On(Messages.Gems, message => handled += message.Value);
        TcpUtil.GetInstance().InitSocket();
        using var server = listener.Accept();

        var envelopes = Enumerable.Range(0, Count).Select(_ => CommonData.Of(Messages.Gems, 1).ToByteArray()).ToArray();
        var stream = envelopes.SelectMany(static envelope => Frames.Of(envelope)).ToArray();
        // The minimum of each time is kept separately, so the two may come from different rounds.
        // Starting at the largest double makes the first round always count.
        var (road, parsing) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            road = Math.Min(road, Time(() =>
            {
                // Send can block while the socket buffers are full. On another thread it can't
                // keep this one from running the frames.
                var sending = Task.Run(() => server.Send(stream));
                handled = 0;
                while (handled < Count)
                {
                    var before = handled;
                    time.Advance();
                    app.Frame();
                    // A frame that handled nothing gives up the processor for a moment, instead of
                    // spinning until more data arrives.
                    if (handled == before)
                        Thread.Sleep(1);
                }
                sending.Wait();
            }));
            parsing = Math.Min(parsing, Time(() =>
            {
                // Two parses for each message, because the payload is itself serialized inside the
                // envelope's Data.
                foreach (var envelope in envelopes)
                    Int64Data.Parser.ParseFrom(CommonData.Parser.ParseFrom(envelope).Data);
            }));
        }
        return road / parsing;
    }
}
