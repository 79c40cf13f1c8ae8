using Google.Protobuf;

namespace Lantern.Game.Net;

/// <summary>
/// Repeats messages that must not get lost. A request is sent again every five seconds until a message with the code of its reply arrives,
/// or no tries are left. Questions and reports are sent again when the connection is back.
/// </summary>
public sealed class RDPUtils : Singleton<RDPUtils>
{
    const float CheckSeconds = 0.5f;
    const long ReplyTimeoutMilliseconds = 5000;

    /// <summary>A question that wasn't answered within this time counts as refused, if the connection still exists.</summary>
    const long RefusalMilliseconds = 15_000;

    /// <summary>
    /// If the server sends nothing at all for this time after a question, the server is considered silent, although the connection still exists. Some servers
    /// ignore certain questions, so the time only starts with a question that was answered <see cref="MinAnswersInARow"/> times in a row. If the server
    /// is already silent, the time starts with any question.
    /// </summary>
    const long SilenceMilliseconds = 15_000;

    /// <summary>Number of answers in a row after which the server is expected to answer a question every time.</summary>
    const int MinAnswersInARow = 2;

    /// <summary>Requests that are repeated until they are answered, by the code of the reply.</summary>
    readonly Dictionary<int, RequestData> requests = [];
    readonly Dictionary<int, Action<int>> receiveFailEvents = [];
    readonly Dictionary<int, Action<int>> receiveRetryEvents = [];

    /// <summary>Questions without an answer so far, oldest first.</summary>
    readonly List<RequestData> questions = [];

    /// <summary>
    /// What was sent on this connection and has no reply yet, in the order in which the replies will arrive. A repeated question gets several replies.
    /// </summary>
    readonly List<(RequestData Request, int ConnectionNumber, long SendTime)> awaited = [];

    /// <summary>Reports that the server may not have received yet, oldest first.</summary>
    readonly List<RequestData> reports = [];

    /// <summary>Number of questions in a row that the server has answered on this connection, by the code of the reply.</summary>
    readonly Dictionary<int, int> answersInARow = [];
    float secondsSinceCheck;
    int sendCount;

    /// <summary>
    /// Time of the first question since the server's latest message, in milliseconds. Only counts questions that should have been answered; null
    /// if there is none.
    /// </summary>
    long? silentSince;

    /// <summary>The newest question with the reply that is being handled, if that reply is about something else. Otherwise null.</summary>
    RequestData? newerQuestion;

    /// <summary>Sends a request and repeats it up to <paramref name="resendTimes"/> times. A later request for the same reply replaces this one.</summary>
    public void AutoReSend<T>(T data, IRequest<T> request, MessageKind reply, int resendTimes) where T : IMessage<T> =>
        Start(new RequestData(data, request.Code, reply.Code, resendTimes));

    public void AutoReSend(IRequest request, MessageKind reply, int resendTimes) =>
        Start(new RequestData(null, request.Code, reply.Code, resendTimes));

    /// <summary>
    /// Sends a message that has no reply but must not get lost, such as the end of a fight. It is sent again on each new connection until a later
    /// <c>AutoReSend</c> is answered. It always contains the id of the role that reported it, even if another role has entered the game since. The server
    /// recognises repetitions by their content.
    /// </summary>
    public void Report<T>(T data, IRequest<T> request) where T : IMessage<T>
    {
        var report = new RequestData(data, request.Code, 0, 0, SyncUtils.GetInstance().GetRoleId());
        reports.Add(report);
        Send(report);
    }

    /// <summary>Sends a question: a request that changes nothing. If the connection breaks before the reply arrives, it is sent again.</summary>
    public void SendQuestion<T>(T data, IRequest<T> question, MessageKind reply) where T : IMessage<T> => SendQuestion(data, question.Code, reply.Code);

    /// <summary>Returns whether a question with this reply is still unanswered. If so, a reply that has just arrived may belong to an older question.</summary>
    public bool Awaits(MessageKind reply) => questions.Exists(asked => asked.ReceiveDataType == reply.Code);

    /// <summary>
    /// Returns whether the reply that is being handled answers an older question than the newest one, about something else. The newest one is then sent
    /// again, because if the server has left out a reply, this could have been the one to it.
    /// </summary>
    internal bool AskAgainIfOutdated(int reply)
    {
        if (newerQuestion is not { } newer || newer.ReceiveDataType != reply)
            return false;
        newerQuestion = null;
        SendQuestion(newer.Data, newer.SendDataType, newer.ReceiveDataType);
        return true;
    }

    /// <summary>Sends the reports again on a new connection, because they may have been lost with the previous one.</summary>
    public void ResendReports()
    {
        foreach (var report in reports)
            Send(report);
    }

    /// <summary>Sends the requests and questions of the current role again on a new connection.</summary>
    public void ResendRequests()
    {
        foreach (var request in requests.Values.Concat(questions))
            Send(request);
    }

    /// <summary>Removes the request and the oldest question with this reply. Runs for every message, so it must not allocate memory.</summary>
    public void OnResponse(int receiveDataType)
    {
        silentSince = null;
        newerQuestion = TakeAwaited(receiveDataType);
        TcpUtil.GetInstance().OnReceived();
        if (requests.Remove(receiveDataType, out var answered))
            while (reports is [var oldest, ..] && oldest.SendNumber < answered.SendNumber)
                reports.RemoveAt(0);
        for (var i = 0; i < questions.Count; i++)
        {
            if (questions[i].ReceiveDataType != receiveDataType)
                continue;
            questions.RemoveAt(i);
            answersInARow[receiveDataType] = answersInARow.GetValueOrDefault(receiveDataType) + 1;
            return;
        }
    }

    /// <summary>Gives up the request with this reply. The fail listeners are called even if there was no such request.</summary>
    public void Cancel(MessageKind reply) => Cancel(reply.Code);

