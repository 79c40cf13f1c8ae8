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
}
