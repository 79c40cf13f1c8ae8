using System.Net;
using Lantern.LocalServer.Connections;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Lantern.LocalServer;

/// <summary>A small game server that only accepts connections from this machine. Its world is kept on disk between runs.</summary>
public sealed class GameServer : IAsyncDisposable
{
    public const string Host = "127.0.0.1";

    readonly World world;
    readonly KestrelServer server;
    ListenOptions? tcp;
    ListenOptions? http;

    GameServer(World world, int tcpPort, int httpPort)
    {
        this.world = world;
        var options = new KestrelServerOptions { AddServerHeader = false, Limits = { MaxRequestBodySize = 2 * ClientConnection.MaxRequestLength } };
        options.Listen(IPAddress.Loopback, tcpPort, listen => (tcp = listen).Run(connection => new ClientConnection(world, connection).Run()));
        options.Listen(IPAddress.Loopback, httpPort, listen => http = listen);
        var transport = new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        server = new KestrelServer(Options.Create(options), transport, NullLoggerFactory.Instance);
    }

    internal World World => world;

    public int TcpPort => tcp!.IPEndPoint!.Port;
    public int HttpPort => http!.IPEndPoint!.Port;

    /// <summary>
    /// Starts a server in the background, with its world in <paramref name="folder"/>. Port 0 means any free port. Unexpected errors in a
    /// request go to <paramref name="report"/>, on the thread that served it. The same seed gives the same random numbers. If there is a
    /// <paramref name="key"/>, clients need it to sign in.
    /// </summary>
    /// <exception cref="WorldFault">The world can't be opened.</exception>
    public static Task<GameServer> StartAsync(
        string folder, Action<Exception> report, int tcpPort = 10090, int httpPort = 10089,
        TimeProvider? time = null, int? seed = null, string? key = null) => Task.Run(async () =>
    {
        var server = new GameServer(new World(folder, time ?? TimeProvider.System, seed ?? Random.Shared.Next(), report) { Key = key }, tcpPort, httpPort);
        try
        {
            await server.server.StartAsync(new HttpRequestHandler(server.world), default);
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    });

    /// <summary>Stops the server. Safe to wait for with a blocking call on the main thread.</summary>
    public async ValueTask DisposeAsync()
    {
        // The cancelled token closes open connections at once instead of waiting for the clients.
        await server.StopAsync(new CancellationToken(true)).ConfigureAwait(false);
        server.Dispose();
        world.Dispose();
    }
}
