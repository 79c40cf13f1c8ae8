using System.Net;
using System.Net.Sockets;
using Lantern.Game.Foundation;
using Lantern.LocalServer;

namespace Lantern;

/// <summary>The local game server, which runs inside the game's own process.</summary>
/// <param name="folder">Folder for the data of the server.</param>
/// <param name="key">Secret with which the game signs in, so that no other program can.</param>
/// <param name="onFault">Called on any thread when the data can't be saved during the game. While it keeps failing, this is repeated from time to time.</param>
sealed class EmbeddedServer(string folder, string key, Action<WorldFault> onFault) : IDisposable
{
    Task starting = Task.CompletedTask;
    GameServer? server;

    /// <summary>The reason why the server couldn't be started, if another try may help; otherwise null.</summary>
    public Exception? Fault { get; private set; }

    /// <summary>
    /// Starts the server and sets its ports in the game. When the task is done, the server can be reached or <see cref="Fault"/> is set. The task fails
    /// if a part of the program is missing.
    /// </summary>
    public Task Start(GameManager game)
    {
        var (tcpPort, httpPort) = (game.tcp_port, game.http_port) = FindPorts();
        return starting = StartOn(tcpPort, httpPort);
    }

    public void Dispose()
    {
        Task.WaitAny(starting);
        server?.DisposeAsync().AsTask().Wait();
    }

    /// <summary>Returns two free ports. They are known before the server has started, so that the game can already prepare its requests.</summary>
    static (int Tcp, int Http) FindPorts()
    {
        using TcpListener tcp = new(IPAddress.Loopback, 0), http = new(IPAddress.Loopback, 0);
        tcp.Start();
        http.Start();
        return (((IPEndPoint)tcp.LocalEndpoint).Port, ((IPEndPoint)http.LocalEndpoint).Port);
    }

    async Task StartOn(int tcpPort, int httpPort)
    {
        Fault = null;
        try
        {
            server = await GameServer.StartAsync(folder, Report, tcpPort, httpPort, key: key).ConfigureAwait(false);
        }
        catch (Exception error) when (error is WorldFault || error.GetBaseException() is SocketException)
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
