/*
 * Tests the TCP connection of the client: splitting the stream into frames, joining split
 * payloads, and opening, losing and closing connections. A TestServer sends bytes that the test
 * composes with Framed and Message, and a handler for Numbers collects the values in seen, so the
 * order in seen is the order of handling. Handlers run while the test lets frames pass with
 * WaitFor, Run or Frame. Tests that need a new connection drop the old peer first, so that the
 * server accepts the next one.
 */
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Lantern.Engine.Device;
using Proto;
using static Lantern.Tests.Net.TestServer;

namespace Lantern.Tests.Net;

public class TcpTests : NetTest
{
    static readonly Message<Int32Data> Numbers = Messages.GuildExp;
    /// <summary>
    /// The envelope itself is valid, but its payload is the single byte 8, a protobuf tag whose
    /// value is missing. Parsing therefore fails only at the payload.
    /// </summary>
    static readonly byte[] InvalidNumber = new CommonData { DataType = Numbers.Code, Data = ByteString.CopyFrom(8) }.ToByteArray();

    readonly List<int> seen = [];

    /// <summary>
    /// xUnit creates an instance for each test, so seen starts empty every time.
    /// </summary>
    public TcpTests() => Incoming.On(Numbers, data => seen.Add(data.Value));

    [Fact]
    public void Complete_frames_are_handled_in_order_and_invalid_ones_are_skipped()
    {
        using var server = Connect(new TestServer());
        byte[][] frames =
        [
            Number(1), Framed([]), Number(2), Framed([0xFF, 0xFF, 0xFF]), // An empty frame, and one that isn't an envelope.
            Framed(InvalidNumber), Message(Messages.AuctionsChanged), Message(Messages.AuctionsChanged), Number(3),
        ];
        server.Send(frames);
        // Sends the same frames again, one byte at a time, so that lengths and bodies arrive in
        // pieces. This is why 1, 2, 3 is expected twice.
        foreach (var part in frames.SelectMany(static frame => frame))
            server.Peer.Send([part]);
        WaitFor(() => seen.Count == 6);
        Assert.Equal([1, 2, 3, 1, 2, 3], seen);
        // The message without a handler arrives four times, twice in each round, but is logged
        // once.
        Assert.Single(Log, $"Nobody takes server message {Messages.AuctionsChanged}.");
        Assert.True(Log.Count < 6, string.Join('\n', Log));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void Invalid_frame_length_closes_the_connection_and_a_new_one_works(int length)
    {
        using var server = Connect(new TestServer());
        // After a wrong length nobody can tell where the next frame begins, so Number(2) must not
        // be handled although it is valid.
        server.Send(Number(1), BitConverter.GetBytes(length), Number(2));
        WaitFor(() => !Tcp.isConnected && seen.Count > 0);
        Assert.Equal([1], seen);
        // Drops the old socket on the server's side, so that Peer accepts the new connection.
        server.Disconnect();

        WaitFor(() => Speak(server));
        server.Send(Number(3));
        WaitFor(() => seen.Count == 2);
        Assert.Equal([1, 3], seen);
    }

    [Fact]
    public void Client_reconnects_when_the_server_is_back()
    {
        var connections = 0;
        Tcp.AddOnInitListener(() => connections++);
        var server = Connect(new TestServer());
        // The first five bytes of Number(2) are its length and one byte of its body, so the client
        // is left waiting for the rest.
        server.Send(Number(1), Number(2)[..5]);
        WaitFor(() => seen.Count == 1);
        server.Dispose();
        WaitFor(() => !Tcp.isConnected);

        // No server is running. The next one uses another port, because another program may be using the old one.
        GameManager.GetInstance().tcp_port = 0;
        // With port 0 the attempt has to fail. It isn't counted as a connection, which is why 2 is
        // expected at the end.
        Sync.BaseRequest(Messages.Gems);
        WaitFor(() => !Tcp.isConnected);

        using var nextServer = new TestServer();
        GameManager.GetInstance().tcp_port = nextServer.Port;
        WaitFor(() => Speak(nextServer));
        // The incomplete frame of the old connection has been dropped.
        nextServer.Send(Number(3));
        WaitFor(() => seen.Count == 2);
        Assert.Equal([1, 3], seen);
        Assert.Equal(2, connections);
    }

    [Fact]
    public void End_of_an_old_connection_does_not_affect_the_next_one()
    {
        var connections = 0;
        Tcp.AddOnInitListener(() => connections++);
        using var server = Connect(new TestServer());
        WaitFor(() => Speak(server));
        // The old connection is closed and the new one started at once, so the end of the old one
        // may be noticed when the new one is already in use.
        Tcp.SocketQuit();
        Tcp.InitSocket();
        server.Disconnect();
        WaitFor(() => Speak(server));
        // Leaves time for a late end of the old connection to show its effect.
        Run(0.2);
        Assert.True(Tcp.isConnected);
        Assert.Equal(2, connections);
    }

    [Fact]
    public void Connection_attempt_is_given_up_after_10_seconds()
    {
        using var server = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        server.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        // The server never accepts anyone, and the sockets below fill its short queue. The
        // client's attempt is then neither accepted nor refused and can only end by its own time
        // limit.
        server.Listen(0);
        var queuedClients = Enumerable.Range(0, 4).Select(_ => new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp)).ToList();
        queuedClients.ForEach(other => _ = other.ConnectAsync(server.LocalEndPoint!));
        GameManager.GetInstance().tcp_port = ((IPEndPoint)server.LocalEndPoint!).Port;

        Tcp.InitSocket();
        Run(9);
        // isConnected is already true while the attempt is pending. Code that needs an established
        // connection has to ask IsUp.
        Assert.True(Tcp.isConnected);
        Run(1.1);
        WaitFor(() => !Tcp.isConnected);
        queuedClients.ForEach(other => other.Dispose());
    }

