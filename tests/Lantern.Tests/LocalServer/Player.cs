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

/// <summary>Test client that frames and scrambles messages itself instead of using the game's network code.</summary>
sealed class Player : IDisposable
{
    readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(TestServer.TimeoutSeconds) };
    readonly TcpClient client = new() { NoDelay = true, ReceiveTimeout = 1000 * TestServer.TimeoutSeconds };
    readonly GameServer server;

    /// <summary>Received messages that the test hasn't read yet.</summary>
    readonly Queue<CommonData> unread = [];
    bool hasUnprocessedMessages;

    public Player(GameServer server)
    {
        this.server = server;
        http.BaseAddress = new Uri($"http://{GameServer.Host}:{server.HttpPort}");
        client.Connect(GameServer.Host, server.TcpPort);
    }

    public long AccountId { get; set; }
    public long Pass { get; set; }
    public long RoleId { get; set; }
    public LanguageType Language { get; set; }

    public NetworkStream TcpStream => client.GetStream();

    public bool IsConnected => client.Connected;

    /// <summary>Signs in, creates a hero and enters the world with it. All players of a server share its only account.</summary>
    public static async Task<Player> Join(GameServer server, string name, int job = 14, LanguageType language = LanguageType.CN) =>
        await (await (await new Player(server) { Language = language }.SignIn()).Create(name, job)).Enter();

    public async Task<Player> SignIn()
    {
        var login = (await Post("/Login", new() { ["platform"] = 1, ["accessToken"] = "any", ["macKey"] = "", ["versionCode"] = 1 })).Data!;
        (AccountId, Pass) = ((long)login["accountId"]!, (long)login["pass"]!);
        return this;
    }

    /// <summary>Creates a role and selects it. New roles are the last in the list.</summary>
    public async Task<Player> Create(string name, int job = 14)
    {
        Assert.Equal((200, ""), await Request(Messages.RoleCreation, new RoleStateData { Name = name, JobId = job }));
        RoleId = (await FetchRoles()).Roles[^1].StateData.Id;
        return this;
    }

    public async Task<(int Code, JsonNode? Data)> Post(string path, JsonObject record)
    {
        var request = Convert.ToBase64String(Encoding.UTF8.GetBytes(record.ToJsonString()));
        var reply = await http.PostAsync(path, new FormUrlEncodedContent([new("data", "xy" + request)]));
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

    public async Task<RoleList> FetchRoles()
    {
        var (status, list) = await Get<RoleList>("OnRequestRoleList");
        Assert.Equal(HttpStatusCode.OK, status);
        return list;
    }

    /// <summary>Enters the world with the selected role. Sends a TCP message first, so that the server can send messages to this client.</summary>
    public async Task<Player> Enter()
    {
        SendTcp(Messages.Gems);
        ReceiveFirst(Messages.Gems);
        await Fetch(Messages.JoinGame);
        ReceiveFirst(Messages.OtherPlayers);
        return this;
    }

    /// <summary>Runs code inside the server as a request of the selected role, to prepare a state or to test a rule.</summary>
    public void RunOnServer(Action<Session> action)
    {
        WaitForUnprocessed();
        server.World.Serve(new Caller(AccountId, Pass, RoleId, Language), session =>
        {
            action(session.For(RoleId));
            return null;
        });
    }

    /// <summary>Sends a request over HTTP. Returns the status and the response body, which holds the reason number of a refusal.</summary>
    public async Task<(int Status, string Reason)> Request(MessageKind message, IMessage? payload = null)
    {
        var reply = await Send(message, payload);
        return ((int)reply.StatusCode, await reply.Content.ReadAsStringAsync());
    }

    /// <summary>Sends a request over HTTP and returns the reply.</summary>
    public async Task<T> Fetch<T>(Message<T> message) where T : IMessage<T>, new()
    {
        var reply = await Send(message, null);
        Assert.Equal(HttpStatusCode.OK, reply.StatusCode);
        return Read(message, Read<CommonData>(Swap(await reply.Content.ReadAsByteArrayAsync())));
    }

    /// <summary>Sends a message over TCP without waiting for an answer.</summary>
    public void SendTcp(MessageKind message, IMessage? payload = null)
    {
        var body = Swap(Envelope(message, payload).ToByteArray());
        TcpStream.Write([.. BitConverter.GetBytes(body.Length), .. body]);
        hasUnprocessedMessages = true;
    }

    /// <summary>Waits until the server has processed all TCP messages of this client. Messages received meanwhile stay queued.</summary>
    public void WaitForServer()
    {
        SendTcp(EchoServer.Request, new Int32Data());
        hasUnprocessedMessages = false;
        while (Receive() is var envelope && envelope.DataType != EchoServer.Request.Code)
            unread.Enqueue(envelope);
    }

    /// <summary>Returns the first unread message over TCP. Fails if it is of another kind.</summary>
    public T ReceiveFirst<T>(IServerMessage<T> message) where T : IMessage<T>, new() => Read(message, ReceiveFirst());

    public List<int> ReceiveCodes(int count) => [.. Enumerable.Range(0, count).Select(_ => ReceiveFirst().DataType)];

    /// <summary>Returns the next message of this kind and discards all messages before it.</summary>
    public T ReceiveNext<T>(IServerMessage<T> message) where T : IMessage<T>, new() => Read(message, ReceiveOneOf(message.Code));

    /// <summary>Waits for the next message of a kind without payload and discards all messages before it.</summary>
    public void ReceiveNext(Message message) => ReceiveOneOf(message.Code);

    /// <summary>Sends a request over TCP and returns the reply.</summary>
    public T FetchTcp<T>(Message<T> message) where T : IMessage<T>, new()
    {
        SendTcp(message);
        return ReceiveNext(message);
    }

    /// <summary>Returns the text of the first unread message, such as a refusal. Fails if it isn't a text message.</summary>
    public string ReceiveFirstText() => TextOf(ReceiveFirst());

    /// <summary>Returns the text of the next text message and discards all messages before it.</summary>
    public string ReceiveNextText() => TextOf(ReceiveOneOf(Messages.FixedText.Code, Messages.ServerText.Code));

    CommonData ReceiveOneOf(params ReadOnlySpan<int> codes)
    {
        while (true)
            if (ReceiveFirst() is var envelope && codes.Contains(envelope.DataType))
                return envelope;
    }

    string TextOf(CommonData envelope)
    {
        DisplayLanguage.SetOnServer(Language);
        return envelope.DataType == Messages.FixedText.Code
            ? FixedMsgTemplate.GetMsgString(Read(Messages.FixedText, envelope).Value)
            : Read(Messages.ServerText, envelope).MsgString;
    }

    public CommonData ReceiveFirst() => unread.TryDequeue(out var envelope) ? envelope : Receive();

    /// <summary>Waits until the server has processed all TCP messages of this client, then returns all unread messages.</summary>
    public IReadOnlyList<CommonData> ReceiveAll()
    {
        WaitForServer();
        var all = unread.ToArray();
        unread.Clear();
        return all;
    }

    /// <summary>Returns all unread messages of this kind and discards the others.</summary>
    public List<T> ReceiveAll<T>(IServerMessage<T> message) where T : IMessage<T>, new() =>
        [.. ReceiveAll().Where(envelope => envelope.DataType == message.Code).Select(envelope => Read(message, envelope))];

    /// <summary>Fails unless the server has closed the connection.</summary>
    public void AssertDisconnected()
    {
        try
        {
            Assert.Equal(0, TcpStream.Read(new byte[1]));
        }
        catch (IOException error) when (error.InnerException is SocketException { SocketErrorCode: SocketError.ConnectionReset })
        {
        }
    }

    public static byte[] ReadFrame(Stream stream)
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
        client.Dispose();
    }

    /// <summary>Waits until the server has processed all earlier TCP messages of this client.</summary>
    void WaitForUnprocessed()
    {
        if (hasUnprocessedMessages)
            WaitForServer();
    }

    CommonData Receive() => Read<CommonData>(ReadFrame(TcpStream));

    static byte[] Swap(byte[] bytes)
    {
        for (var i = 0; i < bytes.Length / 2; i += 2)
            (bytes[i], bytes[^(i + 1)]) = (bytes[^(i + 1)], bytes[i]);
        return bytes;
    }

    static T Read<T>(IServerMessage<T> message, CommonData envelope) where T : IMessage<T>, new()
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
        WaitForUnprocessed();
        return http.PostAsync("/ApiHttp2Udp", new MultipartFormDataContent
        {
            { new ByteArrayContent(Swap(Envelope(message, payload).ToByteArray())), "data", "data" },
        });
    }
}
