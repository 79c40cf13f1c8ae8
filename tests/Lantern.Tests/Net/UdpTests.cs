/*
 * Tests the UDP connection against a plain datagram socket on the loopback address. The client has
 * to send first, because the server learns its address only from that datagram and needs it to
 * reply. The listeners count reported losses and collect the type of each received envelope.
 */
using System.Net;
using System.Net.Sockets;
using Lantern.Engine.Device;
using Lantern.Game.Net;
using Proto;

namespace Lantern.Tests.Net;

public class UdpTests : NetTest
{
    [Fact]
    public void Envelopes_are_sent_and_received_as_datagrams()
    {
        using var server = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveTimeout = 1000 * TestServer.TimeoutSeconds };
        server.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        GameManager.GetInstance().port = ((IPEndPoint)server.LocalEndPoint!).Port;
        var udp = UdpUtil.GetInstance();
        var (lost, received) = (0, new List<int?>());
        udp.AddCannotConnectionListener(() => lost++);
        udp.AddServerMsgListener(envelope => received.Add(envelope?.DataType));

        Device.Network = NetworkReach.None;
        // Without a network the datagram is dropped and a loss reported. The server's first
        // datagram is the one of five bytes.
        udp.SocketSend([1]);
        Assert.Equal((1, false), (lost, udp.isConnected));
        Device.Network = NetworkReach.Local;

        // The first datagram opens the connection and is sent as well.
        udp.SocketSend([1, 2, 3, 4, 5]);
        EndPoint client = new IPEndPoint(IPAddress.Any, 0);
        var buffer = new byte[100];
        Assert.Equal(5, server.ReceiveFrom(buffer, ref client));
        // The bytes are swapped on the way out: here the first and the last have changed places.
        Assert.Equal([5, 2, 3, 4, 1], buffer[..5]);

        var envelope = ByteSwap.Of(new CommonData { DataType = 77 });
        // An empty datagram is a valid envelope with type 0. A lone 8 is a tag without its value,
        // so the listener gets null. The last envelope shows that receiving goes on after that.
        foreach (var datagram in (byte[][])[envelope, [], [8], envelope])
            server.SendTo(datagram, client);
        WaitFor(() => received.Count == 4);
        Assert.Equal([77, 0, null, 77], received);

        // Opening the connection again doesn't report the old one as lost, but closing it does. So does every later attempt to send.
        udp.InitSocket();
        Run(0.1);
        Assert.Equal(1, lost);
        udp.SocketQuit();
        WaitFor(() => lost == 2);
        udp.SocketSend([1]);
        Assert.Equal(3, lost);
    }
}
