using System.Net;
using System.Net.Sockets;
using Lantern.Engine.Device;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Exchanges envelopes with the game server over UDP, one per datagram. All listeners run on the main thread.</summary>
public sealed class UdpUtil : Singleton<UdpUtil>
{
    const int MaxDatagramBytes = 8192;

    /// <summary>Maximum number of datagrams that wait for the main thread. Further ones are left to the system, which drops those that it can't hold.</summary>
    const int MaxUnhandled = 256;

    Socket? socket;
    IPEndPoint? serverEndPoint;
    Action<CommonData?>? serverMsgListeners;
    Action? cannotConnect;
    Action? onSetUp;

    /// <summary>Whether the socket is set up, and the device had a network when the socket was last used.</summary>
    public bool isConnected { get; private set; }

    /// <summary>Adds a listener for each datagram. It gets null if the datagram contains no envelope.</summary>
    public void AddServerMsgListener(Action<CommonData?> listener) => serverMsgListeners += listener;

    /// <summary>Sets the callback for when there is no network or no address of the server, when sending fails, and when receiving ends.</summary>
    public void AddCannotConnectionListener(Action listener) => cannotConnect = listener;

    /// <summary>Sets the callback that runs after each set-up.</summary>
    public void AddOnInitListener(Action listener) => onSetUp = listener;

    public void InitSocket()
    {
        if (!HasNetwork())
            return;
        var server = GameManager.GetInstance();
        try
        {
            serverEndPoint = new IPEndPoint(ServerAddress.Resolve(App.Current, server).GetAwaiter().GetResult()[0], server.port);
        }
        catch (SocketException)
        {
            cannotConnect?.Invoke();
            return;
        }
        isConnected = true;
        socket?.Dispose();
        socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Any, 0));
        Request(Messages.UdpGreeting);
        var opened = socket;
        App.Current.MainThread.Run(() => Receive(opened));
        onSetUp?.Invoke();
    }

    /// <summary>Sends a serialised envelope. This changes the bytes in the array.</summary>
    public void SocketSend(byte[] bytes)
    {
        if (!HasNetwork())
            return;
        if (!isConnected)
            InitSocket();
        if (!isConnected)
            return;
        ByteSwap.Trans(bytes);
        try
        {
            socket!.SendTo(bytes, serverEndPoint!);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            LogUtil.E($"A datagram was not sent: {error.Message}");
            cannotConnect?.Invoke();
        }
    }

    public void SocketQuit() => socket?.Dispose();

    protected override void Init() => App.Current.Quitting += SocketQuit;

    bool HasNetwork()
    {
        if (App.Current.Device.Network != NetworkReach.None)
            return true;
        cannotConnect?.Invoke();
        return isConnected = false;
    }

    /// <summary>Passes each datagram to the listeners until the socket is closed.</summary>
    async Task Receive(Socket opened)
    {
        var onLost = cannotConnect;
        var messages = ServerMsgManager.GetInstance();
        var reason = "游戏结束,关闭连接"; // Not translated.
        try
        {
            await Task.Run(() => Receive(opened, messages));
        }
        catch (SocketException error) when (error.SocketErrorCode != SocketError.OperationAborted)
        {
            reason = $"Datagrams are no longer received: {error.Message}";
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The game has closed the socket itself.
        }
        // The end of a socket isn't reported if a newer one has replaced it.
        if (socket != opened)
            return;
        LogUtil.E(reason);
        onLost?.Invoke();
    }

    async Task Receive(Socket opened, ServerMsgManager messages)
    {
        var freeSlots = new SemaphoreSlim(MaxUnhandled);
        var buffer = new byte[MaxDatagramBytes];
        while (true)
        {
            var count = await opened.ReceiveAsync(buffer).ConfigureAwait(false);
            var datagram = buffer[..count];
            messages.RunInMainThread(() => Publish(datagram, freeSlots));
            await freeSlots.WaitAsync().ConfigureAwait(false);
        }
    }

    void Publish(byte[] datagram, SemaphoreSlim freeSlots)
    {
        freeSlots.Release();
        ByteSwap.Trans(datagram);
        serverMsgListeners?.Invoke(SyncUtils.Deserialize<CommonData>(datagram));
    }
}
