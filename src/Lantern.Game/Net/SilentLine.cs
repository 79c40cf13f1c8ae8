using System.Net.Sockets;

namespace Lantern.Game.Net;

/// <summary>
/// A network can die without a word: the device slept, the cable is out. The system finds out within seconds, by asking the other
/// end when all is quiet and by giving up what stays unanswered. Then receiving fails.
/// </summary>
static class SilentLine
{
    const int QuietSeconds = 4, BetweenQuestions = 2, MostQuestions = 2, LongestUnanswered = 7;

    public static void Watch(Socket socket)
    {
        try
        {
            socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveTime, QuietSeconds);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveInterval, BetweenQuestions);
            socket.SetSocketOption(SocketOptionLevel.Tcp, SocketOptionName.TcpKeepAliveRetryCount, MostQuestions);
            // For sent data each system has an option of its own.
            if (OperatingSystem.IsLinux() || OperatingSystem.IsAndroid())
                Set(socket, 18, LongestUnanswered * 1000);
            else if (OperatingSystem.IsWindows())
                Set(socket, 5, LongestUnanswered);
            else
                Set(socket, 0x80, LongestUnanswered);
        }
        catch (SocketException error)
        {
            // The line works all the same; its end only shows later.
            LogUtil.Once($"A silent line can't be watched here: {error.Message}");
        }
    }

    /// <summary>Whether a line has ended so, and not by the server's will.</summary>
    public static bool IsEndOf(Exception error) => error is SocketException
    {
        SocketErrorCode: SocketError.TimedOut or SocketError.HostUnreachable or SocketError.NetworkUnreachable or SocketError.NetworkDown,
    };

    static void Set(Socket socket, int option, int value) => socket.SetRawSocketOption((int)SocketOptionLevel.Tcp, option, BitConverter.GetBytes(value));
}