    [Fact]
    public void Connection_is_closed_if_the_server_stops_reading()
    {
        using var server = Connect(new TestServer());
        var request = new RoleStateData { Name = new string('x', 100_000) };
        WaitFor(() => Speak(server));
        for (var sent = 0; Tcp.isConnected; sent++)
        {
            // The server reads nothing, so its buffers fill up. The client has to give up before
            // 1000 requests of about 100 KB, some 100 MB, have been accepted.
            Assert.True(sent < 1000, "Requests pile up.");
            Sync.BaseRequest(request, Messages.RoleCreation);
        }
        Frame();
    }

    [Fact]
    public void Client_stops_receiving_until_it_has_handled_its_messages()
    {
        const int Count = 100_000;
        using var server = Connect(new TestServer());
        WaitFor(() => Speak(server));
        var sent = 0;
        var flood = Task.Run(() =>
        {
            // 1 << 30 takes five bytes as a varint. Together with the filler of 300,000
            // characters, a batch is far larger than its thousand numbers alone.
            var thousand = Enumerable.Range(0, 1000).SelectMany(_ => Message(Numbers, 1 << 30)).ToArray();
            var filler = Message(Messages.FriendOnline, new StringArrayData { Values = { new string('x', 300_000) } });
            for (; sent < Count; sent += 1000)
                server.Send(thousand, filler);
        });
        var sentWhileBusy = -1;
        // The main thread only sleeps here, so no message is handled. The loop ends when the count
        // hasn't changed for 200 ms, which means that Send is blocked. The start value of -1
        // forces at least one comparison.
        for (; sentWhileBusy != Volatile.Read(ref sent); Thread.Sleep(200))
            sentWhileBusy = sent;
        Assert.True(sentWhileBusy < Count / 2, $"{sentWhileBusy} messages were taken in while nobody handled them.");
        // Handling goes on now, and the sender with it. All 100,000 numbers must arrive, so
        // holding back loses none.
        WaitFor(() => seen.Count == Count && flood.IsCompleted);
    }

    [Fact]
    public void Player_is_asked_only_once_if_the_device_has_no_network()
    {
        var questions = 0;
        Tcp.AddCannotConnectionListener(() =>
        {
            questions++;
            // Trying again from within the callback must not ask the player again, which would
            // lead to an endless recursion.
            Tcp.InitSocket();
        });
        Device.Network = NetworkReach.None;
        Tcp.InitSocket();
        Assert.Equal(1, questions);
        Assert.False(Tcp.isConnected);
    }

