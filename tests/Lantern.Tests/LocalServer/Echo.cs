using Lantern.LocalServer;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>
/// A server that lives by the test's time and chance, and gives back a number to whoever is connected. As it answers one after the other,
/// whoever hears that has heard all that was said before.
/// </summary>
static class Echo
{
    public static readonly Message<Int32Data, Int32Data> Call = new(-1);

    public static async Task<GameServer> Open(string folder, Action<Exception> report, TimeProvider time)
    {
        // On any free port: somebody else on this machine may have taken the last one.
        // Some tests wait for it without letting go of their thread.
        var server = await GameServer.StartAsync(folder, report, 0, 0, time, seed: 1).ConfigureAwait(false);
        server.World.Routes.OnForAnyone(Call, static number => number);
        return server;
    }
}
