using Google.Protobuf;

namespace Lantern.Game.Net;

/// <summary>
/// What must not get lost. A request is sent again every five seconds until a message with the code of its reply arrives, or the tries are
/// used up; questions and reports are said again when the connection is back.
/// </summary>
public sealed class RDPUtils : Singleton<RDPUtils>
{
    const float CheckSeconds = 0.5f;
    const long ReplyMilliseconds = 5000;

    /// <summary>When the connection holds for so long after a question, the server has refused it.</summary>
    const long RefusalMilliseconds = 15_000;

    /// <summary>
    /// A server that says nothing at all for so long after a question hangs, though its system keeps the line. Only what it has answered each
    /// time tells that, as some servers leave questions alone that others answer, or tell the same by themselves now and then; once it hangs,
    /// any question does.
    /// </summary>
    const long SilenceMilliseconds = 15_000;

    /// <summary>So many answers in a row are no chance.</summary>
    const int SureReplies = 2;

    /// <summary>By the code of the reply: one request each.</summary>
    readonly Dictionary<int, RequestData> requestData = [];
    readonly Dictionary<int, Action<int>> receiveFailEvents = [];
    readonly Dictionary<int, Action<int>> receiveRetryEvents = [];

    /// <summary>Not answered yet, oldest first.</summary>
    readonly List<RequestData> questions = [];

    /// <summary>Said without being asked to, and maybe not heard yet, oldest first.</summary>
    readonly List<RequestData> reports = [];

    /// <summary>How many questions in a row the server has answered on this connection, by the code of the reply.</summary>
    readonly Dictionary<int, int> givenReplies = [];
    float checkCounter;
    int sent;

    /// <summary>When the first question that tells it was asked after the last word of the server; nothing while none waits.</summary>
    long? silentSince;

    /// <summary>Sends now, and up to <paramref name="resendTimes"/> times more. A later request for the same reply takes the place of this one.</summary>
    public void AutoReSend<T>(T data, IRequest<T> request, MessageKind reply, int resendTimes) where T : IMessage<T> =>
        Start(new RequestData(data, request.Code, reply.Code, resendTimes));

    public void AutoReSend(IRequest request, MessageKind reply, int resendTimes) =>
        Start(new RequestData(null, request.Code, reply.Code, resendTimes));

    /// <summary>
    /// For what has no reply but must not get lost, such as the end of a fight: it is said again on each new connection until something
    /// that was asked after it is answered. The server knows it by what stands in it, and by the role that says it, whoever plays by then.
    /// </summary>
    public void Report<T>(T data, IRequest<T> request) where T : IMessage<T>
    {
        var report = new RequestData(data, request.Code, 0, 0, SyncUtils.GetInstance().GetRoleId());
        reports.Add(report);
        Send(report);
    }

    /// <summary>For what changes nothing: whoever waits for the reply gets it, though the connection may break meanwhile.</summary>
    public void Ask<T>(T data, IRequest<T> question, MessageKind reply) where T : IMessage<T> => Ask(data, question.Code, reply.Code);

    /// <summary>A question is still open: what has come just now may answer an older one.</summary>
    public bool Awaits(MessageKind reply) => questions.Exists(asked => asked.ReceiveDataType == reply.Code);

    /// <summary>The connection is back: what has been said on the last one may be lost.</summary>
    public void ReportAgain()
    {
        foreach (var report in reports)
            Send(report);
    }

    /// <summary>The same for what the role that plays has asked.</summary>
    public void AskAgain()
    {
        foreach (var request in requestData.Values.Concat(questions))
            Send(request);
    }

    /// <summary>A message with this code has come. Each one passes here, so nothing is allocated.</summary>
    public void OnResponse(int receiveDataType)
    {
        silentSince = null;
        TcpUtil.GetInstance().OnHeard();
        if (requestData.Remove(receiveDataType, out var answered))
            while (reports is [var oldest, ..] && oldest.Number < answered.Number)
                reports.RemoveAt(0);
        for (var i = 0; i < questions.Count; i++)
        {
            if (questions[i].ReceiveDataType != receiveDataType)
                continue;
            questions.RemoveAt(i);
            givenReplies[receiveDataType] = givenReplies.GetValueOrDefault(receiveDataType) + 1;
            return;
        }
    }

    /// <summary>Gives the request up. The fail listeners hear of it even if there was none.</summary>
    public void Cancel(MessageKind reply) => Cancel(reply.Code);

