using System.Collections.Concurrent;
using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// Receives all server messages. They can be handed over on any thread, and are handled on the main thread, in the order of their
/// arrival, on the next fixed step.
///
/// Each feature registers the messages that it handles, one line per code:
/// <code>messages.On(Messages.Mailbox, OnMailbox);</code>
///
/// Answers over HTTP use another connection than messages, so an answer can be older than messages that have already arrived. After a call of
/// <see cref="AwaitAnswer"/>, all messages wait for the answer, so that later changes can't be overwritten by it. If it takes too long, the messages
/// are handled first, and the answer counts as outdated.
/// </summary>
public sealed class ServerMsgManager : Singleton<ServerMsgManager>
{
    /// <summary>Maximum time that messages wait for an answer over HTTP, in seconds.</summary>
    const double MaxWaitSeconds = 5;

    readonly List<AwaitedAnswer> awaitedAnswers = [];
    readonly Queue<(AwaitedAnswer Answer, Action Handle)> arrivedAnswers = [];
    readonly ConcurrentQueue<QueueEntry> received = new();

    /// <summary>
    /// Messages from a payload that was sent in several parts. They are handled in place of its last part, before anything that arrived after it.
    /// </summary>
    readonly Queue<CommonData> unpacked = [];
    App app = null!;
    RDPUtils repeater = null!;
    ProtoBuffNotifyUtils listeners = null!;
    int handledCount;

    /// <summary>Whether messages have arrived that aren't handled yet. They may be waiting for an answer over HTTP.</summary>
    public bool HasUnhandled => !received.IsEmpty;

    /// <summary>Adds a handler for a message. Handlers with a lower <paramref name="order"/> run first.</summary>
    public void On<T>(IServerMessage<T> message, Action<T> handler, int order = 0) where T : class, IMessage<T>, new() =>
        listeners.AddListener(message, handler, order);

    public void On(IServerMessage message, Action handler, int order = 0) => listeners.AddListener(message, handler, order);

    /// <summary>
    /// Adds a handler for answers that don't say what they are about, such as a ranking. It doesn't get an answer if the player has asked about something
    /// else in the meantime.
    /// </summary>
    public void OnLatest<T>(IServerMessage<T> message, Action<T> handler) where T : class, IMessage<T>, new() => On(message, answer =>
    {
        if (!repeater.AskAgainIfOutdated(message.Code))
            handler(answer);
    });

    /// <summary>Hands over a message, which is then handled on the main thread. Can be called on any thread.</summary>
    public void OnServerMsg(CommonData? commonData)
    {
        if (commonData is not null)
            received.Enqueue(new QueueEntry(commonData, null));
    }

    /// <summary>Runs the callback on the main thread, after everything that was handed over before it.</summary>
    public void RunInMainThread(Action callback) => received.Enqueue(new QueueEntry(null, callback));

    /// <summary>Puts a message that was contained in the current one in front of all others.</summary>
    internal void HandleNext(CommonData message) => unpacked.Enqueue(message);

    /// <summary>
    /// Makes messages wait until a request over HTTP has ended, for <see cref="MaxWaitSeconds"/> at most. <paramref name="waitsForever"/> removes this limit.
    /// </summary>
    internal AwaitedAnswer AwaitAnswer(bool waitsForever = false)
    {
        var answer = new AwaitedAnswer(this, waitsForever ? double.PositiveInfinity : app.Clock.RealSeconds + MaxWaitSeconds);
        awaitedAnswers.Add(answer);
        return answer;
    }

    /// <summary>Gives up all pending answers, because the role that requested them has left the game.</summary>
    internal void GiveUpAwaited()
    {
        foreach (var answer in awaitedAnswers)
            answer.IsGivenUp = true;
    }

    protected override void Init()
    {
        app = App.Current;
        repeater = RDPUtils.GetInstance();
        listeners = ProtoBuffNotifyUtils.GetInstance();
        TcpUtil.GetInstance().AddServerMsgListener(OnServerMsg);
        GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);
    }

    /// <summary>Handles the answers that have arrived, then the messages, unless they have to wait for another answer.</summary>
    void OnFixedStep()
    {
        while (arrivedAnswers.TryDequeue(out var next))
        {
            awaitedAnswers.Remove(next.Answer);
            Run(new QueueEntry(null, next.Handle));
        }
        while (!IsWaiting() && TryTake(out var next))
        {
            handledCount++;
            Run(next);
        }
    }

    bool TryTake(out QueueEntry next)
    {
        if (!unpacked.TryDequeue(out var message))
            return received.TryDequeue(out next);
        next = new QueueEntry(message, null);
        return true;
    }

    bool IsWaiting()
    {
        foreach (var answer in awaitedAnswers)
            if (!answer.IsGivenUp && answer.Deadline > app.Clock.RealSeconds)
                return true;
        return false;
    }

    void Run(QueueEntry next)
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
        repeater.OnResponse(envelope.DataType);
        listeners.Notify(envelope);
    }

    /// <summary>An answer over HTTP that hasn't arrived yet.</summary>
    internal sealed class AwaitedAnswer(ServerMsgManager messages, double deadline)
    {
        readonly int handledCountAtRequest = messages.handledCount;

        public double Deadline => deadline;
        public bool IsGivenUp { get; set; }

        /// <summary>Whether other messages were handled since the request, so that the answer may be outdated.</summary>
        public bool IsOutdated => messages.handledCount != handledCountAtRequest;

        /// <summary>Hands over the answer. It is handled on the next fixed step, before all messages that wait for it.</summary>
        public void Complete(Action handle) => messages.arrivedAnswers.Enqueue((this, handle));

        /// <summary>Hands over the reply. It is handled like a server message, after the current callback.</summary>
        public void Dispatch(CommonData reply) => Complete(() => messages.Dispatch(reply));
    }

    /// <summary>Either a message or a callback.</summary>
    readonly record struct QueueEntry(CommonData? Envelope, Action? Callback);
}
