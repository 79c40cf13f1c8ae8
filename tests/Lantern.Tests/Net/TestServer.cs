using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Proto;

namespace Lantern.Tests.Net;

/// <summary>A server on a real loopback socket. It sends whatever the test specifies, valid or not.</summary>
sealed class TestServer : IDisposable
{
    /// <summary>Seconds of real time to wait for a client or a server. Even on a busy machine, only a fault takes longer.</summary>
    public const int TimeoutSeconds = 120;

    readonly Socket listener = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    Socket? peer;

    public TestServer()
    {
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        listener.Listen();
    }

    public int Port => ((IPEndPoint)listener.LocalEndPoint!).Port;

    /// <summary>The client's connection. Waits until the client has connected.</summary>
    public Socket Peer
    {
        get
        {
            if (peer is null)
            {
                Assert.True(listener.Poll(TimeSpan.FromSeconds(TimeoutSeconds), SelectMode.SelectRead), "Nobody connects.");
                peer = listener.Accept();
                peer.NoDelay = true;
                peer.ReceiveTimeout = 1000 * TimeoutSeconds;
            }
            return peer;
        }
    }

    /// <summary>Whether data from the client is waiting. If the client has connected again, its new connection is used.</summary>
    public bool HasReceived
    {
        get
        {
            var hasNewClient = listener.Poll(0, SelectMode.SelectRead);
            if (hasNewClient && peer is { Available: 0 })
                Disconnect();
            return (hasNewClient || peer is not null) && Peer.Available > 0;
        }
    }

    public void Send(params byte[][] frames) => Peer.Send(frames.SelectMany(static frame => frame).ToArray());

    /// <summary>Waits for the next envelope from the client.</summary>
    public CommonData Receive()
    {
        var body = Read(BinaryPrimitives.ReadInt32LittleEndian(Read(4)));
        ByteSwap.Trans(body);
        return CommonData.Parser.ParseFrom(body);
    }

    public void Disconnect()
    {
        peer?.Dispose();
        peer = null;
    }

    public void Dispose()
    {
        peer?.Dispose();
        listener.Dispose();
    }

    public static byte[] Message<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => Framed(CommonData.Of(message, payload).ToByteArray());

    public static byte[] Message(IServerMessage message) => Framed(CommonData.Of(message).ToByteArray());

    public static byte[] Framed(byte[] body)
    {
        var swapped = body.ToArray();
        ByteSwap.Trans(swapped);
        return [.. BitConverter.GetBytes(body.Length), .. swapped];
    }

    byte[] Read(int length)
    {
        var bytes = new byte[length];
        for (var count = 0; count < length;)
        {
            var received = Peer.Receive(bytes, count, length - count, SocketFlags.None);
            Assert.NotEqual(0, received);
            count += received;
        }
        return bytes;
    }
}
