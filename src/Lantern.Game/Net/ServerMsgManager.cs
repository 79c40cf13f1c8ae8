using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// The way of every server message into the game. Any thread may hand one over; all are handled on the main thread, in the
/// order in which they came, on the next fixed step.
///
/// Each feature says which messages it takes, one line a code:
/// <code>messages.On(Messages.Mailbox, OnMailbox);</code>
/// </summary>
public sealed class ServerMsgManager : Singleton<ServerMsgManager>
{
    readonly Lock postLock = new();
    List<Posted> _mainRunning = [];
    List<Posted> taken = [];
    App app = null!;
    RDPUtils resends = null!;
    ProtoBuffNotifyUtils hub = null!;

    /// <summary>Any number of handlers can take a message. Where their order matters, each names its turn, the first 0.</summary>
    public void On<T>(INews<T> message, Action<T> handler, int turn = 0) where T : class, IMessage<T>, new() => hub.AddListener(message, handler, turn);

    /// <summary>For a message that says everything by its code.</summary>
    public void On(INews message, Action handler, int turn = 0) => hub.AddListener(message, handler, turn);

    /// <summary>Takes a message from any thread.</summary>
    public void OnServerMsg(CommonData? commonData)
    {
        if (commonData is not null)
            Post(new Posted(commonData, null));
    }

    /// <summary>Runs the callback on the main thread, after what was handed over before it.</summary>
    public void RunInMainThread(Action callback) => Post(new Posted(null, callback));

    protected override void Init()
    {
        app = App.Current;
        resends = RDPUtils.GetInstance();
        hub = ProtoBuffNotifyUtils.GetInstance();
        TcpUtil.GetInstance().AddServerMsgListener(OnServerMsg);
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
    }

    void Post(Posted next)
    {
        lock (postLock)
            _mainRunning.Add(next);
    }

    /// <summary>What is posted meanwhile runs in the same step. Taking all at once leaves the other threads alone.</summary>
    void OnFixedStep()
    {
        while (TakeAll())
        {
            foreach (var next in taken)
                Run(next);
            taken.Clear();
        }
    }

    bool TakeAll()
    {
        lock (postLock)
            (_mainRunning, taken) = (taken, _mainRunning);
        return taken.Count > 0;
    }

    void Run(Posted next)
    {
        try
        {
            if (next.Envelope is { } envelope)
                Dispatch(envelope);
            else
                next.Callback!();
        }
        catch (Exception error)
        {
            app.Report(error);
        }
    }

    void Dispatch(CommonData envelope)
    {
        resends.OnResponse(envelope.DataType);
        hub.Notify(envelope);
    }

    /// <summary>Either a message or a callback.</summary>
    readonly record struct Posted(CommonData? Envelope, Action? Callback);
}
