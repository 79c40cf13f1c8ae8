using System.Diagnostics;
using Lantern.Game.Net;

namespace Lantern.Tests.Net;

/// <summary>A game with a server to talk to. The game's time is driven by hand, the network's runs by itself.</summary>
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

    /// <summary>Frames run until it is so, at the pace of the real network. Where the machine is slow, the game waits with it.</summary>
    protected void WaitFor(Func<bool> isSo)
    {
        var watch = Stopwatch.StartNew();
        for (var last = 0.0; !isSo(); Thread.Sleep(1))
        {
            var now = watch.Elapsed.TotalSeconds;
            Frame(Math.Min(now - last, 0.02));
            last = now;
            Assert.True(now < TestServer.Patience,
                $"It never happened.\nOn the screen: {string.Join(" | ", Scene.Texts())}\nIn the log: {string.Join(" | ", Log)}");
        }
    }
}
