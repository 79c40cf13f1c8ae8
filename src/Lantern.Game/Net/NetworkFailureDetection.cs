using System.Net.Sockets;

namespace Lantern.Game.Net;

/// <summary>
/// Detects a connection that has died without being closed, for example because the device slept or a cable was unplugged. With keep-alive packets and a
/// time limit for unacknowledged data, the system notices that within seconds, and receiving fails.
/// </summary>
static class NetworkFailureDetection
{
    const int IdleSeconds = 4, ProbeSeconds = 2, MaxProbes = 2, UnacknowledgedSeconds = 7;

    public static void Enable(Socket socket)
    {
        try
        {
            socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, IdleSeconds);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, ProbeSeconds);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, MaxProbes);
            // The time limit for unacknowledged data is a different option on each system: TCP_USER_TIMEOUT, TCP_MAXRT or TCP_RXT_CONNDROPTIME.
            if (OperatingSystem.IsLinux() || OperatingSystem.IsAndroid())
                Set(socket, 18, UnacknowledgedSeconds * 1000);
            else if (OperatingSystem.IsWindows())
                Set(socket, 5, UnacknowledgedSeconds);
            else
                Set(socket, 0x80, UnacknowledgedSeconds);
        }
        catch (SocketException error)
        {
            // The connection works anyway, but a failure is noticed later.
            LogUtil.Once($"A silent line can't be watched here: {error.Message}");
        }
    }

    /// <summary>Returns whether an error means that the network has failed, and not that the server has closed the connection.</summary>
    public static bool IsNetworkFailure(Exception error) => error is SocketException
    {
        SocketErrorCode: SocketError.TimedOut or SocketError.HostUnreachable or SocketError.NetworkUnreachable or SocketError.NetworkDown,
    };

    static void Set(Socket socket, int option, int value) => socket.SetRawSocketOption((int)SocketOptionLevel.Tcp, option, BitConverter.GetBytes(value));
}
