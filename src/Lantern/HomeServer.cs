using System.Net;
using System.Net.Sockets;
using Lantern.Game.Foundation;
using Lantern.LocalServer;

namespace Lantern;

/// <summary>The game server on this machine, for who plays on no other. Each run of the game has its own.</summary>
/// <param name="folder">Keeps its world.</param>
/// <param name="key">What the game signs in with; nobody else can.</param>
/// <param name="onFault">Told from any thread, once, when the world can't be kept while one plays.</param>
sealed class HomeServer(string folder, string key, Action<WorldFault> onFault) : IDisposable
{
    Task running = Task.CompletedTask;
    GameServer? server;

    /// <summary>Why there is none.</summary>
    public Exception? Fault { get; private set; }

    /// <summary>Tells the game where to find it; it can be reached when the task is done.</summary>
    public Task Start(GameManager game)
    {
        var (tcpPort, httpPort) = (game.tcp_port, game.http_port) = FindPorts();
        return running = Run(tcpPort, httpPort);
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

    async Task Run(int tcpPort, int httpPort)
    {
        Fault = null;
        try
        {
            server = await GameServer.StartAsync(folder, Report, tcpPort, httpPort, key: key).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            Fault = error;
            Console.Error.WriteLine($"No server was started: {error}");
        }
    }

    void Report(Exception error)
    {
        Console.Error.WriteLine(error);
        if (error is WorldFault fault)
            onFault(fault);
    }
}
