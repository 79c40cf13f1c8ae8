using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using Google.Protobuf;
using Lantern.LocalServer;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Words;
using Lantern.Tests.Net;
using Proto;

namespace Lantern.Tests.LocalServer;

/// <summary>A client that speaks the protocol by itself, byte by byte.</summary>
sealed class Player : IDisposable
{
    readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(TestServer.Patience) };
    readonly TcpClient line = new() { NoDelay = true, ReceiveTimeout = 1000 * TestServer.Patience };
    readonly GameServer server;

    /// <summary>What has been said to him and he hasn't asked for yet.</summary>
    readonly Queue<CommonData> unheard = [];
    bool isWaiting;

    public Player(GameServer server)
    {
        this.server = server;
        http.BaseAddress = new Uri($"http://{GameServer.Host}:{server.HttpPort}");
        line.Connect(GameServer.Host, server.TcpPort);
    }

    public long AccountId { get; set; }
    public long Pass { get; set; }
    public long RoleId { get; set; }
    public LanguageType Language { get; set; }

    public NetworkStream Line => line.GetStream();

    public bool IsHere => line.Connected;

    /// <summary>A new one, whose first hero has entered the world.</summary>
    public static async Task<Player> Come(GameServer server, string name, int job = 14, LanguageType language = LanguageType.CN) =>
        await (await (await new Player(server) { Language = language }.SignIn()).Create(name, job)).Enter();

    public async Task<Player> SignIn()
    {
        var login = (await Post("/Login", new() { ["platform"] = 1, ["accessToken"] = "any", ["macKey"] = "", ["versionCode"] = 1 })).Data!;
        (AccountId, Pass) = ((long)login["accountId"]!, (long)login["pass"]!);
        return this;
    }

    /// <summary>The role that was made last.</summary>
    public async Task<Player> Create(string name, int job = 14)
    {
        Assert.Equal((200, ""), await Ask(Messages.RoleCreation, new RoleStateData { Name = name, JobId = job }));
        RoleId = (await Roles()).Roles[^1].StateData.Id;
        return this;
    }

    public async Task<(int Code, JsonNode? Data)> Post(string path, JsonObject record)
    {
        var question = Convert.ToBase64String(Encoding.UTF8.GetBytes(record.ToJsonString()));
        var reply = await http.PostAsync(path, new FormUrlEncodedContent([new("data", "xy" + question)]));
        Assert.Equal(HttpStatusCode.OK, reply.StatusCode);
        var text = await reply.Content.ReadAsStringAsync();
        var answer = text[2..];
        Assert.Equal($"{answer[answer.Length / 5]}{answer[answer.Length / 7]}{answer}", text);
        var result = JsonNode.Parse(Convert.FromBase64String(answer))!;
        var data = (string)result["data"]!;
        return ((int)result["code"]!, data == "" ? null : JsonNode.Parse(data));
    }

    public async Task<(HttpStatusCode Status, T Message)> Get<T>(string path) where T : IMessage<T>, new()
    {
        var request = new HttpRequestMessage(HttpMethod.Get, $"{http.BaseAddress}/{path}");
        request.Headers.Add("AccountId", $"{AccountId}");
        request.Headers.Add("Time", $"{Pass}");
        var reply = await http.SendAsync(request);
        return (reply.StatusCode, Read<T>(Swap(await reply.Content.ReadAsByteArrayAsync())));
    }

    public async Task<RoleList> Roles()
    {
        var (status, list) = await Get<RoleList>("OnRequestRoleList");
        Assert.Equal(HttpStatusCode.OK, status);
        return list;
    }

    /// <summary>Enters the world with the role, and has a line on which the server can reach him.</summary>
    public async Task<Player> Enter()
    {
        Tell(Messages.Gems);
        Hear(Messages.Gems);
        await Fetch(Messages.JoinGame);
        return this;
    }

    /// <summary>Inside the server, as a request of the role: sets the stage, or tries a rule.</summary>
    public void Act(Action<Session> act)
    {
        Settle();
        server.World.Serve(new Caller(AccountId, Pass, RoleId, Language), session =>
        {
            act(session.For(RoleId));
            return null;
        });
    }

    /// <summary>Over HTTP: the status, with the text of a refusal.</summary>
    public async Task<(int Status, string Reason)> Ask(MessageKind message, IMessage? payload = null)
    {
        var reply = await Send(message, payload);
        return ((int)reply.StatusCode, await reply.Content.ReadAsStringAsync());
    }

    /// <summary>Over HTTP: what comes back.</summary>
    public async Task<T> Fetch<T>(Message<T> message) where T : IMessage<T>, new()
    {
        var reply = await Send(message, null);
        Assert.Equal(HttpStatusCode.OK, reply.StatusCode);
        return Read(message, Read<CommonData>(Swap(await reply.Content.ReadAsByteArrayAsync())));
    }

    /// <summary>Over the line.</summary>
    public void Tell(MessageKind message, IMessage? payload = null)
    {
        var body = Swap(Envelope(message, payload).ToByteArray());
        Line.Write([.. BitConverter.GetBytes(body.Length), .. body]);
        isWaiting = true;
    }

    /// <summary>Until the server has heard all that he has said. What it has said by then can be heard as ever.</summary>
    public void Listen()
    {
        Tell(Echo.Call, new Int32Data());
        isWaiting = false;
        while (Receive() is var envelope && envelope.DataType != Echo.Call.Code)
            unheard.Enqueue(envelope);
    }

    /// <summary>The next message on the line.</summary>
    public T Hear<T>(INews<T> message) where T : IMessage<T>, new() => Read(message, Hear());

    public List<int> HearCodes(int count) => [.. Enumerable.Range(0, count).Select(_ => Hear().DataType)];

    /// <summary>The next message of that kind, whatever else comes before it.</summary>
    public T HearNext<T>(INews<T> message) where T : IMessage<T>, new() => Read(message, HearOneOf(message.Code));

    /// <summary>One that says everything by its code.</summary>
    public void HearNext(Message message) => HearOneOf(message.Code);

    /// <summary>Over the line: what comes back.</summary>
    public T AskFor<T>(Message<T> message) where T : IMessage<T>, new()
    {
        Tell(message);
        return HearNext(message);
    }

    /// <summary>The next message is a text that says what can't be done.</summary>
    public string HearRefusal() => TextOf(Hear());

    public string HearNextRefusal() => TextOf(HearOneOf(Messages.FixedText.Code, Messages.ServerText.Code));

    CommonData HearOneOf(params ReadOnlySpan<int> codes)
    {
        while (true)
            if (Hear() is var envelope && codes.Contains(envelope.DataType))
                return envelope;
    }

    string TextOf(CommonData envelope)
    {
        DisplayLanguage.Serve(Language);
        return envelope.DataType == Messages.FixedText.Code
            ? FixedMsgTemplate.GetMsgString(Read(Messages.FixedText, envelope).Value)
            : Read(Messages.ServerText, envelope).MsgString;
    }

    public CommonData Hear() => unheard.TryDequeue(out var envelope) ? envelope : Receive();

    /// <summary>All that has been said to him until now. What comes next is new.</summary>
    public IReadOnlyList<CommonData> HearAll()
    {
        Listen();
        var all = unheard.ToArray();
        unheard.Clear();
        return all;
    }

    /// <summary>All of that kind.</summary>
    public List<T> HearAll<T>(INews<T> message) where T : IMessage<T>, new() =>
        [.. HearAll().Where(envelope => envelope.DataType == message.Code).Select(envelope => Read(message, envelope))];

    /// <summary>The server has hung up.</summary>
    public void HearTheEnd()
    {
        try
        {
            Assert.Equal(0, Line.Read(new byte[1]));
        }
        catch (IOException error) when (error.InnerException is SocketException { SocketErrorCode: SocketError.ConnectionReset })
        {
        }
    }

    public static byte[] HearFrame(Stream stream)
    {
        var head = new byte[4];
        stream.ReadExactly(head);
        var body = new byte[BitConverter.ToInt32(head)];
        stream.ReadExactly(body);
        return Swap(body);
    }

    public static T Read<T>(byte[] bytes) where T : IMessage<T>, new()
    {
        var message = new T();
        message.MergeFrom(bytes);
        return message;
    }

    public void Dispose()
    {
        http.Dispose();
        line.Dispose();
    }

    /// <summary>Of what goes by different roads, the first is done first.</summary>
    void Settle()
    {
        if (isWaiting)
            Listen();
    }

    CommonData Receive() => Read<CommonData>(HearFrame(Line));

    static byte[] Swap(byte[] bytes)
    {
        for (var i = 0; i < bytes.Length / 2; i += 2)
            (bytes[i], bytes[^(i + 1)]) = (bytes[^(i + 1)], bytes[i]);
        return bytes;
    }

    static T Read<T>(INews<T> message, CommonData envelope) where T : IMessage<T>, new()
    {
        Assert.Equal(message.Code, envelope.DataType);
        return Read<T>(envelope.Data.ToByteArray());
    }

    CommonData Envelope(MessageKind message, IMessage? payload) => new()
    {
        DataType = message.Code,
        Data = payload?.ToByteString() ?? ByteString.Empty,
        AccountId = AccountId,
        Pass = Pass,
        RoleId = RoleId,
        Platform = 3,
        VersionCode = 1,
        Lang = (int)Language + 1,
    };

    Task<HttpResponseMessage> Send(MessageKind message, IMessage? payload)
    {
        Settle();
        return http.PostAsync("/ApiHttp2Udp", new MultipartFormDataContent
        {
            { new ByteArrayContent(Swap(Envelope(message, payload).ToByteArray())), "data", "data" },
        });
    }
}
