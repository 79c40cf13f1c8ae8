using System.Net;
using System.Net.Sockets;

namespace Lantern.Game.Net;

static class ServerAddress
{
    /// <summary>The addresses of the host name; the fallback alone where the name has none.</summary>
    public static async Task<IPAddress[]> Find(string host, string fallback, CancellationToken cancel)
    {
        try
        {
            var found = await Dns.GetHostAddressesAsync(host, cancel).ConfigureAwait(false);
            if (found.Length > 0)
                return found;
        }
        catch (SocketException error) when (error.SocketErrorCode is SocketError.HostNotFound or SocketError.NoData)
        {
        }
        return [IPAddress.Parse(fallback)];
    }
}