    public void AddFailListener(MessageKind reply, Action listener) => Add(receiveFailEvents, reply.Code, _ => listener());

    /// <summary>The listener gets the number of tries left.</summary>
    public void AddRetryListener(MessageKind reply, Action<int> listener) => Add(receiveRetryEvents, reply.Code, listener);

    /// <summary>Drops the requests and questions of a role that has left the game. Its reports are kept, because the server still needs them.</summary>
    internal void DropRequests()
    {
        requests.Clear();
        questions.Clear();
        awaited.Clear();
        silentSince = null;
    }

    protected override void Init() => GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);

    internal void SendQuestion(IMessage? data, int question, int reply)
    {
        var now = TimeUtils.GetInstance().RunTime();
        if (answersInARow.GetValueOrDefault(reply) >= MinAnswersInARow || TcpUtil.GetInstance().IsSilent)
            silentSince ??= now;
        var request = questions.Find(asked => asked.SendDataType == question && Equals(asked.Data, data));
        if (request is null)
            request = new RequestData(data, question, reply, 0);
        else
        {
            // The same question is asked again, so it becomes the newest one. If it got no answer for too long, the server doesn't answer it every time.
            questions.Remove(request);
            if (request.IsOverdue(now, ReplyTimeoutMilliseconds))
                answersInARow.Remove(reply);
        }
        questions.Add(request);
        Send(request);
    }

    void Start(RequestData request)
    {
        requests[request.ReceiveDataType] = request;
        Send(request);
    }

    void Send(RequestData request)
    {
        request.Send(++sendCount);
        var now = TimeUtils.GetInstance().RunTime();
        awaited.RemoveAll(older => older.ConnectionNumber != request.ConnectionNumber || now - older.SendTime > RefusalMilliseconds);
        awaited.Add((request, request.ConnectionNumber, now));
    }

    /// <summary>Removes the oldest request with this reply. Returns the newest one if it is about something else, otherwise null.</summary>
    RequestData? TakeAwaited(int reply)
    {
        var (oldest, newest) = (-1, -1);
        for (var i = 0; i < awaited.Count; i++)
            if (awaited[i].Request.ReceiveDataType == reply)
                (oldest, newest) = (oldest < 0 ? i : oldest, i);
        if (oldest < 0)
            return null;
        var (answered, latest) = (awaited[oldest].Request, awaited[newest].Request);
        awaited.RemoveAt(oldest);
        return Equals(answered.Data, latest.Data) ? null : latest;
    }

    void Cancel(int receiveDataType)
    {
        requests.Remove(receiveDataType);
        Notify(receiveFailEvents, receiveDataType, 0);
    }

    static void Add(Dictionary<int, Action<int>> events, int code, Action<int> listener) =>
        events[code] = events.GetValueOrDefault(code) + listener;

    void OnFixedStep()
    {
        if (requests.Count + questions.Count == 0)
            return;
        if (secondsSinceCheck <= CheckSeconds)
        {
            secondsSinceCheck += App.Current.Clock.FixedDelta;
            return;
        }
        secondsSinceCheck -= CheckSeconds;
        var now = TimeUtils.GetInstance().RunTime();
        foreach (var request in requests.Values.ToArray())
            if (request.IsOverdue(now, ReplyTimeoutMilliseconds) && requests.GetValueOrDefault(request.ReceiveDataType) == request)
                SendAgain(request);
        if (!TcpUtil.GetInstance().IsUp)
        {
            silentSince = null;
            answersInARow.Clear();
        }
        else if (ServerMsgManager.GetInstance().HasUnhandled)
            silentSince = null;
        else if (GameManager.GetInstance().syncStatus && now - silentSince > SilenceMilliseconds)
            TcpUtil.GetInstance().ReconnectToSilentServer();
        else
            for (var i = questions.Count - 1; i >= 0; i--)
                if (questions[i].IsOverdue(now, RefusalMilliseconds) && questions[i].ConnectionNumber == TcpUtil.GetInstance().ConnectionNumber)
                {
                    answersInARow.Remove(questions[i].ReceiveDataType);
                    questions.RemoveAt(i);
                }
    }

    void SendAgain(RequestData request)
    {
        request.ResendTimes--;
        Send(request);
        LogUtil.E($"重连剩余次数({request.SendDataType}):{request.ResendTimes} {request.SendDataType}"); // Not translated.
        if (request.ResendTimes > 0)
            Notify(receiveRetryEvents, request.ReceiveDataType, request.ResendTimes);
        else
            // The last try counts as failed at once. If its reply still arrives, it is handled like any message.
            Cancel(request.ReceiveDataType);
    }

    static void Notify(Dictionary<int, Action<int>> events, int code, int triesLeft) => App.Current.Notify(events.GetValueOrDefault(code), triesLeft);

    sealed class RequestData(IMessage? data, int sendDataType, int receiveDataType, int resendTimes, long roleId = 0)
    {
        long sendTime;

        public IMessage? Data => data;
        public int SendDataType => sendDataType;
        public int ReceiveDataType => receiveDataType;
        public int ResendTimes { get; set; } = resendTimes;

        /// <summary>Messages with a higher number were sent later.</summary>
        public int SendNumber { get; private set; }

        /// <summary>Number of the connection on which the message was sent most recently.</summary>
        public int ConnectionNumber { get; private set; }

        public void Send(int number)
        {
            (SendNumber, ConnectionNumber) = (number, TcpUtil.GetInstance().ConnectionNumber);
            sendTime = TimeUtils.GetInstance().RunTime();
            SyncUtils.GetInstance().Send(sendDataType, data, roleId);
        }

        public bool IsOverdue(long now, long limit) => now - sendTime > limit;
    }
}
