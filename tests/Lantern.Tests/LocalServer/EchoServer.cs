using Lantern.LocalServer;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>
/// Starts servers with a test's clock and a fixed random seed, and with an echo message that works without signing in. The server answers in
/// order, so a client that receives the echo knows that all its earlier messages have been processed.
/// </summary>
static class EchoServer
{
    public static readonly Message<Int32Data, Int32Data> Request = new(-1);

    public static async Task<GameServer> Start(string folder, Action<Exception> report, TimeProvider time)
    {
        // Port 0 picks any free port, as another program may have taken a fixed one.
        // Some tests block their thread while they wait for this task, so it must not resume there.
        var server = await GameServer.StartAsync(folder, report, 0, 0, time, seed: 1).ConfigureAwait(false);
        server.World.Routes.OnWithoutSignIn(Request, static number => number);
        return server;
    }
}
