using System.Globalization;
using System.Text;
using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Requests over HTTP, for what needs its answer at once. All callbacks come on the main thread.</summary>
public sealed partial class SyncUtils
{
    /// <summary>The server has done it.</summary>
    public const int Ok = 200;

    const int ServerFailed = 500;

    /// <summary>The login number counts no more, so it is no use to try again.</summary>
    const int SignedOut = 401;

    /// <summary>The roles of the account. Without an answer the player chooses between another try and the end.</summary>
    public void RequestRoleGetList(Action<RoleList?>? callback) => Get("/OnRequestRoleList", callback);

    /// <summary>Everything waits for the answer, so that nothing is deleted twice to hear it.</summary>
    public void RequestDeleteAccount(Action<Int32Data?>? callback) => Get("/ApiAccountDelete", callback, toTheEnd: true);

    /// <summary>Asks whether to try again.</summary>
    public void BadNetWork(Action okAction, Action? cancelAction = null) => AskOnce(static () => "网络不佳,是否重新尝试?", okAction, cancelAction);

    /// <summary>
    /// Sends a request and gives the callback 200 or the reason for a failure: the result number that the server refused with, else
    /// the HTTP status, 0 when there was no answer. Who wants the reply asks <see cref="MixDPUtils"/>.
    /// </summary>
    public void ApiHttp2Udp<T>(T payload, IRequest<T> message, Action<int> callback) where T : IMessage<T> =>
        Post(message.Code, payload, 0, (code, _) => callback(code));

    public void ApiHttp2Udp(IRequest message, Action<int> callback, long roleId = 0) =>
        Post(message.Code, null, roleId, (code, _) => callback(code));

    /// <summary>Whether the server has done it or refused it. Otherwise nobody knows whether it has even heard of it.</summary>
    public static bool IsAnswered(int status) => status is > 0 and < ServerFailed;

    /// <summary>For what only a signed-in player may ask; the path begins with a slash. The callback gets 200 with the body, or the status.</summary>
    public void HttpBaseGet(string urlPath, Action<int, byte[]?> callback) => App.MainThread.Run(async () =>
    {
        // The server expects two slashes.
        var request = new HttpRequestMessage(HttpMethod.Get, HttpNetWorkModule.GetUrl("/" + urlPath));
        void Header(string name, long value) => request.Headers.Add(name, value.ToString(CultureInfo.InvariantCulture));
        Header("AccountId", responseLoginData?.AccountId ?? 0);
        Header("Platform", (int)App.Device.Platform);
        Header("VersionCode", GameManager.GetInstance().versionCode);
        Header("Time", GetPass());
        Header("RoleId", GetRoleId());
        Header("Lang", Language);
        var reply = await HttpNetWorkModule.GetInstance().Send(request);
        var body = reply.Status == Ok ? Unswapped(reply.Body) : null;
        if (body is null)
            LogUtil.E($"请求错误:{urlPath},code:{reply.Status}"); // Not translated.
        callback(reply.Status == Ok && body is null ? ServerFailed : reply.Status, body);
    });

    /// <summary>With 200 comes the envelope of the reply, if there is one.</summary>
    internal void Post(int dataType, IMessage? payload, long roleId, Action<int, CommonData?> callback) =>
        App.MainThread.Run(() =>
            Post(NewEnvelope(dataType, payload, roleId), (code, body) => callback(code, body is null ? null : Deserialize<CommonData>(body))));

    static async Task Post(CommonData envelope, Action<int, byte[]?> callback)
    {
        var form = new MultipartFormDataContent { { new ByteArrayContent(ByteSwap.Of(envelope)), "data", "data" } };
        var http = HttpNetWorkModule.GetInstance();
        var reply = await http.Send(new HttpRequestMessage(HttpMethod.Post, HttpNetWorkModule.GetUrl("/ApiHttp2Udp")) { Content = form });
        switch (reply.Status)
        {
            case Ok when reply.Body is null:
                callback(ServerFailed, null);
                Toast("网络不好,请重新尝试", 3);
                break;
            case 400:
                callback(ResultNumber(reply.Body), null);
                break;
            case SignedOut:
                AskToQuit();
                callback(SignedOut, null);
                break;
            default:
                callback(reply.Status, reply.Status == Ok ? Unswapped(reply.Body) : null);
                break;
        }
    }

    void Get<T>(string urlPath, Action<T?>? callback, bool toTheEnd = false) where T : class, IMessage<T>, new()
    {
        var answer = ServerMsgManager.GetInstance().Await(toTheEnd);
        HttpBaseGet(urlPath, (code, body) => answer.Arrive(() =>
        {
            if (code == Ok && answer.IsOvertaken)
                Get(urlPath, callback, toTheEnd: true);
            else if (code == Ok)
                callback?.Invoke(Deserialize<T>(body));
            else if (code == SignedOut)
                AskToQuit();
            else
                BadNetWork(() => Get(urlPath, callback, toTheEnd), App.Quit);
        }));
    }

    /// <summary>Nothing for an empty body.</summary>
    static byte[]? Unswapped(byte[]? body)
    {
        if (body is null or [])
            return null;
        ByteSwap.Trans(body);
        return body;
    }

    /// <summary>A refusal must never look like success.</summary>
    static int ResultNumber(byte[]? body) =>
        body is not null && int.TryParse(Encoding.UTF8.GetString(body), CultureInfo.InvariantCulture, out var number) && number != Ok ? number : 400;

    /// <summary>The server has ended the game. Only with <paramref name="goOn"/> may the player stay all the same.</summary>
    internal static void AskToQuit(Action? goOn = null) => View<ConfirmDialog>().Create()
        .SetTitle("提示")
        .SetContent("已断开连接")
        .AddOkButton(App.Quit)
        .AddCancelButton(goOn)
        .ShowLast();
}
