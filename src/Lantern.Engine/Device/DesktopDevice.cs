using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Lantern.Engine.Device;

/// <summary>The player's computer.</summary>
public sealed class DesktopDevice : IDevice
{
    const int NetworkCheckMilliseconds = 1000;

    NetworkReach network;
    long networkCheckedAt = -NetworkCheckMilliseconds;
    string copied = "";

    /// <summary>The game's server runs on this very machine, so it is in reach without any network.</summary>
    public bool IsServerHere { get; set; }

    public Platform Platform { get; } =
        OperatingSystem.IsWindows() ? Platform.Windows :
        OperatingSystem.IsAndroid() ? Platform.Android :
        OperatingSystem.IsIOS() ? Platform.Ios : Platform.Other;

    public string Language { get; } = Sdl.PreferredLanguage();

    /// <summary>Asked before every message, but looked up at most once a second.</summary>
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
            return network = FindNetwork();
        }
    }

    /// <summary>Without a window there is no system clipboard; what was copied can then be pasted inside the program only.</summary>
    public string Clipboard
    {
        get => Sdl.ClipboardText() ?? copied;
        set
        {
            copied = value;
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

    static NetworkReach FindNetwork()
    {
        var found = NetworkReach.None;
        try
        {
            foreach (var way in NetworkInterface.GetAllNetworkInterfaces())
            {
                if (way.OperationalStatus != OperationalStatus.Up || way.NetworkInterfaceType == NetworkInterfaceType.Loopback)
                    continue;
                if (way.NetworkInterfaceType is not (NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2))
                    return NetworkReach.Local;
                found = NetworkReach.Carrier;
            }
        }
        catch (NetworkInformationException)
        {
            // Not knowing is no reason to keep the player out.
            return NetworkReach.Local;
        }
        return found;
    }
}
