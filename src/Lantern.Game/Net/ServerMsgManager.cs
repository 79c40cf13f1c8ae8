using System.Collections.Concurrent;
using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// The way of every server message into the game. Any thread may hand one over; all are handled on the main thread, in the
/// order in which they came, on the next fixed step.
///
/// Each feature says which messages it takes, one line a code:
/// <code>messages.On(Messages.Mailbox, OnMailbox);</code>
///
/// An answer over HTTP comes by another road, and may be older than what the server has said meanwhile. So all of that waits for
/// it: a snapshot is always handled before the changes that were told since it was asked for.
/// </summary>
public sealed class ServerMsgManager : Singleton<ServerMsgManager>
{
    /// <summary>Nothing waits longer for an answer than so many seconds.</summary>
    const double Patience = 5;

    readonly List<AwaitedAnswer> awaited = [];
    readonly Queue<Action> arrived = [];
    readonly ConcurrentQueue<Posted> mainRunning = new();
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
            mainRunning.Enqueue(new Posted(commonData, null));
    }

    /// <summary>Runs the callback on the main thread, after what was handed over before it.</summary>
    public void RunInMainThread(Action callback) => mainRunning.Enqueue(new Posted(null, callback));

    /// <summary>For who asks over HTTP how things stand: until the answer has arrived, messages wait.</summary>
    internal AwaitedAnswer Await()
    {
        var answer = new AwaitedAnswer(this, app.Clock.RealSeconds + Patience);
        awaited.Add(answer);
        return answer;
    }

    protected override void Init()
    {
        app = App.Current;
        resends = RDPUtils.GetInstance();
        hub = ProtoBuffNotifyUtils.GetInstance();
        TcpUtil.GetInstance().AddServerMsgListener(OnServerMsg);
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
    }

    /// <summary>What is posted meanwhile runs in the same step.</summary>
    void OnFixedStep()
    {
        while (arrived.TryDequeue(out var answer))
            Run(new Posted(null, answer));
        while (!IsWaiting() && mainRunning.TryDequeue(out var next))
            Run(next);
    }

    bool IsWaiting()
    {
        for (var i = awaited.Count - 1; i >= 0; i--)
            if (awaited[i].Deadline <= app.Clock.RealSeconds)
                awaited.RemoveAt(i);
        return awaited.Count > 0;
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

    /// <summary>An answer that is on its way over HTTP.</summary>
    internal sealed class AwaitedAnswer(ServerMsgManager messages, double deadline)
    {
        public double Deadline => deadline;

        /// <summary>It is handled on the next fixed step, before all that has waited for it.</summary>
        public void Arrive(Action handle)
        {
            messages.awaited.Remove(this);
            messages.arrived.Enqueue(handle);
        }

        /// <summary>Like a message of the server. Without a reply nothing more is to come.</summary>
        public void Arrive(CommonData? reply)
        {
            messages.awaited.Remove(this);
            if (reply is not null)
                messages.arrived.Enqueue(() => messages.Dispatch(reply));
        }
    }

    /// <summary>Either a message or a callback.</summary>
    readonly record struct Posted(CommonData? Envelope, Action? Callback);
}
