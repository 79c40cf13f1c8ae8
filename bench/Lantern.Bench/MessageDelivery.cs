using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Lantern.Engine;
using Lantern.Game.Foundation;
using Lantern.Game.Net;
using Proto;

namespace Lantern.Bench;

/// <summary>
/// Cost of delivering a server message from the socket to its handler, relative to only parsing it. The value is between 1.3 and 2.3,
/// depending on whether the sending and the receiving thread share a processor core.
/// </summary>
sealed class MessageDelivery : Benchmark
{
    const int Count = 20_000, WarmUpRounds = 200, Rounds = 400;

    public override string Meaning => $"{Count:N0} small server messages from the socket to their handler to bare parsing of the same envelopes and payloads";
    public override double Limit => 2.5;

    public override double Measure()
    {
        var time = new StepClock();
        using var app = new App(new AppOptions { Time = time });
        using var listener = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        listener.Listen();
        GameManager.GetInstance().tcp_port = ((IPEndPoint)listener.LocalEndPoint!).Port;
        var handled = 0L;
        ServerMsgManager.GetInstance().On(Messages.Gems, message => handled += message.Value);
        TcpUtil.GetInstance().InitSocket();
        using var server = listener.Accept();
        // Large enough for all messages, so that Send doesn't block.
        server.SendBufferSize = 1 << 20;

        var envelopes = Enumerable.Range(0, Count).Select(_ => CommonData.Of(Messages.Gems, 1).ToByteArray()).ToArray();
        var stream = envelopes.SelectMany(static envelope => Frames.Of(envelope)).ToArray();
        // Sums instead of minimums, because players also notice the slow rounds.
        var (delivery, parsing) = (0.0, 0.0);
        for (var round = 0; round < WarmUpRounds + Rounds; round++)
        {
            if (round == WarmUpRounds)
                (delivery, parsing) = (0, 0);
            delivery += Time(() =>
            {
                handled = 0;
                server.Send(stream);
                while (handled < Count)
                {
                    var before = handled;
                    time.Advance();
                    app.Frame();
                    if (handled == before)
                        Thread.Sleep(1);
                }
            });
            parsing += Time(() =>
            {
                foreach (var envelope in envelopes)
                    Int64Data.Parser.ParseFrom(CommonData.Parser.ParseFrom(envelope).Data);
            });
        }
        return delivery / parsing;
    }
}