    [Fact]
    public void Split_payloads_are_joined_despite_repeated_and_invalid_parts()
    {
        using var server = Connect(new TestServer());
        // Three whole frames of equal length, so a third of the payload is exactly one frame.
        byte[] payload = [.. Number(4), .. Number(5), .. Number(6)];
        // An index outside the payload gives empty data, and a total of 0 is treated as 1 for the
        // division. Thus the invalid parts below can be built at all.
        BigPackage Part(long version, int index, int total = 3) => new()
        {
            Version = version,
            Index = index,
            TotalNum = total,
            Data = ByteString.CopyFrom(payload.Chunk(payload.Length / Math.Max(total, 1)).ElementAtOrDefault(index) ?? []),
        };
        server.Send(
            Message(Messages.SplitPart, Part(10, 2)), Message(Messages.SplitPart, Part(10, 2)), Message(Messages.SplitPart, Part(10, 0)),
            Message(Messages.SplitPart, Part(11, 0)), // Never completed.
            Message(Messages.SplitPart, Part(10, 3)), Message(Messages.SplitPart, Part(10, -1)), Message(Messages.SplitPart, Part(10, 1, 17)),
            Message(Messages.SplitPart, Part(10, 1, 0)),
            Message(Messages.SplitPart, Part(12, 0, 1)), Number(7), Message(Messages.SplitPart, Part(10, 1)), Number(8));
        // Version 12 is complete with its only part and gives 4, 5, 6, then comes 7. Version 10 is
        // completed by part 1 and gives 4, 5, 6 again, then comes 8. That makes eight.
        WaitFor(() => seen.Count == 8);
        // A split payload is handled in place of its last part.
        Assert.Equal([4, 5, 6, 7, 4, 5, 6, 8], seen);
    }

    [Fact]
    public void Oldest_incomplete_payloads_are_discarded()
    {
        // The first part is empty and the second holds a whole frame, so a 9 is seen for each
        // payload that gets completed.
        var end = ByteString.CopyFrom(Number(9));
        void AddPart(long version, int index) =>
            Tcp.BigPackDeal(new BigPackage { Version = version, Index = index, TotalNum = 2, Data = index == 0 ? ByteString.Empty : end });

        // The versions go back from 1099 to 5, as if the server's clock had been set back.
        for (var version = 1000; version < 1100; version++)
            AddPart(version, 0);
        AddPart(5, 0);
        AddPart(5, 1);
        // The first part of version 1010 has been discarded in favour of later arrivals, so this
        // part completes nothing. Version 5 was completed although its number is the lowest, so
        // the order of arrival decides.
        AddPart(1010, 1);
        // Payloads whose version lies far behind are dropped.
        AddPart(60_001_099, 0);
        // Version 1098 lies 60,000,001 behind the newest one and is gone.
        AddPart(1098, 1);
        Frame(0.02);
        Assert.Equal([9], seen);

        // A new connection starts without incomplete payloads.
        Tcp.InitSocket();
        AddPart(1099, 1);
        Frame(0.02);
        Assert.Equal([9], seen);
    }

    [Fact]
    public void Failing_handler_does_not_affect_other_messages()
    {
        ExpectsErrors = true;
        Incoming.On(Messages.AuctionsChanged, () => throw new ArithmeticException());
        foreach (var message in (MessageKind[])[Numbers, Messages.AuctionsChanged, Numbers])
            Incoming.OnServerMsg(CommonData.Of(message.Code));
        // Hands in a message while the queue is being worked off. It must be handled as well,
        // which gives the third 0.
        Incoming.RunInMainThread(() => Incoming.OnServerMsg(CommonData.Of(Numbers.Code)));
        Frame(0.02);
        // The messages have no payload, and an empty payload is parsed to the value 0.
        Assert.Equal([0, 0, 0], seen);
        Assert.Contains($"{Messages.AuctionsChanged}", Assert.Single(Errors).Message);
    }

    static byte[] Number(int value) => Message(Numbers, value);

    /// <summary>Sends a request, as the heartbeat does regularly. Returns whether the server has received anything.</summary>
    static bool Speak(TestServer server)
    {
        Sync.BaseRequest(Messages.Gems);
        return server.HasReceived;
    }
}
