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
/// it: a snapshot is always handled before the changes that were told since it was asked for. One that takes too long is overtaken
/// by them, and counts no more.
/// </summary>
public sealed class ServerMsgManager : Singleton<ServerMsgManager>
{
    /// <summary>Nothing waits longer for an answer than so many seconds.</summary>
    const double Patience = 5;

    readonly List<AwaitedAnswer> awaited = [];
    readonly Queue<(AwaitedAnswer Answer, Action Handle)> arrived = [];
    readonly ConcurrentQueue<Posted> mainRunning = new();

    /// <summary>What a message in parts held stands in the place of its last part, before all that came behind it.</summary>
    readonly Queue<CommonData> joined = [];
    App app = null!;
    RDPUtils resends = null!;
    ProtoBuffNotifyUtils hub = null!;
    int told;

    /// <summary>Something has come that isn't handled yet. Maybe it waits for an answer over HTTP.</summary>
    internal bool HasNews => !mainRunning.IsEmpty;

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

    /// <summary>Out of the message that is handled just now: it comes next.</summary>
    internal void HandleNext(CommonData part) => joined.Enqueue(part);

    /// <summary>
    /// For who asks over HTTP how things stand: until the answer has arrived, messages wait. Who has to ask again is waited for to
    /// the end, since every request over HTTP has one.
    /// </summary>
    internal AwaitedAnswer Await(bool toTheEnd = false)
    {
        var answer = new AwaitedAnswer(this, toTheEnd ? double.PositiveInfinity : app.Clock.RealSeconds + Patience);
        awaited.Add(answer);
        return answer;
    }

    /// <summary>The role has left: what it has asked for concerns nobody any more.</summary>
    internal void GiveUpAwaited()
    {
        foreach (var answer in awaited)
            answer.IsGivenUp = true;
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
        while (arrived.TryDequeue(out var next))
        {
            awaited.Remove(next.Answer);
            Run(new Posted(null, next.Handle));
        }
        while (!IsWaiting() && TryTake(out var next))
        {
            told++;
            Run(next);
        }
    }

    bool TryTake(out Posted next)
    {
        if (!joined.TryDequeue(out var part))
            return mainRunning.TryDequeue(out next);
        next = new Posted(part, null);
        return true;
    }

    bool IsWaiting()
    {
        foreach (var answer in awaited)
            if (!answer.IsGivenUp && answer.Deadline > app.Clock.RealSeconds)
                return true;
        return false;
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
        readonly int toldBefore = messages.told;

        public double Deadline => deadline;
        public bool IsGivenUp { get; set; }

        /// <summary>It may be older than what is known by now.</summary>
        public bool IsOvertaken => messages.told != toldBefore;

        /// <summary>It is handled on the next fixed step, before all that has waited for it.</summary>
        public void Arrive(Action handle) => messages.arrived.Enqueue((this, handle));

        /// <summary>Like a message of the server, after what is handled just now.</summary>
        public void Tell(CommonData reply) => Arrive(() => messages.Dispatch(reply));
    }

    /// <summary>Either a message or a callback.</summary>
    readonly record struct Posted(CommonData? Envelope, Action? Callback);
}
