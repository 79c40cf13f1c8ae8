using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Lantern.Engine.Device;

/// <summary>The computer on which the program runs.</summary>
public sealed class DesktopDevice : IDevice
{
    const int NetworkCheckMilliseconds = 1000;

    NetworkReach network;
    long networkCheckedAt = -NetworkCheckMilliseconds;
    string copiedText = "";

    /// <summary>Whether the game server runs on this machine and so can be reached without a network.</summary>
    public bool IsServerHere { get; set; }

    public Platform Platform { get; } =
        OperatingSystem.IsWindows() ? Platform.Windows :
        OperatingSystem.IsAndroid() ? Platform.Android :
        OperatingSystem.IsIOS() ? Platform.Ios : Platform.Other;

    public string Language { get; } = Sdl.PreferredLanguage();

    /// <summary>The kind of network in use, determined once a second at most.</summary>
    public NetworkReach Network
    {
        get
        {
            if (IsServerHere)
                return NetworkReach.Local;
            var now = Environment.TickCount64;
            if (now - networkCheckedAt < NetworkCheckMilliseconds)
                return network;
            networkCheckedAt = now;
            return network = ReadNetwork();
        }
    }

    /// <summary>The system clipboard. Without a window there is none, and copied text can only be pasted inside the program.</summary>
    public string Clipboard
    {
        get => Sdl.ClipboardText() ?? copiedText;
        set
        {
            copiedText = value;
            Sdl.SetClipboardText(value);
        }
    }

    public bool OpenLink(string address) => WebLink.TryParse(address, out var link) && Sdl.OpenUrl(link.AbsoluteUri);

    public async Task<int> Ping(string address, TimeSpan timeout)
    {
        try
        {
            using var ping = new Ping();
            var reply = await ping.SendPingAsync(address, timeout).ConfigureAwait(false);
            return reply.Status == IPStatus.Success ? (int)reply.RoundtripTime : -1;
        }
        catch (Exception error) when (error is PingException or SocketException or PlatformNotSupportedException or ArgumentException)
        {
            return -1;
        }
    }

    static NetworkReach ReadNetwork()
    {
        var reach = NetworkReach.None;
        try
        {
            foreach (var adapter in NetworkInterface.GetAllNetworkInterfaces())
            {
                if (adapter.OperationalStatus != OperationalStatus.Up || adapter.NetworkInterfaceType == NetworkInterfaceType.Loopback)
                    continue;
                if (adapter.NetworkInterfaceType is not (NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2))
                    return NetworkReach.Local;
                reach = NetworkReach.Carrier;
            }
        }
        catch (NetworkInformationException)
        {
            // If the network can't be determined, assume a local one, so that the player can still sign in.
            return NetworkReach.Local;
        }
        return reach;
    }
}
