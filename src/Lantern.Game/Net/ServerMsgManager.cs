using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// The way of every server message into the game. Any thread may hand one over; all are handled on the main thread, in the
/// order in which they came, on the next fixed step.
///
/// Each feature says which messages it takes, one line a code:
/// <code>messages.On&lt;RoleMail&gt;(40000, mail => MailPanel.GetInstance().Show(mail));</code>
/// </summary>
public sealed class ServerMsgManager : Singleton<ServerMsgManager>
{
    readonly Lock postLock = new();
    readonly Dictionary<int, Action<CommonData>> handlers = [];
    List<Posted> _mainRunning = [];
    List<Posted> taken = [];
    App app = null!;
    RDPUtils resends = null!;

    /// <summary>The handler gets the payload, or nothing happens when that can't be read.</summary>
    public void On<T>(int code, Action<T> handler) where T : class, IMessage<T>, new() => handlers.Add(code, envelope =>
    {
        if (SyncUtils.Deserialize<T>(envelope.Data) is { } message)
            handler(message);
    });

    /// <summary>For a message that says everything by its code.</summary>
    public void On(int code, Action handler) => handlers.Add(code, _ => handler());

    /// <summary>For who needs more than the payload, or hands it on as it is.</summary>
    public void OnEnvelope(int code, Action<CommonData> handler) => handlers.Add(code, handler);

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
            app.Report(next.Envelope is null ? error : new InvalidOperationException($"Server message {next.Envelope.DataType} failed.", error));
        }
    }

    void Dispatch(CommonData envelope)
    {
        resends.OnResponse(envelope.DataType);
        if (handlers.TryGetValue(envelope.DataType, out var handler))
            handler(envelope);
        else
            LogUtil.Once($"Nobody takes server message {envelope.DataType}.");
    }

    /// <summary>Either a message or a callback.</summary>
    readonly record struct Posted(CommonData? Envelope, Action? Callback);
}