    public void AddFailListener(MessageKind reply, Action listener) => Add(receiveFailEvents, reply.Code, _ => listener());

    /// <summary>The listener gets the number of tries left.</summary>
    public void AddRetryListener(MessageKind reply, Action<int> listener) => Add(receiveRetryEvents, reply.Code, listener);

    /// <summary>The role has left: what it has asked for concerns nobody any more. What it has reported still has to be heard.</summary>
    internal void GiveUpAsked()
    {
        requestData.Clear();
        questions.Clear();
        silentSince = null;
    }

    protected override void Init() => GameManager.GetInstance().AddFixedStepEvent(OnFixedStep);

    internal void Ask(IMessage? data, int question, int reply)
    {
        var now = TimeUtils.GetInstance().RunTime();
        if (givenReplies.GetValueOrDefault(reply) >= SureReplies || TcpUtil.GetInstance().IsSilent)
            silentSince ??= now;
        var request = questions.Find(asked => asked.SendDataType == question && Equals(asked.Data, data));
        if (request is null)
            request = new RequestData(data, question, reply, 0);
        else
        {
            // It is the newest again, and the answer that comes last stays.
            questions.Remove(request);
            if (request.IsOverdue(now, ReplyMilliseconds))
                givenReplies.Remove(reply);
        }
        questions.Add(request);
        Send(request);
    }

    void Start(RequestData request)
    {
        requestData[request.ReceiveDataType] = request;
        Send(request);
    }

    void Send(RequestData request) => request.Send(++sent);

    void Cancel(int receiveDataType)
    {
        requestData.Remove(receiveDataType);
        Tell(receiveFailEvents, receiveDataType, 0);
    }

    static void Add(Dictionary<int, Action<int>> events, int code, Action<int> listener) =>
        events[code] = events.GetValueOrDefault(code) + listener;

    void OnFixedStep()
    {
        if (requestData.Count + questions.Count == 0)
            return;
        if (checkCounter <= CheckSeconds)
        {
            checkCounter += App.Current.Clock.FixedDelta;
            return;
        }
        checkCounter -= CheckSeconds;
        var now = TimeUtils.GetInstance().RunTime();
        foreach (var request in requestData.Values.ToArray())
            if (request.IsOverdue(now, ReplyMilliseconds) && requestData.GetValueOrDefault(request.ReceiveDataType) == request)
                SendAgain(request);
        if (!TcpUtil.GetInstance().IsUp)
        {
            silentSince = null;
            givenReplies.Clear();
        }
        else if (ServerMsgManager.GetInstance().HasNews)
            silentSince = null;
        else if (GameManager.GetInstance().syncStatus && now - silentSince > SilenceMilliseconds)
            TcpUtil.GetInstance().Lose();
        else
            for (var i = questions.Count - 1; i >= 0; i--)
                if (questions[i].IsOverdue(now, RefusalMilliseconds) && questions[i].Connection == TcpUtil.GetInstance().Number)
                {
                    givenReplies.Remove(questions[i].ReceiveDataType);
                    questions.RemoveAt(i);
                }
    }

    void SendAgain(RequestData request)
    {
        request.ResendTimes--;
        Send(request);
        LogUtil.E($"重连剩余次数({request.SendDataType}):{request.ResendTimes} {request.SendDataType}"); // Not translated.
        if (request.ResendTimes > 0)
            Tell(receiveRetryEvents, request.ReceiveDataType, request.ResendTimes);
        else
            Cancel(request.ReceiveDataType);
    }

    static void Tell(Dictionary<int, Action<int>> events, int code, int left) => App.Current.Notify(events.GetValueOrDefault(code), left);

    sealed class RequestData(IMessage? data, int sendDataType, int receiveDataType, int resendTimes, long roleId = 0)
    {
        long sendTime;

        public IMessage? Data => data;
        public int SendDataType => sendDataType;
        public int ReceiveDataType => receiveDataType;
        public int ResendTimes { get; set; } = resendTimes;

        /// <summary>The later it was sent, the higher.</summary>
        public int Number { get; private set; }

        /// <summary>On which it was sent last.</summary>
        public int Connection { get; private set; }

        public void Send(int number)
        {
            (Number, Connection) = (number, TcpUtil.GetInstance().Number);
            sendTime = TimeUtils.GetInstance().RunTime();
            SyncUtils.GetInstance().Send(sendDataType, data, roleId);
        }

        public bool IsOverdue(long now, long patience) => now - sendTime > patience;
    }
}
