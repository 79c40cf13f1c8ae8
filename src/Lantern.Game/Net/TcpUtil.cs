using System.Net.Sockets;
using Lantern.Engine.Device;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// The one TCP connection to the game server. It connects when asked to, or when something is to be sent; what is sent before
/// it is up is lost. After an error it stays down until the next message, but when the network has died it tries until that is
/// back.
/// </summary>
public sealed class TcpUtil : Singleton<TcpUtil>
{
    const float ConnectSeconds = 10, RetrySeconds = 3;

    SplitPayloads bigPackages = new();
    TcpLink? link;
    bool isAsking;

    /// <summary>The network has died under the connection.</summary>
    bool isLost;
    Action<CommonData>? serverMsgListeners;
    Action? cannotConnect;
    Action? _OnInitListener;

    /// <summary>How many connections there have been, with this one.</summary>
    public int Number { get; private set; }

    /// <summary>How many messages it was given, on all connections, with those that were lost.</summary>
    public int Sent { get; private set; }

    /// <summary>The connection is up or on its way.</summary>
    public bool isConnected => link is not null;

    public bool IsUp => link is { IsUp: true };

    /// <summary>The server keeps its lines and says nothing.</summary>
    public bool IsSilent { get; private set; }

    /// <summary>The listener gets every envelope that arrives, on the thread that received it. To be added before the first connection.</summary>
    public void AddServerMsgListener(Action<CommonData> listener) => serverMsgListeners += listener;

    /// <summary>Runs when a connection is wanted while the device has no network. The newest replaces the others.</summary>
    public void AddCannotConnectionListener(Action listener) => cannotConnect = listener;

    /// <summary>Runs whenever the connection has come up. The newest replaces the others.</summary>
    public void AddOnInitListener(Action listener) => _OnInitListener = listener;

    public void InitSocket()
    {
        if (isConnected || isAsking)
            return;
        if (App.Current.Device.Network == NetworkReach.None)
        {
            AskForNetwork();
            return;
        }
        bigPackages = new SplitPayloads();
        Number++;
        var opened = link = new TcpLink(ServerMsgManager.GetInstance(), Publish);
        App.Current.MainThread.Run(() => Run(opened));
    }

    /// <summary>Sends a serialised envelope.</summary>
    public void SocketSend(byte[] bytes)
    {
        Sent++;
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

    /// <summary>The server hangs: the player reads so, and new connections are tried, until it says something.</summary>
    public void Lose()
    {
        SocketQuit();
        IsSilent = true;
        View<RequestTextDialog>().Show("服务器没有回应,正在重新连接...");
        Later(RetrySeconds, InitSocket, this);
    }

    public void OnHeard()
    {
        if (!IsSilent)
            return;
        IsSilent = false;
        View<RequestTextDialog>().RequestHide();
    }

    /// <summary>Takes one part of a split payload. Once all are there, the frames in it are handled in the place of this one.</summary>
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

    async Task Run(TcpLink opened)
    {
        try
        {
            await Connect(opened);
            isLost = false;
            _OnInitListener?.Invoke();
            await opened.Receive();
        }
        catch (Exception error) when (error is SocketException or IOException or InvalidDataException or OperationCanceledException
                                          or ObjectDisposedException)
        {
            if (error is not OperationCanceledException)
                LogUtil.E($"The connection to the server has ended: {error.Message}");
            isLost |= link == opened && opened.IsUp && SilentLine.IsEndOf(error);
        }
        finally
        {
            opened.Close();
            if (link == opened)
                link = null;
        }
        if (isLost)
            Later(opened.IsUp ? 0 : RetrySeconds, InitSocket, this);
    }

    async Task Connect(TcpLink opened)
    {
        var status = View<RequestTextDialog>();
        if (!IsSilent)
            status.Show("服务器连接中...");
        Later(ConnectSeconds, opened.GiveUpConnecting);
        try
        {
            await opened.Connect(GameManager.GetInstance());
        }
        finally
        {
            // A newer attempt shows the text for itself.
            if (link == opened && !opened.IsUp)
            {
                IsSilent = false;
                Toast("无法连接服务器,请检查网络设置", 3);
            }
            else if (!IsSilent && (link is null || link == opened))
                status.RequestHide();
        }
    }

    void Publish(CommonData envelope) => serverMsgListeners?.Invoke(envelope);

    void AskForNetwork()
    {
        isAsking = true;
        try
        {
            cannotConnect?.Invoke();
        }
        finally
        {
            isAsking = false;
        }
    }
}
