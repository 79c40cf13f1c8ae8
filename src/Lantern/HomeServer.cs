using Lantern.LocalServer;

namespace Lantern;

/// <summary>The game server on this machine, for who plays on no other.</summary>
sealed class HomeServer : IDisposable
{
    GameServer? server;

    HomeServer(string folder) => Start = Run(folder);

    public Task Start { get; }

    /// <summary>Starts beside the game, and keeps its world in that folder.</summary>
    public static HomeServer Open(string folder) => new(folder);

    public void Dispose()
    {
        Start.Wait();
        server?.DisposeAsync().AsTask().Wait();
    }

    async Task Run(string folder)
    {
        try
        {
            server = await GameServer.StartAsync(folder, static error => Console.Error.WriteLine(error)).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            // When the game runs twice, the first one has a server for both. Whatever else it is, the player is asked to try again.
            Console.Error.WriteLine($"No server was started: {error.Message}");
        }
    }
}
