using System.Net;
using System.Net.Sockets;

namespace Lantern.Game.Net;

static class ServerAddress
{
    /// <summary>The addresses of the server's name; the fallback alone where it leads to none.</summary>
    /// <exception cref="SocketException">There is no fallback either.</exception>
    public static async Task<IPAddress[]> Find(App app, GameManager server, CancellationToken cancel = default)
    {
        try
        {
            var found = await Dns.GetHostAddressesAsync(server.GetHost(), cancel).ConfigureAwait(false);
            app.Log($"服务器IP地址:{string.Join<IPAddress>(' ', found)}"); // Not translated.
            if (found.Length > 0)
                return found;
        }
        catch (SocketException error)
        {
            app.Log($"The server's name leads nowhere: {error.Message}");
        }
        return IPAddress.TryParse(server.fallbackAddress, out var fallback) ? [fallback] : throw new SocketException((int)SocketError.HostNotFound);
    }
}
