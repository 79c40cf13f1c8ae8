/*
 * Stands in for an HTTP server and works on raw sockets, so that tests can send any bytes as a
 * reply. A background thread accepts one client at a time, records its request and either sends
 * the next prepared reply or parks the socket. The test's thread answers parked sockets with
 * Answer, and the concurrent queues are all that the two threads share besides the listener.
 * Disposing the listener makes Accept throw, which ends the thread.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Lantern.Tests.Net;

/// <summary>
/// An HTTP server that answers each request with the next of the given replies, byte for byte, and closes the connection. When no reply is
/// left, requests wait for <see cref="Answer"/>.
/// </summary>
sealed class TestHttpServer : IDisposable
{
    readonly Socket listener = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    readonly ConcurrentQueue<byte[]> replies;
    /// <summary>
    /// Sockets in here are still open. Answer closes the one it takes out, Dispose the rest.
    /// </summary>
    readonly ConcurrentQueue<Socket> unanswered = [];

    public TestHttpServer(params byte[][] replies)
    {
        this.replies = new ConcurrentQueue<byte[]>(replies);
        // Port 0 lets the system choose a free port, which Port returns afterwards.
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        listener.Listen();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public int Port => ((IPEndPoint)listener.LocalEndPoint!).Port;

    /// <summary>The received requests in order, with one character per byte.</summary>
    public ConcurrentQueue<string> Requests { get; } = new();

    /// <summary>
    /// The length counts the bytes of the body, not its characters, so text has to be encoded
    /// first, as the overload does.
    /// </summary>
    public static byte[] Reply(int status, byte[] body) =>
        [.. Encoding.ASCII.GetBytes($"HTTP/1.1 {status} Text\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n"), .. body];

    public static byte[] Reply(int status, string body = "") => Reply(status, Encoding.UTF8.GetBytes(body));

    /// <summary>Answers the request that has waited longest.</summary>
    public void Answer(byte[] reply)
    {
        // The request may still be on its way when the test wants to answer it.
        SpinWait.SpinUntil(() => !unanswered.IsEmpty, TimeSpan.FromSeconds(TestServer.TimeoutSeconds));
        Assert.True(unanswered.TryDequeue(out var peer), "Nobody waits for an answer.");
        Send(peer, reply);
    }

    public void Dispose()
    {
        listener.Dispose();
        foreach (var peer in unanswered)
            peer.Dispose();
    }

    void Serve()
    {
        try
        {
            while (true)
            {
                var peer = listener.Accept();
                // Recorded before the reply is sent, so a test that has seen the reply also finds
                // the request.
                Requests.Enqueue(Read(peer));
                if (!replies.TryDequeue(out var reply))
                {
                    unanswered.Enqueue(peer);
                    continue;
                }
                Send(peer, reply);
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The test is over.
        }
    }

    static void Send(Socket peer, byte[] reply)
    {
        peer.Send(reply);
        peer.Shutdown(SocketShutdown.Send);
        peer.Dispose();
    }

    static string Read(Socket peer)
    {
        var request = new StringBuilder();
        var buffer = new byte[8192];
        // A request can arrive in several pieces, so it is checked again after each one. If the
        // client closes early, the incomplete text is returned.
        while (!IsWhole(request.ToString()))
        {
            var count = peer.Receive(buffer);
            if (count == 0)
                break;
            // Latin-1 turns each byte into one character, so IsWhole can compare the text's length
            // with Content-Length.
            request.Append(Encoding.Latin1.GetString(buffer, 0, count));
        }
        return request.ToString();
    }

    static bool IsWhole(string request)
    {
        // Without the blank line IndexOf returns -1, which makes this 3, and the headers aren't
        // complete yet.
        var body = request.IndexOf("\r\n\r\n", StringComparison.Ordinal) + 4;
        if (body < 4)
            return false;
        const string Length = "Content-Length: ";
        var length = request.IndexOf(Length, StringComparison.OrdinalIgnoreCase);
        // A request without Content-Length ends with its headers. With a length of 5, five
        // characters must follow the blank line.
        return length < 0 || request.Length - body >= int.Parse(request[(length + Length.Length)..request.IndexOf("\r\n", length, StringComparison.Ordinal)]);
    }
}
