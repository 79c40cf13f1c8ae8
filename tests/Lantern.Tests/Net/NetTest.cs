using System.Diagnostics;
using Lantern.Game.Net;

namespace Lantern.Tests.Net;

/// <summary>Base class for tests with real connections. The test advances the game's time, but the network needs real time.</summary>
public abstract class NetTest : HeadlessApp
{
    protected NetTest() => Incoming = ServerMsgManager.GetInstance();

    protected static TcpUtil Tcp => TcpUtil.GetInstance();
    protected static SyncUtils Sync => SyncUtils.GetInstance();
    protected ServerMsgManager Incoming { get; }

    private protected static TestServer Connect(TestServer server)
    {
        GameManager.GetInstance().tcp_port = server.Port;
        Tcp.InitSocket();
        return server;
    }

    /// <summary>Runs frames in real time until the condition holds. On a slow machine, the game's time slows down as well.</summary>
    protected void WaitFor(Func<bool> condition)
    {
        var watch = Stopwatch.StartNew();
        for (var last = 0.0; !condition(); Thread.Sleep(1))
        {
            var now = watch.Elapsed.TotalSeconds;
            Frame(Math.Min(now - last, 0.02));
            last = now;
            Assert.True(now < TestServer.TimeoutSeconds,
                $"It never happened.\nOn the screen: {string.Join(" | ", Scene.Texts())}\nIn the log: {string.Join(" | ", Log)}");
        }
    }
}
