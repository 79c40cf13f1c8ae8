using System.Net;
using System.Net.Sockets;

namespace Lantern.Game.Net;

static class ServerAddress
{
    /// <summary>Returns the IP addresses of the server, or the fallback address if its name can't be resolved.</summary>
    /// <exception cref="SocketException">The name can't be resolved, and there is no fallback address.</exception>
    public static async Task<IPAddress[]> Resolve(App app, GameManager server, CancellationToken cancel = default)
    {
        try
        {
            var found = await Dns.GetHostAddressesAsync(server.GetHost(), cancel).ConfigureAwait(false);
            foreach (var address in found)
                app.Log($"服务器IP地址:{address}"); // Not translated.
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
