using System.Net.Sockets;
using Lantern.Engine.Device;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// Manages the TCP connection to the game server. It connects on request, or when something is to be sent; messages sent before the connection is up are
/// lost. If the network fails, it tries again until the connection is back. After any other error, it only connects again to send the next message.
/// </summary>
public sealed class TcpUtil : Singleton<TcpUtil>
{
    const float ConnectTimeoutSeconds = 10, RetrySeconds = 3;

    SplitFrames bigPackages = new();
    TcpLink? link;
    bool isAskingForNetwork;

    /// <summary>Whether the connection was lost because the network failed.</summary>
    bool isLost;
    Action<CommonData>? serverMsgListeners;
    Action? cannotConnect;
    Action? onConnected;

    /// <summary>Number of the current connection. Increases with each attempt to connect.</summary>
    public int ConnectionNumber { get; private set; }

    /// <summary>Number of messages sent so far, including lost ones.</summary>
    public int SentCount { get; private set; }

    /// <summary>Whether the connection is up or being made.</summary>
    public bool isConnected => link is not null;

    public bool IsUp => link is { IsUp: true };

    /// <summary>Whether the server accepts connections but sends nothing.</summary>
    public bool IsSilent { get; private set; }

    /// <summary>Adds a listener that gets each envelope on the thread that received it. Has to be called before the first connection.</summary>
    public void AddServerMsgListener(Action<CommonData> listener) => serverMsgListeners += listener;

    /// <summary>Sets the callback for when a connection is needed while the device has no network.</summary>
    public void AddCannotConnectionListener(Action listener) => cannotConnect = listener;

    /// <summary>Sets the callback for when the connection has come up.</summary>
    public void AddOnInitListener(Action listener) => onConnected = listener;

    public void InitSocket()
    {
        if (isConnected || isAskingForNetwork)
            return;
        if (App.Current.Device.Network == NetworkReach.None)
        {
            AskForNetwork();
            return;
        }
        bigPackages = new SplitFrames();
        ConnectionNumber++;
        var newLink = link = new TcpLink(ServerMsgManager.GetInstance(), Publish);
        App.Current.MainThread.Run(() => Run(newLink));
    }

    /// <summary>Sends a serialised envelope.</summary>
    public void SocketSend(byte[] bytes)
    {
        SentCount++;
        if (link is null)
            InitSocket();
        else if (link.IsUp && !link.TrySend(Frames.Of(bytes)))
            SocketQuit();
    }

    public void SocketQuit()
    {
        link?.Close();
        link = null;
        isLost = false;
    }

    /// <summary>Closes the connection because the server doesn't respond, informs the player, and connects again after a few seconds.</summary>
    public void ReconnectToSilentServer()
    {
        SocketQuit();
        IsSilent = true;
        View<RequestTextDialog>().Show("服务器没有回应,正在重新连接...");
        Later(RetrySeconds, InitSocket, this);
    }

    public void OnReceived()
    {
        if (!IsSilent)
            return;
        IsSilent = false;
        View<RequestTextDialog>().RequestHide();
    }

    /// <summary>Adds one part of a split payload. When the payload is complete, its messages are handled in place of this part.</summary>
    public void BigPackDeal(BigPackage part)
    {
        if (bigPackages.Add(part) is not { } payload)
            return;
        var envelopes = new EnvelopeReader(App.Current, new FrameBuffer(payload));
        while (envelopes.TryRead(out var envelope))
            ServerMsgManager.GetInstance().HandleNext(envelope);
    }

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.SplitPart, BigPackDeal);
        App.Current.Quitting += SocketQuit;
    }

    async Task Run(TcpLink ownLink)
    {
        try
        {
            await Connect(ownLink);
            isLost = false;
            onConnected?.Invoke();
            await ownLink.Receive();
            LogEndOfReceiving(SocketError.Success);
        }
        catch (Exception error) when (error is SocketException or IOException or InvalidDataException or OperationCanceledException
                                          or ObjectDisposedException)
        {
            LogEnd(error, ownLink.IsUp);
            isLost |= link == ownLink && ownLink.IsUp && NetworkFailureDetection.IsNetworkFailure(error);
        }
        finally
        {
            ownLink.Close();
            if (link == ownLink)
                link = null;
        }
        if (isLost)
            Later(ownLink.IsUp ? 0 : RetrySeconds, InitSocket, this);
    }

    async Task Connect(TcpLink newLink)
    {
        var status = View<RequestTextDialog>();
        if (!IsSilent)
            status.Show("服务器连接中...");
        Later(ConnectTimeoutSeconds, newLink.GiveUpConnecting);
        try
        {
            await newLink.Connect(GameManager.GetInstance());
        }
        finally
        {
            // If there is a newer attempt, the text on the screen belongs to it.
            if (link == newLink && !newLink.IsUp)
            {
                IsSilent = false;
                Toast("无法连接服务器,请检查网络设置", 3);
            }
            else if (!IsSilent && (link is null || link == newLink))
                status.RequestHide();
        }
    }

    static void LogEnd(Exception error, bool wasUp)
    {
        if (error is SocketException lost && wasUp)
            LogEndOfReceiving(lost.SocketErrorCode);
        else if (error is InvalidDataException)
            LogUtil.E($"接收数据异常：{error.Message}"); // Not translated.
        else if (error is not OperationCanceledException)
            LogUtil.E($"The connection to the server has ended: {error.Message}");
    }

    static void LogEndOfReceiving(SocketError error)
    {
        LogUtil.E($"args.SocketError: {error}");
        LogUtil.E("args.BytesTransferred: 0");
    }

    void Publish(CommonData envelope) => serverMsgListeners?.Invoke(envelope);

    void AskForNetwork()
    {
        isAskingForNetwork = true;
        try
        {
            cannotConnect?.Invoke();
        }
        finally
        {
            isAskingForNetwork = false;
        }
    }
}
