using System.Net;
using System.Net.Sockets;
using Lantern.Engine;
using Lantern.Engine.Timing;
using Lantern.Game.Foundation;
using Lantern.LocalServer;

namespace Lantern;

/// <summary>The game server on this machine, for who plays on no other. Each run of the game has its own.</summary>
sealed class HomeServer : IDisposable
{
    readonly TaskCompletionSource started = new();
    Task running = Task.CompletedTask;
    GameServer? server;

    /// <summary>Starts once the game has been seen, and tells it where to find the server, which keeps its world in that folder.</summary>
    public HomeServer(string folder, GameManager game)
    {
        (game.tcp_port, game.http_port) = FindPorts();
        game.serverStart = started.Task;
        App.Current.Routines.Start(StartOnceSeen(folder, game.tcp_port, game.http_port));
    }

    public void Dispose()
    {
        running.Wait();
        server?.DisposeAsync().AsTask().Wait();
    }

    /// <summary>Two that are free now: requests can be prepared while the server is still starting.</summary>
    static (int Tcp, int Http) FindPorts()
    {
        using TcpListener tcp = new(IPAddress.Loopback, 0), http = new(IPAddress.Loopback, 0);
        tcp.Start();
        http.Start();
        return (((IPEndPoint)tcp.LocalEndpoint).Port, ((IPEndPoint)http.LocalEndpoint).Port);
    }

    IEnumerator<Wait> StartOnceSeen(string folder, int tcpPort, int httpPort)
    {
        yield return Wait.EndOfFrame;
        yield return Wait.Frame;
        running = Run(folder, tcpPort, httpPort);
    }

    async Task Run(string folder, int tcpPort, int httpPort)
    {
        try
        {
            server = await GameServer.StartAsync(folder, static error => Console.Error.WriteLine(error), tcpPort, httpPort).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            // Without a server the player is asked to try again.
            Console.Error.WriteLine($"No server was started: {error}");
        }
        started.SetResult();
    }
}
